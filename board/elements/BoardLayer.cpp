#include "board/elements/BoardLayer.h"

#include "board/rules/GameController.h"
#include "board/sprites/ClearableSprite.h"
#include "level/model/elements/ClearableElementData.h"

BoardLayer* BoardLayer::create(ElementsLayerData* data, const engine::Size& size) {
    return engine::createRef<BoardLayer>(data, size);
}

void BoardLayer::clearableSpriteWillClear(ClearableSprite*) {
    GameController::sharedInstance()->refreshClearableBoardEnd();
}

void BoardLayer::clearableSpriteDidClear(ClearableSprite* sprite) {
    ClearableLayer::clearableSpriteDidClear(sprite);
    if (!sprite->getParent()) GameController::sharedInstance()->refreshClearableBoardEnd();
}
