#pragma once

#include "board/sprites/ClearableSprite.h"

class JackBoxData;

// A jack-in-the-box. The third hit opens it, and its glove strikes the cells in its direction, up to a tyre or the edge
// of the area (`CandyLayer::doJackBoxClear`). Then it closes again.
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
