#pragma once

#include "board/elements/LinkedSprite.h"

class BowData;

// A bow that is linked to other bows by lines. When one of them is cleared, the whole group is.
class BowSprite : public LinkedSprite {
public:
    static BowSprite* create(BowData* data);                // null without data
    using ElementSprite::init;
    bool init(BowData* data);
    BowSprite* createAMirrorSprite() override;
    BowData* getBowData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void clearAllCauseLinkedBow();                          // clears it, even during another hit
    void willClear() override;

    virtual bool getplayCompleteClear() const { return playsCompleteClear; }        // one hit takes all levels
    virtual void setplayCompleteClear(bool value) { playsCompleteClear = value; }
    virtual int getPlayCompleteClearAniLevel() const { return levelBefore; }        // the level before that hit
    virtual void setPlayCompleteClearAniLevel(int value) { levelBefore = value; }

private:
    void runCompleteClear();

    bool playsCompleteClear = false;
    int levelBefore = 0;
};
