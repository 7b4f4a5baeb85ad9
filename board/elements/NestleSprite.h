#pragma once

#include <functional>

#include "board/sprites/ClearableSprite.h"

class NestleData;

// A nest. When it is hit, its bird flies to an empty nest next to it, if there is one.
class NestleSprite : public ClearableSprite {
public:
    static NestleSprite* create(NestleData* data);
    NestleSprite* createAMirrorSprite() override;
    NestleData* getNestleData() const;

    // Called when the bird has to leave. It appears in its new nest after `delay` seconds.
    std::function<void(NestleSprite* nest, float delay)> birdFlyCallback;

    void refreshSprite() override;
    void showBird();                                        // called when a bird has come; a busy nest shows it later
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;

private:
    void runFall(float delay);
    void flyBird(float delay);
};
