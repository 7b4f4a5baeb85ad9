#include "rooms/screen/BuyBuildItemAlert.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/progress/RoomData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

BuyBuildItemAlert* BuyBuildItemAlert::create(RoomData* room, int slotID, int skinID) {
    return createAlert<BuyBuildItemAlert>(room, slotID, skinID);
}

BuyBuildItemAlert::BuyBuildItemAlert(RoomData* room, int slotID, int skinID)
    : AlertBase("AlertBG/BeginLevelAlertBG1.webp", {"AlertLayer/Build/BuyBuildItemAlert"}),
      room(room),
      slotID(slotID),
      skinID(skinID) {
    showJewelItem = true;
    listenVideoAds = true;
}

BuyBuildItemAlert::~BuyBuildItemAlert() = default;

void BuyBuildItemAlert::build() {
    const float x = middle();
    addCloseButton(px(1560, 1115));
    addTitle("FurnitureDelivery.Title",
             {78, {{{Russian, Portuguese, SimpleChinese, TraditionalChinese, Japanese, Korean, Turkish}, 80}, {Thai, 92}}},
             {x, px(1152)});
    addPicture("BuyBuildItemAlert/bg.png", {x, px(695)});
    addText("FurnitureDelivery.Text", {60, {{Thai, 72}}}, TextLook{{255, 255, 255}, {4, 4, 4, 102}, 5}, {x, px(910)},
            px(1300));
    addText("FurnitureDelivery.Also",
            {66, {{Portuguese, 58}, {French, 52},
                  {{Russian, Spanish, SimpleChinese, TraditionalChinese, German, Vietnamese}, 62}}},
            TextEffect::Brown, {x, px(285)}, px(1400));

    const bool offersVideo = DataManager::currentUser()->getVideoData()->ifShowVideoAD();
    const TextSizes expressSizes(90, {{{Portuguese, Spanish, SimpleChinese, TraditionalChinese, Japanese, Turkish}, 80},
                                      {{Russian, French, Italian, Korean}, 74}});
    Node* express = AutoCenterNode::create(
        {ScreenUtil::createText("FurnitureDelivery.Express", expressSizes, TextEffect::GreenButton),
         SpriteUtil::createWithSpriteFrameName("BuyBuildItemAlert/jewel.png"),
         ScreenUtil::createNumber(std::to_string(kPrice), 80, TextEffect::GreenButton)},
        {px(8), px(8)});
    addButton("AlertBase/btn_green_small.png", express, {offersVideo ? x - px(374) : x, px(70)},
              [this](Ref*) { buyAction(); });
    if (!offersVideo) return;

    Node* watch = AutoCenterNode::create(
        {SpriteUtil::createWithSpriteFrameName("BuyBuildItemAlert/ad.png"),
         ScreenUtil::createText("Common.Button.Watch", {90, {{Thai, 100}, {Russian, 80}}}, TextEffect::BlueButton)},
        {px(30)});
    addVideoButton(watch, VideoButton::createLoadingRow("BuyBuildItemAlert/loading.png"), true, {x + px(374), px(70)});
}

void BuyBuildItemAlert::buyAction() {
    SoundManager::playButtonEffect();
    if (!room || !room->buySlotUnlessOwned(slotID)) return closeSilently();
    const bool paid = payWithJewels(kPrice, kTAConsumeFurniture, [this] { rewardGiftItem(); }, [] {
        return JewelStoreAlert::create(JewelStoreAlert::Source::FurnitureDelivery);
    });
    if (paid) closeSilently();
}

void BuyBuildItemAlert::videoAdsDidCompletedCallback(Ref* sender) {
    AlertBase::videoAdsDidCompletedCallback(sender);
    if (room && room->buySlotUnlessOwned(slotID)) rewardGiftItem();
    TAEventVideoAd* event = TAEventVideoAd::create(kTAVideoFurniture, 1);
    event->setLevelType(kTALevelMain);
    TAManager::videoAdCompleted(event);
    closeSilently();
}

void BuyBuildItemAlert::rewardGiftItem() {
    room->chooseSkin(slotID, skinID, true);
    auto* screen = dynamic_cast<BuildMainLayer*>(getParent());
    if (!screen) return;
    screen->showPrompt(kPromptDelivery);
    screen->hideChooseItem(slotID);
}
