#include "content/tool/levels/LevelText.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>
#include <utility>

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
#include "level/model/elements/ElementCode.h"
#include "level/model/elements/ElementKind.h"
#include "services/config/GameConstants.h"

using namespace lumaro2d;

namespace content {

namespace {

// The names of goals by `TargetCollectType`, and of layers by `ElementsLayerType`, with the tiles as number 0.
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

// Lines the columns up.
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

bool hasMore(std::istream& words) { return !(words >> std::ws).eof(); }

int readNumber(std::istream& words, const std::string& name) {
    int number = 0;
    if (words >> number) return number;
    throw std::runtime_error("no number for " + name);
}

void readGoals(std::istream& words, TargetCfg* goals) {
    for (std::string name; words >> name;) {
        const auto type = TargetCollectType(find(kGoals, name));
        goals->addTargetItemCfg(type);
        goals->getTargetItemCfg(type)->setCollectTargetNum(readNumber(words, name));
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

// Reads a file line by line, and collects its levels.
class Reader {
public:
    void read(const std::string& line) {
        std::istringstream words(line);
        if (std::isspace(words.peek())) return readRow(words);
        endLayer();
        readHead(words);
        if (!hasMore(words)) return;
        std::string rest;
        std::getline(words, rest);
        throw std::runtime_error("can't read \"" + rest + "\"");
    }

    std::vector<LevelCfg*> finish() {
        endLayer();
        for (const auto& [level, page] : pages) level->addPage(GamePageCfg::create(page));
        return levels;
    }

private:
    // A line that is no row of cells begins with its kind.
    void readHead(std::istream& words) {
        std::string word;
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

    void readLevel(std::istream& words) {
        const int number = readNumber(words, "the level");
        if (number < 1 || number > kGameTotalLevelNum) {
            throw std::runtime_error("the game has levels 1 to " + std::to_string(kGameTotalLevelNum));
        }
        LevelCfg* level = levels.emplace_back(LevelCfg::create(number, nullptr));
        level->setLevelDifficulty(kLevelNormal);
        for (std::string word; words >> word;) {
            if (word == "moves") level->setMoves(readNumber(words, word));
            else if (word == "difficulty") level->setLevelDifficulty(LevelDifficulty(readNumber(words, word)));
            else throw std::runtime_error("a level has no " + word);
        }
    }

    void readPage(std::istream& words) {
        auto* page = LMDictionary::create();
        auto* colors = LMDictionary::create();
        set(page, GamePageCfg::kCfgKeyGamePage, readNumber(words, "the page"));
        set(page, GamePageCfg::kCfgKeyGamePageInitPos, kGamePageCenter);
        bool hasArea = false;
        for (std::string word; words >> word;) {
            if (word == "next") {
                set(page, GamePageCfg::kCfgKeyGamePageNextPage, readNumber(words, word));
            } else if (word == "place") {
                set(page, GamePageCfg::kCfgKeyGamePageInitPos, readNumber(words, word));
            } else if (word == "area") {
                set(page, GamePageCfg::kCfgKeyGamePageGameAreaRow, readNumber(words, word));
                set(page, GamePageCfg::kCfgKeyGamePageGameAreaCol, readNumber(words, word));
                hasArea = true;
            } else if (word == "colors") {
                while (hasMore(words)) {
                    const std::string color = std::to_string(readNumber(words, word));
                    set(colors, color.c_str(), readNumber(words, "colour " + color));
                }
            } else {
                throw std::runtime_error("a page has no " + word);
            }
        }
        if (!hasArea || colors->empty()) throw std::runtime_error("a page needs an area and colors");
        set(page, GamePageCfg::kCfgKeyGamePageCandyColorNum, static_cast<int>(colors->count()));
        page->set(colors, GamePageCfg::kCfgKeyGamePageInitCandyColors);
        page->set(LMDictionary::create(), GamePageCfg::kCfgKeyGamePageElementsLayers);
        page->set(LMDictionary::create(), GamePageCfg::kCfgKeyGamePageCheckpoints);
        pages.emplace_back(levels.back(), page);
        rowSum = colSum = 0;
    }

    void readCheckpoint(std::istream& words) {
        const int index = readNumber(words, "the checkpoint");
        std::string at;
        if (!(words >> at) || at != "at") throw std::runtime_error("a checkpoint is \"at\" a row and a column");
        auto* checkpoint = CheckpointCfg::create(nullptr);
        checkpoint->setIndex(index);
        checkpoint->setStartRow(readNumber(words, "the row"));
        checkpoint->setStartCol(readNumber(words, "the column"));
        readGoals(words, checkpoint->getLeaveConditionCfg());
        auto* checkpoints = getPage()->tryToGetDictionaryValue(GamePageCfg::kCfgKeyGamePageCheckpoints);
        checkpoints->set(checkpoint->createCfgDic(), std::to_string(index));
    }

    // The colours of the first pieces that come in at a cell.
    void readRefills(std::istream& words) {
        auto* tiles = getPage()->tryToGetDictionaryValue(GamePageCfg::kCfgKeyGamePageTilesLayer);
        if (!tiles) throw std::runtime_error("refills before the tiles");
        const int row = readNumber(words, "the row"), col = readNumber(words, "the column");
        auto* colors = LMArray::create();
        while (hasMore(words)) colors->add(LMNumber::create(readNumber(words, "a colour")));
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

    // The rows that follow go into this layer.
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

    // All layers of a page have as many rows as its first.
    void endLayer() {
        if (!rows) return;
        const int count = static_cast<int>(std::exchange(rows, nullptr)->count());
        if (rowSum == 0) rowSum = count;
        if (count == rowSum && count > 0) return;
        throw std::runtime_error("the layer before has " + std::to_string(count) + " rows, its page " + std::to_string(rowSum));
    }

    // Reads a row of cells. The rows of the tiles also set the size of the page.
    void readRow(std::istream& words) {
        if (!rows) throw std::runtime_error("a row without a layer");
        std::vector<std::string> codes;
        for (std::string word; words >> word;) {
            const std::string& code = codes.emplace_back(lengthen(word, isTiles));
            const bool isKnown = isTiles || code == "00" || ElementKind::find(ElementCode(code).getType());
            if (!isKnown) throw std::runtime_error("no piece has the code " + word);
        }
        if (colSum == 0) colSum = static_cast<int>(codes.size());
        if (colSum != static_cast<int>(codes.size())) throw std::runtime_error("this row is not as long as the first");
        rows->add(LMString::create(join(codes, ",")));
        if (!isTiles) return;
        const int rowCount = static_cast<int>(rows->count());
        set(getPage(), GamePageCfg::kCfgKeyGamePageRowSum, rowCount);
        set(getPage(), GamePageCfg::kCfgKeyGamePageColSum, colSum);
        set(getPage(), GamePageCfg::kCfgKeyGamePageEditableRowSum, rowCount);
        set(getPage(), GamePageCfg::kCfgKeyGamePageEditableColSum, colSum);
    }

    LMDictionary* getPage() const { return pages.back().second; }

    std::vector<LevelCfg*> levels;
    std::vector<std::pair<LevelCfg*, LMDictionary*>> pages;
    LMArray* rows = nullptr;                                // rows of the layer that is being read; null between layers
    bool isTiles = false;
    int rowSum = 0, colSum = 0;                             // the page's size, by its first layer; 0 until it is known
};

}  // namespace

std::vector<LevelCfg*> LevelText::readFile(const std::string& file) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("no file " + file);
    Reader reader;
    int number = 0;
    try {
        for (std::string line; std::getline(lines, line);) {
            ++number;
            if (!line.empty() && line[0] != '#') reader.read(line);
        }
        return reader.finish();
    } catch (const std::exception& error) {
        throw std::runtime_error(file + ":" + std::to_string(number) + ": " + error.what());
    }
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
