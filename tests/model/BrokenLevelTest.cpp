#include <climits>
#include <iterator>
#include <random>

#include "framework/values/LMNumber.h"
#include "level/model/data/TileData.h"
#include "tests/model/LevelCheck.h"
#include "tests/model/PlayTest.h"
#include "tests/model/SampleLevel.h"
#include "tests/support/LogLines.h"

using namespace engine;
using namespace lumaro2d;

namespace {

// Changes or removes a few random values of a good level, at any depth.
class Damage {
public:
    explicit Damage(int seed) : random(seed) {}

    void apply(LMDictionary* level) {
        for (int changes = 1 + random() % 6; changes > 0; --changes) change(level);
    }

private:
    void change(LMDictionary* dictionary) {
        if (dictionary->empty()) return;
        const auto entry = std::next(dictionary->begin(), random() % dictionary->count());
        const std::string key = entry->first;
        Ref* value = entry->second;
        auto* members = dynamic_cast<LMDictionary*>(value);
        auto* rows = dynamic_cast<LMArray*>(value);
        if (members && random() % 8 > 0) return change(members);
        if (rows && !rows->empty() && random() % 8 > 0) {
            const int row = random() % rows->count();
            if (auto* text = dynamic_cast<LMString*>(rows->at(row))) rows->replace(row, changeText(text->getString()));
            return;
        }
        switch (random() % 5) {
            case 0: dictionary->remove(key); break;
            case 1: dictionary->set(LMString::create("x"), key); break;
            case 2: dictionary->set(LMDictionary::create(), key); break;
            default: dictionary->set(LMNumber::create(pickNumber()), key);
        }
    }

    int pickNumber() {
        const int numbers[] = {INT_MIN, -1, 0, 1, 2, 3, 7, 66, 99, 100000, INT_MAX};
        return numbers[random() % std::size(numbers)];
    }

    LMString* changeText(std::string text) {
        const std::string codes[] = {"xr00xc003", "er01ec013",     "ct13",   "ct33", "tr00tc00ct23",      "o13",
                                     "o03",       "0101|0102|127", "b1e110", "16",   "c99n99w99h99t9919", "0000|0000|17",
                                     ",,,,,,,",   "-1",            "|",      "32"};
        const size_t place = random() % (text.size() + 1);
        switch (random() % 4) {
            case 0: text.insert(place, codes[random() % std::size(codes)]); break;
            case 1: text.insert(place, "," + codes[random() % std::size(codes)] + ","); break;
            case 2: text.erase(place, 1 + random() % 5); break;
            default: if (place < text.size()) text[place] = static_cast<char>(random() % 256);
        }
        return LMString::create(text);
    }

    std::mt19937 random;
};

}  // namespace

// Calls on damaged levels what the game calls on its boards during play.
TEST_F(PlayTest, DamagedLevelsNeverEndTheGame) {
    const LogLines log;
    int playable = 0;
    for (int seed = 0; seed < 400; ++seed) {
        SCOPED_TRACE(seed);
        const AutoreleasePool perLevel;
        LMDictionary* damaged = parse(kSampleLevel);
        Damage(seed).apply(damaged);
        LevelCfg* level = LevelCfg::create(1, damaged);
        playable += findLevelFault(level, seed).empty();
        EXPECT_TRUE(LevelCfg::create(1, level->createCfgDic()));

        GameData* game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
        rules->setCurrentGameData(game);
        for (const auto& [number, page] : game->getAllGamePages()) {
            game->setCurrentPage(number);
            auto* candies = page->getElementsLayerData(kElementsLayerCandy);
            for (const auto& entry : page->getTilesLayerData()->getAllTileDataDic()) {
                TileData* tile = entry.second;
                Vector<TileData*> tiles;
                if (candies) candies->getNextTiles(tiles, tile->getRow(), tile->getCol());
                rules->getRepairFromTileData(tile);
                EXPECT_TRUE(rules->createNewElementDataIn(tile->getRow(), tile->getCol()));
            }
        }
        game->allTargetFinished();
        game->isTimeToGoToNext(false);
        rules->setCurrentGameData(nullptr);
    }
    EXPECT_GT(playable, 100);
}
