#include "desktop/newcomer/Newcomer.h"

#include <cstdio>
#include <utility>
#include <vector>

#include "app/mainscreen/MainButtonLayer.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/ui/Menu.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "race/screen/RaceRewardLayer.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/ShowBoxBonusLayer.h"
#include "rooms/view/SlotButton.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/toolkit/LMAlertBase.h"

using namespace engine;
using lumaro2d::LMAlertBase;

void Newcomer::reportIfNew(const std::string& what) {
    if (!seen.insert(what).second) return;
    wait(1);                                        // new things need a moment to move in
    if (onNews) onNews(what);
}

bool Newcomer::playUntilLevel(int level) {
    const double usual = Director::getFrameInterval();
    Director::setFrameInterval(1 / 20.0);           // long frames make hours pass quickly, and are enough for him
    pause = 0.5;
    const bool isThere = playOn(level);
    Director::setFrameInterval(usual);
    return isThere;
}

bool Newcomer::playOn(int level) {
    int attempts = 0;
    for (int last = 0; attempts < 300; ++attempts) {
        const int unlocked = DataManager::currentUser()->getUnlockLevel();
        if (unlocked != last) attempts = 0;
        last = unlocked;
        auto* room = find<BuildMainLayer>();
        if (auto* running = find<GameLayer>()) {
            if (!playLevel(running)) return false;
        } else if (unlocked >= level && room) {
            return true;
        } else if (auto* guide = find<GuideLayer>()) {
            followGuide(guide);
        } else if (auto* dialog = find<LMAlertBase>()) {
            answer(dialog);
        } else if (find<ScenarioLayer>()) {
            readStoryLine();
        } else if (room) {
            playInRoom(room);
        } else {
            wait(0.3);
        }
    }
    const std::vector<std::string> screens = getScreens();
    std::fprintf(stderr, "Nothing goes on at level %d: %s\n", DataManager::currentUser()->getUnlockLevel(),
                 screens.empty() ? "no screen" : screens[0].c_str());
    return false;
}

bool Newcomer::playLevel(GameLayer* level) {
    if (auto* dialog = find<LMAlertBase>()) {
        answer(dialog);
        return true;
    }
    const std::string name = "Level" + std::to_string(DataManager::currentUser()->getUnlockLevel());
    if (!seen.contains(name)) wait(3.5);            // the banner with the goals has gone by then
    reportIfNew(name);
    const RobotPlayer::Report report = RobotPlayer().play(level);
    if (report.end != RobotPlayer::End::Trouble) return true;
    std::fprintf(stderr, "%s: %s\n", name.c_str(), report.trouble.c_str());
    return false;
}

void Newcomer::followGuide(GuideLayer* guide) {
    if (!guide->getCurrentStep()) return wait(0.3);
    const int step = std::as_const(*guide).getCurrentStep();
    reportIfNew("Guide" + std::to_string(guide->getGuideID()) + "-" + std::to_string(step));
    wait(0.7);
    if (find<GuideLayer>() == guide) follow(guide);         // it may have closed meanwhile
}

void Newcomer::answer(LMAlertBase* dialog) {
    if (dialog != lastDialog) {
        lastDialog = dialog;
        tried.clear();
        wait(1);
        return reportIfNew(getClassName(dialog));
    }
    const std::vector<MenuItem*> buttons = findButtons(dialog);
    const auto getArea = [](const Node* node) { return node->getContentSize().width * node->getContentSize().height; };
    size_t best = buttons.size();
    for (size_t i = 0; i < buttons.size(); ++i) {
        if (!tried.contains(i) && (best == buttons.size() || getArea(buttons[i]) > getArea(buttons[best]))) best = i;
    }
    if (best < buttons.size()) {
        tried.insert(best);
        tap(buttons[best]);
        return wait(1.5);
    }
    tapMiddle();            // some dialogs want a tap anywhere
    wait(1);
    if (tried.size() > 8) pressBack();
    tried.insert(100 + tried.size());
}

void Newcomer::readStoryLine() {
    reportIfNew("Story" + std::to_string(++storyLines));
    tapMiddle();
}

bool Newcomer::buySlot(BuildMainLayer* room) {
    const int coins = DataManager::currentUser()->getCoinData()->getCoinsReal();
    BuildRoomLayer* layer = room->getRoomLayer();
    for (const auto& [id, slot] : room->getRoomData()->getAllSlots()) {
        SlotButton* button = layer->getSlotButton(id);
        if (!button || !button->getIsShow() || slot->isActive() || slot->getPrice() > coins) continue;
        tap(button);
        if (const Node* detail = layer->getCurrentSlotMenuItem()) tap(detail);
        return true;
    }
    return false;
}

void Newcomer::playInRoom(BuildMainLayer* room) {
    for (const Node* prizes : {static_cast<Node*>(find<ShowBoxBonusLayer>()), static_cast<Node*>(find<RaceRewardLayer>())}) {
        if (!prizes) continue;
        reportIfNew(getClassName(prizes));
        return tapMiddle();
    }
    if (room->getIsChooseItemLayerShow()) {
        ChooseItemsLayer* chooser = room->getChooseItemLayer();
        wait(0.7);
        reportIfNew("ChooseItemsLayer" + std::to_string(chooser->getSlotID()));
        tap(chooser->getSkinWorldPos(1 + chooser->getSlotID() % 2));
        return tap(chooser->getButtonWorldPos());
    }
    const Menu* menu = room->getMainButtonLayer()->getMainButtonMenu();
    if (!menu || !menu->isEnabled()) return wait(0.3);
    wait(0.7);
    reportIfNew("Room-at-level-" + std::to_string(DataManager::currentUser()->getUnlockLevel()));
    if (find<LMAlertBase>() || find<GuideLayer>() || buySlot(room)) return;
    tap(room->getMainButtonLayer()->getStartButton());
}
