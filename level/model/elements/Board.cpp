#include "level/model/elements/Board.h"

#include "level/model/elements/ElementCode.h"

std::string BoardCfg::getCfgCode() const {
    return "r" + std::to_string(isBot) + "b" + std::to_string(level) + getTypeCode();
}

void BoardCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    isBot = code.getNumber("r", 1, isBot) != 0;
    level = code.getNumber("b", 1, level);
}

void BoardData::initWithCfg(BoardCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    isBot = cfg->getIsBot();
    level = cfg->getBoardLevel();
    setCanClear(level != kPermanentLevel);
    setCanClearByNearMatch(level != kPermanentLevel);
}

std::string BoardData::getFrameName(int level, bool isBot) {
    if (level == kPermanentLevel) return "GameElement/Board/board.png";
    return "GameElement/Board/clearableboard" + std::string(isBot ? "2_" : "_") + std::to_string(level) + ".png";
}
