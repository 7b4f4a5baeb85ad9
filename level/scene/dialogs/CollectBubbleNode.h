#pragma once

#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
class GameData;

// The speech cloud that warns the player what giving up would cost, one warning at a time. So far there is only the one
// for a running race.
class CollectBubbleNode : public engine::Node {
public:
    static CollectBubbleNode* create(GameData* data);       // null when there is nothing to warn of
    ~CollectBubbleNode() override;
    using engine::Node::init;
    virtual bool init(GameData* data);

    void enter();
    bool showContent();                                     // the next warning; false when all were shown

private:
    void showRaceChallenge();

    engine::Sprite* cloudSprite = nullptr;                  // a child
    engine::Sprite* roleSprite = nullptr;                   // a child
    bool isShowingContent = false;                          // taps don't skip the warning in the first half second
    bool isShown = false;
};
