#include "board/candylayer/CandyLayer.h"

#include "board/elements/BowSprite.h"
#include "board/elements/CarRoadLayer.h"
#include "board/elements/CarSprite.h"
#include "board/elements/ChampagneSprite.h"
#include "board/elements/ContainerSprite.h"
#include "board/elements/CrystalSprite.h"
#include "board/elements/NestleSprite.h"
#include "board/elements/PinataCandySprite.h"
#include "board/elements/PinataSprite.h"
#include "board/elements/RingBoxSprite.h"
#include "board/elements/TieSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/ElementMatchingQueue.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "board/rules/HintResult.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/RocketSprite.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/BowLineData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Effect.h"

using namespace engine;

enum { kBowLinesZ = -2, kTieLinesZ = -1 };

CandyLayer* CandyLayer::create(ElementsLayerData* data, const Size& size) { return createRef<CandyLayer>(data, size); }

CandyLayer::CandyLayer() = default;

CandyLayer::~CandyLayer() = default;

bool CandyLayer::init(ElementsLayerData* data, const Size& size) { return ElementLayer::init(data, size); }

// Content

int CandyLayer::getElementZOrder(const ElementSprite* sprite) {
    constexpr int kCommon = 2;
    const ElementData* data = sprite ? sprite->getElementData() : nullptr;
    if (!data) return kCommon;
    if (data->getWrapperLevel() > 0) return 4;
    switch (data->getElementType()) {
        case kElementEffect: {
            constexpr int kEffects[] = {kCommon, 5, 5, 6, 7, 8};
            return kEffects[dynamic_cast<const EffectData*>(data)->getEffectType()];
        }
        case kElementCar: return dynamic_cast<const CarData*>(data)->getIsEnd() ? 3 : 13;
        case kElementTyre: return 9;
        case kElementTie: return 10;
        case kElementBow: return 11;
        case kElementPaint: return 12;
        case kElementCrystal: return 14;
        case kElementLipstickBox: return 16;
        case kElementFridge: return 17;
        case kElementFirework: return 18;
        case kElementPinata:
        case kElementPinataCandy: return 19;
        case kElementStatue: return 20;
        case kElementNestle: return 21;
        case kElementGasCan: return 22;
        default: return kCommon;
    }
}

void CandyLayer::bindCallbacks(ElementSprite* sprite) {
    if (auto* piece = dynamic_cast<MoveableSprite*>(sprite)) {
        piece->exchangeDoneCallback = [this](MoveableSprite* done) { moveableSpriteExchangeDone(done); };
        piece->beginPortalCallback = [this](MoveableSprite* one, MoveableSprite* mirror) { elementBeginPortal(one, mirror); };
        piece->endPortalCallback = [this](MoveableSprite* one, MoveableSprite* mirror) { elementEndPortal(one, mirror); };
    }
    if (auto* piece = dynamic_cast<ClearableSprite*>(sprite)) {
        piece->beginClearCallback = [this](ClearableSprite* hit) { clearableSpriteBeginClear(hit); };
        piece->willClearCallback = [this](ClearableSprite* hit) { clearableSpriteWillClear(hit); };
        piece->didClearCallback = [this](ClearableSprite* hit) { clearableSpriteDidClear(hit); };
    }
    if (auto* nest = dynamic_cast<NestleSprite*>(sprite)) {
        nest->birdFlyCallback = [this](NestleSprite* hit, float delay) { birdFly(hit, delay); };
    }
}

void CandyLayer::addLines(LinkedSprite* piece, Node*& container, int z) {
    if (!container) {
        container = Node::create();
        container->setCascadesOpacity(true);
        addChild(container, z);
    }
    for (Sprite* line : piece->getAllLineSprites()) {
        line->setPosition(container->toLocal(piece->getContainer()->toWorld(line->getPosition())));
        container->addChild(line);
    }
}

static bool isLarge(const ElementSprite* sprite) {
    const auto* car = dynamic_cast<const CarSprite*>(sprite);
    return dynamic_cast<const ContainerSprite*>(sprite) || (car && car->getCarData()->getIsBig());
}

void CandyLayer::initElementSprite() {
    ElementLayer::initElementSprite();
    const float half = ConstantRes::getTileSize() / 2;
    const Map<int, ElementSprite*> sprites = m_elementSprites;
    for (const auto& entry : sprites) {
        ElementSprite* sprite = entry.second;
        sprite->setZOrder(getElementZOrder(sprite));
        bindCallbacks(sprite);
        if (auto* tie = dynamic_cast<TieSprite*>(sprite)) addLines(tie, tieLineContainer, kTieLinesZ);
        if (auto* bow = dynamic_cast<BowSprite*>(sprite)) {
            addLines(bow, bowLineContainer, kBowLinesZ);
            bool isKnown = false;
            for (const BowLineData* line : bowLineDatas) isKnown = isKnown || line->isBelongThisLine(bow->getRow(), bow->getCol());
            if (!isKnown) bowLineDatas.add(BowLineData::create(bow->getBowData(), m_elementsLayerData));
        }
        if (!isLarge(sprite)) continue;
        sprite->setPosition(sprite->getPosition() + Vec2(half, -half));
        const int row = sprite->getRow(), col = sprite->getCol();
        for (const Cell& cell : {Cell{row, col + 1}, Cell{row + 1, col}, Cell{row + 1, col + 1}}) {
            m_elementSprites.set(GameKey::getKey(cell.row, cell.col), sprite);
        }
    }
    refreshCarLine();
}

void CandyLayer::reinitLayer() {
    // `ElementLayer::reinitLayer` removes these nodes with all other children.
    tieLineContainer = bowLineContainer = nullptr;
    carRoadLayer = nullptr;
    newElementClipper = nullptr;
    enteringSprites.clear();
    bowLineDatas.clear();
    ElementLayer::reinitLayer();
}

// Cells

bool CandyLayer::inArea(const Cell& cell) const { return m_elementsLayerData->InCurArea(cell.row, cell.col); }

void CandyLayer::eachCell(const Visit& visit) const {
    for (int row = m_elementsLayerData->getCurStartRow(); row < m_elementsLayerData->getCurEndRow(); ++row) {
        for (int col = m_elementsLayerData->getCurStartCol(); col < m_elementsLayerData->getCurEndCol(); ++col) visit(row, col);
    }
}

Vec2 CandyLayer::getWorldPos(int row, int col) const { return toWorld(getTilePos(row, col)); }

TileData* CandyLayer::getTile(int row, int col) { return GameController::sharedInstance()->getTileData(row, col); }

ClearableSprite* CandyLayer::getClearable(const Cell& cell) const {
    return dynamic_cast<ClearableSprite*>(getElementSprite(cell.row, cell.col));
}

void CandyLayer::freeCell(int row, int col) {
    leaveCell(row, col);
    addTileDataToEmptyVector(getTile(row, col));
    setIsReparing(true);
}

void CandyLayer::callAfter(float delay, const std::function<void()>& function) {
    run(Sequence::create({Delay::create(delay), Call::create(function)}));
}

// The frame loop

const char* CandyLayer::getBusyReason() const {
    const GameController* rules = GameController::sharedInstance();
    if (getIsLock()) return "a shuffle";
    if (!tempForbiddenTiles.empty()) return "cells closed to refills";
    if (!clearingSprites.empty()) return "pieces being cleared";
    if (!repairingSprites.empty()) return "falling pieces";
    if (!exchangingPairs.empty()) return "swaps";
    if (!exchangingBackPairs.empty()) return "swaps on their way back";
    if (clearingLouversCount > 0) return "louvers";
    if (clearingPicnicCount > 0) return "picnic cloths";
    if (!rollingCars.empty()) return "cars";
    if (!carBlockingSprites.empty()) return "pieces in the way of a car";
    if (!m_conveyingSprites.empty()) return "belts";
    if (collectingChampagneBoxCount > 0) return "champagne boxes";
    if (!collectingChampagnes.empty()) return "champagne bottles";
    if (!flyingRockets.empty()) return "rockets";
    if (pendingEffectCount > 0) return "a wave over the board";
    if (!rules->getAllLayerFinishClear()) return "clears in another layer";
    if (!rules->getAllLayerFinishConvey()) return "belts of another layer";
    return nullptr;
}

const char* CandyLayer::getUnfinishedWork() const {
    if (!matchCheckSprites.empty()) return "matches that wait for a piece";
    if (!releasingCrystals.empty()) return "crystals that wait for candies";
    if (!flyingPinatas.empty() || !pinataCandyTargets.empty()) return "candies of a pinata";
    if (!enteringSprites.empty()) return "pieces that have not entered";
    if (!placeEffectTasks.empty()) return "special pieces that wait for candies";
    if (clearingLouversCount != 0) return "the count of louvers";
    if (clearingPicnicCount != 0) return "the count of picnic cloths";
    if (collectingChampagneBoxCount != 0) return "the count of champagne boxes";
    if (pendingEffectCount != 0) return "the count of waves over the board";
    return nullptr;
}

void CandyLayer::update(float dt) {
    GameController* rules = GameController::sharedInstance();
    const GameData* game = rules->getCurrentGameData();
    if (!game) return;
    handleTempForbidden(dt);
    handleCarRoll();
    handleRepair(dt);
    handleClear();
    if (getBusyReason()) return;
    if (game->getWillConvey()) return rules->conveyElements();
    handlePlaceEffectTask();

    // The level can also be won or lost without a clear on this layer.
    if (isNeedCheck || game->getWillWin() || game->getWillFail() || game->getWillMoveTile()) settle();
    hintTime += dt;
    windTime += dt;
    if (hintTime > kHintTime) showHint();
    if (windTime > kHintWindTime) {
        windTime = 0;
        rules->showWind();
    }
}

void CandyLayer::settle() {
    GameController* rules = GameController::sharedInstance();
    GameData* game = rules->getCurrentGameData();
    isNeedCheck = false;
    for (MoveableSprite* piece : enteringSprites.copy()) {  // some were cleared before they had entered
        if (piece->getParent() != newElementClipper) newElementFinishEnter(piece);
    }
    checkEmptyTiles();
    releaseCars();
    if (isNeedCheck || moveCar(false)) return;
    rules->checkPerfumeCanCollect();
    const bool isAtEdge = checkCarAllReachEdge() || checkDollAllReachEdge();
    if (isAtEdge && game->getGameStatus() != kGameLastBonus && game->isTimeToGoToNext(true)) game->setWillMoveTile(true);

    // Some goals want all pieces of a kind gone. They are reached only now that the last piece has left the board.
    const bool isPlaying = game->getGameStatus() == kGamePlaying;
    if (isPlaying && game->getIsMoved() && game->allTargetFinished()) game->setWillWin(true);
    const bool leaves = game->getWillMoveTile() && rules->hasNextArea();
    const bool goesOn = isPlaying && !game->getWillWin() && !leaves;
    const bool hasMove = !goesOn || findMove();
    endRepair();
    hintTime = 0;
    if (hasMove) rules->repairAndClearFinished();
    else rules->failedCauseNoMatch();
}

void CandyLayer::rememberColors() {
    eachCell([this](int row, int col) {
        if (auto* candy = dynamic_cast<CandySprite*>(getElementSprite(row, col))) {
            candy->setOriginColorBeforeShuffle(candy->getElementData()->getElementColor());
        }
    });
}

// Shuffles until there is a move; false when none was found.
bool CandyLayer::findMove() {
    constexpr int kMaxShuffles = 100, kRecolourAfter = 50;
    const auto hasMove = [this] { return hintResult && !hintResult->isEmpty(); };
    checkHint();
    if (hasMove()) return true;
    rememberColors();
    for (int i = 0; i < kMaxShuffles && !hasMove(); ++i) {
        shuffle(i > kRecolourAfter);
        checkHint();
    }
    cancelTheGlove();
    GameController::sharedInstance()->showNomatches(hasMove());
    if (!hasMove()) return false;
    setIsLock(true);                                        // until the shuffled candies have landed
    callAfter(0.75f, [this] { showShuffleEffect(); });
    return true;
}

void CandyLayer::handleClear() {
    for (ElementSprite* sprite : matchCheckSprites.copy()) {
        ElementData* data = sprite->getElementData();
        if (data->getElementStatus() == kElementStatusIdle) {
            GroupMatchingElements* group = CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, data, false, true);
            if (group && !group->getIsNeedWaiting()) {
                group->setElementWillClearStatus();
                ElementMatchingQueue* queue = ElementMatchingQueue::create();
                queue->addGroupElements(group);
                clearElements(queue, true);
            } else if (!group) {
                matchCheckSprites.remove(sprite);           // the moving piece went elsewhere: no match any more
            }
        }
        if (data->getElementStatus() != kElementStatusIdle) matchCheckSprites.remove(sprite);
    }
    for (PinataSprite* pinata : flyingPinatas.copy()) {
        if (pinataFlyCandy(pinata)) flyingPinatas.remove(pinata);
    }
    for (CrystalSprite* crystal : releasingCrystals.copy()) {
        if (!releaseCandyFromCrystal(crystal)) continue;
        crystal->playReleaseAni();
        releasingCrystals.remove(crystal);
    }
    for (ChampagneSprite* bottle : collectingChampagnes.copy()) {
        if (!collectChampagne(bottle)) bottle->disappear();
        if (bottle->getCollected()) collectingChampagnes.remove(bottle);
    }
}

// Belts

bool CandyLayer::conveyElements(TilesLayerData* tiles) {
    const bool isMoving = ElementLayer::conveyElements(tiles);
    for (ElementSprite* sprite : m_conveyingSprites) {
        const auto* box = dynamic_cast<RingBoxSprite*>(sprite);
        ElementSprite* inside = box ? box->getElementSpriteInside() : nullptr;
        if (!inside) continue;
        inside->setRow(sprite->getRow());
        inside->setCol(sprite->getCol());
    }
    addEmptyTiles();
    setIsReparing(true);
    setIsNeedCheck();
    return isMoving;
}

void CandyLayer::finishConvey(ElementSprite* sprite) {
    GameController* rules = GameController::sharedInstance();
    const TileData* tile = getTile(sprite->getRow(), sprite->getCol());
    sprite->setIsConveyingEndTempMark(true);
    sprite->getElementData()->setIsClouded(rules->isClouded(sprite->getRow(), sprite->getCol()));
    sprite->getElementData()->setIsCovered(tile && tile->getIsCovered());
    for (const ElementSprite* other : m_conveyingSprites) {
        if (!other->getIsConveyingEndTempMark()) return;
    }
    rules->elementLayerFinishConvey(this);
}

void CandyLayer::allConveyFinished() {
    for (ElementSprite* sprite : m_conveyingSprites) {
        sprite->setIsConveyingEndTempMark(false);
        sprite->setIsLock(sprite->getElementData()->getIsCovered());
        sprite->getElementData()->setElementStatus(kElementStatusIdle);
    }
    m_conveyingSprites.clear();
    for (CrystalSprite* crystal : releasingCrystals.get()) crystal->waitForRelease();       // it takes no hit until its release
    checkMatchAndRepair();
}
