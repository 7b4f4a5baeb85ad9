#pragma once

#include "board/sprites/ClearableSprite.h"

class LouversClearResult;
class LouversData;
class TilePos;

// A blind over a chain of cells, drawn cell by cell. Each hit uncovers the last cell of the chain.
class LouversSprite : public ClearableSprite {
public:
    static LouversSprite* create(LouversData* data);
    LouversSprite* createAMirrorSprite() override;
    LouversData* getLouversData() const;

    void refreshSprite() override;
    LouversClearResult* clearLouvers();                     // one hit; null when it can't be hit now
    void willClear() override;

private:
    void clearPieces();
    void drawChain(const char* ending, const char* front, const char* middle, bool moves);
    void drawLastCell(const char* ending, const char* front, bool moves);
    engine::SkeletonAnimation* addPiece(const TilePos* cell, const char* clip, bool loop, int z);

    bool isCollected = false;                               // a goal has taken the blind
};
