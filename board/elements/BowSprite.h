#pragma once

#include "board/elements/LinkedSprite.h"

class BowData;

// When a bow goes, so do the bows that are linked to it, and those linked to them.
class BowSprite : public LinkedSprite {
public:
    static BowSprite* create(BowData* data);                // null without data, like all pieces
    using ElementSprite::init;
    bool init(BowData* data);
    BowSprite* createAMirrorSprite() override;
    BowData* getBowData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void clearAllCauseLinkedBow();                          // clears it, whatever it is doing
    void willClear() override;

    virtual bool getplayCompleteClear() const { return playsCompleteClear; }        // all levels go at once
    virtual void setplayCompleteClear(bool value) { playsCompleteClear = value; }
    virtual int getPlayCompleteClearAniLevel() const { return levelBefore; }        // its level before such a hit
    virtual void setPlayCompleteClearAniLevel(int value) { levelBefore = value; }

private:
    void goCompletely();

    bool playsCompleteClear = false;
    int levelBefore = 0;
};
