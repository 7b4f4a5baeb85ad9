#pragma once

#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
class GameData;

// The cloud that warns what giving up would cost, one thing after another. Today that is only the running race.
class CollectBubbleNode : public engine::Node {
public:
    static CollectBubbleNode* create(GameData* data);       // null when there is nothing to warn of
    using engine::Node::init;
    virtual bool init(GameData* data);

    void enter();
    bool showContent();                                     // the next warning; false when all were shown

private:
    void showRaceChallenge();

    engine::Sprite* cloudSprite = nullptr;                  // children
    engine::Sprite* roleSprite = nullptr;
    bool isShowingContent = false;                          // for a moment a tap must not skip it
    bool isShown = false;
};
