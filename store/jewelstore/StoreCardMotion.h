#pragma once

namespace engine {
class Node;
class TimedAction;
}

// The entrance and the exit of a card of the store. The pages give each column its own delay, so that the columns move
// one after another. A card at rest has scale 1.
class StoreCardMotion {
public:
    static void appear(engine::Node* card, float delay);
    static float disappear(engine::Node* card, float delay);        // returns the seconds until it has gone
    // The exit alone, without a delay.
    static engine::TimedAction* createLeaving();
};
