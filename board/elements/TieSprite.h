#pragma once

#include "board/elements/LinkedSprite.h"

class TieData;

// A lamp on a string. Each hit lights it up one step; when all lamps of a string shine, the board clears them together.
class TieSprite : public LinkedSprite {
public:
    static TieSprite* create(TieData* data);
    using ElementSprite::init;
    bool init(TieData* data);
    TieSprite* createAMirrorSprite() override;
    TieData* getTieData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void willClear() override;
    void didClear() override;
};
