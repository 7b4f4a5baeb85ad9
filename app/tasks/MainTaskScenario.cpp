#include "app/tasks/MainTaskScenario.h"

#include <utility>

#include "rooms/config/RoomCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/story/ScenarioData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

static RoomData* getRoom(MainLayerBase* layer) {
    const auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    return screen ? screen->getRoomData() : nullptr;
}

static bool isDue(int id) { return id && !DataManager::currentUser()->getScenarioData()->getScenarioPlayed(ScenarioID(id)); }

static int findOpening(RoomData* room) {
    const RoomCfg* cfg = room->getRoomCfg();
    return cfg && isDue(cfg->getOpenScenarioID()) ? cfg->getOpenScenarioID() : 0;
}

// There is a scene after a third, half and two thirds of the furniture, each rounded up, and one after all of it. If
// several are due at once, the last one in the table below is played.
static int findLater(RoomData* room) {
    const RoomCfg* cfg = room->getRoomCfg();
    if (!cfg) return 0;
    const int slots = cfg->getNoConstantSlotCount(), bought = room->getCurrentBuyedSlot(false);
    const auto isReached = [=](int share, int of) { return bought == (slots * share + of - 1) / of; };
    int due = 0;
    for (const auto& [reached, id] : {std::pair{isReached(1, 2), int(cfg->getMidScenarioID())},
                                      {isReached(1, 3), int(cfg->getScenarioID33())},
                                      {isReached(2, 3), int(cfg->getScenarioID66())},
                                      {room->isRoomFinished(), int(cfg->getEndScenarioID())}}) {
        if (reached && isDue(id)) due = id;
    }
    return due;
}

bool MainTaskScenario::checkTaskEnable(MainLayerBase* layer) {
    RoomData* room = getRoom(layer);
    return room && (findOpening(room) || findLater(room));
}

void MainTaskScenario::run() {
    RoomData* room = getRoom(layer);
    const int id = !room ? 0 : getType() == kTaskOpenScenario ? findOpening(room) : findLater(room);
    if (!id) return complete();
    auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    screen->scenarioDidEndCallback = [this](ScenarioID) { complete(); };
    screen->showScenario(ScenarioID(id));
}

void MainTaskScenario::complete() {
    if (auto* screen = dynamic_cast<BuildMainLayer*>(layer)) screen->scenarioDidEndCallback = nullptr;
    MainTaskBase::complete();
}
