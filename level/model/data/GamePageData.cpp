#include "level/model/data/GamePageData.h"

#include <algorithm>
#include <vector>

#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "engine/base/Random.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/SpecialRepairData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/Cloud.h"
#include "level/model/elements/GasCan.h"
#include "level/model/elements/Louvers.h"
#include "level/model/elements/MoveableElementData.h"
#include "level/model/elements/Picnic.h"
#include "level/model/elements/RingBox.h"

using namespace engine;

namespace {

constexpr int kMaxResetTries = 25;
constexpr int kMaxMatchPasses = 10;
constexpr int kDefaultColorWeight = 20;

// Removes a random colour and returns it. Each has the same chance: weights don't count here.
ElementColor takeRandomColor(CandyColors& colors) {
    const auto taken = std::next(colors.begin(), Random::between(0, static_cast<int>(colors.size()) - 1));
    const ElementColor color = taken->first;
    colors.erase(taken);
    return color;
}

// Returns the piece whose colour may be changed: for a barrier the piece under it, otherwise the piece itself. Null for
// a ring box, for a barrier that covers nothing, and when the level defines the colour.
ElementData* getRandomColored(ElementData* piece) {
    if (const auto* box = dynamic_cast<RingBoxData*>(piece)) {
        piece = box->getIsBarrier() ? box->getElementInside() : nullptr;
    }
    return piece && piece->getElementColorCfg() == kElementColorNone ? piece : nullptr;
}

template <class Visit>
void eachPieceInCurArea(const ElementsLayerData* layer, Visit visit) {
    for (int row = layer->getCurStartRow(); row < layer->getCurEndRow(); ++row) {
        for (int col = layer->getCurStartCol(); col < layer->getCurEndCol(); ++col) {
            if (ElementData* piece = layer->getElementData(row, col)) visit(piece);
        }
    }
}

// Visits every piece of one class on the whole page, also outside the area being played. `layer` may be null.
template <class Piece, class Visit>
void eachPieceOf(const ElementsLayerData* layer, Visit visit) {
    if (!layer) return;
    for (const auto& entry : layer->getAllElementDataDic()) {
        if (const auto* piece = dynamic_cast<Piece*>(entry.second)) visit(piece);
    }
}

}  // namespace

GamePageData::GamePageData() = default;
GamePageData::~GamePageData() = default;

GamePageData* GamePageData::create(GamePageCfg* cfg) {
    auto* created = new GamePageData();
    created->initWithCfg(cfg);
    return finishCreate(created, true);
}

// Content

void GamePageData::initWithCfg(GamePageCfg* cfg) {
    if (!cfg) return;
    page = cfg->getPage();
    nextPage = cfg->getNextPage();
    initPos = cfg->getInitPos();
    currentPos = cfg->getInitPos();
    colSum = cfg->getColSum();
    rowSum = cfg->getRowSum();
    gameAreaCol = std::min(cfg->getGameAreaCol(), colSum);
    gameAreaRow = std::min(cfg->getGameAreaRow(), rowSum);
    initCandyColors(cfg);

    for (const auto& entry : cfg->getAllElementsLayerCfgs()) storeLayer(ElementsLayerData::create(entry.second));
    if (auto* candies = getElementsLayerData(kElementsLayerCandy)) colorRandomPieces(candies);

    for (const auto& entry : cfg->getAllCheckpointCfgs()) addCheckpoint(CheckpointData::create(entry.second));
    if (checkpoints.empty()) addCheckpoint(CheckpointData::create(nullptr));

    tiles = TilesLayerData::create(cfg->getTilesLayerCfg());
    tiles->setTileRowEnd(rowSum);
    tiles->setTileColEnd(colSum);
    specialRepair = SpecialRepairData::create(cfg->getSpecialRepairCfg());
    coverCandysAndTile();
}

void GamePageData::initCandyColors(GamePageCfg* cfg) {
    CandyColors configured = cfg->getInitCandyColors();
    std::vector<ElementColor> others = {kElementColorPurple, kElementColorRed,    kElementColorYellow,
                                        kElementColorBlue,   kElementColorOrange, kElementColorGreen};
    const int count = std::max(cfg->getCandyColorNum(), 2);
    for (int i = 0; i < count && !others.empty(); ++i) {
        if (!configured.empty()) {
            const ElementColor color = takeRandomColor(configured);
            std::erase(others, color);
            colors[color] = cfg->getInitCandyColors().at(color);
        } else {
            const auto taken = others.begin() + Random::between(0, static_cast<int>(others.size()) - 1);
            const int weight = colors.empty() ? kDefaultColorWeight : colors.begin()->second;
            colors[*taken] = weight;
            others.erase(taken);
        }
    }
}

void GamePageData::storeLayer(ElementsLayerData* layer) {
    layer->setTileRowEnd(rowSum);
    layer->setTileColEnd(colSum);
    layers.set(layer->getElementsLayerType(), layer);
}

ElementsLayerData* GamePageData::addElementsLayerData(ElementsLayerType type) {
    if (auto* layer = getElementsLayerData(type)) return layer;
    auto* layer = ElementsLayerData::create(nullptr);
    layer->setElementsLayerType(type);
    layer->setToCheckpoint(getCurCheckpointData());
    storeLayer(layer);
    return layer;
}

void GamePageData::colorRandomPieces(ElementsLayerData* candies) {
    for (const auto& entry : candies->getAllElementDataDic()) {
        ElementData* piece = entry.second;
        switch (piece->getElementType()) {
            case kElementGasCan:
                if (auto* can = dynamic_cast<GasCanData*>(piece)) {
                    can->initRandomColorPiece([this] { return randomCandyColor(); });
                }
                continue;
            case kElementRingBox:
                if (const auto* box = dynamic_cast<RingBoxData*>(piece)) piece = box->getElementInside();
                break;
            case kElementCandy:
            case kElementFirework:
            case kElementCrystal: break;
            default: continue;
        }
        if (piece && piece->getElementColorCfg() == kElementColorNone) piece->setElementColor(randomCandyColor());
    }
}

void GamePageData::addCheckpoint(CheckpointData* checkpoint) {
    checkpoint->setEndRow(std::min(rowSum, checkpoint->getStartRow() + gameAreaRow));
    checkpoint->setEndCol(std::min(colSum, checkpoint->getStartCol() + gameAreaCol));
    checkpoints.set(checkpoint->getIndex(), checkpoint);
}

void GamePageData::resetCheckpointIndex() {
    Map<int, CheckpointData*> renumbered;
    for (const auto& entry : checkpoints) {
        CheckpointData* checkpoint = entry.second;
        checkpoint->setIndex(checkpoint->getIndex() + startCheckpointIndex);
        renumbered.set(checkpoint->getIndex(), checkpoint);
    }
    checkpoints = renumbered;
}

void GamePageData::coverCell(int row, int col) {
    if (auto* candy = getElementsLayerData(kElementsLayerCandy)->getElementData(row, col)) candy->setIsCovered(true);
    if (auto* tile = tiles->getTileData(row, col)) tile->setIsCovered(true);
    const auto* clouds = getElementsLayerData(kElementsLayerCloud);
    if (auto* cloud = clouds ? clouds->getElementData(row, col) : nullptr) cloud->setIsCovered(true);
}

void GamePageData::coverCandysAndTile() {
    const auto* candies = getElementsLayerData(kElementsLayerCandy);
    if (!candies || !tiles) return;
    eachPieceOf<PicnicData>(getElementsLayerData(kElementsLayerPicnic), [&](const PicnicData* picnic) {
        for (const auto& entry : tiles->getAllTileDataDic()) {
            const TileData* tile = entry.second;
            if (picnic->isCoverd(tile->getRow(), tile->getCol())) coverCell(tile->getRow(), tile->getCol());
        }
    });
    eachPieceOf<LouversData>(getElementsLayerData(kElementsLayerLouvers), [&](const LouversData* louvers) {
        for (const TilePos* cell : louvers->getCoveredTiles()) coverCell(cell->getRow(), cell->getCol());
    });
    eachPieceOf<CloudData>(getElementsLayerData(kElementsLayerCloud), [&](const CloudData* cloud) {
        if (auto* candy = candies->getElementData(cloud->getRow(), cloud->getCol())) candy->setIsClouded(true);
    });
}

// Checkpoints

void GamePageData::setToCheckpoint(int index) { moveTo(index, true); }
void GamePageData::resetElementWhenInitForCheckpoint(int index) { moveTo(index, false); }

void GamePageData::moveTo(int index, bool entering) {
    CheckpointData* checkpoint = getCheckpointData(index);
    if (!checkpoint) return;
    curCheckpointIndex = index;
    if (tiles) tiles->setToCheckpoint(checkpoint, entering);
    for (const auto& entry : layers) entry.second->setToCheckpoint(checkpoint);
    if (entering && index != startCheckpointIndex) saveElementDataFromLastCheckpoint();
    resetColors();
}

void GamePageData::saveElementDataFromLastCheckpoint() {
    const auto* candies = getElementsLayerData(kElementsLayerCandy);
    if (!candies || !tiles) return;
    for (const auto& entry : tiles->getAllTileDataDic()) {
        TileData* enter = entry.second;
        if (enter->getTileType() != kTileEnter || !tiles->InCurArea(enter->getRow(), enter->getCol())) continue;
        enter->getSavedNewElementDatas().clear();
        for (const TileData* tile = enter;;) {
            const Vec2 from = tile->getDirectRepairFrom();
            const TileData* source = tiles->getTileData(int(from.x), int(from.y));
            if (!source || source == tile || source->getOutDirection() != tile->getOutDirection()) break;
            ElementData* waiting = candies->getElementData(source->getRow(), source->getCol());
            auto* piece = dynamic_cast<MoveableElementData*>(waiting);
            if (!piece || !piece->getCanMove()) break;
            enter->getSavedNewElementDatas().add(piece);
            tile = source;
        }
    }
}

// Colours that make no match before the first move

// Chooses the colours twice: first as if nothing were covered or clouded, so that removing a cover later uncovers no
// finished match, then as the board is, so that there is a move.
void GamePageData::resetColors() {
    resetTries = 0;
    const auto* candies = getElementsLayerData(kElementsLayerCandy);
    if (!candies) return;
    Vector<ElementData*> covered;
    Vector<ElementData*> clouded;
    for (const auto& entry : candies->getAllElementDataDic()) {
        ElementData* piece = entry.second;
        if (piece->getIsCovered()) covered.add(piece);
        if (piece->getIsClouded()) clouded.add(piece);
        piece->setIsCovered(false);
        piece->setIsClouded(false);
    }
    resetElementDataToAvoidMatchedAndRefreshImmediatelyWhenInit();
    if (covered.empty() && clouded.empty()) return;
    for (ElementData* piece : covered) piece->setIsCovered(true);
    for (ElementData* piece : clouded) piece->setIsClouded(true);
    resetElementDataToAvoidMatchedAndRefreshImmediatelyWhenInit();
}

void GamePageData::resetElementDataToAvoidMatchedAndRefreshImmediatelyWhenInit() {
    auto* candies = getElementsLayerData(kElementsLayerCandy);
    if (!candies) return;
    do {
        // With few colours, any of them may give a piece a match until its neighbours have changed too.
        for (int pass = 0; pass < kMaxMatchPasses; ++pass) {
            bool isMatchLeft = false;
            eachPieceInCurArea(candies, [&](ElementData* piece) { isMatchLeft |= !avoidMatch(candies, piece); });
            if (!isMatchLeft) break;
        }
    } while (resetTries < kMaxResetTries
             && CandyMatchingUtil::getHintElementDatas(nullptr, candies, tiles)->isEmpty() && pickColorsAgain(candies));
}

bool GamePageData::avoidMatch(ElementsLayerData* candies, ElementData* piece) {
    ElementData* colored = getRandomColored(piece);
    if (!colored || piece->getElementType() == kElementPaint) return true;
    CandyColors candidates = colors;
    candidates.erase(piece->getElementColor());
    while (CandyMatchingUtil::checkNormalMatching(candies, piece, false, false)) {
        if (candidates.size() <= 1) return false;
        colored->setElementColor(takeRandomColor(candidates));
    }
    return true;
}

bool GamePageData::pickColorsAgain(const ElementsLayerData* candies) {
    bool isAnyPicked = false;
    eachPieceInCurArea(candies, [&](ElementData* piece) {
        ElementData* colored = getRandomColored(piece);
        const ElementType type = piece->getElementType();
        if (!colored || (type != kElementCandy && type != kElementFirework && type != kElementRingBox)) return;
        colored->setElementColor(randomCandyColor());
        isAnyPicked = true;
    });
    if (isAnyPicked) ++resetTries;
    return isAnyPicked;
}

// Positions of pages

// The offset of a page from the centre of the screen, in pages; y grows downwards. `kScreenPlaces` is indexed by
// `GamePagePos`.
struct ScreenPlace {
    int x, y;
};
constexpr ScreenPlace kScreenPlaces[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}, {0, 0}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};

GamePagePos GamePageData::getReleativeInitPos(GamePagePos pos) const {
    if (initPos == kGamePageCenter) return pos;
    const auto isPlace = [](int place) { return place >= kGamePageAbove && place <= kGamePageBelowRight; };
    if (!isPlace(initPos) || !isPlace(pos)) return kGamePageCenter;
    const int x = kScreenPlaces[pos].x - kScreenPlaces[initPos].x;
    const int y = kScreenPlaces[pos].y - kScreenPlaces[initPos].y;
    const auto found = std::find_if(std::begin(kScreenPlaces), std::end(kScreenPlaces), [&](const ScreenPlace& place) {
        return place.x == x && place.y == y;
    });
    return found == std::end(kScreenPlaces) ? kGamePageCenter : GamePagePos(found - std::begin(kScreenPlaces));
}

void GamePageData::setTilesLayerData(TilesLayerData* value) { tiles = value; }
void GamePageData::setSpecialRepairData(SpecialRepairData* value) { specialRepair = value; }
