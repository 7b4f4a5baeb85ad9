#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "level/model/elements/ElementTypes.h"

// One piece of a board as a level defines it, written as a short code (see `ElementCode`). Each kind of piece has a
// subclass, which reads and writes its code. It doesn't change during play.
class ElementCfg : public engine::Ref {
public:
    virtual std::string getCfgCode() const = 0;
    virtual void initWithCode(const std::string& code);         // reads the type; subclasses read their fields too

    virtual ElementType getElementType() const { return type; }
    virtual void setElementType(ElementType value) { type = value; }
    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual ElementColor getElementColor() const { return color; }
    virtual void setElementColor(ElementColor value) { color = value; }
    virtual int getLockLevel() const { return lockLevel; }
    virtual void setLockLevel(int value) { lockLevel = value; }
    virtual int getWrapperLevel() const { return wrapperLevel; }
    virtual void setWrapperLevel(int value) { wrapperLevel = value; }

    // The layer of a kind. `isSideBoard` matters for walls alone: true for one at the side of its cell, false for one
    // below it.
    static ElementsLayerType getElementLiveLayer(ElementType type, bool isSideBoard);

protected:
    std::string getTypeCode() const;                            // the two digits at the end of every code

private:
    ElementType type = kElementCandy;
    int row = 0;
    int col = 0;
    ElementColor color = kElementColorNone;
    int lockLevel = 0;
    int wrapperLevel = 0;
};
