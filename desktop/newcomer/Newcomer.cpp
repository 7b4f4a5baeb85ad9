#include "desktop/newcomer/Newcomer.h"

#include <cstdio>
#include <cstdlib>
#include <typeinfo>
#include <utility>
#include <vector>

#include <cxxabi.h>

#include "app/mainscreen/MainButtonLayer.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/ShowBoxBonusLayer.h"
#include "rooms/view/SlotButton.h"
#include "services/config/GuideStepCfg.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScaleMenuItem.h"

using namespace engine;
using lumaro2d::LMAlertBase;

static std::string getClassName(const Node* node) {
    int status = 0;
    char* name = abi::__cxa_demangle(typeid(*node).name(), nullptr, nullptr, &status);
    const std::string text = name ? name : "?";
    std::free(name);
    return text;
}

// The front-most child of a class; null for none.
template <class T>
static T* findChild(const Node* node) {
    T* found = nullptr;
    for (Node* child : node->getChildren()) {
        if (auto* wanted = dynamic_cast<T*>(child)) found = wanted;
    }
    return found;
}

// Over the screen, or over its dialog.
static GuideLayer* findGuide(const Node* screen) {
    if (auto* guide = findChild<GuideLayer>(screen)) return guide;
    const auto* dialog = findChild<LMAlertBase>(screen);
    return dialog ? findChild<GuideLayer>(dialog) : nullptr;
}

void Newcomer::wait(double seconds) {
    const auto frame = static_cast<float>(Director::getFrameInterval());
    for (double passed = 0; passed < seconds; passed += frame) Director::step(frame);
}

void Newcomer::tap(const Vec2& point) {
    InputQueue::touch(InputQueue::Phase::Began, 0, point);
    wait(0.05);
    InputQueue::touch(InputQueue::Phase::Ended, 0, point);
    wait(0.5);
}

void Newcomer::pressBack() {
    InputQueue::key(KeyCode::Back, true);
    InputQueue::key(KeyCode::Back, false);
    wait(0.5);
}

Vec2 Newcomer::getMiddle(const Node* node) {
    const Size size = node->getContentSize();
    return node->toWorld({size.width / 2, size.height / 2});
}

void Newcomer::see(const std::string& what) {
    if (!seen.insert(what).second) return;
    wait(1);                                        // until it has moved in
    if (onNews) onNews(what);
}

bool Newcomer::playUntilLevel(int level) {
    const double usual = Director::getFrameInterval();
    Director::setFrameInterval(1 / 20.0);           // hours pass quicker, and he needs no more
    const bool isThere = playOn(level);
    Director::setFrameInterval(usual);
    return isThere;
}

bool Newcomer::playOn(int level) {
    int patience = 0;
    for (int last = 0; patience < 300; ++patience) {
        const int unlocked = DataManager::currentUser()->getUnlockLevel();
        if (unlocked != last) patience = 0;
        last = unlocked;
        const Scene* scene = Director::isInTransition() ? nullptr : Director::getScene();
        if (!scene || scene->getChildren().empty()) {
            wait(0.2);
            continue;
        }
        Node* screen = scene->getChildren().at(0);
        if (dynamic_cast<GameLayer*>(screen)) {
            if (!playLevel()) return false;
            continue;
        }
        if (unlocked >= level && dynamic_cast<BuildMainLayer*>(screen)) return true;
        if (GuideLayer* guide = findGuide(screen)) followGuide(guide);
        else if (auto* dialog = findChild<LMAlertBase>(screen)) answer(dialog);
        else if (auto* room = dynamic_cast<BuildMainLayer*>(screen)) goOnInRoom(room);
        else if (dynamic_cast<ScenarioLayer*>(screen)) hearStory();
        else wait(0.3);
    }
    const Scene* scene = Director::getScene();
    std::fprintf(stderr, "Nothing goes on at level %d: %s\n", DataManager::currentUser()->getUnlockLevel(),
                 scene && !scene->getChildren().empty() ? getClassName(scene->getChildren().at(0)).c_str() : "no screen");
    return false;
}

bool Newcomer::playLevel() {
    auto* level = dynamic_cast<GameLayer*>(Director::getScene()->getChildren().at(0));
    auto* dialog = findChild<LMAlertBase>(level);
    if (dialog) {
        answer(dialog);
        return true;
    }
    const std::string name = "Level" + std::to_string(DataManager::currentUser()->getUnlockLevel());
    if (!seen.contains(name)) wait(3.5);            // the goals' banner goes
    see(name);
    const RobotPlayer::Report report = RobotPlayer().play(level);
    if (report.end != RobotPlayer::End::Trouble) return true;
    std::fprintf(stderr, "%s: %s\n", name.c_str(), report.trouble.c_str());
    return false;
}

void Newcomer::followGuide(GuideLayer* guide) {
    GuideStepCfg* step = guide->getCurrentStep();
    if (!step) return wait(0.3);
    see("Guide" + std::to_string(guide->getGuideID()) + "-" + std::to_string(std::as_const(*guide).getCurrentStep()));
    wait(0.7);
    switch (step->getGuideStepType()) {
        case kGuideChooseBooster: return tap(guide->boosterWorldPos(step->getGuideBoostID()));
        case kGuideFirstSlot: return tap(guide->firstSlotWorldPos());
        case kGuideCurrentSlot: return tap(guide->currentSlotWorldPos());
        case kGuideChooser: return tap(guide->chooserWorldPos());
        case kGuideSkin: return tap(guide->skinWorldPos(1));
        case kGuideStartButton: return tap(guide->startButtonWorldPos());
        default: return tap({Director::getWindowSize().width / 2, 240});
    }
}

void Newcomer::answer(LMAlertBase* dialog) {
    if (dialog != lastDialog) {
        lastDialog = dialog;
        tried.clear();
        wait(1);
        return see(getClassName(dialog));
    }
    std::vector<MenuItem*> buttons;
    NodeUtil::TraversalNode(dialog, [&](Node* node) {
        auto* button = dynamic_cast<MenuItem*>(node);
        auto* menu = dynamic_cast<Menu*>(node->getParent());
        if (button && menu && menu->isEnabled() && button->isEnabled() && button->isVisibleInTree()) buttons.push_back(button);
    });
    const auto getArea = [](const Node* node) { return node->getContentSize().width * node->getContentSize().height; };
    size_t best = buttons.size();
    for (size_t i = 0; i < buttons.size(); ++i) {
        if (!tried.contains(i) && (best == buttons.size() || getArea(buttons[i]) > getArea(buttons[best]))) best = i;
    }
    if (best < buttons.size()) {
        tried.insert(best);
        tap(getMiddle(buttons[best]));
        return wait(1.5);
    }
    tap({Director::getWindowSize().width / 2, 240});            // some want a tap anywhere
    wait(1);
    if (tried.size() > 8) pressBack();
    tried.insert(100 + tried.size());
}

void Newcomer::hearStory() {
    see("Story" + std::to_string(++storyLines));
    tap({Director::getWindowSize().width / 2, 240});
}

bool Newcomer::buySlot(BuildMainLayer* room) {
    const int coins = DataManager::currentUser()->getCoinData()->getCoinsReal();
    BuildRoomLayer* layer = room->getRoomLayer();
    for (const auto& [id, slot] : room->getRoomData()->getAllSlots()) {
        SlotButton* button = layer->getSlotButton(id);
        if (!button || !button->getIsShow() || slot->isActive() || slot->getPrice() > coins) continue;
        tap(getMiddle(button));
        if (const Node* detail = layer->getCurrentSlotMenuItem()) tap(getMiddle(detail));
        return true;
    }
    return false;
}

void Newcomer::goOnInRoom(BuildMainLayer* room) {
    const Vec2 middle(Director::getWindowSize().width / 2, 240);
    if (findChild<ScenarioLayer>(room)) return hearStory();
    if (findChild<ShowBoxBonusLayer>(room)) {
        see("ShowBoxBonusLayer");
        return tap(middle);
    }
    if (room->getIsChooseItemLayerShow()) {
        ChooseItemsLayer* chooser = room->getChooseItemLayer();
        wait(0.7);
        see("ChooseItemsLayer" + std::to_string(chooser->getSlotID()));
        tap(chooser->getSkinWorldPos(1 + chooser->getSlotID() % 2));
        return tap(chooser->getButtonWorldPos());
    }
    const Menu* menu = room->getMainButtonLayer()->getMainButtonMenu();
    if (!menu || !menu->isEnabled()) return wait(0.3);
    wait(0.7);
    see("Room-at-level-" + std::to_string(DataManager::currentUser()->getUnlockLevel()));
    if (findChild<LMAlertBase>(room) || findChild<GuideLayer>(room) || buySlot(room)) return;
    tap(getMiddle(room->getMainButtonLayer()->getStartButton()));
}
