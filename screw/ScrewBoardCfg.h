#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}
class ScrewPatternCfg;
enum HoleUnlockType : int;

// A hole of the board behind the planks, into which a screw can go.
class ScrewHoleCfg : public engine::Ref {
public:
    static constexpr const char* kCfgScrewHoleRow = "1";
    static constexpr const char* kCfgScrewHoleCol = "2";
    static constexpr const char* kCfgScrewHoleUnlockType = "3";

    static ScrewHoleCfg* create(lumaro2d::LMDictionary* dictionary);
    ScrewHoleCfg();
    lumaro2d::LMDictionary* createCfgDic() const;

    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual HoleUnlockType getUnlockType() const { return unlockType; }
    virtual void setUnlockType(HoleUnlockType value) { unlockType = value; }

    bool inHoleArea(int row, int col) const;            // whether the hole covers that cell

private:
    int row = 0;
    int col = 0;
    HoleUnlockType unlockType;
};

// A screw in its initial position.
class ScrewCfg : public engine::Ref {
public:
    static constexpr const char* kCfgScrewRow = "1";
    static constexpr const char* kCfgScrewCol = "2";

    static ScrewCfg* create(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic() const;

    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }

private:
    int row = 0;
    int col = 0;
};

// One board of a screw level: planks that screws hold to the board, and holes into which the player can move the
// screws. Holes and screws are stored under the `ScrewGameKey` of their cell, planks under any number.
class ScrewBoardCfg : public engine::Ref {
public:
    static constexpr const char* kCfgAllScrewHole = "1";
    static constexpr const char* kCfgAllScrew = "2";
    static constexpr const char* kCfgAllScrewPattern = "3";

    static ScrewBoardCfg* create(lumaro2d::LMDictionary* dictionary);
    explicit ScrewBoardCfg(lumaro2d::LMDictionary* dictionary);
    ~ScrewBoardCfg() override;
    void initWithDefault() {}                           // a new board is empty
    lumaro2d::LMDictionary* createCfgDic() const;

    // Not const: code that builds a level fills these maps.
    engine::Map<int, ScrewHoleCfg*>& getAllScrewHoleCfgs() { return holes; }
    engine::Map<int, ScrewCfg*>& getAllScrewCfgs() { return screws; }
    engine::Map<int, ScrewPatternCfg*>& getAllScrewPatternCfgs() { return patterns; }

private:
    engine::Map<int, ScrewHoleCfg*> holes;
    engine::Map<int, ScrewCfg*> screws;
    engine::Map<int, ScrewPatternCfg*> patterns;
};
