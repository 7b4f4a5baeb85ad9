#include "board/rules/CandyMatchingUtil.h"

#include "board/rules/GroupMatchingElements.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/Candy.h"

using namespace engine;

namespace {

using Run = Vector<ElementData*>;

bool isIdle(const ElementData* element) { return element->getElementStatus() == kElementStatusIdle; }

// Whether the match of another piece may include this one.
bool isReady(const ElementData* element, bool acceptMoving) {
    return isIdle(element) || (acceptMoving && element->getElementStatus() == kElementStatusMoving);
}

// Appends the pieces that match `element` in one direction, up to the first one that doesn't.
void checkSide(ElementsLayerData* layer, ElementData* element, int rowStep, int colStep, Run& list, bool acceptMoving) {
    if (!layer || !element || !isIdle(element) || !element->getCanBeMatched()) return;
    int row = element->getRow() + rowStep;
    int col = element->getCol() + colStep;
    while (layer->InCurArea(row, col)) {
        ElementData* next = layer->getElementData(row, col);
        if (!next || !next->getCanBeMatched() || !isReady(next, acceptMoving) || !element->elementMatched(next)) return;
        list.add(next);
        row += rowStep;
        col += colStep;
    }
}

// A row and a column of matching pieces. `center` is the piece where they cross; null means the piece that the search
// began with.
struct Cross {
    Run row, col;
    ElementData* center = nullptr;

    bool isMatch() const { return row.size() > 2 || col.size() > 2 || (row.size() > 1 && col.size() > 1); }
    bool isSquarePossible() const {
        return row.size() > 1 && col.size() > 1 && row.size() < 4 && col.size() < 4 && row.size() + col.size() < 6;
    }
};

// Finds a run that crosses `run` at a right angle: the first one of at least three pieces, otherwise one of two, if
// possible through `start`.
template <class CheckAcross>
void findAcross(const Run& run, ElementData* start, CheckAcross checkAcross, Run& longest, ElementData*& center) {
    for (ElementData* element : run) {
        const Run across = checkAcross(element);
        const bool isLonger = across.size() > longest.size() || (element == start && across.size() == longest.size());
        if (across.size() >= 2 && isLonger) {
            longest = across;
            center = element;
        }
        if (longest.size() >= 3) return;
    }
}

Cross findCross(ElementsLayerData* layer, ElementData* element, bool acceptMoving) {
    const auto checkRow = [&](ElementData* each) {
        return CandyMatchingUtil::checkRowMatching(layer, each, acceptMoving);
    };
    const auto checkCol = [&](ElementData* each) {
        return CandyMatchingUtil::checkColMatching(layer, each, acceptMoving);
    };
    Cross cross;
    cross.row = checkRow(element);
    if (cross.row.size() >= 3) {
        findAcross(cross.row, element, checkCol, cross.col, cross.center);
        return cross;
    }
    cross.col = checkCol(element);
    if (cross.col.size() >= 3) findAcross(cross.col, element, checkRow, cross.row, cross.center);
    return cross;
}

EffectType getEffect(int row, int col) {
    if (row >= 5 || col >= 5) return kEffectSameColor;
    if (row >= 3 && col >= 3) return kEffectBomb;
    if (row == 4) return kEffectCol;
    return col == 4 ? kEffectRow : kEffectNone;
}

void addOthers(GroupMatchingElements* group, const Run& run, const ElementData* center) {
    for (ElementData* element : run) {
        if (element != center) group->addNormalElements(element);
    }
}

// The candy that becomes the special piece. Candies without lock and wrapper come first, and among them the preferred
// one. A candy whose lock has several levels is never chosen. Null for none.
CandyData* chooseCandy(const GroupMatchingElements* group, ElementData* preferred) {
    const auto findCandy = [&](auto isFit) -> CandyData* {
        for (ElementData* element : group->getAllNormalElementData()) {
            auto* candy = dynamic_cast<CandyData*>(element);
            if (candy && isFit(candy)) return candy;
        }
        return nullptr;
    };
    const auto hasAtMostOneLockLevel = [](const CandyData* candy) { return candy->getLockLevel() <= 1; };

    auto* candy = dynamic_cast<CandyData*>(preferred);
    if (candy && candy->canPlacedEffect()) return candy;
    if (auto* free = findCandy([](const CandyData* each) { return each->canPlacedEffect(); })) return free;
    if (candy) return hasAtMostOneLockLevel(candy) ? candy : nullptr;
    return findCandy(hasAtMostOneLockLevel);
}

}  // namespace

void CandyMatchingUtil::checkLeftMatching(ElementsLayerData* layer, ElementData* element, Run& list,
                                          bool acceptMoving) {
    checkSide(layer, element, 0, -1, list, acceptMoving);
}

void CandyMatchingUtil::checkRightMatching(ElementsLayerData* layer, ElementData* element, Run& list,
                                           bool acceptMoving) {
    checkSide(layer, element, 0, 1, list, acceptMoving);
}

void CandyMatchingUtil::checkTopMatching(ElementsLayerData* layer, ElementData* element, Run& list, bool acceptMoving) {
    checkSide(layer, element, -1, 0, list, acceptMoving);
}

void CandyMatchingUtil::checkBottomMatching(ElementsLayerData* layer, ElementData* element, Run& list,
                                            bool acceptMoving) {
    checkSide(layer, element, 1, 0, list, acceptMoving);
}

Run CandyMatchingUtil::checkRowMatching(ElementsLayerData* layer, ElementData* element, bool acceptMoving) {
    Run run;
    if (!element) return run;
    checkLeftMatching(layer, element, run, acceptMoving);
    run.add(element);
    checkRightMatching(layer, element, run, acceptMoving);
    return run;
}

Run CandyMatchingUtil::checkColMatching(ElementsLayerData* layer, ElementData* element, bool acceptMoving) {
    Run run;
    if (!element) return run;
    checkTopMatching(layer, element, run, acceptMoving);
    run.add(element);
    checkBottomMatching(layer, element, run, acceptMoving);
    return run;
}

ElementData* CandyMatchingUtil::checkWillBeMissile(ElementsLayerData* layer, ElementData* element, bool acceptMoving) {
    if (!layer || !element || !isIdle(element) || !element->getCanBeMatched()) return nullptr;
    const auto findMatching = [&](int row, int col) -> ElementData* {
        ElementData* other = layer->InCurArea(row, col) ? layer->getElementData(row, col) : nullptr;
        return other && other->elementMatched(element) && isReady(other, acceptMoving) ? other : nullptr;
    };
    const int row = element->getRow();
    const int col = element->getCol();
    constexpr int kCorners[][2] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    for (const auto& [rowStep, colStep] : kCorners) {
        ElementData* corner = findMatching(row + rowStep, col + colStep);
        if (corner && findMatching(row + rowStep, col) && findMatching(row, col + colStep)) return corner;
    }
    return nullptr;
}

GroupMatchingElements* CandyMatchingUtil::checkNormalMatching(ElementsLayerData* layer, ElementData* element,
                                                              bool markWillClear, bool acceptMoving) {
    if (!layer || !element || !isIdle(element) || !element->getCanBeMatched()) return nullptr;
    const Cross cross = findCross(layer, element, acceptMoving);
    if (!cross.isMatch()) return nullptr;

    const int row = cross.row.size();
    const int col = cross.col.size();
    ElementData* center = cross.center ? cross.center : element;
    ElementData* corner = cross.isSquarePossible() ? checkWillBeMissile(layer, center, acceptMoving) : nullptr;
    if (!corner && row < 3 && col < 3) return nullptr;

    auto* group = GroupMatchingElements::create();
    group->addNormalElements(center);
    EffectType effect = kEffectMissile;
    if (corner) {
        addOthers(group, cross.row, center);
        addOthers(group, cross.col, center);
        group->addNormalElements(corner);
        const int behindCorner[][2] = {{2 * corner->getRow() - element->getRow(), corner->getCol()},
                                       {corner->getRow(), 2 * corner->getCol() - element->getCol()}};
        for (const auto& [r, c] : behindCorner) {
            ElementData* more = layer->InCurArea(r, c) ? layer->getElementData(r, c) : nullptr;
            if (more && more->elementMatched(element) && isReady(more, acceptMoving)) group->addNormalElements(more);
        }
    } else {
        effect = getEffect(row, col);
        if (row >= 3) addOthers(group, cross.row, center);
        if (col >= 3) addOthers(group, cross.col, center);
    }

    if (effect != kEffectNone) {
        if (auto* candy = chooseCandy(group, row >= 3 && col >= 3 ? center : element)) {
            group->setWillSetCandyEffectData(candy);
            group->setWillSetCandyEffect(effect);
        }
    }
    if (markWillClear) group->setElementWillClearStatus();
    return group;
}
