#pragma once

#include "board/elements/ContainerSprite.h"

class GasCanData;

// A gas can with coloured pieces around it. It explodes when the last piece is gone.
class GasCanSprite : public ContainerSprite {
public:
    static GasCanSprite* create(GasCanData* data);
    GasCanSprite* createAMirrorSprite() override;
    GasCanData* getGasCanData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float) override {}                 // further hits use the overload with a colour
    void additionalClear(float delay, ElementColor color) override;
    void willClear() override;

    // (0, 0) when there is no such piece.
    engine::Vec2 getColorPiecePos(int index) const;
    engine::Vec2 getColorPiecePosInWorld(int index) const;

protected:
    void showHit(const Hit& hit) override;
    float finishHits() override;
    void end() override;

private:
    void takePiece(float delay, ElementColor color);
    void shakeCan();

    engine::Map<int, engine::SkeletonAnimation*> pieces;    // by their index in the can's colours
};
