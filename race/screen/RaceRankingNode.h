#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

class RacePlayer;

// The ranking of the running race, beside the dialog that starts a level. After it was created only its countdown
// changes.
class RaceRankingNode : public engine::Node {
public:
    static RaceRankingNode* create();
    bool init() override;
};

// The line of one racer in a `RaceRankingNode`.
class RaceRankingItem : public engine::Node {
public:
    static RaceRankingItem* create(RacePlayer* player);     // null without a racer
    RaceRankingItem();
    ~RaceRankingItem() override;

    using engine::Node::init;
    virtual bool init(RacePlayer* player);

private:
    engine::RefPtr<RacePlayer> player;
};
