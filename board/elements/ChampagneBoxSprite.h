#pragma once

#include "board/sprites/ElementSprite.h"

class ChampagneBoxData;
class ChampagneSprite;

// A box for champagne bottles. Popped bottles fly into it once it is open.
class ChampagneBoxSprite : public ElementSprite {
public:
    static ChampagneBoxSprite* create(ChampagneBoxData* data);
    ChampagneBoxSprite* createAMirrorSprite() override;
    ChampagneBoxData* getChampagneBoxData() const;

    void refreshSprite() override;
    void open();
    void collect(ChampagneSprite* bottle, float delay);     // counts the bottle now and shows it after `delay`

    virtual float getCollectDelay() const { return collectDelay; }      // seconds until its last bottle has landed
    virtual void setCollectDelay(float value) { collectDelay = value; }

private:
    void playOnce(const std::string& clip);

    float collectDelay = 0;
    int shownBottles = 0;
};
