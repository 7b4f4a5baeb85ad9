#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "screw/ScrewTypes.h"

class ScrewBoardCfg;
class ScrewCfg;
class ScrewHoleCfg;
class ScrewPatternData;

// A hole in play.
class ScrewHoleData : public engine::Ref {
public:
    static ScrewHoleData* create(ScrewHoleCfg* cfg);

    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual HoleUnlockType getUnlockType() const { return unlockType; }
    virtual void setUnlockType(HoleUnlockType value) { unlockType = value; }
    virtual bool getHoleLocked() const { return holeLocked; }
    virtual void setHoleLocked(bool value) { holeLocked = value; }

private:
    int row = 0;
    int col = 0;
    HoleUnlockType unlockType = kHoleOpen;
    bool holeLocked = false;
};

// A screw in play.
class ScrewData : public engine::Ref {
public:
    static ScrewData* create(ScrewCfg* cfg);
    static ScrewData* create(ScrewData* other);

    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }

private:
    int row = 0;
    int col = 0;
};

// One board during play, changed by the scene that plays the level. Holes and screws are stored under the
// `ScrewGameKey` of their cell. Each `save` remembers where screws and planks are, and each `undo` goes back to the
// latest of these.
class ScrewBoardData : public engine::Ref {
public:
    static ScrewBoardData* create(ScrewBoardCfg* cfg);          // without a configuration the board is empty
    ScrewBoardData();
    ~ScrewBoardData() override;

    engine::Map<int, ScrewHoleData*>& getAllScrewHoles() { return holes; }
    engine::Map<int, ScrewData*>& getAllScrews() { return screws; }
    engine::Map<int, ScrewPatternData*>& getAllScrewPatterns() { return patterns; }

    void save();            // planks that no screw holds are left out: they are falling
    bool undo();            // false when nothing is saved
    bool isHoleScrewed(int row, int col) const;

private:
    // What one `undo` restores. Which holes of a plank are pinned isn't saved: the copies have none.
    struct Snapshot {
        engine::Map<int, ScrewData*> screws;
        engine::Map<int, ScrewPatternData*> patterns;
    };

    engine::Map<int, ScrewHoleData*> holes;
    engine::Map<int, ScrewData*> screws;
    engine::Map<int, ScrewPatternData*> patterns;
    std::vector<Snapshot> snapshots;                            // the newest last
};
