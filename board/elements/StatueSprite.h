#pragma once

#include "board/sprites/ClearableSprite.h"

class StatueData;

class StatueSprite : public ClearableSprite {
public:
    static StatueSprite* create(StatueData* data);
    StatueSprite* createAMirrorSprite() override;
    StatueData* getStatueData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;

private:
    void playLast();

    bool breaksAtOnce = false;                              // one hit takes all its levels
};
