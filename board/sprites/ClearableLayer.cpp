#include "board/sprites/ClearableLayer.h"

#include "board/sprites/ClearableSprite.h"
#include "level/model/elements/ClearableElementData.h"

using namespace engine;

ClearableLayer::ClearableLayer() = default;

ClearableLayer::~ClearableLayer() = default;

bool ClearableLayer::init(ElementsLayerData* data, const Size& size) {
    if (!ElementLayer::init(data, size)) return false;
    for (const auto& entry : m_elementSprites) listenTo(entry.second);
    return true;
}

void ClearableLayer::listenTo(ElementSprite* sprite) {
    auto* piece = dynamic_cast<ClearableSprite*>(sprite);
    if (!piece) return;
    piece->beginClearCallback = [this](ClearableSprite* hit) { clearableSpriteBeginClear(hit); };
    piece->willClearCallback = [this](ClearableSprite* hit) { clearableSpriteWillClear(hit); };
    piece->didClearCallback = [this](ClearableSprite* hit) { clearableSpriteDidClear(hit); };
}

void ClearableLayer::clearableSpriteBeginClear(ClearableSprite* sprite) {
    if (!clearingSprites.contains(sprite)) clearingSprites.add(sprite);
}

void ClearableLayer::clearableSpriteDidClear(ClearableSprite* sprite) {
    keepForThisFrame(sprite);
    clearingSprites.remove(sprite);
    if (sprite->getElementData()->getElementStatus() == kElementStatusCleared) removeElement(sprite);
}
