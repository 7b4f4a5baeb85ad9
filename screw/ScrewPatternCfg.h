#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "screw/ScrewTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class ScrewTilePos;

// A plank that screws hold to the board ("pattern" in names): its cell, its colour and layer, and the cells of its
// holes. The shapes below add their measures, in cells and degrees. Their `getAvailableHoles` returns the cells where a
// plank of that shape can have a hole.
class ScrewPatternCfg : public engine::Ref {
public:
    static constexpr const char* kCfgScrewPatternRow = "1";
    static constexpr const char* kCfgScrewPatternCol = "2";
    static constexpr const char* kCfgScrewPatternType = "3";
    static constexpr const char* kCfgScrewPatternColor = "4";
    static constexpr const char* kCfgScrewPatternFloor = "5";
    static constexpr const char* kCfgScrewPatternHoles = "6";

    explicit ScrewPatternCfg(ScrewPatternType type = kScrewPatternStick);
    ~ScrewPatternCfg() override;
    virtual void initWithDic(lumaro2d::LMDictionary* dictionary);       // a measure that is missing is 0
    virtual lumaro2d::LMDictionary* createCfgDic() const;

    virtual ScrewPatternType getPatternType() const { return patternType; }
    virtual void setPatternType(ScrewPatternType value) { patternType = value; }

    // The centre of a square, circle or cross, the corner of an L, the start of a stick.
    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }

    virtual int getFloor() const { return floor; }
    virtual void setFloor(int value) { floor = value; }
    virtual ScrewPatternColor getScrewPatternColor() const { return color; }
    virtual void setScrewPatternColor(ScrewPatternColor value) { color = value; }

    engine::Vector<ScrewTilePos*>& getAllScrewHoles() { return screwHoles; }

private:
    engine::Vector<ScrewTilePos*> screwHoles;
    ScrewPatternType patternType;
    int row = 0;
    int col = 0;
    int floor = 1;
    ScrewPatternColor color = 1;
};

// A bar from the plank's cell to its end cell. The lengths and heights extend it beyond these cells on each side.
class ScrewStickCfg : public ScrewPatternCfg {
public:
    static constexpr const char* kCfgScrewStickRightLength = "s1";
    static constexpr const char* kCfgScrewStickLeftLength = "s2";
    static constexpr const char* kCfgScrewStickEndRow = "s3";
    static constexpr const char* kCfgScrewStickEndCol = "s4";
    static constexpr const char* kCfgScrewStickUpHeight = "s5";
    static constexpr const char* kCfgScrewStickDownHeight = "s6";

    static ScrewStickCfg* create(lumaro2d::LMDictionary* dictionary);
    ScrewStickCfg() : ScrewPatternCfg(kScrewPatternStick) {}
    void initWithDic(lumaro2d::LMDictionary* dictionary) override;
    lumaro2d::LMDictionary* createCfgDic() const override;
    static engine::Vector<ScrewTilePos*> getAvailableHoles(ScrewTilePos* start, ScrewTilePos* end, int leftLength,
                                                           int rightLength, int upHeight, int downHeight);

    virtual int getLeftLength() const { return leftLength; }
    virtual void setLeftLength(int value) { leftLength = value; }
    virtual int getRightLength() const { return rightLength; }
    virtual void setRightLength(int value) { rightLength = value; }
    virtual int getEndRow() const { return endRow; }
    virtual void setEndRow(int value) { endRow = value; }
    virtual int getEndCol() const { return endCol; }
    virtual void setEndCol(int value) { endCol = value; }
    virtual int getUpHeight() const { return upHeight; }
    virtual void setUpHeight(int value) { upHeight = value; }
    virtual int getDownHeight() const { return downHeight; }
    virtual void setDownHeight(int value) { downHeight = value; }

private:
    int leftLength = 0;
    int rightLength = 0;
    int endRow = 0;
    int endCol = 1;
    int upHeight = 0;
    int downHeight = 0;
};

class ScrewSquareCfg : public ScrewPatternCfg {
public:
    static constexpr const char* kCfgScrewSquareEdgeLength = "s1";
    static constexpr const char* kCfgScrewSquareRotation = "s2";

    static ScrewSquareCfg* create(lumaro2d::LMDictionary* dictionary);
    ScrewSquareCfg() : ScrewPatternCfg(kScrewPatternSquare) {}
    void initWithDic(lumaro2d::LMDictionary* dictionary) override;
    lumaro2d::LMDictionary* createCfgDic() const override;
    static engine::Vector<ScrewTilePos*> getAvailableHoles(ScrewTilePos* center, int edgeLength, int rotation);

    virtual int getEdgeLength() const { return edgeLength; }
    virtual void setEdgeLength(int value) { edgeLength = value; }
    virtual int getSquareRotation() const { return rotation; }
    virtual void setSquareRotation(int value) { rotation = value; }

private:
    int edgeLength = 18;
    int rotation = 0;
};

class ScrewCircleCfg : public ScrewPatternCfg {
public:
    static constexpr const char* kCfgScrewCircleDiameter = "c1";

    static ScrewCircleCfg* create(lumaro2d::LMDictionary* dictionary);
    ScrewCircleCfg() : ScrewPatternCfg(kScrewPatternCircle) {}
    void initWithDic(lumaro2d::LMDictionary* dictionary) override;
    lumaro2d::LMDictionary* createCfgDic() const override;
    static engine::Vector<ScrewTilePos*> getAvailableHoles(ScrewTilePos* center, int diameter);

    virtual int getDiameter() const { return diameter; }
    virtual void setDiameter(int value) { diameter = value; }

private:
    int diameter = 12;
};

class ScrewCrossCfg : public ScrewPatternCfg {
public:
    static constexpr const char* kCfgScrewCrossRotation = "c1";

    static ScrewCrossCfg* create(lumaro2d::LMDictionary* dictionary);
    ScrewCrossCfg() : ScrewPatternCfg(kScrewPatternCross) {}
    void initWithDic(lumaro2d::LMDictionary* dictionary) override;
    lumaro2d::LMDictionary* createCfgDic() const override;
    static engine::Vector<ScrewTilePos*> getAvailableHoles(ScrewTilePos* center, int rotation);

    virtual int getCrossRotation() const { return rotation; }
    virtual void setCrossRotation(int value) { rotation = value; }

private:
    int rotation = 0;
};

class ScrewLFormCfg : public ScrewPatternCfg {
public:
    static constexpr const char* kCfgScrewLFormRotation = "l1";

    static ScrewLFormCfg* create(lumaro2d::LMDictionary* dictionary);
    ScrewLFormCfg() : ScrewPatternCfg(kScrewPatternLForm) {}
    void initWithDic(lumaro2d::LMDictionary* dictionary) override;
    lumaro2d::LMDictionary* createCfgDic() const override;
    static engine::Vector<ScrewTilePos*> getAvailableHoles(ScrewTilePos* corner, int rotation);

    virtual int getLFormRotation() const { return rotation; }
    virtual void setLFormRotation(int value) { rotation = value; }

private:
    int rotation = 0;
};

class ScrewPatternCfgCreator {
public:
    static ScrewPatternCfg* createScrewPatternCfg(lumaro2d::LMDictionary* dictionary);      // null for an unknown type
};
