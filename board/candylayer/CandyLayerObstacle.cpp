#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/BowSprite.h"
#include "board/elements/CarSprite.h"
#include "board/elements/CloudLayer.h"
#include "board/elements/DollSprite.h"
#include "board/elements/JackBoxSprite.h"
#include "board/elements/NestleSprite.h"
#include "board/elements/RingBoxSprite.h"
#include "board/elements/TieSprite.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/sprites/Sprite.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Bow.h"
#include "level/model/elements/JackBox.h"
#include "level/model/elements/Nestle.h"
#include "level/model/elements/Picnic.h"
#include "level/model/elements/RingBox.h"
#include "level/model/elements/Tie.h"

using namespace engine;

// Jack boxes

static float getStrikeDelay(int index) {
    constexpr float kDelays[] = {0.14f, 0.18f, 0.22f, 0.41f};
    return index < 3 ? kDelays[index] : kDelays[3] + 0.08f * static_cast<float>(index - 3);
}

void CandyLayer::doJackBoxClear(JackBoxSprite* box) {
    const GameController* rules = GameController::sharedInstance();
    const Direction direction = box->getJackBoxData()->getDirection();
    const bool isRow = direction == kDirectionLeft || direction == kDirectionRight;
    Hit hit{isRow ? kClearRow : kClearCol, box->getJackBoxData(), {box->getRow(), box->getCol()}};
    int count = 0;
    while (inArea(hit.origin.next(direction, count + 1))) ++count;
    for (int i = 0; i < count; ++i) {
        const Cell cell = hit.origin.next(direction, i + 1);
        const ElementData* piece = m_elementsLayerData->getElementData(cell.row, cell.col);
        const bool stops = piece && piece->getElementType() == kElementTyre && !piece->getIsCovered();
        hitCell(cell, getStrikeDelay(i), hit);
        forbiddenTileTemporary(cell.row, cell.col, getStrikeDelay(count - 1) + 0.4f);
        if (stops) break;
        const ElementData* left = m_elementsLayerData->getElementData(cell.row, cell.col);
        const bool isOpen = !left || (left->getElementType() == kElementCandy && left->getElementStatus() == kElementStatusClearing);
        if (isOpen && rules->isWatered(cell.row, cell.col)) hit.spreadsWater = true;
    }
    AnimationController::sharedInstance()->playJackBoxHitAnimation(direction, getWorldPos(hit.origin.row, hit.origin.col));
}

// Bows and ties

void CandyLayer::clearLinkedBows(BowSprite* bow) {
    BowData* data = bow->getBowData();
    if (data->getElementStatus() != kElementStatusClearing) return;
    for (const TilePos* link : data->getAllLinkedPos().copyCells()) {
        auto* other = dynamic_cast<BowSprite*>(getElementSprite(link->getRow(), link->getCol()));
        if (!other) continue;
        BowData* next = other->getBowData();
        next->removeLinkedTilePos(data->getRow(), data->getCol());
        const ElementStatus status = next->getElementStatus();
        if (status != kElementStatusIdle && status != kElementStatusHit) continue;
        next->setClearDelay(data->getClearDelay() + 0.2f);
        other->clearAllCauseLinkedBow();
    }
    for (Sprite* line : bow->getAllLineSprites()) {
        line->run(Sequence::create({Delay::create(data->getClearDelay()), ScaleTo::create(0.1f, 0.001f, line->getScaleY()), RemoveSelf::create()}));
    }
}

void CandyLayer::getAllTies(Vector<TieSprite*>& ties, TieSprite* tie) const {
    ties.add(tie);
    for (const TilePos* link : tie->getTieData()->getAllLinkedPos()) {
        auto* other = dynamic_cast<TieSprite*>(getElementSprite(link->getRow(), link->getCol()));
        if (other && !ties.contains(other)) getAllTies(ties, other);
    }
}

void CandyLayer::tieDidClear(TieSprite* tie) {
    const auto isLit = [](const TieSprite* lamp) {
        const TieData* data = lamp->getTieData();
        return data->getTieLevel() > 2 && data->getElementStatus() == kElementStatusIdle && !data->getIsCovered();
    };
    if (!isLit(tie)) return;
    Vector<TieSprite*> ties;
    getAllTies(ties, tie);
    if (!std::all_of(ties.begin(), ties.end(), isLit)) return;
    for (TieSprite* lamp : ties) {
        lamp->getElementData()->setCanClear(true);
        lamp->clear();
        for (Sprite* line : lamp->getAllLineSprites()) {
            AnimationController::sharedInstance()->playSpineAnimation(kAnimationTieLine, line->toWorld(line->getAnchorInPoints()), nullptr);
            line->run(Sequence::create({Delay::create(0.06f), RemoveSelf::create()}));
        }
        unblockCars(lamp->getRow(), lamp->getCol(), true);
    }
}

// Ring boxes that are left at the end

bool CandyLayer::clearLeftRingBox() {
    const GameData* game = GameController::sharedInstance()->getCurrentGameData();
    if (!game || game->getIsLastBonusSkipped()) return false;
    bool hasOpened = false;
    eachCell([&](int row, int col) {
        auto* box = dynamic_cast<RingBoxSprite*>(getElementSprite(row, col));
        if (!box || !box->isAtRest() || !box->canClearNow()) return;
        RingBoxData* data = box->getRingBoxData();
        data->setRingBoxLevel(1);
        data->setClearByElementData(nullptr);
        data->setClearByGroupID(-1);
        data->setClearCause(kClearNextToClear);
        box->clear();
        hasOpened = true;
    });
    return hasOpened;
}

// Nests

void CandyLayer::birdFly(NestleSprite* nest, float delay) {
    if (!nest->getNestleData()->getHasBird()) return;
    Vector<NestleSprite*> free;
    for (const Direction direction : {kDirectionDown, kDirectionUp, kDirectionLeft, kDirectionRight}) {
        const Cell cell = Cell{nest->getRow(), nest->getCol()}.next(direction);
        auto* other = dynamic_cast<NestleSprite*>(getElementSprite(cell.row, cell.col));
        if (!other || !inArea(cell)) continue;
        const NestleData* data = other->getNestleData();
        if (data->getElementStatus() != kElementStatusClearing && !data->getHasBird() && !data->getIsCovered()) free.add(other);
    }
    if (free.empty()) return;
    NestleSprite* next = free.at(Random::between(0, free.size() - 1));
    next->getNestleData()->setHasBird(true);
    next->run(Sequence::create({Delay::create(delay), Call::create([next] { next->showBird(); })}));
    nest->getNestleData()->setHasBird(false);
}

// Cells that are uncovered

void CandyLayer::uncoverCell(int row, int col, bool byLouvers) {
    const RefPtr<ElementSprite> piece = getElementSprite(row, col);
    if (TileData* tile = getTile(row, col)) tile->setIsCovered(false);
    if (const CloudLayer* clouds = GameController::sharedInstance()->getCloudLayer()) {
        if (ElementSprite* cloud = clouds->getElementSprite(row, col)) {
            cloud->unlock();
            cloud->getElementData()->setIsCovered(false);
        }
    }
    if (piece) {
        piece->getElementData()->setIsCovered(false);
        piece->unlock();
        if (byLouvers) clearMatch(piece, true);
        if (auto* tie = dynamic_cast<TieSprite*>(piece.get())) tieDidClear(tie);
    } else {
        TileData* tile = getTile(row, col);
        if (tile && inArea({row, col}) && tile->getTileType() != kTileNone) addTileDataToEmptyVector(tile);
    }
    if (byLouvers) setIsReparing(true);
    unblockCars(row, col, true);
    checkDuckNeedCollect(row, col, 0);
    auto* doll = byLouvers ? dynamic_cast<DollSprite*>(getElementSprite(row, col)) : nullptr;
    if (doll) collectDoll(doll);
}

void CandyLayer::uncoveredTiles(int row, int col) {
    --clearingLouversCount;
    setIsNeedCheck();
    uncoverCell(row, col, true);
}

void CandyLayer::uncoverTilesWithPicnic(PicnicData* picnic) {
    --clearingPicnicCount;
    setIsNeedCheck();
    for (const lumaro2d::LMVec2* cell : picnic->getCoverdTiles()) {
        uncoverCell(static_cast<int>(cell->getVec2().x), static_cast<int>(cell->getVec2().y), false);
    }
    checkMatchAndRepair();
}

void CandyLayer::uncloudedTiles(int row, int col) {
    setIsNeedCheck();
    if (ElementSprite* piece = getElementSprite(row, col)) {
        piece->getElementData()->setIsClouded(false);
        clearMatch(piece, true);
    }
    checkDuckNeedCollect(row, col, 0);
}
