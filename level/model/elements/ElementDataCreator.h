#pragma once

#include <deque>

#include "engine/base/RefPtr.h"
#include "level/model/elements/ElementTypes.h"

class CandyData;
class ElementCfg;
class ElementData;

// Makes the pieces of the board: those that a level configures, and new ones of any kind during play.
class ElementDataCreator {
public:
    static ElementDataCreator* sharedInstance();

    // Autoreleased; null for a kind that has no configuration or doesn't exist.
    ElementData* createElementData(ElementCfg* cfg);

    // A piece with the defaults of its kind; the caller gives it cell, colour and level. Null for an unknown kind.
    ElementData* createElementData(ElementType type);

    // Keeps a candy, which `createElementData` then returns in place of a new one. It still has its old state, except
    // for what a configuration overwrites.
    void recycleCandy(CandyData* candy);

private:
    CandyData* takeRecycledCandy();         // null when there is none

    std::deque<engine::RefPtr<CandyData>> recycledCandies;      // the last one in is the first one out
};
