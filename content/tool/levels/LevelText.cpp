#include "content/tool/levels/LevelText.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/elements/ElementCfg.h"

using namespace lumaro2d;

namespace content {

namespace {

// By number.
constexpr const char* kGoals[] = {
    "", "red", "yellow", "blue", "orange", "green", "purple", "luggage", "lock", "perfume", "phonograph",
    "doll", "ring", "tyre", "car", "champagne", "light", "duck", "barrier", "lipstick", "statue", "carpet",
    "fridge", "wall", "pinata", "louvers", "firework", "bow", "paint", "bird", "gascan", "cloud"};
constexpr const char* kLayers[] = {
    "tiles", "floor", "pieces", "perfume", "louvers", "picnic", "sidewalls", "bottomwalls", "clouds"};

template <size_t count>
int find(const char* const (&names)[count], const std::string& name) {
    const auto found = std::find(std::begin(names), std::end(names), name);
    if (found == std::end(names)) throw std::runtime_error("unknown: " + name);
    return static_cast<int>(found - std::begin(names));
}

using Rows = std::vector<std::vector<std::string>>;

// "." is an empty cell, a single digit a candy of that colour.
std::string shorten(const std::string& code, bool isTile) {
    if (code == "0" || code == "00") return ".";
    const bool isCandy = !isTile && code.size() == 3 && code.substr(1) == "01";
    return isCandy ? code.substr(0, 1) : code;
}

std::string lengthen(const std::string& text, bool isTile) {
    if (text == ".") return isTile ? "0" : "00";
    return !isTile && text.size() == 1 ? text + "01" : text;
}

std::string join(const std::vector<std::string>& codes, const char* separator) {
    std::string text;
    for (const std::string& code : codes) text += (text.empty() ? "" : separator) + code;
    return text;
}

// Columns line up.
void writeRows(std::ostream& text, const char* name, const Rows& rows) {
    std::vector<size_t> widths(rows[0].size());
    for (const auto& row : rows) {
        for (size_t col = 0; col < row.size(); ++col) widths[col] = std::max(widths[col], row[col].size());
    }
    text << name << "\n";
    for (const auto& row : rows) {
        std::string line = "   ";
        for (size_t col = 0; col < row.size(); ++col) {
            line += " " + row[col] + std::string(widths[col] - row[col].size(), ' ');
        }
        text << line.substr(0, line.find_last_not_of(' ') + 1) << "\n";
    }
}

void writeGoals(std::ostream& text, const TargetCfg* goals) {
    for (const auto& [type, goal] : goals->getAllTargetItemCfg()) {
        text << " " << kGoals[type] << " " << goal->getCollectTargetNum();
    }
    text << "\n";
}

void readGoals(std::istream& words, TargetCfg* goals) {
    std::string name;
    for (int count; words >> name >> count;) {
        const auto type = TargetCollectType(find(kGoals, name));
        goals->addTargetItemCfg(type);
        goals->getTargetItemCfg(type)->setCollectTargetNum(count);
    }
}

void writePage(std::ostream& text, GamePageCfg* page) {
    text << "page " << page->getPage() << " next " << page->getNextPage() << " place " << page->getInitPos() << " area "
         << page->getGameAreaRow() << " " << page->getGameAreaCol() << " colors";
    for (const auto& [color, weight] : page->getInitCandyColors()) text << " " << color << " " << weight;
    text << "\n";
    const auto collect = [&](const auto& codeOf) {
        Rows rows(page->getRowSum());
        for (int row = 0; row < page->getRowSum(); ++row) {
            for (int col = 0; col < page->getColSum(); ++col) rows[row].push_back(codeOf(row, col));
        }
        return rows;
    };
    writeRows(text, kLayers[0], collect([&](int row, int col) {
        const TileCfg* tile = page->getTilesLayerCfg()->getTileCfg(row, col);
        return tile ? shorten(tile->getCfgCode(), true) : ".";
    }));
    for (const auto& entry : page->getTilesLayerCfg()->getAllTileCfgsDic()) {
        const TileCfg* tile = entry.second;
        const auto* refills = tile->getSpecialRepairCfg();
        if (!refills || refills->getAllRepairColors().empty()) continue;
        text << "refills " << tile->getRow() << " " << tile->getCol();
        for (const int color : refills->getAllRepairColors()) text << " " << color;
        text << "\n";
    }
    for (const auto& [type, layer] : page->getAllElementsLayerCfgs()) {
        if (layer->getAllElementsDic().empty()) continue;
        writeRows(text, kLayers[type], collect([&, layer = layer](int row, int col) {
            const ElementCfg* piece = layer->getElementCfg(GameKey::getKey(row, col));
            return piece ? shorten(piece->getCfgCode(), false) : ".";
        }));
    }
    for (const auto& [index, checkpoint] : page->getAllCheckpointCfgs()) {
        text << "checkpoint " << index << " at " << checkpoint->getStartRow() << " " << checkpoint->getStartCol();
        writeGoals(text, checkpoint->getLeaveConditionCfg());
    }
}

void set(LMDictionary* to, const char* key, int number) { to->set(LMNumber::create(number), key); }

// Collects what the lines of a file say.
class Reader {
public:
    void read(const std::string& line) {
        std::istringstream words(line);
        std::string word;
        if (line[0] == ' ') return readRow(words);
        words >> word;
        if (word == "level") return readLevel(words);
        if (levels.empty()) throw std::runtime_error("no level begins here");
        if (word == "goals") return readGoals(words, levels.back()->getTargetCfg());
        if (word == "page") return readPage(words);
        if (pages.empty()) throw std::runtime_error("no page begins here");
        if (word == "checkpoint") return readCheckpoint(words);
        if (word == "refills") return readRefills(words);
        beginLayer(find(kLayers, word));
    }

    std::vector<LevelCfg*> finish() {
        for (const auto& [level, page] : pages) level->addPage(GamePageCfg::create(page));
        return levels;
    }

private:
    void readLevel(std::istream& words) {
        std::string word;
        int number = 0, moves = 0, difficulty = kLevelNormal;
        words >> number >> word >> moves >> word >> difficulty;
        levels.push_back(LevelCfg::create(number, nullptr));
        levels.back()->setMoves(moves);
        levels.back()->setLevelDifficulty(LevelDifficulty(difficulty));
    }

    void readPage(std::istream& words) {
        auto* page = LMDictionary::create();
        auto* colors = LMDictionary::create();
        int number = 0, areaRows = 0, areaCols = 0;
        words >> number;
        set(page, GamePageCfg::kCfgKeyGamePage, number);
        set(page, GamePageCfg::kCfgKeyGamePageInitPos, kGamePageCenter);
        for (std::string word; words >> word;) {
            if (word == "next" && words >> number) {
                set(page, GamePageCfg::kCfgKeyGamePageNextPage, number);
            } else if (word == "place" && words >> number) {
                set(page, GamePageCfg::kCfgKeyGamePageInitPos, number);
            } else if (word == "area" && words >> areaRows >> areaCols) {
                set(page, GamePageCfg::kCfgKeyGamePageGameAreaRow, areaRows);
                set(page, GamePageCfg::kCfgKeyGamePageGameAreaCol, areaCols);
            } else if (word == "colors") {
                for (int weight; words >> number >> weight;) set(colors, std::to_string(number).c_str(), weight);
            } else {
                throw std::runtime_error("a page has no " + word);
            }
        }
        set(page, GamePageCfg::kCfgKeyGamePageCandyColorNum, static_cast<int>(colors->count()));
        page->set(colors, GamePageCfg::kCfgKeyGamePageInitCandyColors);
        page->set(LMDictionary::create(), GamePageCfg::kCfgKeyGamePageElementsLayers);
        page->set(LMDictionary::create(), GamePageCfg::kCfgKeyGamePageCheckpoints);
        pages.emplace_back(levels.back(), page);
        rows = nullptr;
    }

    void readCheckpoint(std::istream& words) {
        int index = 0, row = 0, col = 0;
        std::string at;
        words >> index >> at >> row >> col;
        auto* checkpoint = CheckpointCfg::create(nullptr);
        checkpoint->setIndex(index);
        checkpoint->setStartRow(row);
        checkpoint->setStartCol(col);
        readGoals(words, checkpoint->getLeaveConditionCfg());
        auto* checkpoints = getPage()->tryToGetDictionaryValue(GamePageCfg::kCfgKeyGamePageCheckpoints);
        checkpoints->set(checkpoint->createCfgDic(), std::to_string(index));
    }

    // The colours of the first pieces that come in at a cell.
    void readRefills(std::istream& words) {
        auto* tiles = getPage()->tryToGetDictionaryValue(GamePageCfg::kCfgKeyGamePageTilesLayer);
        if (!tiles) throw std::runtime_error("refills before the tiles");
        int row = 0, col = 0;
        words >> row >> col;
        auto* colors = LMArray::create();
        for (int color; words >> color;) colors->add(LMNumber::create(color));
        auto* rules = LMDictionary::create();
        rules->set(colors, SpecialRepairCfg::kCfgKeySpecialRepairRepairColors);
        auto* cell = LMDictionary::create();
        set(cell, TilesLayerCfg::kCfgKeyTilesLayerRow, row);
        set(cell, TilesLayerCfg::kCfgKeyTilesLayerCol, col);
        cell->set(rules, TilesLayerCfg::kCfgKeyTilesLayerSpecialRepair);
        auto* cells = tiles->tryToGetArrayValue(TilesLayerCfg::kCfgKeyTilesLayerSpecialRepair, LMArray::create());
        cells->add(cell);
        tiles->set(cells, TilesLayerCfg::kCfgKeyTilesLayerSpecialRepair);
    }

    // The rows that follow go into it.
    void beginLayer(int type) {
        auto* cells = LMDictionary::create();
        rows = LMArray::create();
        isTiles = type == 0;
        if (isTiles) {
            cells->set(rows, TilesLayerCfg::kCfgKeyTilesLayerTiles);
            getPage()->set(cells, GamePageCfg::kCfgKeyGamePageTilesLayer);
        } else {
            cells->set(rows, ElementsLayerCfg::kCfgKeyElementsLayerElements);
            set(cells, ElementsLayerCfg::kCfgKeyElementsLayerType, type);
            auto* layers = getPage()->tryToGetDictionaryValue(GamePageCfg::kCfgKeyGamePageElementsLayers);
            layers->set(cells, std::to_string(type));
        }
    }

    // The cells decide how large the page is.
    void readRow(std::istream& words) {
        if (!rows) throw std::runtime_error("a row without a layer");
        std::vector<std::string> codes;
        for (std::string word; words >> word;) codes.push_back(lengthen(word, isTiles));
        rows->add(LMString::create(join(codes, ",")));
        if (!isTiles) return;
        const int rowSum = static_cast<int>(rows->count()), colSum = static_cast<int>(codes.size());
        set(getPage(), GamePageCfg::kCfgKeyGamePageRowSum, rowSum);
        set(getPage(), GamePageCfg::kCfgKeyGamePageColSum, colSum);
        set(getPage(), GamePageCfg::kCfgKeyGamePageEditableRowSum, rowSum);
        set(getPage(), GamePageCfg::kCfgKeyGamePageEditableColSum, colSum);
    }

    LMDictionary* getPage() const { return pages.back().second; }

    std::vector<LevelCfg*> levels;
    std::vector<std::pair<LevelCfg*, LMDictionary*>> pages;
    LMArray* rows = nullptr;                                // of the layer that is being read
    bool isTiles = false;
};

}  // namespace

std::vector<LevelCfg*> LevelText::readFile(const std::string& file) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("no file " + file);
    Reader reader;
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (line.empty() || line[0] == '#') continue;
        try {
            reader.read(line);
        } catch (const std::exception& error) {
            throw std::runtime_error(file + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return reader.finish();
}

std::string LevelText::write(LevelCfg* level) {
    std::ostringstream text;
    text << "level " << level->getLevelID() << " moves " << level->getMoves() << " difficulty "
         << level->getLevelDifficulty() << "\n";
    text << "goals";
    writeGoals(text, level->getTargetCfg());
    for (const auto& entry : level->getAllGamePageCfgs()) writePage(text, entry.second);
    return text.str();
}

}  // namespace content
