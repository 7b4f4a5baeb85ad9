#include "ui/topbar/MainScrewBatteryItem.h"

#include <algorithm>
#include <initializer_list>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/RoundEndProgress.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kDigits = "TopInfoNode/Screw/Num/";

MainScrewBatteryItem* MainScrewBatteryItem::create(const Callback& callback, bool hidePlus) {
    return createRef<MainScrewBatteryItem>(callback, hidePlus);
}

bool MainScrewBatteryItem::init(const Callback& callback, bool hidePlus) {
    if (!initWithBackground("TopInfoNode/Screw/bg.png", callback)) return false;
    batteryIcon = SpriteUtil::createWithSpriteFrameName("TopInfoNode/Screw/battery.png");
    addPart(batteryIcon, px(24, 103), 2);
    updateScrewBattery();
    if (!hidePlus) addPlus(px(90, 51), 3);
    return true;
}

RefillData* MainScrewBatteryItem::getRecord() const { return DataManager::currentUser()->getScrewBatteryData(); }

int MainScrewBatteryItem::getRemainingVideos() const {
    return DataManager::currentUser()->getVideoData()->getTodayWatchVideoForScrewBatteryRemainTimes();
}

void MainScrewBatteryItem::notifyScrewBatteryChanged() {
    LMEventCenter::sharedInstance()->postEvent(kEventScrewBatteryChanged);
}

void MainScrewBatteryItem::onEnter() {
    RefillItem::onEnter();
    LMEventCenter::sharedInstance()->addListener(kEventScrewBatteryChanged, this,
                                                 [this](LMEvent* event) { screwBatteryChanged(event); });
}

void MainScrewBatteryItem::screwBatteryChanged(LMEvent*) { updateScrewBattery(); }

Vec2 MainScrewBatteryItem::getWorldScrewBatteryIconPosition() const { return getWorldPosition(batteryIcon); }

void MainScrewBatteryItem::updateScrewBattery() {
    ScrewBatteryData* battery = DataManager::currentUser()->getScrewBatteryData();
    battery->updateBattery();
    const bool unlimited = battery->isDisplayInUnlimited();
    const bool refilling = !unlimited && !battery->isDisplayFull();

    showCharge(battery->getDispalyNum(), battery->getMaxNum(), unlimited);
    showUnlimited(unlimited, battery->getDisplayUnlimitedTime());
    showRefillTime(refilling, battery->getDisplayNextBatteryTime());
    if (unlimited || refilling) startUpdating();
    else stopUpdating();
}

Vec2 MainScrewBatteryItem::getBarPosition() const { return {px(230), getContentSize().height / 2 + px(2)}; }

void MainScrewBatteryItem::showCharge(int charge, int maximum, bool unlimited) {
    if (!progressBar) {
        progressBar = RoundEndProgress::create("TopInfoNode/Screw/progress.png", {px(40, 20), pxSize(246, 39)});
        addPart(progressBar, getBarPosition(), 1);
        numberLabel = addDigits("", kDigits, getBarPosition(), 2);
        numberLabel->setCharacterOffset({-1, 0});
    }
    Node* content = progressBar->getContentProgress();
    const float width = px(326) * std::min(static_cast<float>(charge) / maximum, 1.0f);
    content->stopActions();
    content->run(ResizeTo::create(0.5f, {width, content->getContentSize().height}));
    // The picture named "g" shows a slash, "U" the sign for infinity.
    numberLabel->setString((unlimited ? "U" : std::to_string(charge)) + "g" + std::to_string(maximum));
}

void MainScrewBatteryItem::showUnlimited(bool on, double seconds) {
    if (on && !unlimitedTimeLabel) {
        unlimitedTimeLabel = addDigits("", kDigits, getBarPosition(), 2);
        unlimitedTimeLabel->setScale(0.8f);
        flashAnimation = addAnimation("Flash", batteryIcon->getPosition(), 2);
        lightAnimation = addAnimation("Light", getContentSize().getMiddle(), 10);
    }
    if (on) unlimitedTimeLabel->setString(getTimeText(seconds));
    for (Node* node : std::initializer_list<Node*>{unlimitedTimeLabel, flashAnimation, lightAnimation}) {
        if (node) node->setVisible(on);
    }
    batteryIcon->setVisible(!on);
    numberLabel->setVisible(!on);
}

UISpineAnimation* MainScrewBatteryItem::addAnimation(const char* clip, const Vec2& position, int z) {
    UISpineAnimation* animation = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::BatteryUnlimitedAni);
    if (!animation) return nullptr;
    animation->play(clip, true);
    addPart(animation, position, z);
    return animation;
}

void MainScrewBatteryItem::showRefillTime(bool on, double seconds) {
    if (on && !refillTimeLabel) {
        refillTimeLabel = addDigits("", "TopInfoNode/CoinNum/", px(235, 34), 2);
        refillTimeLabel->setScale(0.7f);
    }
    if (on) refillTimeLabel->setString(getTimeText(seconds));
    if (refillTimeLabel) refillTimeLabel->setVisible(on);
    if (auto* background = dynamic_cast<Sprite*>(getNormalPicture())) {
        background->setSpriteFrame(on ? "TopInfoNode/Screw/bg_unlimit.png" : "TopInfoNode/Screw/bg.png");
    }
}
