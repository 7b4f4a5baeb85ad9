#include "store/jewelstore/VideoRewardAlert.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

VideoRewardAlert* VideoRewardAlert::create(int jewels) { return createAlert<VideoRewardAlert>(jewels); }

VideoRewardAlert::VideoRewardAlert(int jewels)
    : AlertBase("AlertBG/BeginLevelAlertBG1.webp", {"MainMenuLayer/TopInfoNode", "AlertLayer/Build/BuyBuildItemAlert"}),
      jewels(jewels) {
    listenVideoAds = true;
}

void VideoRewardAlert::build() {
    const float x = middle();
    addTitle("FreeDiamondText.Title", {86, {{Thai, 100}, {Vietnamese, 80}, {German, 76}, {Russian, 64}}},
             {x, px(1155)});
    addCloseButton(px(1560, 1115));
    Sprite* background = SpriteUtil::create("AlertLayer/Store/VideoRewardBG.webp");
    background->setPosition({x, px(690)});
    containerNode->addChild(background);
    box = addAnimation(UISpineFileID::VideoRewardAni, "BoxStill", false, {x, px(620)});
    addText("FreeDiamondText.Text",
            {80, {{Thai, 90}, {{Russian, Portuguese}, 76}, {{Spanish, German, French}, 74},
                  {{SimpleChinese, TraditionalChinese, Vietnamese}, 70}, {Japanese, 64}}},
            TextEffect::Brown, {x, px(280)}, px(1440));
    jewelIcon = addPicture("TopInfoNode/jewel.png", px(750, 890));
    jewelIcon->setVisible(false);

    const auto addCollect = [&](const char* frame, float scale, const Vec2& place) {
        const TextSizes sizes(110 * scale, {{{SimpleChinese, TraditionalChinese, Korean, Japanese}, 100 * scale},
                                            {Thai, 130 * scale}});
        return addButton(frame, "Common.Collect", sizes, TextEffect::GreenButton, place, getCloseCallback());
    };
    bigButton = addCollect("AlertBase/btn_green.png", 1, {x, px(50)});
    smallButton = addCollect("AlertBase/btn_green_small.png", 0.92f, {x - px(374), px(70)});
    auto* words = ScreenUtil::createLiteralText(ScreenUtil::getText("Common.Get") + " x2",
                                                {94,
                                                 {{{SimpleChinese, TraditionalChinese, German, French}, 82},
                                                  {Portuguese, 80},
                                                  {{Spanish, Italian}, 72},
                                                  {Russian, 55}}},
                                                TextEffect::BlueButton);
    Node* row =
        AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName("BuyBuildItemAlert/ad.png"), words}, {px(30)});
    watchButton = addVideoButton(row, VideoButton::createLoadingRow("BuyBuildItemAlert/loading.png", false), true,
                                 {x + px(374), px(70)});
    showButtons();
}

void VideoRewardAlert::showButtons() {
    bigButton->setVisible(doubled);
    smallButton->setVisible(!doubled);
    watchButton->setVisible(!doubled);
}

void VideoRewardAlert::didShow() {
    AlertBase::didShow();
    box->play("BoxOpen", false);
    box->queue("BoxWait1", true);
}

// The second video doesn't count towards the number of videos that a player may watch in a day.
void VideoRewardAlert::videoAdsDidCompletedCallback(Ref* sender) {
    AlertBase::videoAdsDidCompletedCallback(sender);
    if (doubled) return;
    doubled = true;
    showButtons();
    box->play("Show", false);
    box->queue("BoxWait2", true);

    UserData* user = DataManager::currentUser();
    user->getJewelData()->reward(jewels, true);
    DataManager::saveUserData();
    TAManager::diamondChanged(TAEventDiamonds::create(kTABonusStoreVideo, jewels));
    auto* event = TAEventVideoAd::create(kTAVideoReward, user->getVideoData()->getTodayWatchVideoForJewelsTimes());
    event->setLevelType(user->getNextLevelType());
    TAManager::videoAdCompleted(event);
}

void VideoRewardAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    if (auto* store = dynamic_cast<JewelStoreAlert*>(getParent())) store->playJewelFlyAni(jewelIcon);
    closeSilently();
}
