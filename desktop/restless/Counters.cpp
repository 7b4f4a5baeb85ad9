#include "desktop/restless/Counters.h"

#include <algorithm>
#include <vector>

#include "app/buttons/PiggyButton.h"
#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/mainscreen/RoomProgressBar.h"
#include "desktop/fingers/Fingers.h"
#include "engine/text/TextInterface.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "events/treasure/screen/HatProgressItem.h"
#include "events/treasure/screen/TreasureDoorLayer.h"
#include "events/treasure/screen/TreasureRoomLayer.h"
#include "level/scene/PropMenuItem.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PropData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "store/jewelstore/VideoRewardAlert.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankJewelBubble.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/topbar/CounterItem.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"
#include "ui/widgets/CommonUtil.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;

// The text that a counter has to show according to the player's records; empty when it shows no number now.
static std::string getRecord(const Node* counter) {
    UserData* user = DataManager::currentUser();
    if (dynamic_cast<const MainCoinItem*>(counter)) return CommonUtil::getCoinNumString(user->getCoinData()->getDisplayCoins());
    if (dynamic_cast<const MainJewelItem*>(counter)) {
        return CommonUtil::getCoinNumString(user->getJewelData()->getDisplayJewels());
    }
    if (dynamic_cast<const MainLivesItem*>(counter)) {
        LivesData* lives = user->getLivesData();
        if (lives->isDisplayInUnlimited()) return {};       // the counter shows the time left
        return std::to_string(lives->getDispalyNum());
    }
    if (dynamic_cast<const MainScrewBatteryItem*>(counter)) {
        ScrewBatteryData* battery = user->getScrewBatteryData();
        if (battery->isDisplayInUnlimited()) return {};
        return std::to_string(battery->getDispalyNum()) + "g" + std::to_string(battery->getMaxNum());
    }
    if (const auto* booster = dynamic_cast<const PropMenuItem*>(counter)) {
        PropData* record = user->getPropData(booster->getBoostID());
        if (record->isInUnlimited()) return {};
        return record->getNumber() > 0 ? std::to_string(record->getNumber()) : "+";
    }
    if (dynamic_cast<const TreasureRoomLayer*>(counter)) {
        // The counter gets new keys only after the door has opened. At level 1 real players can't get into this room,
        // and the game shows its first tutorial there instead.
        if (Fingers::find<TreasureDoorLayer>() || user->getUnlockLevel() == 1) return {};
        TreasureChallenge* treasure = user->getTreasureChallenge();
        TCBoxData* box = treasure->getBoxData();
        return std::to_string(treasure->getKeyNum()) + "/" + std::to_string(box ? box->getKeyNum() : 0);
    }
    if (dynamic_cast<const HatProgressItem*>(counter)) {
        const TreasureChallenge* treasure = user->getTreasureChallenge();
        const TCCupCfg* cup = treasure->isMaxCupLevel() ? treasure->getCurrentCupCfg() : treasure->getNextCupCfg();
        return std::to_string(treasure->getMedalNum()) + " / " + std::to_string(cup ? cup->getMedal() : 0);
    }
    if (dynamic_cast<const PiggyButton*>(counter) || dynamic_cast<const PiggyBankJewelBubble*>(counter)) {
        const PiggyBankData* piggy = user->getPiggyBankData();
        return piggy->isFull() ? "" : std::to_string(piggy->getCollectedNum());
    }
    if (dynamic_cast<const RoomProgressBar*>(counter)) {
        RoomData* room = user->getStoryData()->getCurrentRoomData();
        const int slots = room->getRoomCfg()->getNoConstantSlotCount();
        return std::to_string(std::min(room->getCurrentBuyedSlot(true), slots)) + "/" + std::to_string(slots);
    }
    return {};
}

// Whether a counter still lacks a reward, although no dialog is open and the main screen runs no task. Only dialogs and
// tasks may hold a reward back until it flies to its counter.
static bool isHoldingBack() {
    const auto* main = Fingers::find<MainLayerBase>();
    if (!main || main->getTaskController()->getRunningTask() || Fingers::find<lumaro2d::LMAlertBase>()) return false;
    UserData* user = DataManager::currentUser();
    return user->getCoinData()->getDisplayCoins() != user->getCoinData()->getCoinsReal()
        || user->getJewelData()->getDisplayJewels() != user->getJewelData()->getJewelsReal()
        || user->getLivesData()->getDispalyNum() != user->getLivesData()->getLivesReal()
        || user->getScrewBatteryData()->getDispalyNum() != user->getScrewBatteryData()->getBatteryReal();
}

static bool isWithin(const Node* node, const Node* root) {
    while (node && node != root) node = node->getParent();
    return node != nullptr;
}

std::string Counters::findWrong() {
    std::string wrong = isHoldingBack() ? "a counter holds a reward back for ever" : "";
    const auto* dialog = Fingers::find<lumaro2d::LMAlertBase>();
    const auto* main = Fingers::find<MainLayerBase>();
    const bool runsTask = main && main->getTaskController()->getRunningTask();
    NodeUtil::TraversalNode(Fingers::getScene(), [&](Node* counter) {
        // Behind a dialog, and while a task runs, only the counters of the top bar have to be right; the others are
        // updated afterwards. Behind `VideoRewardAlert` no counter has to be right: its jewels fly to the top bar when
        // it closes.
        const bool isBehind = dialog ? !isWithin(counter, dialog) : runsTask;
        const bool isTopBar = dynamic_cast<CounterItem*>(counter) && !dynamic_cast<const VideoRewardAlert*>(dialog);
        if (isBehind && !isTopBar) return;
        const std::string record = getRecord(counter);
        if (record.empty()) return;
        std::vector<std::string> shown;
        NodeUtil::TraversalNode(counter, [&shown](Node* node) {
            const auto* label = dynamic_cast<TextInterface*>(node);
            const bool isNumber = label && label->getString().find_first_of("0123456789+") != std::string::npos;
            if (isNumber && node->isVisibleInTree()) shown.push_back(label->getString());
        });
        if (shown.empty() || std::find(shown.begin(), shown.end(), record) != shown.end()) return;
        wrong = Fingers::getClassName(counter) + " shows";
        for (const std::string& text : shown) wrong += " " + text;
        wrong += ", not " + record;
    });
    return wrong;
}
