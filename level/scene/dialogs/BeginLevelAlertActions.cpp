#include <utility>

#include "app/startup/LoadingCloud.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/date/LMDate.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/Booster.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/PropMenuItem.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "race/LiveEventData.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/BuyPropAlert.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeSprite.h"

using namespace engine;
using lumaro2d::LMDate;

void BeginLevelAlert::didShow() {
    LevelAlertBase::didShow();
    reloadBoosters();
    if (!isGuideShown && DataManager::currentUser()->shouldGuideBoost(getLevel()->getLevelID(), kBoostSpiralCandy)) showGuide();
    const BoostID bought = std::exchange(boosterToSelect, kBoostNone);
    if (PropMenuItem* button = boosters.at(bought)) {
        if (DataManager::currentUser()->getPropData(bought)->getNumber() > 0) button->chooseAction(nullptr);
    }
}

void BeginLevelAlert::reloadBoosters() {
    for (const auto& entry : boosters) entry.second->reload();
}

// Buttons

void BeginLevelAlert::beginAction() {
    SoundManager::playButtonEffect();
    LivesData* lives = DataManager::currentUser()->getLivesData();
    if (isRetry) lives->updateLives();
    if (lives->isEmptyReal()) showLives(isRetry);
    else startGame(false);
}

void BeginLevelAlert::showLives(bool retry) {
    BuyLivesAlert* alert = BuyLivesAlert::create(retry ? "FailAlert" : "BeginLevelAlert");
    if (alert && retry) alert->setGameData(GameData::create(getLevel(), nullptr));
    pushAlert(alert, Animation::Left, Animation::Right);
}

void BeginLevelAlert::showBuyItem(BoostID id) {
    boosterToSelect = id;
    pushAlert(BuyPropAlert::create(id, false, getColorScheme()), Animation::Left, Animation::Right);
}

void BeginLevelAlert::startRaceAction() {
    if (!menu->isEnabled()) return;                 // the level is starting, which disables `menu` but not this button
    SoundManager::playButtonEffect();
    startRaceRequested = true;
    dismiss();
}

void BeginLevelAlert::closeAction(Ref* sender) {
    if (!isRetry) return LevelAlertBase::closeAction(sender);
    SoundManager::playButtonEffect();
    GameController::sharedInstance()->exitGame(true);
    setMenuEnabled(false);
    GameLayer::returnToMainScreen(getLevel()->getLevelScene(), kSourceLostLevel);
}

// The free special piece

void BeginLevelAlert::watchAction() {
    LivesData* lives = DataManager::currentUser()->getLivesData();
    lives->updateLives();
    if (!lives->isEmptyReal()) {
        watchVideo();
        return;
    }
    SoundManager::playButtonEffect();
    showLives(false);
}

void BeginLevelAlert::videoAdsDidCompletedCallback(Ref* sender) {
    LevelAlertBase::videoAdsDidCompletedCallback(sender);
    // Ignores the video of another dialog, one that has been paid already, and one that ends while the dialog closes.
    if (!videoBoosterFrame || videoEffect != kEffectNone || isDismissing) return;
    VideoData* videos = DataManager::currentUser()->getVideoData();
    videos->setLastWatchVideoForPreBoosterTime(LMDate::now()->getSecondsSince1970());
    videos->setTodayWatchVideoForPreBoosterTimes(videos->getTodayWatchVideoForPreBoosterTimesWithReset() + 1);
    videos->save();
    playRewardAni();

    auto* event = TAEventVideoAd::create(kTAVideoPreBooster, videos->getTodayWatchVideoForPreBoosterTimes());
    event->setLevelType(isTreasureLevel() ? kTALevelTreasure : kTALevelMain);
    TAManager::videoAdCompleted(event);
}

void BeginLevelAlert::playRewardAni() {
    setMenuEnabled(false);
    videoBoosterFrame->setVisible(false);
    const Vec2 centre = containerNode->getContentSize().getMiddle();
    ColorLayer* shade = ColorLayer::create({0, 0, 0, 204});
    shade->setPositionedByAnchor(true);
    shade->setAnchor({0.5f, 0.5f});
    shade->setPosition(centre);
    shade->setScale(1 / alertContainerScale());
    containerNode->addChild(shade, 9999);

    videoEffect = EffectType(Random::between(kEffectRow, kEffectSameColor));
    const std::string clip = std::to_string(videoEffect);
    addAnimation(UISpineFileID::FreeBoosterAni, clip, false, centre, 9999)->queue("Wait" + clip, false);
    auto* text = AutoLocalizeSprite::createWithSpriteFrameName("BeginLevelAlert/FreeBooster/text.png");
    text->setPosition(centre + px(0, 411));
    containerNode->addChild(text, 9999);
    callAfter(2.8f, [this] { startGame(true); });
}

// Starting the level

void BeginLevelAlert::startGame(bool fromVideo) {
    setMenuEnabled(false);
    if (isRetry) GameController::sharedInstance()->exitGame(false);         // keeps the pictures for the next play
    UserData* user = DataManager::currentUser();
    user->getLivesData()->use();
    TAEventLevel* event = TAEventLevel::create(isTreasureLevel() ? kTALevelTreasure : kTALevelMain, getLevel()->getLevelID());
    TreasureChallenge* treasure = user->getTreasureChallenge();
    if (isTreasureLevel()) {
        event->setTCJoinNum(treasure->getJoinNum());
        event->setTCRound(treasure->getRound());
    }
    const RefPtr<GameData> game(GameData::create(getLevel(), event));
    game->setIsUnlimitedLife(user->getLivesData()->isInUnlimitedReal());
    if (fromVideo) game->setEffectFromPreVideo(videoEffect);
    takeBoosters(game);
    RaceChallenge* race = user->getRaceChallenge();
    if (race->isOpenAndActive()) game->getLiveEventData()->setRaceRound(race->getRaceRound());
    DataManager::saveTogether();
    Director::setScene(LoadingCloud::create(LoadingCloudType::EnterLevel, [game] { return GameLayer::create(game); }));
}

// Boosters are free in the level that introduces them and while they are unlimited; they needn't be chosen then.
void BeginLevelAlert::takeBoosters(GameData* game) {
    UserData* user = DataManager::currentUser();
    for (const auto& [id, button] : boosters) {
        PropData* prop = user->getPropData(id);
        if (!prop) continue;
        const bool isGift = user->shouldGuideBoost(getLevel()->getLevelID(), id), isUnlimited = prop->isInUnlimited();
        if (!isGift && !isUnlimited && !button->getIsSelected()) continue;
        auto* booster = finishCreate(new Booster(prop), true);
        booster->setIsConsumable(!isGift && !isUnlimited);
        game->selectBooster(booster);
    }
}

// The tutorial of the first boosters

void BeginLevelAlert::showGuide() {
    for (const auto& entry : boosters) entry.second->setToGuide(true);
    boosterGuide = GuideLayer::create(DataConfig::shareInstance()->getGuideCfg(kTutorialBoosters));
    if (!boosterGuide) return;
    isGuideShown = true;
    boosterGuide->setGameTablePosY(Director::getWindowSize().height / 2 + px(60));
    boosterGuide->setGameTableHeight(containerNode->getContentSize().height * 0.5f);
    boosterGuide->setGameBottomScale(alertContainerScale());
    boosterGuide->guideEnded = [this] { endGuide(); };
    boosterGuide->boosterWorldPos = [this](BoostID id) {
        const PropMenuItem* button = boosters.at(id);
        return button ? menu->toWorld(button->getPosition()) : Vec2(0, 0);
    };
    boosterGuide->refresh(true);
    boosterGuide->setOpacity(0);
    boosterGuide->run(FadeTo::create(0.2f, 255));
    boosterGuide->headEntering();
    addChild(boosterGuide, 9999);
    boosterGuide->lock();
    callAfter(0.4f, [this] {
        if (boosterGuide) boosterGuide->unlock();
    });
}

void BeginLevelAlert::whenPropSelected() {
    if (boosterGuide) boosterGuide->nextStep();
}

void BeginLevelAlert::endGuide() {
    GuideLayer* guide = std::exchange(boosterGuide, nullptr);
    if (!guide) return;
    guide->lock();
    guide->run(Sequence::create({FadeTo::create(0.2f, 0), RemoveSelf::create()}));
    for (const auto& entry : boosters) entry.second->select();
}
