#pragma once

#include "board/sprites/ClearableSprite.h"

class LuggageData;

class LuggageSprite : public ClearableSprite {
public:
    static LuggageSprite* create(LuggageData* data);
    LuggageSprite* createAMirrorSprite() override;
    LuggageData* getLuggageData() const;

    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;

    virtual int getClearAniLevel() const { return levelAtHit; }         // level before the hit, for the effect
    virtual void setClearAniLevel(int value) { levelAtHit = value; }

private:
    int levelAtHit = 0;
};
