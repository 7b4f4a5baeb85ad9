#pragma once

#include "board/sprites/ClearableSprite.h"

class JackBoxData;

// A jack box. The third hit springs it, and the board decides what it strikes. Then it is closed again.
class JackBoxSprite : public ClearableSprite {
public:
    static JackBoxSprite* create(JackBoxData* data);
    JackBoxSprite* createAMirrorSprite() override;
    JackBoxData* getJackBoxData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void willClear() override;

private:
    void takeLevel();
    engine::Vec2 getCoverPoint() const;
};
