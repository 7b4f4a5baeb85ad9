#include "framework/events/LMEventCenter.h"

#include <iterator>
#include <utility>

using namespace engine;

namespace lumaro2d {

namespace {
// Whether the target's destructor is running. It is too late then to keep the target alive.
bool isDying(const LMEventListener* listener) {
    return listener && listener->getTarget() && listener->getTarget()->getUseCount() == 0;
}
}  // namespace

// Holds the center's mutex. An object that loses its last reference meanwhile is destroyed only after unlocking, since
// its destructor may call the center.
class LMEventCenter::Lock {
public:
    explicit Lock(LMEventCenter* center) : center(center), lock(center->mutex) {}
    ~Lock() {
        const auto ended = std::exchange(center->toRelease, {});
        lock.unlock();
    }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

private:
    LMEventCenter* center;
    std::unique_lock<std::mutex> lock;
};

LMEventCenter* LMEventCenter::sharedInstance() {
    static auto* shared = new LMEventCenter;
    return shared;
}

void LMEventCenter::addListener(const std::string& name, Ref* target, std::function<void(LMEvent*)> callback) {
    if (target && !name.empty()) change(HandleAction::Add, new LMEventListener(name, target, std::move(callback)));
}

void LMEventCenter::removeListener(const std::string& name, Ref* target) {
    if (target) change(HandleAction::Remove, new LMEventListener(name, target, nullptr));
}

void LMEventCenter::removeListener(Ref* target) { removeListener("", target); }

void LMEventCenter::removeAllListeners() { change(HandleAction::Remove, nullptr); }

void LMEventCenter::change(HandleAction action, LMEventListener* created) {
    const Lock lock(this);
    auto listener = RefPtr<LMEventListener>::adopt(created);
    if (dispatching) {
        // The listeners of a target that is being destroyed are removed at once: a nested event would still call them.
        if (action == HandleAction::Remove && isDying(listener)) apply(action, listener);
        enqueue(action, listener);
    } else {
        apply(action, listener);
        checkHandleListeners();
    }
    releaseAfterUnlock(listener);
}

void LMEventCenter::postEvent(const std::string& name, Ref* userData) {
    {
        const Lock lock(this);
        if (!table.contains(name)) return;
    }
    postEvent(RefPtr<LMEvent>::adopt(new LMEvent(name, userData)));
}

void LMEventCenter::postEvent(LMEvent* event) {
    if (!event) return;

    // Keeps the targets alive too: a listener may close a dialog whose own listener is called after it.
    std::vector<std::pair<RefPtr<LMEventListener>, RefPtr<Ref>>> calls;
    bool outermost;
    {
        const Lock lock(this);
        const auto found = table.find(event->getName());
        if (found == table.end()) return;
        for (const auto& listener : found->second) calls.emplace_back(listener, listener->getTarget());
        outermost = !std::exchange(dispatching, true);
    }
    for (const auto& [listener, target] : calls) listener->callback(event);

    const Lock lock(this);
    if (outermost) {
        dispatching = false;
        checkHandleListeners();
    }
    for (auto& [listener, target] : calls) {
        releaseAfterUnlock(listener);
        releaseAfterUnlock(target);
    }
}

void LMEventCenter::addListenerHandler(LMEventListenerHandler* handler) {
    if (!handler) return;
    const Lock lock(this);
    enqueue(handler->getAction(), handler->getListener());
}

void LMEventCenter::enqueue(HandleAction action, LMEventListener* listener) {
    const bool isHeld = action == HandleAction::Remove && listener && !isDying(listener);
    changes.push_back({action, listener, isHeld ? listener->getTarget() : nullptr});
}

void LMEventCenter::checkHandleListeners() {
    for (Change& change : std::exchange(changes, {})) {
        apply(change.action, change.listener);
        releaseAfterUnlock(change.listener);
        releaseAfterUnlock(change.removedTarget);
    }
}

void LMEventCenter::apply(HandleAction action, LMEventListener* listener) {
    if (action == HandleAction::Add) forceAddListener(listener);
    else if (listener) forceRemoveListenerForTarget(listener->getEventName(), listener->getTarget());
    else forceRemoveListenerForTarget("", nullptr);
}

void LMEventCenter::forceAddListener(LMEventListener* listener) {
    if (!listener || !listener->getTarget() || listener->getEventName().empty()) return;
    table[listener->getEventName()].push_back(listener);
}

void LMEventCenter::forceRemoveListenerForTarget(const std::string& name, const Ref* target) {
    const bool isForAll = name.empty() && !target;
    auto [entry, end] = name.empty() ? std::pair(table.begin(), table.end()) : table.equal_range(name);
    while (entry != end) {
        Listeners& listeners = entry->second;
        for (auto& listener : listeners) if (isForAll || listener->getTarget() == target) releaseAfterUnlock(listener);
        std::erase_if(listeners, [](const auto& listener) { return !listener; });
        entry = listeners.empty() ? table.erase(entry) : std::next(entry);
    }
}

// Releases a reference; if it is the last one, the object is destroyed after unlocking. Reference counts aren't
// atomic, so they change only while the mutex is held.
template <class T>
void LMEventCenter::releaseAfterUnlock(RefPtr<T>& reference) {
    if (reference && reference->getUseCount() == 1) toRelease.push_back(reference.get());
    reference = nullptr;
}

}  // namespace lumaro2d
