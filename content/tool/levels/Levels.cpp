#include "content/tool/levels/Levels.h"

#include <algorithm>
#include <stdexcept>

#include "content/tool/levels/LevelText.h"
#include "level/model/config/LevelCfg.h"

namespace content {

Levels::Levels(const std::string& folder)
    : maker(Shape::readList(folder + "/shapes.txt")), moves(folder + "/moves.txt") {
    for (LevelCfg* level : LevelText::readFile(folder + "/tutorial.txt")) handmade.emplace_back(level);
}

Levels::~Levels() = default;

bool Levels::isHandmade(int number) const {
    return std::any_of(handmade.begin(), handmade.end(),
                       [number](const auto& level) { return level->getLevelID() == number; });
}

MadeLevel Levels::make(int number) const {
    const MovesTable::Games* games = moves.find(number);
    MadeLevel level = make(number, games ? games->draft : Draft());
    if (!level.cfg) level = make(number, {});               // the draft may fit no more since the maker was changed
    if (!level.cfg) throw std::runtime_error("no shape fits what level " + std::to_string(number) + " is made of");
    moves.setLimit(level.cfg);
    return level;
}

MadeLevel Levels::make(int number, const Draft& draft) const {
    for (const auto& level : handmade) {
        if (level->getLevelID() == number) return {level, {}};
    }
    return maker.make(number, draft);
}

}  // namespace content
