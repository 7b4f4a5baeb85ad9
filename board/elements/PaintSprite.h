#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class PaintData;

// A bucket of paint. If it has no colour yet, the first hit gives it one. Further hits fill it, and the last hit
// collects it.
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

    bool isColoring = false;                                // the present hit gives it its colour
};
