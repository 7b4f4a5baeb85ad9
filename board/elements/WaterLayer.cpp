#include "board/elements/WaterLayer.h"

#include "board/elements/ButterSprite.h"
#include "board/elements/FlowerSprite.h"
#include "board/elements/WaterSprite.h"
#include "board/resources/GameAnimationCache.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Butter.h"
#include "level/model/elements/Flower.h"
#include "level/model/elements/Water.h"

using namespace engine;

WaterLayer* WaterLayer::create(ElementsLayerData* data, const Size& size) { return createRef<WaterLayer>(data, size); }

bool WaterLayer::init(ElementsLayerData* data, const Size& size) {
    if (!ClearableLayer::init(data, size)) return false;
    const GameData* game = GameController::sharedInstance()->getCurrentGameData();
    isCarpet = game && game->getCurrentTargetItem(kTargetCarpet);
    refreshWater();
    refreshFlower();
    return true;
}

// Edges

bool WaterLayer::showsWater(int row, int col) const {
    const auto* water = dynamic_cast<WaterSprite*>(getElementSprite(row, col));
    return water && water->isVisible();
}

void WaterLayer::refreshWater() {
    for (const auto& entry : m_elementSprites) {
        auto* water = dynamic_cast<WaterSprite*>(entry.second);
        if (!water || !water->isVisible()) continue;
        water->getWaterData()->setIsCarpet(isCarpet);
        water->refresh(this);
    }
}

void WaterLayer::refreshFlower() {
    for (const auto& entry : m_elementSprites) {
        auto* flower = dynamic_cast<FlowerSprite*>(entry.second);
        if (flower && flower->isVisible()) flower->refreshEdge(m_elementsLayerData);
    }
}

void WaterLayer::refreshFlower(int row, int col) {
    for (int r = row - 1; r <= row + 1; ++r) {
        for (int c = col - 1; c <= col + 1; ++c) {
            auto* flower = dynamic_cast<FlowerSprite*>(getElementSprite(r, c));
            if (flower && flower->isVisible()) flower->refreshEdge(m_elementsLayerData);
        }
    }
}

void WaterLayer::refreshOneWaterEdge(int row, int col) {
    for (int r = row - 1; r <= row + 1; ++r) {
        for (int c = col - 1; c <= col + 1; ++c) {
            if (auto* water = dynamic_cast<WaterSprite*>(getElementSprite(r, c))) water->refresh(this);
        }
    }
}

// Water

void WaterLayer::addWater(int row, int col, float delay) {
    if (m_elementsLayerData->getElementData(row, col)) return;
    WaterData* data = WaterData::create(nullptr);
    data->setRow(row);
    data->setCol(col);
    data->setIsCarpet(isCarpet);
    WaterSprite* sprite = WaterSprite::create(data);
    sprite->setPosition(getTilePos(row, col));
    sprite->setVisible(false);
    addChild(sprite);
    enterElement(sprite);
    sprite->refresh(this);
    const float seconds = (isCarpet ? 0.33f : 0.24f) / kGameSpeedScale + delay;
    sprite->run(Sequence::create({Delay::create(seconds), Show::create(),
                                  Call::create([this, row, col] { refreshOneWaterEdge(row, col); })}));
    playSpread(row, col, delay);

    const float arrival = delay + 0.2f / kGameSpeedScale;
    GameController::sharedInstance()->checkDuck(row, col, arrival);
    GameController::sharedInstance()->checkElementCanBeCollected(sprite, arrival);
}

void WaterLayer::playSpread(int row, int col, float delay) {
    const GameAnimation animation = isCarpet ? kAnimationCarpet : kAnimationWater;
    SkeletonAnimation* figure = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(animation);
    if (!figure) return;
    figure->setPosition(getTilePos(row, col));
    figure->setVisible(false);
    addChild(figure, 3);
    figure->run(Sequence::create({Delay::create(delay), Show::create(), Call::create([figure] {
                                      figure->setCompleteListener([figure](const std::string&) { figure->removeFromParent(); });
                                      if (figure->play("Spread", false) < 0) figure->removeFromParent();
                                  })}));
}

// Flowers and butter

void WaterLayer::clearFlower(int row, int col, float delay) {
    auto* piece = dynamic_cast<ClearableSprite*>(getElementSprite(row, col));
    if (!piece) return;
    if (piece->getIsLock() && dynamic_cast<FlowerSprite*>(piece)) return piece->additionalClear(delay);
    piece->getClearableElementData()->setClearDelay(delay);
    piece->clear();
}

bool WaterLayer::spreadButter() {
    std::vector<ButterSprite*> ready;
    for (const auto& entry : m_elementSprites) {
        auto* butter = dynamic_cast<ButterSprite*>(entry.second);
        if (!butter || !butter->canSpreadNow()) continue;
        const TileData* tile = GameController::sharedInstance()->getTileData(butter->getRow(), butter->getCol());
        if (!tile || !tile->getIsCovered()) ready.push_back(butter);
    }
    return !ready.empty() && spreadAButter(ready[Random::between(0, static_cast<int>(ready.size()) - 1)]);
}

bool WaterLayer::spreadAButter(ButterSprite* butter) {
    const CellList cells = butter ? butter->getCanSpreadTile() : CellList();
    if (cells.empty()) return false;
    const TilePos* cell = cells.at(Random::between(0, cells.size() - 1));
    ButterData* data = ButterData::create(nullptr);
    data->setRow(cell->getRow());
    data->setCol(cell->getCol());
    ButterSprite* sprite = ButterSprite::create(data);
    sprite->setPosition(getTilePos(cell->getRow(), cell->getCol()));
    listenTo(sprite);
    addChild(sprite);
    enterElement(sprite);
    sprite->setScale(0.2f);
    sprite->run(Ease::create(ScaleTo::create(0.25f / kGameSpeedScale, 1), Easing::backOut));
    return true;
}

void WaterLayer::clearableSpriteDidClear(ClearableSprite* sprite) {
    ClearableLayer::clearableSpriteDidClear(sprite);
    const ElementData* data = sprite->getElementData();
    if (data->getElementStatus() == kElementStatusCleared) GameController::sharedInstance()->checkPerfumeCanCollect();
    if (data->getElementType() == kElementFlower) refreshFlower(data->getRow(), data->getCol());
}
