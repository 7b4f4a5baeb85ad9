#include "content/tool/packs/Guides.h"

#include <map>
#include <sstream>

#include "content/tool/Output.h"
#include "content/tool/levels/LevelMaker.h"
#include "content/tool/packs/Records.h"
#include "content/tool/packs/Sources.h"
#include "framework/json/LMPlistHelper.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"

using namespace lumaro2d;

namespace content {

namespace {

constexpr int kFirstNewsID = 100;

// Where the figure that speaks stands, by the number that the game knows.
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

// Lit cells stand in groups; one does here.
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

// Points at all that is new.
LMDictionary* createNews(const Ingredient& news, const LevelMaker& maker) {
    const MadeLevel level = maker.make(news.from);
    auto* lit = LMArray::create();
    int rows = 0;
    for (const Cell cell : level.special) {
        lit->add(LMString::create(std::to_string(cell.row) + "," + std::to_string(cell.col)));
        rows += cell.row;
    }
    const int boardRows = level.cfg->getAllGamePageCfgs().begin()->second->getRowSum();
    const bool isBelow = 2 * rows > boardRows * lit->count();
    auto* step = createRecord({{"ID", 1}, {"t", findStepType("read")}, {"tk", std::string("Guide.New.") + news.name},
                               {"hp", lit->empty() ? int(kHeadMiddle) : isBelow ? int(kHeadHigh) : int(kHeadLow)}});
    if (!lit->empty()) step->set(createGroup(lit), "lps");
    return createRecord({{"LevelID", news.from}, {"Steps", LMArray::create(step)}});
}

}  // namespace

void writeGuides(const Sources& sources, const LevelMaker& maker, const Output& output) {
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
    for (const Ingredient& ingredient : getIngredients()) add(id++, createNews(ingredient, maker));
    LMPlistHelper::writeDictionaryToFile(guides, output.getPath("Config/Guide.plist"));
}

}  // namespace content
