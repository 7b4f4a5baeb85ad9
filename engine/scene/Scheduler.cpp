#include "engine/scene/Scheduler.h"

#include <utility>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "engine/scene/Round.h"

namespace engine {

namespace {
// A call that is due in less than these seconds is made now. Otherwise rounding alone could make it a frame late.
constexpr double kTolerance = 1e-4;

struct Entry : Ref {
    Ref* target = nullptr;
    Node* node = nullptr;                           // the target, if it is a node
    std::string key;
    float interval = 0;
    std::function<void(float)> function;            // empty: the node's `update`
    int callsLeft = 0;                              // 0: for ever
    int64_t round = Round::getNumber();             // the `Round` in which it was made
    double waited = 0;                              // seconds towards the next call
    double sinceCall = 0;
};

// Entries in the order in which they were made; null where one was removed since the last frame.
using Entries = std::vector<RefPtr<Entry>>;

// Never destroyed: objects may unschedule themselves when the process ends.
struct Tables {
    Entries updates, functions;
};
Tables& getTables() {
    static auto& tables = *new Tables;
    return tables;
}

RefPtr<Entry>* findEntry(Entries& entries, const Ref* target, const std::string& key) {
    for (RefPtr<Entry>& entry : entries) {
        if (entry && entry->target == target && entry->key == key) return &entry;
    }
    return nullptr;
}

// An entry that replaces another one takes its place in the order. The replaced function may be running: `stepEntry`
// keeps its entry alive until it returns.
void addEntry(Entries& entries, RefPtr<Entry> entry) {
    if (RefPtr<Entry>* old = findEntry(entries, entry->target, entry->key)) *old = std::move(entry);
    else entries.push_back(std::move(entry));
}

void removeEntry(Entries& entries, const Ref* target, const std::string& key) {
    if (RefPtr<Entry>* entry = findEntry(entries, target, key)) RefPtr<Entry>(std::move(*entry));
}

void removeEntriesOf(Entries& entries, const Ref* target) {
    for (size_t i = 0; i < entries.size(); ++i) {
        if (entries[i] && entries[i]->target == target) RefPtr<Entry>(std::move(entries[i]));
    }
}

RefPtr<Entry> createEntry(Ref* target, Node* node, const std::string& key) {
    auto entry = RefPtr<Entry>::adopt(new Entry);
    entry->target = target;
    entry->node = node;
    entry->key = key;
    return entry;
}

void addFunction(RefPtr<Entry> entry, float interval, std::function<void(float)> function, int times) {
    if (!function) return;
    entry->interval = interval;
    entry->function = std::move(function);
    entry->callsLeft = times;
    addEntry(getTables().functions, std::move(entry));
}

void stepEntry(Entries& entries, size_t index, float dt) {
    const RefPtr<Entry> entry = entries[index];
    if (!entry || entry->round == Round::getNumber() || (entry->node && !entry->node->isActive())) return;
    const RefPtr<Ref> target(entry->target);
    if (!entry->function) return entry->node->update(dt);

    entry->waited += dt;
    entry->sinceCall += dt;
    if (entry->waited < entry->interval - kTolerance) return;
    entry->waited -= entry->interval;
    const auto passed = static_cast<float>(std::exchange(entry->sinceCall, 0));
    if (entry->callsLeft > 0 && --entry->callsLeft == 0) entries[index] = nullptr;
    entry->function(passed);
}

void stepEntries(Entries& entries, float dt) {
    const size_t count = entries.size();            // entries that join meanwhile wait for the next frame
    for (size_t i = 0; i < count; ++i) stepEntry(entries, i, dt);
    std::erase(entries, nullptr);
}
}  // namespace

void Scheduler::schedule(Ref* target, const std::string& key, float interval, std::function<void(float)> function) {
    if (target) addFunction(createEntry(target, nullptr, key), interval, std::move(function), 0);
}

void Scheduler::scheduleNode(Node* node, const std::string& key, float interval, std::function<void(float)> function,
                             int times) {
    addFunction(createEntry(node, node, key), interval, std::move(function), times);
}

void Scheduler::unschedule(Ref* target, const std::string& key) { removeEntry(getTables().functions, target, key); }

bool Scheduler::isScheduled(const Ref* target, const std::string& key) {
    return findEntry(getTables().functions, target, key) != nullptr;
}

void Scheduler::setUpdateEnabled(Node* node, bool on) {
    Entries& updates = getTables().updates;
    if (!on) removeEntry(updates, node, "");
    else if (!findEntry(updates, node, "")) updates.push_back(createEntry(node, node, ""));
}

void Scheduler::unscheduleAll(const Ref* target) {
    removeEntriesOf(getTables().updates, target);
    removeEntriesOf(getTables().functions, target);
}

void Scheduler::step(float dt) {
    Round::begin();
    stepEntries(getTables().updates, dt);
    stepEntries(getTables().functions, dt);
}

}  // namespace engine
