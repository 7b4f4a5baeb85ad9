#include "content/tool/packs/Guides.h"

#include <algorithm>
#include <map>
#include <sstream>

#include "content/tool/Output.h"
#include "content/tool/levels/Levels.h"
#include "content/tool/packs/Records.h"
#include "content/tool/packs/Sources.h"
#include "framework/json/LMPlistHelper.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"

using namespace lumaro2d;

namespace content {

namespace {

constexpr int kFirstNewsID = 100;

// The height at which the speaking figure stands, with the game's own numbers.
enum Head { kHeadLow = 0, kHeadMiddle = 1, kHeadHigh = 2 };

int findStepType(const std::string& name) {
    static const std::map<std::string, int> kTypes = {{"read", 0}, {"swap", 1}, {"goals", 2}, {"take", 3}, {"use", 4},
        {"slot", 5}, {"buy", 6}, {"confirm", 7}, {"styles", 8}, {"start", 9}, {"coins", 10}};
    const auto found = kTypes.find(name);
    if (found == kTypes.end()) throw std::runtime_error("unknown step of a tutorial: " + name);
    return found->second;
}

int findHead(const std::string& name) { return name == "low" ? kHeadLow : name == "high" ? kHeadHigh : kHeadMiddle; }

LMArray* splitCells(const std::string& text) {
    auto* cells = LMArray::create();
    std::istringstream words(text);
    for (std::string cell; words >> cell;) cells->add(LMString::create(cell));
    return cells;
}

// The game wants groups of lit cells; here one group is enough.
LMArray* createGroup(LMArray* cells) {
    auto* groups = LMArray::create();
    groups->add(cells);
    return groups;
}

LMDictionary* createStep(int id, const LMDictionary* source) {
    const int type = findStepType(readText(source, "Do"));
    const std::string cells = readText(source, "Cells");
    auto* step = createRecord({{"ID", id},
                               {"t", type},
                               {"tk", readText(source, "Text")},
                               {"hp", findHead(readText(source, "Head"))},
                               {"bid", source->at("Booster")}});
    auto* lit = splitCells(cells + " " + readText(source, "Light"));
    if (!lit->empty()) step->set(createGroup(lit), "lps");
    if (type == findStepType("swap")) step->set(splitCells(cells), "sc");
    return step;
}

// Whether the speaking figure or its bubble covers a cell in any window; narrow windows have smaller boards. The
// numbers are the positions where `GuideLayer` puts the two, in layout units from the middle of the window.
bool isHidden(Cell cell, const GamePageCfg* page, int head) {
    constexpr double kBubbles[] = {-504, -204, 396};        // y position of the bubble for each `Head`
    constexpr double kTile = 170, kBoardScales[] = {1, 0.88, 0.8};
    const double x = kTile * (cell.col + 0.5 - page->getGameAreaCol() / 2.0);
    const double y = kTile * (page->getGameAreaRow() / 2.0 - cell.row - 0.5);
    return std::any_of(std::begin(kBoardScales), std::end(kBoardScales), [&](double scale) {
        const auto meets = [&](double left, double right, double low, double high) {
            const double half = kTile / 2, up = y * scale - kBubbles[head];
            return (x + half) * scale > left && (x - half) * scale < right && up + half * scale > low && up - half * scale < high;
        };
        return meets(-449, 861, -165, 165) || meets(-874, -444, -250, 310);
    });
}

// The tutorial that introduces an ingredient. It highlights all of the ingredient that the figure doesn't cover.
LMDictionary* createIngredientGuide(const Ingredient& news, const Levels& levels) {
    const MadeLevel level = levels.make(news.from);
    const GamePageCfg* page = level.cfg->getAllGamePageCfgs().begin()->second;
    const auto isAnyHidden = [&](const std::vector<Cell>& cells, int head) {
        return std::any_of(cells.begin(), cells.end(), [&](Cell cell) { return isHidden(cell, page, head); });
    };
    const auto countHidden = [&](int head) {
        return std::count_if(level.special.begin(), level.special.end(), [&](const auto& cells) { return isAnyHidden(cells, head); });
    };
    const int head = std::min({kHeadLow, kHeadHigh, kHeadMiddle}, [&](int a, int b) { return countHidden(a) < countHidden(b); });
    auto* lit = LMArray::create();
    for (const std::vector<Cell>& cells : level.special) {
        if (isAnyHidden(cells, head)) continue;
        for (const Cell cell : cells) lit->add(LMString::create(std::to_string(cell.row) + "," + std::to_string(cell.col)));
    }
    auto* step = createRecord({{"ID", 1}, {"t", findStepType("read")}, {"tk", std::string("Guide.New.") + news.name}, {"hp", head}});
    if (!lit->empty()) step->set(createGroup(lit), "lps");
    return createRecord({{"LevelID", news.from}, {"Steps", LMArray::create(step)}});
}

}  // namespace

void writeGuides(const Sources& sources, const Levels& levels, const Output& output) {
    auto* guides = LMDictionary::create();
    const auto add = [&](int id, LMDictionary* guide) {
        guide->set(LMNumber::create(id), "ID");
        guides->set(guide, std::to_string(id));
    };
    eachDictionary(sources.readArray("config/guide.json"), [&](const LMDictionary* source) {
        auto* steps = LMArray::create();
        eachDictionary(needArray(source, "Steps"), [&](const LMDictionary* step) {
            steps->add(createStep(static_cast<int>(steps->count()) + 1, step));
        });
        add(source->tryToGetIntValue("ID"), createRecord({{"LevelID", source->at("Level")}, {"Steps", steps}}));
    });
    int id = kFirstNewsID;
    for (const Ingredient& ingredient : getIngredients()) add(id++, createIngredientGuide(ingredient, levels));
    LMPlistHelper::writeDictionaryToFile(guides, output.getPath("Config/Guide.plist"));
}

}  // namespace content
