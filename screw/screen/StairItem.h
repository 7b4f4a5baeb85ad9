#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "engine/scene/Node.h"

class Reward;

// The stair of one screw level, with the rewards of its box, if it has one.
class StairItem : public engine::Node {
public:
    static StairItem* create(int level, const engine::Vector<Reward*>& rewards);
    ~StairItem() override;

    using engine::Node::init;
    bool init(int level, const engine::Vector<Reward*>& rewards);

    int getLevel() const { return level; }
    const engine::Vector<Reward*>& getRewards() const { return rewards; }

private:
    void addReward();
    std::string getStairPicture() const;

    int level = 1;
    engine::Vector<Reward*> rewards;
};
