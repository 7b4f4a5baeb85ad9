#pragma once

#include "board/sprites/ElementLayer.h"

class ClearableSprite;

// A layer above or below the candies, with pieces that can be hit. The board doesn't settle while one is being cleared.
class ClearableLayer : public ElementLayer {
public:
    ClearableLayer();
    ~ClearableLayer() override;
    bool init(ElementsLayerData* data, const engine::Size& size) override;
    bool hasClearingElement() const { return !clearingSprites.empty(); }

    virtual void clearableSpriteBeginClear(ClearableSprite* sprite);
    virtual void clearableSpriteWillClear(ClearableSprite*) {}
    virtual void clearableSpriteDidClear(ClearableSprite* sprite);      // removes a piece that is gone

protected:
    // To be called for each piece added after `init`. Otherwise its hits go unnoticed.
    void listenTo(ElementSprite* sprite);

private:
    engine::Vector<ClearableSprite*> clearingSprites;
};
