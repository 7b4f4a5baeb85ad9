#include "rooms/story/ScenarioStepCfg.h"

#include <algorithm>

#include "engine/base/RefPtr.h"
#include "framework/values/LMString.h"
#include "rooms/config/RoomRecords.h"

using namespace engine;
using namespace lumaro2d;

// The role, its expression and its move, by position.
static constexpr const char* kPlaceKeys[ScenarioStepCfg::kPositionCount][3] = {
    {"lr", "lri", "lrm"},    {"lr2", "lri2", "lrm2"}, {"lr3", "lri3", "lrm3"},
    {"rr3", "rri3", "rrm3"}, {"rr2", "rri2", "rrm2"}, {"rr", "rri", "rrm"},
};

ScenarioStepCfg::ScenarioStepCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = dictionary->tryToGetIntValue("ID");
    if (const auto* key = dictionary->tryToGetStringValue("tk")) textKey = key->getString();
    focusRoles = readNumberList(dictionary, "fr");
    for (int i = 0; i < kPositionCount; ++i) {
        places[i].role = RoleType(dictionary->tryToGetIntValue(kPlaceKeys[i][0]));
        places[i].index = dictionary->tryToGetIntValue(kPlaceKeys[i][1]);
        places[i].moveType = dictionary->tryToGetIntValue(kPlaceKeys[i][2], 1);
    }
}

ScenarioStepCfg* ScenarioStepCfg::create(LMDictionary* dictionary) {
    return finishCreate(new ScenarioStepCfg(dictionary), true);
}

bool ScenarioStepCfg::isFocusRole(int position) const {
    return std::find(focusRoles.begin(), focusRoles.end(), position) != focusRoles.end();
}

bool ScenarioStepCfg::isSameFocus(const ScenarioStepCfg* other) const {
    return other && focusRoles.size() == other->focusRoles.size()
        && std::all_of(focusRoles.begin(), focusRoles.end(), [&](int role) { return other->isFocusRole(role); });
}

bool ScenarioStepCfg::isRolePlayIn(RoleType type) const {
    return std::any_of(places.begin(), places.end(), [&](const Place& place) { return place.role == type; });
}
