#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class EffectData;

// A special piece: a stripe, a bomb, a missile or a same-colour piece. Clearing it sets it off; what it does to the board
// is the candy layer's business.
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

    // How long a same-colour piece stays after it was set off: until the last piece that it takes has gone.
    virtual float getSameEffectHoldTime() const { return sameEffectHoldTime; }
    virtual void setSameEffectHoldTime(float seconds) { sameEffectHoldTime = seconds; }

private:
    float sameEffectHoldTime = 0;
};
