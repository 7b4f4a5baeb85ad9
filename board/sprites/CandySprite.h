#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"
#include "level/model/elements/ElementTypes.h"

class CandyData;

// A candy. In a large match it may turn into a special piece instead of disappearing.
class CandySprite : public MoveableSprite, public ClearableSprite {
public:
    static CandySprite* create(CandyData* data);            // null without data
    CandySprite* createAMirrorSprite() override;
    CandyData* getCandyData() const;

    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;
    void showClearBySameElementLight() override;
    void refreshToWillChangeEffect();                       // shows the special piece that it is turning into

    virtual ElementColor getOriginColorBeforeShuffle() const { return colorBeforeShuffle; }
    virtual void setOriginColorBeforeShuffle(ElementColor color) { colorBeforeShuffle = color; }

private:
    void runToEffect(float delay);

    ElementColor colorBeforeShuffle = kElementColorRed;
};
