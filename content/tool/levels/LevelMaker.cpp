#include "content/tool/levels/LevelMaker.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/elements/ElementCfg.h"

using namespace lumaro2d;

namespace content {

namespace {

constexpr size_t kMaxGoals = 3;                             // what the goal panel has room for
constexpr int kLastWithoutStages = 420;                     // later, all pages but the first have their own ingredient
constexpr double kFewestChances = 6;                        // possible moves; with fewer, a board is often shuffled

using Recipe = std::vector<const Ingredient*>;
using Goals = std::map<TargetCollectType, Area::Goal>;

// The element of the list for this turn. Every element has its turn once before any comes again, and each round has
// another order.
template <class T>
const T& takeTurn(const std::vector<T>& list, int turn, uint32_t seed) {
    const int count = static_cast<int>(list.size());
    std::vector<int> order(count);
    std::iota(order.begin(), order.end(), 0);
    Dice(seed * 1000 + turn / count).shuffle(order);
    return list[order[turn % count]];
}

LevelDifficulty getDifficulty(int number) {
    if (number < 20 || LevelMaker::getNewIngredient(number)) return kLevelNormal;
    if (number % 50 == 0) return kLevelHell;
    return number % 10 == 0 || number % 10 == 6 ? kLevelHard : kLevelNormal;
}

// How a level is laid out: for each page the position where it waits until the game gets there, and into how many areas
// a page is divided, which are played one after the other.
struct Layout {
    std::vector<GamePagePos> pages = {kGamePageCenter};
    int areas = 1;

    int countBoards() const { return static_cast<int>(pages.size()) * areas; }
};

// After level `from`, a level whose number gives the remainder `at` when divided by `every` has one of these layouts.
struct LayoutRule {
    int from, every, at;
    std::vector<Layout> layouts;                                // taken in turns
};

Layout chooseLayout(int number) {
    static const std::vector<LayoutRule> kRules = {
        {600, 20, 3, {{{kGamePageCenter, kGamePageRight, kGamePageBelowRight, kGamePageBelow}},
                      {{kGamePageCenter, kGamePageBelow, kGamePageBelowLeft, kGamePageLeft}}}},
        {520, 20, 12, {{{kGamePageCenter, kGamePageLeft}, 2}, {{kGamePageCenter, kGamePageRight}, 2}}},
        {400, 20, 17, {{{kGamePageCenter, kGamePageRight, kGamePageBelowRight}},
                       {{kGamePageCenter, kGamePageAbove, kGamePageAboveRight}},
                       {{kGamePageCenter, kGamePageLeft, kGamePageBelowLeft}}}},
        {440, 10, 7, {{{kGamePageCenter, kGamePageBelow}}, {{kGamePageCenter, kGamePageLeft}}, {{kGamePageCenter, kGamePageAbove}}}},
        {150, 10, 7, {{{kGamePageCenter, kGamePageRight}}}},
        {250, 16, 11, {{{kGamePageCenter}, 3}}},
        {60, 8, 3, {{{kGamePageCenter}, 2}}},
    };
    if (LevelMaker::getNewIngredient(number)) return {};
    for (const LayoutRule& rule : kRules) {
        if (number <= rule.from || number % rule.every != rule.at) continue;
        return rule.layouts[number / rule.every % rule.layouts.size()];
    }
    return {};
}

Recipe chooseRecipe(int number, const Layout& layout, int attempt, Dice& dice) {
    std::vector<const Ingredient*> known;
    for (const Ingredient& ingredient : getIngredients()) {
        const bool fits = layout.countBoards() == 1 || !ingredient.isForOneArea;
        if (ingredient.from <= number && fits) known.push_back(&ingredient);
    }
    if (known.empty()) return {};

    // The newest ingredient comes back soon after the level that introduced it. Otherwise the ingredients take turns.
    // One that fits on no board of this level is replaced after `kPatience` attempts.
    const int sinceNews = number - known.back()->from;
    const bool isFresh = sinceNews == 0 || sinceNews == 1 || sinceNews == 3 || sinceNews == 6;
    constexpr int kPatience = 200;
    Recipe recipe = {isFresh && attempt < kPatience ? known.back() : takeTurn(known, number + attempt / kPatience, 1)};
    if (sinceNews == 0) return recipe;

    const bool isHard = number > 60 && getDifficulty(number) != kLevelNormal;
    const bool hasStages = layout.pages.size() > 1 && number > kLastWithoutStages;
    const int more = hasStages ? 0 : (number > 15) + (number > 120 && dice.chance(50)) + isHard;
    const bool canClash = number > 460 && number % 7 == 5;  // allows two that both claim blocks, or both pieces
    dice.shuffle(known);
    for (const Ingredient* other : known) {
        if (static_cast<int>(recipe.size()) > more) break;
        const auto clashes = [&](const Ingredient* chosen) {
            const bool isSmall = other->claim == Claim::Blocks || other->claim == Claim::Pieces;
            return chosen == other || (chosen->claim == other->claim && !(canClash && isSmall));
        };
        if (std::none_of(recipe.begin(), recipe.end(), clashes)) recipe.push_back(other);
    }
    std::sort(recipe.begin(), recipe.end(), [](auto* a, auto* b) { return a->claim < b->claim; });
    return recipe;
}

Recipe choosePageRecipe(int number, int page, const Recipe& recipe, Dice& dice) {
    if (page == 1 || number <= kLastWithoutStages) return recipe;
    std::vector<const Ingredient*> known;
    for (const Ingredient& ingredient : getIngredients()) {
        if (!ingredient.isForOneArea) known.push_back(&ingredient);
    }
    return {dice.choose(known)};
}

// Early levels have four colours and later ones five. With six, a level would take one and a half times as many moves.
std::vector<ElementColor> chooseColors(int number, Dice& dice) {
    std::vector<ElementColor> colors = {kElementColorRed, kElementColorYellow, kElementColorBlue,
                                        kElementColorOrange, kElementColorGreen, kElementColorPurple};
    dice.shuffle(colors);
    const bool hasFour = number < 25 || (number < 100 && dice.chance(40));
    colors.resize(hasFour ? 4 : 5);
    return colors;
}

GamePageCfg* createPage(int number, const Layout& layout, const Shape& shape, const std::vector<ElementColor>& colors) {
    auto* sizes = LMDictionary::create();
    const auto set = [](LMDictionary* to, const char* key, int value) { to->set(LMNumber::create(value), key); };
    set(sizes, GamePageCfg::kCfgKeyGamePage, number);
    set(sizes, GamePageCfg::kCfgKeyGamePageNextPage, number < static_cast<int>(layout.pages.size()) ? number + 1 : 0);
    set(sizes, GamePageCfg::kCfgKeyGamePageInitPos, layout.pages[number - 1]);
    set(sizes, GamePageCfg::kCfgKeyGamePageCandyColorNum, static_cast<int>(colors.size()));
    for (const char* key : {GamePageCfg::kCfgKeyGamePageRowSum, GamePageCfg::kCfgKeyGamePageEditableRowSum}) {
        set(sizes, key, layout.areas * shape.getRows());
    }
    for (const char* key : {GamePageCfg::kCfgKeyGamePageColSum, GamePageCfg::kCfgKeyGamePageEditableColSum,
                            GamePageCfg::kCfgKeyGamePageGameAreaCol}) {
        set(sizes, key, shape.getCols());
    }
    set(sizes, GamePageCfg::kCfgKeyGamePageGameAreaRow, shape.getRows());

    auto* layers = LMDictionary::create();
    for (int type = kElementsLayerWater; type <= kElementsLayerCloud; ++type) {
        auto* layer = LMDictionary::create();
        set(layer, ElementsLayerCfg::kCfgKeyElementsLayerType, type);
        layers->set(layer, std::to_string(type));
    }
    sizes->set(layers, GamePageCfg::kCfgKeyGamePageElementsLayers);

    auto* checkpoints = LMDictionary::create();
    for (int index = 0; index < layout.areas; ++index) {
        auto* checkpoint = LMDictionary::create();
        set(checkpoint, CheckpointCfg::kCfgKeyCheckpointIndex, index);
        set(checkpoint, CheckpointCfg::kCfgKeyCheckpointStartRow, index * shape.getRows());
        checkpoints->set(checkpoint, std::to_string(index));
    }
    sizes->set(checkpoints, GamePageCfg::kCfgKeyGamePageCheckpoints);

    auto* page = GamePageCfg::create(sizes);
    for (const ElementColor color : colors) page->addInitCandyColor(color, 20);
    return page;
}

// From level 400 on, when all ingredients are known, one level in six begins with special pieces on the board.
void addGifts(int number, Area& area) {
    if (number < 400 || number % 6 != 1) return;
    const char* code = area.getDice().choose(std::vector{"e102", "e202", "e302", "e402"});
    for (const Cell cell : area.pickPatternCells(2, 6, false)) area.put(cell, code);
}

// Adds candies to collect when the area has no goals, or only goals that take few moves.
void addColorGoals(int number, Area& area) {
    Dice& dice = area.getDice();
    double moves = 0;
    for (const auto& entry : area.getGoals()) moves += entry.second.moves;
    const int wanted = area.getGoals().empty() ? dice.between(1, 2) : moves < 10;
    const int count = area.scaleCount(dice.between(26, 34 + number / 40), 10);
    for (int i = 0; i < wanted; ++i) area.addGoal(TargetCollectType(area.getColors()[i]), count, 0.4 * count);
}

// False when the ingredients don't fit into the area.
bool fillArea(int number, const Layout& layout, const Recipe& recipe, Area& area) {
    for (const Ingredient* ingredient : recipe) {
        const int age = (number - ingredient->from) / layout.countBoards();
        const int strength = 1 + age / 90 + (getDifficulty(number) == kLevelHell);
        if (!ingredient->add(area, std::min(strength, 5))) return false;
    }
    addGifts(number, area);
    if (area.getFree().size() < 20 || !area.staysRefillable() || !area.canBeFinished()) return false;
    if (area.countMoves() < kFewestChances) return false;
    addColorGoals(number, area);
    area.finishTiles();
    return true;
}

void addSpecial(const Area& area, std::vector<std::vector<Cell>>& special) {
    for (const Cell cell : area.getShape().getCells()) {
        const TileCfg* tile = area.getTile(cell);
        const Cell place = area.toPage(cell);
        const bool hasWind = tile->getOutDirection() != kDirectionDown;
        if (hasWind || area.isAtWall(cell) || !area.isFree(cell)) special.push_back({place});
        if (tile->getExitTileRow() == -1) continue;
        std::vector<Cell>& portal = special.emplace_back();
        for (int row = place.row; row <= tile->getExitTileRow(); ++row) portal.push_back({row, place.col});
    }
}

void writeGoals(const Goals& goals, TargetCfg* target) {
    for (const auto& [type, goal] : goals) {
        target->addTargetItemCfg(type);
        target->getTargetItemCfg(type)->setCollectTargetNum(goal.count);
    }
}

// Estimates the limit of moves for a level that the robot hasn't played yet. The player works on all goals at the same
// time, so that the longest counts most.
int estimateMoveLimit(int number, const Goals& goals, const Layout& layout) {
    double longest = 0, all = 0;
    for (const auto& entry : goals) {
        longest = std::max(longest, entry.second.moves);
        all += entry.second.moves;
    }
    const LevelDifficulty difficulty = getDifficulty(number);
    const double ease = difficulty == kLevelHell ? 1 : difficulty == kLevelHard ? 1.1 : 1.25 + 5.0 / (number + 5);
    const double moves = (5 + 2 * layout.countBoards() + longest + 0.4 * (all - longest)) * ease;
    return std::max(static_cast<int>(std::lround(moves)), LevelMaker::getFewestMoves(number));
}

}  // namespace

const Ingredient* LevelMaker::getNewIngredient(int number) {
    for (const Ingredient& ingredient : getIngredients()) {
        if (ingredient.from == number) return &ingredient;
    }
    return nullptr;
}

MadeLevel LevelMaker::make(int number, const Draft& draft) const {
    for (uint32_t attempt = 0; attempt < 1000; ++attempt) {
        MadeLevel level = tryToMake(number, draft, attempt);
        if (level.cfg) return level;
    }
    return {};
}

// Every eighth level introduces the next shape of the list, and the others have one that the player knows. Steps of the
// golden ratio spread these evenly, so that no shape comes again soon.
const Shape& LevelMaker::chooseShape(int number, int page, uint32_t variant) const {
    constexpr int kFirst = 6, kLevelsForOne = 8;
    const int count = std::min(static_cast<int>(shapes.size()), kFirst + number / kLevelsForOne);
    const bool isNew = number % kLevelsForOne == 0 && page == 1 && variant < 20 && count < static_cast<int>(shapes.size());
    if (isNew) return shapes[count - 1];
    const double turn = 0.618034 * number + 0.754878 * variant + 0.414214 * page;
    return shapes[static_cast<int>((turn - std::floor(turn)) * count)];
}

MadeLevel LevelMaker::tryToMake(int number, const Draft& draft, uint32_t attempt) const {
    Dice dice(draft.board * 1'000'000 + number * 1000 + attempt);
    const Layout layout = chooseLayout(number);
    const Recipe recipe = chooseRecipe(number, layout, static_cast<int>(attempt), dice);
    const std::vector<ElementColor> colors = chooseColors(number, dice);

    auto* level = LevelCfg::create(number, nullptr);
    std::vector<std::vector<Cell>> special;
    Goals goals;
    const double size = draft.size / 100.0 / std::pow(layout.countBoards(), 0.75);
    for (int page = 1; page <= static_cast<int>(layout.pages.size()); ++page) {
        Shape shape = chooseShape(number, page, draft.board + attempt);
        if (dice.chance(25)) shape = shape.flipVertically();
        GamePageCfg* cfg = createPage(page, layout, shape, colors);
        level->addPage(cfg);
        for (int index = 0; index < layout.areas; ++index) {
            Area area(cfg, index % 2 ? shape.flipVertically() : shape, index * shape.getRows(), colors, size, dice);
            if (!fillArea(number, layout, choosePageRecipe(number, page, recipe, dice), area)) return {};
            addSpecial(area, special);
            for (const auto& [type, goal] : area.getGoals()) {
                goals[type].count += goal.count;
                goals[type].moves += goal.moves;
            }
            const bool isLast = page == static_cast<int>(layout.pages.size()) && index + 1 == layout.areas;
            if (!isLast) writeGoals(goals, cfg->getCheckpointCfg(index)->getLeaveConditionCfg());
        }
    }
    const int moves = estimateMoveLimit(number, goals, layout);
    if (goals.size() > kMaxGoals || moves > kMaxMoves) return {};

    writeGoals(goals, level->getTargetCfg());
    level->setMoves(moves);
    level->setLevelDifficulty(getDifficulty(number));
    return {level, special};
}

}  // namespace content
