#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class PaintData;

// A bucket of paint. The first hit may have to colour it; the others fill it up, and the last one collects it.
class PaintSprite : public MoveableSprite, public ClearableSprite {
public:
    static PaintSprite* create(PaintData* data);
    PaintSprite* createAMirrorSprite() override;
    PaintData* getPaintData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;

private:
    void takeColor();
    void playHit(const std::string& clip);
    void runLastHit(float delay);

    bool isColoring = false;                                // the hit about to show gives it its colour
};
