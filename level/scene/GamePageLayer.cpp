#include "level/scene/GamePageLayer.h"

#include <algorithm>
#include <cmath>

#include "board/candylayer/CandyLayer.h"
#include "board/resources/GameAnimationCache.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/Cell.h"
#include "board/rules/GameController.h"
#include "board/sprites/ElementLayerCreator.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/scene/Shake.h"
#include "level/scene/TileSprite.h"
#include "level/scene/TilesLayer.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using lumaro2d::LMClipLayer;

enum { kShakeTag = 401 };

static int getZ(ElementsLayerType type) { return ElementsLayerCfg::getLayerZOrder(type); }

GamePageLayer* GamePageLayer::create(GamePageData* data) { return createRef<GamePageLayer>(data); }

GamePageLayer::GamePageLayer() = default;

GamePageLayer::~GamePageLayer() = default;

Size GamePageLayer::getGridSize() const {
    const float tile = ConstantRes::getTileSize();
    return {tile * static_cast<float>(gamePageData->getColSum()), tile * static_cast<float>(gamePageData->getRowSum())};
}

static Layer* createLayer(const Size& size, const Vec2& anchor) {
    Layer* layer = Layer::create();
    layer->setPositionedByAnchor(true);
    layer->setCascadesOpacity(true);
    layer->setContentSize(size);
    layer->setAnchor(anchor);
    return layer;
}

bool GamePageLayer::init(GamePageData* data) {
    if (!data || !Layer::init()) return false;
    gamePageData = data;
    setPositionedByAnchor(true);
    setCascadesOpacity(true);
    margin = px(16);
    const float tile = ConstantRes::getTileSize(), outside = 2 * px(125);
    const Size area{tile * static_cast<float>(data->getGameAreaCol()), tile * static_cast<float>(data->getGameAreaRow())};
    const Size size{area.width + 2 * margin, area.height + 2 * margin}, grid = getGridSize();
    const bool scrolls = data->getAllCheckpointDic().size() > 1;
    setContentSize(size);

    clipLayer = LMClipLayer::create(size);
    clipLayer->setCascadesOpacity(true);
    clipLayer->setClipToBounds(scrolls);
    addChild(clipLayer);
    contentLayer = createLayer(grid, {0, 1});
    clipLayer->addChild(contentLayer);
    outerClipLayer = LMClipLayer::create(Size{area.width + outside, area.height + outside});
    outerClipLayer->setPositionedByAnchor(true);
    outerClipLayer->setCascadesOpacity(true);
    outerClipLayer->setClipToBounds(scrolls);
    outerClipLayer->setAnchor({0.5f, 0.5f});
    outerClipLayer->setPosition(size.getMiddle());
    addChild(outerClipLayer);
    notClipLayer = createLayer(grid, {0, 1});
    outerClipLayer->addChild(notClipLayer);
    setContentPos({margin, size.height - margin});

    tilesLayer = TilesLayer::create(data->getTilesLayerData(), grid);
    if (!tilesLayer) return false;
    tilesLayer->setAnchor({0.5f, 0.5f});
    tilesLayer->setPosition(grid.getMiddle());
    contentLayer->addChild(tilesLayer, getZ(kElementsLayerPerfume) - 1);
    for (const auto& entry : data->getAllElementDataDic()) addLayer(entry.second);
    refreshBoardEndSprite();
    buildMarks();

    for (const auto& entry : data->getAllCheckpointDic()) data->resetElementWhenInitForCheckpoint(entry.first);
    moveToCheckpoint(data->getStartCheckpointIndex(), false);
    if (const CheckpointData* last = data->getCheckpointData(data->getEndCheckpointIndex())) {
        data->setCurCheckpointIndex(data->getEndCheckpointIndex());        // where the preview begins
        setContentPos(getContentPos(last));
    }
    return true;
}

void GamePageLayer::addLayer(ElementsLayerData* data) {
    const Size grid = getGridSize();
    ElementLayer* layer = ElementLayerCreator::createElementLayer(data, grid);
    if (!layer) return;
    layer->setAnchor({0.5f, 0.5f});
    layer->setPosition(grid.getMiddle());
    contentLayer->addChild(layer, getZ(data->getElementsLayerType()));
    elementLayers.set(data->getElementsLayerType(), layer);
}

void GamePageLayer::addElementLayer(ElementsLayerType type) {
    if (!elementLayers.contains(type)) addLayer(gamePageData->addElementsLayerData(type));
}

// Adds the marks of the cells, such as exit arrows and portals, above or below the layers of the pieces.
void GamePageLayer::buildMarks() {
    const int candies = getZ(kElementsLayerCandy), covers = getZ(kElementsLayerLouvers) - 1;
    for (const auto& entry : tilesLayer->getAllTileSprite()) {
        TileSprite* tile = entry.second;
        const auto place = [&](Node* mark, Layer* layer, int z) {
            if (!mark) return;
            const Vec2 position = tile->getPosition() - Vec2(tile->getContentSize().width, tile->getContentSize().height) / 2.0f
                                + mark->getPosition();
            mark->setPosition(position);
            layer->addChild(mark, z);
        };
        place(tile->getTileOutSprite(), contentLayer, covers);
        place(tile->getTileOutSprite2(), contentLayer, covers);
        place(tile->getPortalOutSprite(), contentLayer, candies + 2);
        place(tile->getPortalOutTopSprite(), contentLayer, candies - 2);
        place(tile->getPortalInSprite(), contentLayer, candies + 1);
        place(tile->getPortalInBotSprite(), contentLayer, candies - 1);
        place(tile->getEffectEnterSprite(), notClipLayer, 0);

        constexpr float kHalf = 0.66f;
        const Vec2 step = DirectionToVec2::getVec2WithDirection(tile->getTileData()->getOutDirection()) * px(30);
        const auto loop = [step](Node* mark) {
            const auto move = [step](uint8_t opacity) {
                return Together::create({FadeTo::create(kHalf, opacity), Ease::create(MoveBy::create(kHalf, step), Easing::sineInOut)});
            };
            mark->run(Forever::create(Sequence::create({move(255), move(0), MoveBy::create(0, step * -2.0f)})));
        };
        if (Node* mark = tile->getTileOutSprite()) loop(mark);
        if (Node* mark = tile->getTileOutSprite2()) {
            mark->run(Sequence::create({Delay::create(kHalf), Call::create([loop, mark] { loop(mark); })}));
        }
    }
}

void GamePageLayer::hideOutNotClipSprite() {
    const bool isWide = lumaro2d::LMResolutionManager::sharedInstance()->getPortraitScreenRatio() > 0.65f;
    const TilesLayerData* grid = tilesLayer->getTilesLayerData();
    for (const auto& entry : tilesLayer->getAllTileSprite()) {
        const TileSprite* tile = entry.second;
        const bool isPlayed = grid->InCurArea(tile->getTileData()->getRow(), tile->getTileData()->getCol());
        const auto show = [isPlayed](Node* mark) {
            if (mark) mark->setVisible(isPlayed);
        };
        show(tile->getEffectEnterSprite());                 // the mark of a cell below the area reaches into it
        if (!isWide) continue;
        for (Node* portal : std::initializer_list<Node*>{tile->getPortalOutSprite(), tile->getPortalOutTopSprite(),
                                                         tile->getPortalInSprite(), tile->getPortalInBotSprite()}) {
            show(portal);
        }
    }
}

// Checkpoints

Vec2 GamePageLayer::getContentPos(const CheckpointData* checkpoint) const {
    const float tile = ConstantRes::getTileSize();
    return {margin - tile * static_cast<float>(checkpoint->getStartCol()),
            getContentSize().height - margin + tile * static_cast<float>(checkpoint->getStartRow())};
}

// The position of `notClipLayer` that puts it exactly over `contentLayer`. Their clip layers have different sizes.
Vec2 GamePageLayer::getMarksPos(const Vec2& contentPosition) const {
    const Size outer = outerClipLayer->getContentSize(), size = getContentSize();
    return contentPosition + Vec2(outer.width - size.width, outer.height - size.height) / 2.0f;
}

void GamePageLayer::setContentPos(const Vec2& position) {
    contentLayer->setPosition(position);
    notClipLayer->setPosition(getMarksPos(position));
}

void GamePageLayer::moveToCheckpoint(int index, bool animated) {
    const CheckpointData* checkpoint = gamePageData->getCheckpointData(index);
    if (!checkpoint) return;
    gamePageData->setToCheckpoint(index);
    endShake();
    const Vec2 target = getContentPos(checkpoint);
    if (animated) {
        if (GameData* game = GameController::sharedInstance()->getCurrentGameData()) game->setGameStatus(kGameMovingPage);
        const float seconds = glm::distance(contentLayer->getPosition(), target) / (ConstantRes::getGamePageMoveSpeed() * kGameSpeedScale);
        contentLayer->run(Sequence::create({Ease::create(MoveTo::create(seconds, target), Easing::sineIn), Call::create([this] {
                                                GameController::sharedInstance()->startGame();
                                                hideOutNotClipSprite();
                                            })}));
        notClipLayer->run(Ease::create(MoveTo::create(seconds, getMarksPos(target)), Easing::sineIn));
    } else {
        setContentPos(target);
    }
    if (auto* board = dynamic_cast<CandyLayer*>(getElementLayer(kElementsLayerCandy))) {
        board->refreshLayer();
        board->openNextChampagneBox();
    }
}

bool GamePageLayer::moveToNextCheckpoint() {
    const int next = gamePageData->getCurCheckpointIndex() + 1;
    if (!gamePageData->getCheckpointData(next)) return false;
    moveToCheckpoint(next, true);
    return true;
}

void GamePageLayer::previewAllCheckpoint() {
    if (gamePageData->getStartCheckpointIndex() == gamePageData->getEndCheckpointIndex()) {
        if (const auto finished = previewFinishedCallback) finished(this);
        return;
    }
    schedule("preview", 0, [this](float dt) { updatePreview(dt); });
}

void GamePageLayer::updatePreview(float dt) {
    const int index = gamePageData->getCurCheckpointIndex();
    const CheckpointData* next = gamePageData->getCheckpointData(index - 1);
    if (index == gamePageData->getStartCheckpointIndex() || !next) {
        unschedule("preview");
        if (const auto finished = previewFinishedCallback) finished(this);
        return;
    }
    if (const GameData* game = GameController::sharedInstance()->getCurrentGameData()) {
        previewSpeed = std::min(previewSpeed + game->getCurrentGamePageAcc(), game->getCurrentGamePageMaxSpeed());
    }
    const Vec2 target = getContentPos(next), offset = target - contentLayer->getPosition();
    const float step = previewSpeed * dt;
    if (glm::length(offset) > step) return setContentPos(contentLayer->getPosition() + normalizedOrZero(offset) * step);
    setContentPos(target);
    gamePageData->setCurCheckpointIndex(index - 1);         // only the index: the area stays the first checkpoint's
}

// Shaking

void GamePageLayer::shake(int strength, float delay) {
    const int level = std::clamp(strength, 1, 3);
    if (shakeLevel >= level) return;
    endShake();
    shakeLevel = level;
    constexpr float kSeconds[] = {0, 0.22f, 0.26f, 0.3f};
    const float amplitude = std::sqrt(static_cast<float>(level)) * ConstantRes::getTileSize() / 25;
    contentLayer->run(Sequence::create({Delay::create(delay), Shake::create(kSeconds[level] / kGameSpeedScale, amplitude),
                                        Call::create([this] { endShake(); })}))->setTag(kShakeTag);
    schedule("shake", 0, [this](float) { notClipLayer->setPosition(getMarksPos(contentLayer->getPosition())); });
}

void GamePageLayer::endShake() {
    if (shakeLevel == 0) return;
    shakeLevel = 0;
    contentLayer->stopAction(kShakeTag);
    notClipLayer->setPosition(getMarksPos(contentLayer->getPosition()));
    unschedule("shake");
}

// Wind

void GamePageLayer::showWindOnATile(TileData* tile, float delay) {
    if (!windTiles.insert(GameKey::getKey(tile->getRow(), tile->getCol())).second) return;
    GameAnimationCache* cache = GameAnimationCache::sharedInstance();
    Armature* wind = cache->createArmature(kAnimationWind);
    if (!wind) return;
    constexpr float kRotations[] = {0, -90, 90, 180, 0};
    wind->setPosition(tilesLayer->getTilePos(tile->getRow(), tile->getCol()));
    wind->setRotation(kRotations[tile->getOutDirection()]);
    contentLayer->addChild(wind, 99);
    wind->run(Sequence::create({Delay::create(delay), Call::create([cache, wind] { cache->playAnimation(kAnimationWind, wind, true, 0); })}));
}

void GamePageLayer::showWind() {
    windTiles.clear();
    const TilesLayerData* grid = tilesLayer->getTilesLayerData();
    const auto find = [grid](const Cell& cell) {
        TileData* tile = grid->InCurArea(cell.row, cell.col) ? grid->getTileData(cell.row, cell.col) : nullptr;
        return tile && tile->getTileType() != kTileNone ? tile : nullptr;
    };
    for (int row = grid->getCurStartRow(); row < grid->getCurEndRow(); ++row) {
        for (int col = grid->getCurStartCol(); col < grid->getCurEndCol(); ++col) {
            TileData* tile = find({row, col});
            if (!tile || find(Cell{row, col}.next(tile->getOutDirection(), -1))) continue;     // no path starts here
            for (float delay = 0; tile && !windTiles.count(GameKey::getKey(tile->getRow(), tile->getCol())); delay += 0.2f / kGameSpeedScale) {
                showWindOnATile(tile, delay);
                tile = find(Cell{tile->getRow(), tile->getCol()}.next(tile->getOutDirection()));
            }
        }
    }
}

// Ends of walls. Where several walls meet at a corner, only the first one draws its end.

Layer* GamePageLayer::createEndLayer() {
    const Size grid = getGridSize();
    Layer* layer = createLayer(grid, {0.5f, 0.5f});
    layer->setPosition(grid.getMiddle());
    contentLayer->addChild(layer, getZ(kElementsLayerSideBoard));
    return layer;
}

bool GamePageLayer::hasPermanentWall(ElementsLayerType type, int row, int col) const {
    const ElementsLayerData* walls = gamePageData->getElementsLayerData(type);
    const auto* wall = walls ? dynamic_cast<BoardData*>(walls->getElementData(row, col)) : nullptr;
    return wall && wall->getBoardLevel() == BoardData::kPermanentLevel;
}

void GamePageLayer::addEnds(Layer* layer, bool permanent) {
    std::set<std::pair<int, int>> taken;                    // corners with an end, by the cell at their lower right
    const auto add = [&](int row, int col, const char* frame) {
        if (!taken.emplace(row, col).second) return;
        const float half = ConstantRes::getTileSize() / 2;
        Sprite* end = SpriteUtil::createWithSpriteFrameName(std::string("GameElement/Board/") + frame + ".png");
        end->setPosition(tilesLayer->getTilePos(row, col) + Vec2(-half, half));
        layer->addChild(end);
    };
    for (const ElementsLayerType type : {kElementsLayerSideBoard, kElementsLayerBottomBoard}) {
        const ElementsLayerData* walls = gamePageData->getElementsLayerData(type);
        if (!walls) continue;
        const bool isSide = type == kElementsLayerSideBoard;
        for (const auto& entry : walls->getAllElementDataDic()) {
            const auto* wall = dynamic_cast<BoardData*>(entry.second);
            if (!wall || (wall->getBoardLevel() == BoardData::kPermanentLevel) != permanent) continue;
            if (wall->getElementStatus() == kElementStatusClearing || wall->getBoardLevel() < 1) continue;
            const int row = wall->getRow(), col = wall->getCol();
            for (const int end : {0, 1}) {                  // upper and lower, or left and right
                const int cornerRow = isSide ? row + end : row + 1, cornerCol = isSide ? col + 1 : col + end;
                const int side = end == 0 ? -1 : 1;
                // A permanent wall that goes straight on needs no end here, unless another wall meets it.
                const bool goesOn = isSide ? hasPermanentWall(type, row + side, col) : hasPermanentWall(type, row, col + side);
                const bool isMet = isSide ? hasPermanentWall(kElementsLayerBottomBoard, cornerRow - 1, cornerCol - 1)
                                                || hasPermanentWall(kElementsLayerBottomBoard, cornerRow - 1, cornerCol)
                                          : hasPermanentWall(kElementsLayerSideBoard, cornerRow - 1, cornerCol - 1)
                                                || hasPermanentWall(kElementsLayerSideBoard, cornerRow, cornerCol - 1);
                if (permanent && goesOn && !isMet) continue;
                add(cornerRow, cornerCol, !permanent ? "clearableboard_end" : isSide && end == 0 ? "board_end_2" : "board_end");
            }
        }
    }
}

void GamePageLayer::refreshBoardEndSprite() {
    if (!getElementLayer(kElementsLayerSideBoard) && !getElementLayer(kElementsLayerBottomBoard)) return;
    if (!boardEndLayer) {
        boardEndLayer = createEndLayer();
        addEnds(boardEndLayer, true);
    }
    if (clearableBoardEndLayer) clearableBoardEndLayer->removeFromParent();
    clearableBoardEndLayer = createEndLayer();
    addEnds(clearableBoardEndLayer, false);
}

void GamePageLayer::addConveyingLayer(ElementLayer* layer) { conveyingLayers.add(layer); }

void GamePageLayer::delConveyingLayer(ElementLayer* layer) { conveyingLayers.remove(layer); }

void GamePageLayer::stopEverything() {
    for (const auto& entry : elementLayers) entry.second->cleanup();
    cleanup();
}
