#pragma once

#include "board/sprites/ClearableSprite.h"

class DuckData;

// A duck. It is collected when water reaches a cell next to it, and leaves water on its own cell.
class DuckSprite : public ClearableSprite {
public:
    static DuckSprite* create(DuckData* data);
    DuckSprite* createAMirrorSprite() override;
    DuckData* getDuckData() const;
    void collect();
    void willClear() override;

private:
    bool showsEffect = false;                               // true when no goal has taken it
};
