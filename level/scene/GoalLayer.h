#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "level/model/elements/ElementTypes.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMLabelSpriteFrame;
}
class GameData;
class LevelData;
class TargetSprite;

// The panel beside the board. It shows the level, the moves left and the goals; after a win, jewels replace the goals.
class GoalLayer : public engine::Node {
public:
    static GoalLayer* create(GameData* data);
    GoalLayer();
    ~GoalLayer() override;
    using engine::Node::init;
    virtual bool init(GameData* data);

    TargetSprite* getTargetSprite(TargetCollectType type) const { return targets.at(type); }       // null for none
    lumaro2d::LMLabelSpriteFrame* getMovesLabel() const { return movesLabel; }
    void showMoves(int moves);
    void showJewelAni();                                    // counts up the jewels that the level pays
    void addJewel();                                        // called when a jewel has reached the panel
    engine::Vec2 getJewelPosInWorld() const;

    // The number in the names of pictures: the difficulty, or 3 for a treasure level.
    static int getColorScheme(LevelData* level);

private:
    void addGoals();

    engine::RefPtr<GameData> gameData;
    lumaro2d::LMLabelSpriteFrame* movesLabel = nullptr;
    engine::Map<TargetCollectType, TargetSprite*> targets;
    lumaro2d::LMLabelSpriteFrame* jewelLabel = nullptr;     // this and the icon are null until the win
    engine::Sprite* jewelIcon = nullptr;
};
