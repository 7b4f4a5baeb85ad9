#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "level/model/elements/Direction.h"

class ConveyorData;
class TilesLayer;

// An arrow that moves along a conveyor belt for ever. Where the belt jumps to a distant cell, the arrow shrinks at one
// end while a copy of it, the mirror, grows at the other.
class ConveyorArrowSprite : public engine::Node {
public:
    static ConveyorArrowSprite* create();
    ConveyorArrowSprite();
    ~ConveyorArrowSprite() override;
    bool init() override;
    void setRotation(float degrees) override;               // turns only the picture

    ConveyorArrowSprite* createAMirrorSprite() const;
    void moveAlongConveyor(int row, int col, const ConveyorData* belt, const TilesLayer* tiles);
    void transferTo(const engine::Vec2& destination, Direction enterDirection, Direction exitDirection);
    void endTransfer();

    bool getIsTranfer() const { return isTransferring; }
    Direction getConveyorEnterType() const { return enterType; }
    Direction getConveyorExitType() const { return exitType; }
    ConveyorArrowSprite* getMirrorSprite() const { return mirror; }     // null except during a jump

    // The offset from the straight line between two cells that rounds a corner.
    virtual const engine::Vec2& getOffsetForRound() const { return offset; }
    virtual void setOffsetForRound(const engine::Vec2& value) { offset = value; }

private:
    engine::Node* picture = nullptr;
    engine::RefPtr<ConveyorArrowSprite> mirror;
    engine::Vec2 destination, offset;
    Direction enterType = kDirectionNone, exitType = kDirectionNone;
    bool isTransferring = false;
};
