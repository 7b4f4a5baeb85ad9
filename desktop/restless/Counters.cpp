#include "desktop/restless/Counters.h"

#include <algorithm>
#include <vector>

#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainTaskController.h"
#include "desktop/fingers/Fingers.h"
#include "level/scene/PropMenuItem.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PropData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"
#include "ui/widgets/CommonUtil.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using lumaro2d::LMLabelSpriteFrame;

// What a counter has to show; empty when that isn't a number.
static std::string getRecord(const Node* counter) {
    UserData* user = DataManager::currentUser();
    if (dynamic_cast<const MainCoinItem*>(counter)) return CommonUtil::getCoinNumString(user->getCoinData()->getDisplayCoins());
    if (dynamic_cast<const MainJewelItem*>(counter)) {
        return CommonUtil::getCoinNumString(user->getJewelData()->getDisplayJewels());
    }
    if (dynamic_cast<const MainLivesItem*>(counter)) {
        LivesData* lives = user->getLivesData();
        if (lives->isDisplayInUnlimited()) return {};       // also again, when the clock is set back into the period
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
    return {};
}

// Dialogs and what opens by itself may hold rewards back that are still to fly; nothing else does.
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
    NodeUtil::TraversalNode(Fingers::getScene(), [&](Node* counter) {
        // Boosters behind a dialog follow when it has gone.
        if (dialog && dynamic_cast<PropMenuItem*>(counter) && !isWithin(counter, dialog)) return;
        const std::string record = getRecord(counter);
        if (record.empty()) return;
        std::vector<std::string> shown;
        NodeUtil::TraversalNode(counter, [&shown](Node* node) {
            const auto* label = dynamic_cast<LMLabelSpriteFrame*>(node);
            if (label && label->isVisibleInTree()) shown.push_back(label->getString());
        });
        if (shown.empty() || std::find(shown.begin(), shown.end(), record) != shown.end()) return;
        wrong = Fingers::getClassName(counter) + " shows " + shown.front() + ", not " + record;
    });
    return wrong;
}
