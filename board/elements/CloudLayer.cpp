#include "board/elements/CloudLayer.h"

#include "board/elements/CloudSprite.h"
#include "level/model/elements/Cloud.h"

CloudLayer* CloudLayer::create(ElementsLayerData* data, const engine::Size& size) {
    return engine::createRef<CloudLayer>(data, size);
}

ElementStatus CloudLayer::clearCloud(int row, int col, float delay, bool completely) {
    auto* cloud = dynamic_cast<CloudSprite*>(getElementSprite(row, col));
    if (!cloud) return kElementStatusIdle;
    CloudData* data = cloud->getCloudData();
    data->setClearDelay(delay);
    const bool isBusy = !cloud->isAtRest();
    if (completely && isBusy) cloud->additionalClearCompletely(delay);
    else if (completely) cloud->clearCompletely();
    else if (data->getCanClear() && isBusy) cloud->additionalClear(delay);
    else if (data->getCanClear()) cloud->clear();
    return data->getElementStatus();
}
