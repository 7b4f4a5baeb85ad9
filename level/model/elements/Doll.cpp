#include "level/model/elements/Doll.h"

#include "level/model/elements/ElementCode.h"

std::string DollCfg::getCfgCode() const { return ElementCode::writeLevel('l', getLockLevel()) + getTypeCode(); }

void DollCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    setLockLevel(ElementCode(text).getNumber("l", 1, getLockLevel()));
}
