#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Calls functions every so many seconds, for objects that are no nodes; a node has `schedule` of its own. The target is
// not kept alive: it must unschedule in its destructor.
class Scheduler {
public:
    // Interval 0 is every frame. The same key again replaces the entry.
    static void schedule(Ref* target, const std::string& key, float interval, std::function<void(float)> function);
    static void unschedule(Ref* target, const std::string& key);

    // From here on for the engine's own use. A node that is paused or not running gets no calls, not even of `update`.
    static void scheduleNode(Node* node, const std::string& key, float interval, std::function<void(float)> function,
                             int times);
    static bool isScheduled(const Ref* target, const std::string& key);
    static void setUpdateEnabled(Node* node, bool on);
    static void unscheduleAll(const Ref* target);   // also ends `update`

    // Runs one frame: `update` of every node that asked for it, then the scheduled functions, in the order in which
    // they were added.
    static void step(float dt);
};

}  // namespace engine
