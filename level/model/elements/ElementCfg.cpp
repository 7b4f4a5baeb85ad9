#include "level/model/elements/ElementCfg.h"

#include "level/model/elements/ElementCode.h"
#include "level/model/elements/ElementKind.h"

void ElementCfg::initWithCode(const std::string& code) {
    if (code.size() >= 2) type = ElementType(ElementCode(code).getType());
}

std::string ElementCfg::getTypeCode() const { return ElementCode::writeTwoDigits(type); }

ElementsLayerType ElementCfg::getElementLiveLayer(ElementType type, bool isSideBoard) {
    switch (type) {
        case kElementFlower:
        case kElementWater:
        case kElementButter: return kElementsLayerWater;
        case kElementPerfume: return kElementsLayerPerfume;
        case kElementLouvers: return kElementsLayerLouvers;
        case kElementPicnic: return kElementsLayerPicnic;
        case kElementBoard: return isSideBoard ? kElementsLayerSideBoard : kElementsLayerBottomBoard;
        case kElementCloud: return kElementsLayerCloud;
        default: return ElementKind::find(type) ? kElementsLayerCandy : kElementsLayerNone;
    }
}
