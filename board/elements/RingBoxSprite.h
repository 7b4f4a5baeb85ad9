#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class RingBoxData;

// A box with a ring, or a barrier of ice over another piece, which it shows.
class RingBoxSprite : public MoveableSprite, public ClearableSprite {
public:
    static RingBoxSprite* create(RingBoxData* data);
    RingBoxSprite* createAMirrorSprite() override;
    RingBoxData* getRingBoxData() const;
    ElementSprite* getElementSpriteInside() const { return inside; }        // null for none

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;
    void playClearBySameLight(bool withChange) override;
    void playClearBySameLightDis() override;

private:
    void refreshBarrier();
    void beginOpening(float delay);
    void runOpening(float delay, int tag = -1);
    std::string getHitClip() const;

    engine::Sprite* barrierBack = nullptr;                  // drawn behind the piece inside while the ice is thin
    ElementSprite* inside = nullptr;
    bool isNotCollected = false;                            // no goal took the box at its most recent hit
};
