#include "services/config/GuideStepCfg.h"

#include <algorithm>

#include "engine/base/RefPtr.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVec2.h"
#include "level/model/config/TilePos.h"

using namespace engine;
using namespace lumaro2d;

Vector<TilePos*> GuideStepCfg::readCells(LMArray* texts) {
    Vector<TilePos*> cells;
    if (!texts) return cells;
    for (Ref* element : *texts) {
        auto* text = dynamic_cast<LMString*>(element);
        if (!text) continue;
        const Vec2 cell = LMVec2(text->getString()).getVec2();
        cells.add(TilePos::create(int(cell.x), int(cell.y)));
    }
    return cells;
}

GuideStepCfg::GuideStepCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = dictionary->tryToGetIntValue("ID");
    type = dictionary->tryToGetIntValue("t");
    headPos = dictionary->tryToGetIntValue("hp");
    boostID = BoostID(dictionary->tryToGetIntValue("bid"));
    if (auto* key = dictionary->tryToGetStringValue("tk")) textKey = key->getString();
    swapPos = readCells(dictionary->tryToGetArrayValue("sc"));

    auto* groups = dictionary->tryToGetArrayValue("lps");
    if (!groups) return;
    for (Ref* group : *groups) {
        if (auto* cells = dynamic_cast<LMArray*>(group)) lightPos.push_back(readCells(cells));
    }
}

GuideStepCfg::~GuideStepCfg() = default;

GuideStepCfg* GuideStepCfg::create(LMDictionary* dictionary) {
    return finishCreate(new GuideStepCfg(dictionary), true);
}

bool GuideStepCfg::isLightPos(int row, int column) const {
    return std::any_of(lightPos.begin(), lightPos.end(), [&](const Vector<TilePos*>& group) {
        return std::any_of(group.begin(), group.end(), [&](TilePos* cell) {
            return cell->getRow() == row && cell->getCol() == column;
        });
    });
}
