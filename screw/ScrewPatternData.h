#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "screw/ScrewTypes.h"

class ScrewCircleCfg;
class ScrewCrossCfg;
class ScrewLFormCfg;
class ScrewPatternCfg;
class ScrewSquareCfg;
class ScrewStickCfg;
class ScrewTilePos;

// A plank during play. It is copied from the level or from another plank; null gives a plank with default values.
// `getAllScrewHolesPinned` lists the holes with a screw in them. The scene has to fill that list; in a copy it is
// empty.
class ScrewPatternData : public engine::Ref {
public:
    ScrewPatternData();
    ~ScrewPatternData() override;
    void initWithCfg(ScrewPatternCfg* cfg);
    void initWithData(ScrewPatternData* other);

    virtual std::string getFrameName() const { return ""; }                 // the name of the plank's picture

    virtual ScrewPatternType getPatternTypeCfg() const { return patternTypeCfg; }       // as in the configuration
    virtual void setPatternTypeCfg(ScrewPatternType value) { patternTypeCfg = value; }
    virtual ScrewPatternType getPatternType() const { return patternType; }
    virtual void setPatternType(ScrewPatternType value) { patternType = value; }
    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual int getFloor() const { return floor; }
    virtual void setFloor(int value) { floor = value; }
    virtual ScrewPatternColor getScrewPatternColor() const { return color; }
    virtual void setScrewPatternColor(ScrewPatternColor value) { color = value; }

    engine::Vector<ScrewTilePos*>& getAllScrewHoles() { return screwHoles; }
    engine::Vector<ScrewTilePos*>& getAllScrewHolesPinned() { return pinnedHoles; }

protected:
    std::string getFrameName(const char* picture) const;

private:
    template <class Pattern> void copyFrom(Pattern* pattern);

    engine::Vector<ScrewTilePos*> screwHoles;
    engine::Vector<ScrewTilePos*> pinnedHoles;
    ScrewPatternType patternTypeCfg = kScrewPatternNone;
    ScrewPatternType patternType = kScrewPatternNone;
    int row = 0;
    int col = 0;
    int floor = 1;
    ScrewPatternColor color = 1;
};

// Creates planks of one shape: from their configuration, or as a copy of another plank of that shape.
template <class Shape, class Cfg>
class ScrewShapeData : public ScrewPatternData {
public:
    static Shape* create(Cfg* cfg);
    static Shape* create(Shape* other);
    void initWithCfg(Cfg* cfg);
    void initWithData(Shape* other);
};

class ScrewStickData : public ScrewShapeData<ScrewStickData, ScrewStickCfg> {
public:
    std::string getFrameName() const override { return ScrewPatternData::getFrameName("/stick.png"); }

    virtual int getLeftLength() const { return leftLength; }
    virtual void setLeftLength(int value) { leftLength = value; }
    virtual int getRightLength() const { return rightLength; }
    virtual void setRightLength(int value) { rightLength = value; }
    virtual int getUpHeight() const { return upHeight; }
    virtual void setUpHeight(int value) { upHeight = value; }
    virtual int getDownHeight() const { return downHeight; }
    virtual void setDownHeight(int value) { downHeight = value; }
    virtual int getEndRow() const { return endRow; }
    virtual void setEndRow(int value) { endRow = value; }
    virtual int getEndCol() const { return endCol; }
    virtual void setEndCol(int value) { endCol = value; }

private:
    int leftLength = 0;
    int rightLength = 0;
    int upHeight = 0;
    int downHeight = 0;
    int endRow = 0;
    int endCol = 0;
};

class ScrewSquareData : public ScrewShapeData<ScrewSquareData, ScrewSquareCfg> {
public:
    std::string getFrameName() const override { return ScrewPatternData::getFrameName("/square.png"); }

    virtual int getEdgeLength() const { return edgeLength; }
    virtual void setEdgeLength(int value) { edgeLength = value; }
    virtual int getSquareRotation() const { return rotation; }
    virtual void setSquareRotation(int value) { rotation = value; }

private:
    int edgeLength = 0;
    int rotation = 0;
};

class ScrewCircleData : public ScrewShapeData<ScrewCircleData, ScrewCircleCfg> {
public:
    std::string getFrameName() const override { return ScrewPatternData::getFrameName("/circle.png"); }

    virtual int getDiameter() const { return diameter; }
    virtual void setDiameter(int value) { diameter = value; }

private:
    int diameter = 0;
};

class ScrewCrossData : public ScrewShapeData<ScrewCrossData, ScrewCrossCfg> {
public:
    std::string getFrameName() const override { return ScrewPatternData::getFrameName("/cross.png"); }

    virtual int getCrossRotation() const { return rotation; }
    virtual void setCrossRotation(int value) { rotation = value; }

private:
    int rotation = 0;
};

class ScrewLFormData : public ScrewShapeData<ScrewLFormData, ScrewLFormCfg> {
public:
    std::string getFrameName() const override { return ScrewPatternData::getFrameName("/LForm.png"); }

    virtual int getLFormRotation() const { return rotation; }
    virtual void setLFormRotation(int value) { rotation = value; }

private:
    int rotation = 0;
};

// Copies a plank as an object of the class for its type. Null when the type is unknown or the plank has another class.
class ScrewPatternDataCreator {
public:
    static ScrewPatternData* createScrewPatternData(ScrewPatternCfg* cfg);
    static ScrewPatternData* createScrewPatternData(ScrewPatternData* data);
};
