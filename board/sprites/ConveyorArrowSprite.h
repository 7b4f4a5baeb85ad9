#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "level/model/elements/Direction.h"

class ConveyorData;
class TilesLayer;

// An arrow that runs along a conveyor belt for ever. Where the belt jumps, it sinks into one end while its mirror grows
// out of the other.
class ConveyorArrowSprite : public engine::Node {
public:
    static ConveyorArrowSprite* create();
    ConveyorArrowSprite();
    ~ConveyorArrowSprite() override;
    bool init() override;
    void setRotation(float degrees) override;               // turns the picture alone

    ConveyorArrowSprite* createAMirrorSprite() const;
    void moveAlongConveyor(int row, int col, const ConveyorData* belt, const TilesLayer* tiles);
    void transferTo(const engine::Vec2& destination, Direction enterDirection, Direction exitDirection);
    void endTransfer();

    bool getIsTranfer() const { return isTransferring; }
    Direction getConveyorEnterType() const { return enterType; }
    Direction getConveyorExitType() const { return exitType; }
    ConveyorArrowSprite* getMirrorSprite() const { return mirror; }     // null while it doesn't jump

    // How far a corner moves it off its straight way.
    virtual const engine::Vec2& getOffsetForRound() const { return offset; }
    virtual void setOffsetForRound(const engine::Vec2& value) { offset = value; }

private:
    engine::Node* picture = nullptr;
    engine::RefPtr<ConveyorArrowSprite> mirror;
    engine::Vec2 destination, offset;
    Direction enterType = kDirectionNone, exitType = kDirectionNone;
    bool isTransferring = false;
};
