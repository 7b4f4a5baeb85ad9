#include "level/model/config/ElementsLayerCfg.h"

#include "level/model/config/GameKey.h"
#include "level/model/config/LevelRecords.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementCfgCreator.h"

using namespace engine;
using namespace lumaro2d;

ElementsLayerCfg::ElementsLayerCfg() = default;
ElementsLayerCfg::ElementsLayerCfg(LMDictionary* dictionary) { initWithDic(dictionary); }
ElementsLayerCfg::~ElementsLayerCfg() = default;

ElementsLayerCfg* ElementsLayerCfg::create(LMDictionary* dictionary) {
    return finishCreate(new ElementsLayerCfg(dictionary), true);
}

void ElementsLayerCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    const auto* rows = dictionary->tryToGetArrayValue(kCfgKeyElementsLayerElements);
    readLevelCells(rows, [&](int row, int col, const std::string& code) {
        ElementCfg* element = ElementCfgCreator::createElementCfg(code);
        if (!element) return;
        element->setCol(col);
        element->setRow(row);
        addElementCfg(element);
    });
    type = ElementsLayerType(readLevelNumber(dictionary, kCfgKeyElementsLayerType));
}

LMDictionary* ElementsLayerCfg::createCfgDic(int rows, int cols) const {
    auto* dictionary = LMDictionary::create();
    dictionary->set(writeLevelCells(rows, cols, [&](int row, int col) -> std::string {
        const ElementCfg* element = getElementCfg(GameKey::getKey(row, col));
        return element ? element->getCfgCode() : "00";
    }), kCfgKeyElementsLayerElements);
    writeLevelNumber(dictionary, kCfgKeyElementsLayerType, getElementsLayerType());
    return dictionary;
}

void ElementsLayerCfg::addElementCfg(ElementCfg* element) {
    elements.set(GameKey::getKey(element->getRow(), element->getCol()), element);
}

void ElementsLayerCfg::deleteElementCfg(int key) { elements.remove(key); }

int ElementsLayerCfg::getLayerZOrder(ElementsLayerType type) {
    switch (type) {
        case kElementsLayerPerfume: return 1;
        case kElementsLayerWater: return 2;
        case kElementsLayerCandy: return 5;
        case kElementsLayerSideBoard: return 10;
        case kElementsLayerBottomBoard: return 10;
        case kElementsLayerCloud: return 11;
        case kElementsLayerLouvers: return 12;
        case kElementsLayerPicnic: return 13;
        default: return -1;
    }
}
