#include "engine/scene/ActionList.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "engine/scene/Round.h"

namespace engine {

namespace {
// The lists of all nodes, in the order in which they were made. Never destroyed, since nodes that are destroyed when
// the process ends still use them.
std::vector<RefPtr<ActionList>>& getLists() {
    static auto& lists = *new std::vector<RefPtr<ActionList>>;
    return lists;
}
}  // namespace

ActionList& ActionList::get(Node* node) {
    if (!node->actions) {
        node->actions = RefPtr<ActionList>::adopt(new ActionList(node));
        getLists().push_back(node->actions);
    }
    return *node->actions.get();
}

void ActionList::add(Action* action) { entries.push_back({action, Round::getNumber()}); }

Action* ActionList::find(int tag) const {
    for (const Entry& entry : entries) {
        if (entry.action && entry.action->getTag() == tag) return entry.action;
    }
    return nullptr;
}

void ActionList::stop(Action* action) {
    const RefPtr<Action> kept(action);
    for (Entry& entry : entries) {
        if (entry.action != action) continue;
        entry.action = nullptr;
        leaveNodeWhenEmpty();
        return action->finish();
    }
}

void ActionList::stopAll() {
    std::vector<RefPtr<Action>> stopped;
    for (Entry& entry : entries) {
        if (entry.action) stopped.push_back(std::move(entry.action));
    }
    leaveNodeWhenEmpty();
    for (const RefPtr<Action>& action : stopped) action->finish();
}

// Detaches an empty list from its node. The node's next action makes a new list.
void ActionList::leaveNodeWhenEmpty() {
    if (!node || std::any_of(entries.begin(), entries.end(), [](const Entry& entry) { return entry.action != nullptr; })) return;
    node->actions = nullptr;
    node = nullptr;
}

void ActionList::stepAll(float dt) {
    Round::begin();
    auto& lists = getLists();
    const size_t count = lists.size();              // lists that join meanwhile wait for the next frame
    for (size_t i = 0; i < count; ++i) RefPtr<ActionList>(lists[i])->step(dt);
    std::erase_if(lists, [](const RefPtr<ActionList>& list) { return !list->node; });
}

void ActionList::step(float dt) {
    const RefPtr<Node> keptNode(node);
    const size_t count = entries.size();
    for (size_t i = 0; i < count && node && node->isActive(); ++i) {
        const RefPtr<Action> action = entries[i].action;
        if (!action || entries[i].round == Round::getNumber()) continue;
        action->advance(dt);
        if (entries[i].action && action->isDone()) stop(action);
    }
    std::erase_if(entries, [](const Entry& entry) { return !entry.action; });
}

}  // namespace engine
