#pragma once

#include "board/elements/ContainerSprite.h"

class FridgeData;

// Six bottles on two shelves; hits take them out.
class FridgeSprite : public ContainerSprite {
public:
    static FridgeSprite* create(FridgeData* data);
    FridgeSprite* createAMirrorSprite() override;
    FridgeData* getFridgeData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float) override {}                 // further hits come with a colour, or with none
    void additionalClear(float delay, ElementColor color) override;
    void willClear() override;

    // Bottles count from 1, the lower shelf first.
    engine::Vec2 getCokePos(int number) const;              // in the content
    engine::Vec2 getCokePosInWorld(int number) const;

    virtual std::string getWillClearCokeColor() const { return breakingColor; }     // the name, for the effect
    virtual void setWillClearCokeColor(std::string name) { breakingColor = name; }

protected:
    void showHit(const Hit& hit) override;
    float beginEnd() override;

private:
    void takeBottle(float delay, ElementColor color);

    engine::Map<int, engine::Sprite*> bottles;
    std::string breakingColor;
};
