#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class EffectData;

// A special piece: a stripe, a bomb, a missile or a same-colour piece. Clearing it sets it off; `CandyLayer` then hits
// the other pieces.
class EffectSprite : public MoveableSprite, public ClearableSprite {
public:
    static EffectSprite* create(EffectData* data);          // null without data
    EffectSprite* createAMirrorSprite() override;
    EffectData* getEffectData() const;

    void refreshSprite() override;
    void refreshEffectSpriteOnly();                         // leaves lock and wrapper as they are
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;
    void didClear() override;
    void playChangeEffectNoSoundEffect();

    // For a same-colour piece: the seconds from setting it off until the pieces of one colour are cleared. It leaves
    // its cell after them.
    virtual float getSameEffectHoldTime() const { return sameEffectHoldTime; }
    virtual void setSameEffectHoldTime(float seconds) { sameEffectHoldTime = seconds; }

private:
    float sameEffectHoldTime = 0;
};
