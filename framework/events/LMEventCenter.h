#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "framework/events/LMEvent.h"
#include "framework/events/LMEventListenerHandler.h"

namespace lumaro2d {

// Named events for the whole game: `postEvent` calls every listener of the name before it returns, in the order in
// which they were added. An object that listens must remove its listeners in its destructor at the latest.
//
// While an event is being posted, adding and removing listeners waits until the outermost `postEvent` has called all
// its listeners. Until then a removed listener is still called, and its target is kept alive.
//
// Any thread may call; listeners run on the thread that posts.
class LMEventCenter : public engine::Ref {
public:
    static LMEventCenter* sharedInstance();

    // `target` is the object that listens, by which the listener is removed. Without target or name nothing happens.
    void addListener(const std::string& name, engine::Ref* target, std::function<void(LMEvent*)> callback);
    void removeListener(const std::string& name, engine::Ref* target);     // no name: all listeners of the target
    void removeListener(engine::Ref* target);
    void removeAllListeners();

    void postEvent(const std::string& name, engine::Ref* userData = nullptr);
    void postEvent(LMEvent* event);

    // Queues a change. It is made when the next listener is added or removed, or at the end of the next event.
    void addListenerHandler(LMEventListenerHandler* handler);

private:
    using Listeners = std::vector<engine::RefPtr<LMEventListener>>;
    using HandleAction = LMEventListenerHandler::HandleAction;
    class Lock;

    struct Change {
        HandleAction action;
        engine::RefPtr<LMEventListener> listener;           // null: remove all
        engine::RefPtr<engine::Ref> removedTarget;          // kept alive: it is still called until the change
    };

    // Makes a change at once, or queues it while an event is being posted.
    void change(HandleAction action, LMEventListener* listener);

    // These are called with the lock held.
    void enqueue(HandleAction action, LMEventListener* listener);
    void checkHandleListeners();
    void apply(HandleAction action, LMEventListener* listener);
    void forceAddListener(LMEventListener* listener);
    void forceRemoveListenerForTarget(const std::string& name, const engine::Ref* target);  // no name, no target: all
    template <class T>
    void releaseAfterUnlock(engine::RefPtr<T>& reference);

    std::mutex mutex;                                       // guards all below; not held while listeners run
    std::map<std::string, Listeners> table;                 // by event name; a list that gets empty is erased
    std::vector<Change> changes;                            // to be made at the end of the outermost event
    bool dispatching = false;
    std::vector<engine::RefPtr<engine::Ref>> toRelease;     // released after unlocking
};

}  // namespace lumaro2d
