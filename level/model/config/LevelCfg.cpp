#include "level/model/config/LevelCfg.h"

#include <algorithm>

#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelRecords.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/elements/RingBox.h"

using namespace engine;
using namespace lumaro2d;

LevelCfg::LevelCfg() = default;
LevelCfg::LevelCfg(int level, LMDictionary* dictionary) { initWithDic(level, dictionary); }
LevelCfg::~LevelCfg() = default;

LevelCfg* LevelCfg::create(int level, LMDictionary* dictionary) {
    return finishCreate(new LevelCfg(level, dictionary), true);
}

void LevelCfg::initWithDic(int level, LMDictionary* dictionary) {
    levelID = level;
    if (!dictionary) return;
    moves = readLevelNumber(dictionary, kCfgKeyLevelLimit);
    startPage = readLevelNumber(dictionary, kCfgKeyLevelStartPage, 1);
    type = LevelType(readLevelNumber(dictionary, kCfgKeyLevelType, kLevelOrdinary));
    difficulty = LevelDifficulty(readLevelNumber(dictionary, kCfgKeyLevelDifficulty, kLevelNormal));
    readLevelRecords(dictionary, kCfgKeyLevelGamePages, pages, &GamePageCfg::getPage);
    for (const auto& entry : pages) noteContents(entry.second);
    target = TargetCfg::create(dictionary->tryToGetDictionaryValue(kCfgKeyLevelTarget));
}

void LevelCfg::noteContents(const GamePageCfg* page) {
    if (const auto* tiles = page->getTilesLayerCfg()) {
        for (const auto& entry : tiles->getAllTileCfgsDic()) {
            contains.portal |= entry.second->hasPortal();
            contains.windTile |= entry.second->getOutDirection() != kDirectionDown;
        }
    }
    if (const auto* candies = page->getElementsLayerCfg(kElementsLayerCandy)) {
        for (const auto& entry : candies->getAllElementsDic()) noteCandyLayerPiece(entry.second);
    }
    if (const auto* water = page->getElementsLayerCfg(kElementsLayerWater)) {
        for (const auto& entry : water->getAllElementsDic()) {
            contains.water |= entry.second->getElementType() == kElementWater;
            contains.flower |= entry.second->getElementType() == kElementFlower;
            contains.butter |= entry.second->getElementType() == kElementButter;
        }
    }
    contains.perfume |= page->getElementsLayerCfg(kElementsLayerPerfume) != nullptr;
}

void LevelCfg::noteCandyLayerPiece(const ElementCfg* piece) {
    contains.lock |= piece->getLockLevel() >= 1;
    switch (piece->getElementType()) {
        case kElementLuggage: contains.luggage = true; break;
        case kElementPhonograph: contains.phonograph = true; break;
        case kElementTyre: contains.tyre = true; break;
        case kElementCar: contains.car = true; break;
        case kElementChampagneBox: contains.champagne = true; break;
        case kElementTie: contains.tie = true; break;
        case kElementLipstickBox: contains.lipstickBox = true; break;
        case kElementRingBox: {
            const auto* box = dynamic_cast<const RingBoxCfg*>(piece);
            contains.ringBox = true;
            contains.frozen |= box && box->getIsBarrier();
            break;
        }
        default: break;
    }
}

void LevelCfg::initWithDefault() {
    levelID = 1;
    moves = 99;
    startPage = 1;
    auto* page = GamePageCfg::create(nullptr);
    page->initWithDefault();
    page->setPage(1);
    addPage(page);
}

LMDictionary* LevelCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgKeyLevelLimit, getMoves());
    writeLevelNumber(dictionary, kCfgKeyLevelType, getLevelType());
    if (getStartPage() != 1) writeLevelNumber(dictionary, kCfgKeyLevelStartPage, getStartPage());
    if (getLevelDifficulty() != kLevelNormal) {
        writeLevelNumber(dictionary, kCfgKeyLevelDifficulty, getLevelDifficulty());
    }
    if (target) dictionary->set(target->createCfgDic(), kCfgKeyLevelTarget);
    dictionary->set(writeLevelRecords(pages), kCfgKeyLevelGamePages);
    return dictionary;
}

TargetCfg* LevelCfg::getTargetCfg() {
    if (!target) target = TargetCfg::create(nullptr);
    return target;
}

void LevelCfg::addPage(GamePageCfg* page) { pages.set(page->getPage(), page); }
void LevelCfg::deletePage(int page) { pages.remove(page); }

bool LevelCfg::isEmpty() const {
    if (pages.size() != 1) return pages.empty();
    const GamePageCfg* page = pages.begin()->second;
    const auto isPlain = [](const auto& entry) {
        const TileType type = entry.second->getTileType();
        return type == kTileOrdinary || type == kTileEnter;
    };
    const auto isRandomCandy = [](const auto& entry) {
        return entry.second->getElementType() == kElementCandy && entry.second->getElementColor() == kElementColorNone;
    };
    const auto allOf = [](const auto& map, auto test) { return std::all_of(map.begin(), map.end(), test); };
    const auto* tiles = page->getTilesLayerCfg();
    const auto* candies = page->getElementsLayerCfg(kElementsLayerCandy);
    return (!tiles || allOf(tiles->getAllTileCfgsDic(), isPlain))
        && (!candies || allOf(candies->getAllElementsDic(), isRandomCandy));
}
