#include "board/elements/LouversLayer.h"

#include "board/elements/LouversSprite.h"
#include "level/model/elements/Louvers.h"

using namespace engine;

LouversLayer* LouversLayer::create(ElementsLayerData* data, const Size& size) { return createRef<LouversLayer>(data, size); }

bool LouversLayer::init(ElementsLayerData* data, const Size& size) {
    if (!ElementLayer::init(data, size)) return false;
    for (const auto& entry : m_elementSprites) {
        if (auto* blind = dynamic_cast<LouversSprite*>(entry.second)) {
            blind->didClearCallback = [this](ClearableSprite* sprite) { clearableSpriteDidClear(sprite); };
        }
    }
    return true;
}

void LouversLayer::clearableSpriteDidClear(ClearableSprite* sprite) {
    if (sprite->getElementData()->getElementStatus() == kElementStatusCleared) removeElement(sprite);
}

LouversClearResult* LouversLayer::clear(int row, int col, float delay) {
    for (const auto& entry : m_elementSprites) {
        auto* blind = dynamic_cast<LouversSprite*>(entry.second);
        if (!blind || !blind->getLouversData()->isCovered(row, col)) continue;
        blind->getLouversData()->setClearDelay(delay);
        return blind->clearLouvers();
    }
    return nullptr;
}
