#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class ChampagneData;

// A bottle of champagne. Once it has popped, it flies into an open box, waits until that box is ready, or disappears.
class ChampagneSprite : public MoveableSprite, public ClearableSprite {
public:
    static ChampagneSprite* create(ChampagneData* data);
    ChampagneSprite* createAMirrorSprite() override;
    ChampagneData* getChampagneData() const;

    void clear() override;
    void beginToWait();
    void disappear();

    virtual bool getCollected() const { return isCollected; }           // it no longer waits for a box
    virtual void setCollected(bool value) { isCollected = value; }

private:
    engine::SkeletonAnimation* waitAnimation = nullptr;
    bool isCollected = false;
};
