#pragma once

#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"

class PinataData;

// A pinata. Its last hit makes it swing until the board has found cells for its candies.
class PinataSprite : public ClearableSprite, public MoveableSprite {
public:
    static PinataSprite* create(PinataData* data);
    PinataSprite* createAMirrorSprite() override;
    PinataData* getPinataData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void willClear() override;
    void finishFly();                                       // called when its candies are on their way

private:
    void swing();
};
