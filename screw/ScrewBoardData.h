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

// One board in play, which the scene changes: holes and screws by the `ScrewGameKey` of their cell, and planks. It can
// remember how it stands, any number of times, and go back step by step.
class ScrewBoardData : public engine::Ref {
public:
    static ScrewBoardData* create(ScrewBoardCfg* cfg);          // null: an empty board
    ScrewBoardData();
    ~ScrewBoardData() override;

    engine::Map<int, ScrewHoleData*>& getAllScrewHoles() { return holes; }
    engine::Map<int, ScrewData*>& getAllScrews() { return screws; }
    engine::Map<int, ScrewPatternData*>& getAllScrewPatterns() { return patterns; }

    void save();            // planks that no screw holds are left out: they are falling
    bool undo();            // false when nothing is saved
    bool isHoleScrewed(int row, int col) const;

private:
    // What one step back brings back. The copies of planks don't know which screws hold them.
    struct Snapshot {
        engine::Map<int, ScrewData*> screws;
        engine::Map<int, ScrewPatternData*> patterns;
    };

    engine::Map<int, ScrewHoleData*> holes;
    engine::Map<int, ScrewData*> screws;
    engine::Map<int, ScrewPatternData*> patterns;
    std::vector<Snapshot> snapshots;                            // the newest last
};
