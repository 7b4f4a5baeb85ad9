#include "level/model/elements/Fridge.h"

#include <algorithm>

#include "level/model/elements/ElementCode.h"

std::string FridgeCfg::getCfgCode() const { return "c" + cokes + getTypeCode(); }

void FridgeCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const size_t start = text.find('c');
    if (start == std::string::npos) return;
    const std::string bottles = ElementCode::keepColors(text.substr(start + 1, text.size() - 3));
    if (!bottles.empty()) cokes = bottles;
}

void FridgeData::initWithCfg(FridgeCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    cokes = cfg->getCokeSeq();
}

std::string FridgeData::getCollectFrameName() const {
    return "GameElement/Fridge/coke_" + std::to_string(justClearColor) + ".png";
}

int FridgeData::getCurrentCokes() const {
    return static_cast<int>(cokes.size() - std::count(cokes.begin(), cokes.end(), '0'));
}

bool FridgeData::canMatchColor(ElementColor color) const {
    return color > kElementColorNone && cokes.find(static_cast<char>('0' + color)) != std::string::npos;
}

int FridgeData::clearWithColor(ElementColor color) {
    const size_t bottle = color <= kElementColorNone ? cokes.find_last_not_of('0')
                                                     : cokes.rfind(static_cast<char>('0' + color));
    if (bottle == std::string::npos) return 0;
    justClearColor = ElementColor(cokes[bottle] - '0');
    justClearIndex = static_cast<int>(bottle);
    cokes[bottle] = '0';
    return justClearIndex;
}
