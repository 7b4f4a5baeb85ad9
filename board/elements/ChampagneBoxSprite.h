#pragma once

#include "board/sprites/ElementSprite.h"

class ChampagneBoxData;
class ChampagneSprite;

class ChampagneBoxSprite : public ElementSprite {
public:
    static ChampagneBoxSprite* create(ChampagneBoxData* data);
    ChampagneBoxSprite* createAMirrorSprite() override;
    ChampagneBoxData* getChampagneBoxData() const;

    void refreshSprite() override;
    void open();
    void collect(ChampagneSprite* bottle, float delay);     // takes it now and shows it when it has landed

    virtual float getCollectDelay() const { return collectDelay; }      // seconds that its bottles take to land
    virtual void setCollectDelay(float value) { collectDelay = value; }

private:
    void playOnce(const std::string& clip);

    float collectDelay = 0;
    int shownBottles = 0;
};
