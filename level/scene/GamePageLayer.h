#pragma once

#include <functional>
#include <set>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "engine/scene/Layer.h"
#include "level/model/elements/ElementTypes.h"

namespace lumaro2d {
class LMClipLayer;
}
class CheckpointData;
class ElementLayer;
class ElementsLayerData;
class GamePageData;
class TileData;
class TilesLayer;

// One board of a level: its cells, the layers of its pieces, and marks above and below the pieces. A board that is
// larger than the visible area scrolls from checkpoint to checkpoint.
class GamePageLayer : public engine::Layer {
public:
    static GamePageLayer* create(GamePageData* data);       // null without data
    GamePageLayer();
    ~GamePageLayer() override;
    using engine::Layer::init;
    bool init(GamePageData* data);

    std::function<void(GamePageLayer*)> previewFinishedCallback;

    GamePageData* getGamePageData() const { return gamePageData; }
    TilesLayer* getTilesLayer() const { return tilesLayer; }
    ElementLayer* getElementLayer(ElementsLayerType type) const { return elementLayers.at(type); }     // null for none
    const engine::Map<ElementsLayerType, ElementLayer*>& getAllElementLayer() const { return elementLayers; }
    void addElementLayer(ElementsLayerType type);           // for pieces that come during play

    void moveToCheckpoint(int index, bool animated);
    bool moveToNextCheckpoint();                            // false after the last one
    void previewAllCheckpoint();                            // from the last back to the first
    void hideOutNotClipSprite();                            // hides marks that reach into the area from outside

    void refreshBoardEndSprite();                           // draws the ends of the walls again
    void showWind();                                        // plays wind along the paths of the pieces
    void shake(int strength, float delay);                  // strength 1 to 3; only a stronger shake replaces another

    void addConveyingLayer(ElementLayer* layer);
    void delConveyingLayer(ElementLayer* layer);
    bool isConveying() const { return !conveyingLayers.empty(); }
    void stopEverything();                                  // called when the level is left

private:
    void buildMarks();
    void addLayer(ElementsLayerData* data);
    engine::Size getGridSize() const;
    engine::Vec2 getContentPos(const CheckpointData* checkpoint) const;
    void setContentPos(const engine::Vec2& position);       // moves `contentLayer`, and `notClipLayer` along with it
    engine::Vec2 getMarksPos(const engine::Vec2& contentPosition) const;
    void updatePreview(float dt);
    void endShake();
    void showWindOnATile(TileData* tile, float delay);
    engine::Layer* createEndLayer();
    void addEnds(engine::Layer* layer, bool permanent);
    bool hasPermanentWall(ElementsLayerType type, int row, int col) const;

    engine::RefPtr<GamePageData> gamePageData;
    float margin = 0;                                       // around the area that is played
    engine::Layer* contentLayer = nullptr;                  // moves from checkpoint to checkpoint
    engine::Layer* notClipLayer = nullptr;                  // moves with `contentLayer`; marks may reach over the edge
    lumaro2d::LMClipLayer* clipLayer = nullptr;
    lumaro2d::LMClipLayer* outerClipLayer = nullptr;
    TilesLayer* tilesLayer = nullptr;
    engine::Map<ElementsLayerType, ElementLayer*> elementLayers;
    engine::Vector<ElementLayer*> conveyingLayers;
    engine::Layer* boardEndLayer = nullptr;
    engine::Layer* clearableBoardEndLayer = nullptr;
    float previewSpeed = 0;
    int shakeLevel = 0;                                     // 0: none
    std::set<int> windTiles;                                // keys of the cells that show their wind already
};
