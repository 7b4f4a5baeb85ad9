#pragma once

#include "board/effects/GameAnimation.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class SkeletonAnimation;
class Sprite;
}
class TileData;
class TilesLayer;
class TilesLayerData;

// The ground of one cell, with the border where the board ends and its part of a conveyor belt. Marks and portals must
// be drawn over or under the pieces, so they are only created here, and `GamePageLayer` adds them to its own layers.
class TileSprite : public engine::Node {
public:
    static TileSprite* create(TileData* tile, TilesLayerData* grid);        // null without them
    TileSprite();
    ~TileSprite() override;
    using engine::Node::init;
    bool init(TileData* tile, TilesLayerData* grid);
    void addEdges(TilesLayer* layer);                       // adds them to the layer, since they reach into other cells
    void playPortalAnimation(bool entering);                // `entering` when a piece goes in, else one comes out

    // Null for what the cell doesn't have.
    TileData* getTileData() const { return tileData; }
    engine::Sprite* getTileOutSprite() const { return outMarks[0]; }
    engine::Sprite* getTileOutSprite2() const { return outMarks[1]; }
    engine::SkeletonAnimation* getPortalInSprite() const { return portalIn; }
    engine::SkeletonAnimation* getPortalOutSprite() const { return portalOut; }
    engine::SkeletonAnimation* getPortalInBotSprite() const { return portalInBack; }
    engine::SkeletonAnimation* getPortalOutTopSprite() const { return portalOutBack; }
    engine::Sprite* getEffectEnterSprite() const { return enterMark; }
    engine::Sprite* getEffectEnterLeafSprite() const { return enterLeaf; }
    engine::Node* getConveyorSprite() const { return conveyor; }

private:
    bool isMissing(int down, int right) const;
    void buildOutMarks();
    engine::SkeletonAnimation* createPortalAnimation(const char* clip, float distance) const;
    void buildEnterMark();

    engine::RefPtr<TileData> tileData;
    engine::RefPtr<TilesLayerData> grid;
    engine::RefPtr<engine::Sprite> outMarks[2];
    engine::RefPtr<engine::SkeletonAnimation> portalIn, portalOut, portalInBack, portalOutBack;
    engine::RefPtr<engine::Sprite> enterMark;
    engine::Sprite* enterLeaf = nullptr;                    // a child of `enterMark`
    engine::RefPtr<engine::Node> conveyor;
    bool isPlayingPortal = false;
};
