#include "board/sprites/ElementLayerCreator.h"

#include "board/candylayer/CandyLayer.h"
#include "board/elements/BoardLayer.h"
#include "board/elements/CloudLayer.h"
#include "board/elements/LouversLayer.h"
#include "board/elements/PerfumeLayer.h"
#include "board/elements/PicnicLayer.h"
#include "board/elements/WaterLayer.h"
#include "level/model/data/ElementsLayerData.h"

ElementLayer* ElementLayerCreator::createElementLayer(ElementsLayerData* data, const engine::Size& size) {
    if (!data) return nullptr;
    switch (data->getElementsLayerType()) {
        case kElementsLayerWater: return WaterLayer::create(data, size);
        case kElementsLayerCandy: return CandyLayer::create(data, size);
        case kElementsLayerPerfume: return PerfumeLayer::create(data, size);
        case kElementsLayerLouvers: return LouversLayer::create(data, size);
        case kElementsLayerPicnic: return PicnicLayer::create(data, size);
        case kElementsLayerSideBoard:
        case kElementsLayerBottomBoard: return BoardLayer::create(data, size);
        case kElementsLayerCloud: return CloudLayer::create(data, size);
        default: return nullptr;
    }
}
