#include "board/elements/ButterSprite.h"

#include "board/rules/Cell.h"
#include "board/rules/GameController.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Butter.h"

ButterSprite* ButterSprite::create(ButterData* data) { return createElement<ButterSprite>(data); }

ButterSprite* ButterSprite::createAMirrorSprite() { return create(getButterData()); }

ButterData* ButterSprite::getButterData() const { return dynamic_cast<ButterData*>(getElementData()); }

bool ButterSprite::canSpreadNow() const { return isAtRest() && !getCanSpreadTile().empty(); }

CellList ButterSprite::getCanSpreadTile() const {
    const GameController* rules = GameController::sharedInstance();
    const ElementsLayerData* layer = rules->getElementsLayerData(kElementButter, false);
    CellList cells;
    for (const Direction direction : {kDirectionDown, kDirectionUp, kDirectionRight, kDirectionLeft}) {
        const Cell cell = Cell{getRow(), getCol()}.next(direction);
        if (!layer || !layer->InCurArea(cell.row, cell.col) || layer->getElementData(cell.row, cell.col)) continue;
        const TileData* tile = rules->getTileData(cell.row, cell.col);
        const ElementData* above = rules->getElementData(cell.row, cell.col, kElementsLayerCandy);
        if (!tile || tile->getIsCovered() || tile->getTileType() == kTileNone || !above) continue;
        const ElementType type = above->getElementType();
        if (type == kElementCandy || type == kElementTyre) cells.append(cell.row, cell.col);
    }
    return cells;
}

void ButterSprite::clear() {
    if (!canClearNow()) return;
    ButterData* data = getButterData();
    setIsLock(true);
    data->setElementStatus(kElementStatusClearing);
    if (GameData* game = GameController::sharedInstance()->getCurrentGameData()) game->setButterWillSpread(false);
    offerToGoals(data->getClearDelay());
    runDisappear(data->getClearDelay());
    notifyBeginClear();
}
