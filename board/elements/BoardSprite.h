#pragma once

#include "board/sprites/ClearableSprite.h"

class BoardData;

// A wall on the right or lower edge of its cell. Permanent walls are plain pictures, the others animations.
class BoardSprite : public ClearableSprite {
public:
    static BoardSprite* create(BoardData* data);
    BoardSprite* createAMirrorSprite() override;
    BoardData* getBoardData() const;

    void refreshSprite() override;
    void clear() override;
    void clearCompletely() override;
    void willClear() override;
};
