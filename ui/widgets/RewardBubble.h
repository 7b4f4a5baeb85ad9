#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "engine/scene/Node.h"

class Reward;

// A bubble that shows which rewards the player can get: icons in a row, each with its count below it.
class RewardBubble : public engine::Node {
public:
    struct Look {
        std::string bubble;                         // the frame of its picture
        std::function<std::string(const Reward*)> icon;
        std::string unlimited{};                    // a badge on unlimited boosters; empty: none
        std::string digits{};                       // prefix of the counts' frames; empty: a font of `countSize`
        float firstX = 0;                           // of the first icon; 0: the row is centred
        float step = 205;                           // between two icons; all lengths here are for `px`
        float iconY = 186, countY = 99, countSize = 48;
        float iconScale = 0.86f;
        float unlimitedX = 43, unlimitedY = -35;    // from the icon's middle
    };
    static RewardBubble* create(const Look& look, const engine::Vector<Reward*>& rewards);
    using engine::Node::init;
    bool init(const Look& look, const engine::Vector<Reward*>& rewards);

    void popIn();
    void popOut();                                  // removes itself afterwards; a second call does nothing

private:
    bool isLeaving = false;
};
