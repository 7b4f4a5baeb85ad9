#pragma once

namespace engine {
class Node;
class TimedAction;
}

// How the cards of the store come and go, one column after another. The card rests at scale 1.
class StoreCardMotion {
public:
    static void appear(engine::Node* card, float delay);
    static float disappear(engine::Node* card, float delay);        // gives the seconds until it has gone
    static engine::TimedAction* createLeaving();
};
