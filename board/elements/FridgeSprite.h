#pragma once

#include "board/elements/ContainerSprite.h"

class FridgeData;

// A fridge with up to six bottles on two shelves. Each hit takes one out.
class FridgeSprite : public ContainerSprite {
public:
    static FridgeSprite* create(FridgeData* data);
    FridgeSprite* createAMirrorSprite() override;
    FridgeData* getFridgeData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float) override {}                 // further hits use the overload with a colour
    void additionalClear(float delay, ElementColor color) override;
    void willClear() override;

    // Bottles are numbered from 1, beginning on the lower shelf.
    engine::Vec2 getCokePos(int number) const;              // in the space of `m_contentNode`
    engine::Vec2 getCokePosInWorld(int number) const;

    virtual std::string getWillClearCokeColor() const { return breakingColor; }     // of the bottle that breaks
    virtual void setWillClearCokeColor(std::string name) { breakingColor = name; }

protected:
    void showHit(const Hit& hit) override;
    float finishHits() override;

private:
    void takeBottle(float delay, ElementColor color);

    engine::Map<int, engine::Sprite*> bottles;
    std::string breakingColor;
};
