#pragma once

#include "board/sprites/ElementSprite.h"

class PerfumeData;

// A bottle under the flower beds, as large as the cells that it covers.
class PerfumeSprite : public ElementSprite {
public:
    static PerfumeSprite* create(PerfumeData* data);
    using ElementSprite::init;
    bool init(PerfumeData* data);
    PerfumeSprite* createAMirrorSprite() override;
    PerfumeData* getPerfumeData() const;
    engine::Vec2 getPositionBaseLeftUp() const;             // offset of its middle from the middle of its first cell
};
