#include "app/mainscreen/MainTypes.h"
#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationLayer.h"
#include "board/resources/GameAnimationCache.h"
#include "board/rules/GameController.h"
#include "board/sprites/ElementSprite.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/platform/LMInAppReview.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"
#include "level/scene/GoalLayer.h"
#include "level/scene/ToolLayer.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "level/scene/dialogs/ExitGameAlert.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "level/scene/dialogs/WinAlert.h"
#include "race/LiveEventData.h"
#include "services/ads/AdManager.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAManager.h"
#include "services/save/AppInfo.h"
#include "services/save/AppRate.h"
#include "services/save/DataManager.h"
#include "services/save/InterstitialADData.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankCollectAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScaleMenuItem.h"

using namespace engine;
using lumaro2d::LMAlertBase;
using lumaro2d::LMInAppReview;

static TimedAction* scaleSoftly(float seconds, float factor) {
    return Ease::create(ScaleTo::create(seconds, factor), Easing::sineInOut);
}

void GameLayer::sendLevelEnd(TALevelEndStatus status) {
    TAEventLevel* event = gameData->getEvent();
    if (!event) return;
    const UserData* user = DataManager::currentUser();
    event->setEndStatus(status);
    TAManager::levelEnd(event, user->getJewelData()->getJewelsReal(), user->getUnlockLevel());
}

void GameLayer::showInterstitialIfDue(bool won) {
    InterstitialADData* interstitials = DataManager::currentUser()->getInterstitialADData();
    interstitials->addInterstitialValue(gameData->getLevelData()->getLevelScene(), gameData->getLevelID(), won);
    if (interstitials->canShowInterstitialAd() && AdManager::showInterstitial(true)) interstitials->reset();
}

// Pieces that fly to the goal panel

void GameLayer::addFlyingTargetSprite(Sprite* sprite) { flyingTargetSprites.add(sprite); }

void GameLayer::removeFlyingTargetSprite(Sprite* sprite) { flyingTargetSprites.remove(sprite); }

// Winning

// The win is decided, but collected pieces may still be flying to the goal panel.
void GameLayer::beginWaitLevelCompete() {
    endGuide();
    schedule("waitLevelComplete", 0, [this](float) { waitLevelComplete(); });
    const bool willAsk = DataManager::sharedAppInfo()->getAppRate()->shouldAutoPopRateAlert(gameData->getLevelID() + 1);
    if (willAsk && LMInAppReview::isSupportInAppReview()) LMInAppReview::prepare();
}

void GameLayer::waitLevelComplete() {
    if (!flyingTargetSprites.empty()) return;
    unschedule("waitLevelComplete");
    run(Sequence::create({Call::create([this] { showLevelComplete(); }), Delay::create(2), Call::create([this] {
                              if (gameData->getLevelData()->getLevelScene() == kLevelSceneMain) goalLayer->showJewelAni();
                          }),
                          Delay::create(0.5f), Call::create([] { GameController::sharedInstance()->beginLastBonus(); })}));
}

void GameLayer::showLevelComplete() {
    foldPauseLayer();
    SoundManager::playEffect(kSoundLevelComplete);
    const Size window = Director::getWindowSize();
    const Vec2 place(window.width / 2, window.height / 2 + px(50));
    ColorLayer* shade = ColorLayer::create({0, 0, 0, 0});
    shade->run(Sequence::create({FadeTo::create(0.2f, 178), Delay::create(2.3f), FadeTo::create(0.2f, 0), RemoveSelf::create()}));
    addChild(shade, kBannersZ);
    if (SkeletonAnimation* figure = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationLevelComplete)) {
        figure->setPosition(place);
        addChild(figure, kBannersZ);
        figure->run(Sequence::create({Delay::create(figure->play("Show", false)), RemoveSelf::create()}));
    }
    AutoLocalizeSprite* text = AutoLocalizeSprite::createWithSpriteFrameName("GameLayerUI/LevelComplete/text.png");
    text->setPosition(place);
    text->setOpacity(0);
    text->run(FadeTo::create(0.26f, 255));
    auto* vanish = Together::create({ScaleTo::create(0.3f, 0.001f), FadeTo::create(0.3f, 0)});
    text->run(Sequence::create({Delay::create(0.1f), scaleSoftly(0.23f, 1.1f), scaleSoftly(0.2f, 0.95f), scaleSoftly(0.2f, 1),
                                Delay::create(1.8f), vanish, RemoveSelf::create()}));
    addChild(text, kBannersZ);
    if (gameData->getLevelID() >= 1 && gameData->getMoves() > 0) showSkipHint();
}

void GameLayer::showSkipHint() {
    constexpr float kWait = 3;
    skipBackground->setVisible(true);
    skipBackground->setOpacity(0);
    skipBackground->run(Sequence::create({Delay::create(kWait), FadeTo::create(0.3f, 255)}));
    skipHint->setVisible(true);
    skipHint->setScale(0.001f);
    const auto pulse = [this] {
        canSkipLastBonus = true;
        skipHint->run(Forever::create(Sequence::create({ScaleTo::create(0.6f, 1.15f), ScaleTo::create(0.6f, 1)})));
    };
    skipHint->run(Sequence::create({Delay::create(kWait), Ease::create(ScaleTo::create(0.35f, 1.1f), Easing::sineOut),
                                    Ease::create(ScaleTo::create(0.35f, 1), Easing::sineIn), Call::create(pulse)}));
}

void GameLayer::hideSkipHint() {
    canSkipLastBonus = false;
    skipBackground->stopActions();
    skipBackground->run(FadeTo::create(0.3f, 0));
    skipHint->stopActions();
    skipHint->run(Sequence::create({ScaleTo::create(0.5f, 0.001f), Hide::create()}));
}

// Pays at once what the rest of the bonus would have brought.
void GameLayer::skipLastBonus() {
    if (const GamePageLayer* page = getPlayingPage()) {
        for (const auto& entry : page->getAllElementLayer()) {
            for (const auto& cell : entry.second->getAllElementSprite()) cell.second->stopAllActionCauseSkip();
            entry.second->stopActions();
        }
    }
    const bool paysJewels = gameData->getLevelData()->getLevelScene() == kLevelSceneMain;
    if (CandyLayer* board = getPlayingCandyLayer()) {
        board->setUpdateEnabled(false);
        if (paysJewels) board->addJewelWhenLastBonusSkipped();
    }
    animationLayer->cleanup();
    gameData->setIsLastBonusSkipped(true);
    if (paysJewels) gameData->setJewel(gameData->getJewel() + gameData->getMoves());
    movesCountingUp = false;
    goalLayer->showMoves(0);
    gameData->levelWin();
    if (checkShowPiggyBankCollectAlert()) return;
    hideGameLayerBeforeWin();
    showWinAlert();
}

bool GameLayer::checkShowPiggyBankCollectAlert() {
    if (gameData->getLevelData()->getLevelScene() != kLevelSceneMain || gameData->getJewel() < 1) return false;
    PiggyBankData* bank = DataManager::currentUser()->getPiggyBankData();
    if (!PiggyBankData::isUnlocked() || !bank->isOpen()) return false;
    if (bank->isFull()) {
        if (!bank->shouldShowFullCollectAni()) return false;
        bank->didShowFullCollectAni();
    }
    hideGameLayerBeforeWin();
    callAfter(0.4f, [this] { showPiggyBankCollectAlert(); });
    return true;
}

void GameLayer::showPiggyBankCollectAlert() {
    if (dynamic_cast<PiggyBankCollectAlert*>(getAlert())) return;
    PiggyBankCollectAlert* alert = PiggyBankCollectAlert::create(gameData);
    if (!alert) return showWinAlert();
    alert->didDismissCallback = [this](LMAlertBase*) { showWinAlert(); };
    alert->showInNode(this);
}

// Each panel moves out of the window over the edge next to it, and the boards fade out.
void GameLayer::hideGameLayerBeforeWin() {
    constexpr float kSeconds = 0.45f;
    dismissAlert();
    const Size window = Director::getWindowSize();
    const auto moveOut = [](Node* part, const Vec2& place) {
        part->run(Ease::create(MoveTo::create(kSeconds, place), Easing::backIn));
    };
    const auto getWidth = [](const Node* part) { return part->getContentSize().width * part->getScale(); };
    const Vec2 tools = toolLayer->getPosition(), goals = goalLayer->getPosition(), settings = settingsButton->getPosition();
    moveOut(toolLayer, {2 * window.width - tools.x + getWidth(toolLayer), tools.y});
    moveOut(goalLayer, {-goals.x - getWidth(goalLayer), goals.y});
    moveOut(settingsButton, {settings.x, 2 * window.height - settings.y});
    clipLayer->run(ScaleTo::create(kSeconds, 0.8f));
    clipLayer->run(FadeTo::create(kSeconds, 0));
    animationLayer->setVisible(false);
    hideSkipHint();
}

void GameLayer::showWinAlert() {
    SoundManager::stopBGM();
    SoundManager::playEffect(kSoundLevelSuccess);
    showInterstitialIfDue(true);
    WinAlert::create(gameData)->showInNode(this, LMAlertBase::Animation::None);
    sendLevelEnd(kTALevelWon);
}

// Out of moves

void GameLayer::showOutOfMoves() {
    SoundManager::playEffect(kSoundOutOfMoves);
    dismissAlert();
    foldPauseLayer();
    OutOfMovesAlert* alert = OutOfMovesAlert::create(gameData);
    alert->didDismissCallback = [this](LMAlertBase* gone) { outOfMovesAlertDismissed(gone); };
    alert->showInNode(this, LMAlertBase::Animation::Pop);
}

// Also called for the dialog after a purchase in `OutOfMovesAlert`: a piggy bank or special offer gives five moves.
void GameLayer::outOfMovesAlertDismissed(LMAlertBase* alert) {
    if (const auto* offer = dynamic_cast<OutOfMovesAlert*>(alert)) {
        if (offer->getIsPushBack()) return;         // it returns after the dialog that it has pushed
        if (offer->getIsPlayOn()) {
            playOn(offer->getIsVideoPlayOn());
        } else if (offer->getIsClose()) {
            showInterstitialIfDue(false);
            giveUp(kTALevelOutOfMoves);
        }
    } else if (dynamic_cast<PiggyBankOpenAlert*>(alert) || dynamic_cast<SpecialOfferRewardsAlert*>(alert)) {
        playOnWithMoves(5);
    }
    toolLayer->reloadItemMenu();
}

void GameLayer::playOn(bool fromVideo) {
    if (fromVideo) {
        gameData->setVideoPlayedOn(true);
        return playOnWithMoves(OutOfMovesAlert::kVideoMoves);
    }
    const int count = gameData->getPlayOnCount();
    gameData->setPlayOnCount(count + 1);
    if (CandyLayer* board = getPlayingCandyLayer()) {
        for (const auto& [item, number] : OutOfMovesAlert::getAddItems(count)) board->placePlayOnItem(item, number);
    }
    playOnWithMoves(OutOfMovesAlert::getAddMoves(count));
}

void GameLayer::playOnWithMoves(int moves) {
    gameData->setMoves(moves);
    gameData->setGameStatus(kGamePlaying);
    if (CandyLayer* board = getPlayingCandyLayer()) board->setUpdateEnabled(true);
    playOnShownMoves = 0;
    movesCountingUp = true;
    goalLayer->getMovesLabel()->run(getMovesLabelPlayOnAni());
}

// Counts the moves label up one by one, and enlarges it most for the last number. A move of the player stops it.
TimedAction* GameLayer::getMovesLabelPlayOnAni() {
    const auto count = [this] {
        if (movesCountingUp && playOnShownMoves < gameData->getMoves()) goalLayer->showMoves(++playOnShownMoves);
    };
    if (playOnShownMoves >= gameData->getMoves() - 1) {
        const auto countLast = [this, count] {
            count();
            movesCountingUp = false;
        };
        return Sequence::create({Call::create([this] { playLightOnMoves("LightLarge"); }), ScaleTo::create(0.17f, 2),
                                 Call::create(countLast), ScaleTo::create(0.16f, 0.9f), ScaleTo::create(0.2f, 1.3f),
                                 ScaleTo::create(0.2f, 0.95f), ScaleTo::create(0.2f, 1.1f), ScaleTo::create(0.2f, 1)});
    }
    const auto goOn = [this] {
        if (movesCountingUp) goalLayer->getMovesLabel()->run(getMovesLabelPlayOnAni());
    };
    return Sequence::create({Call::create([this] { playLightOnMoves("LightSmall"); }), ScaleTo::create(0.1f, 1.5f),
                             Call::create(count), ScaleTo::create(0.13f, 1), Delay::create(0.1f), Call::create(goOn)});
}

void GameLayer::playLightOnMoves(const char* clip) {
    UISpineAnimation* light = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::PlayOnAni);
    if (!light) return;
    light->setPosition(animationLayer->toLocal(goalLayer->toWorld(goalLayer->getMovesLabel()->getPosition())));
    animationLayer->addChild(light);
    light->run(Sequence::create({Delay::create(light->play(clip, false)), RemoveSelf::create()}));
}

// Losing and leaving

void GameLayer::giveUp(TALevelEndStatus status) {
    gameData->getLiveEventData()->levelFailed(gameData);
    showFailAlert();
    sendLevelEnd(status);
}

void GameLayer::showFailAlert() {
    SoundManager::stopBGM();
    SoundManager::playEffect(kSoundLevelFail);
    dismissAlert();
    BeginLevelAlert::create(gameData->getLevelData(), true)->showInNode(this, LMAlertBase::Animation::Pop);
}

void GameLayer::showExitAlert() {
    if (getAlert() || !canMove()) return;
    if (!gameData->getIsMoved()) return exitWithNoMoved();
    ExitGameAlert* alert = ExitGameAlert::create(gameData);
    alert->didDismissCallback = [this, alert](LMAlertBase*) {
        if (!isInPlay() || !alert->getIsExit()) return;
        gameData->levelFail();
        // A board that goes on could still win the level.
        if (CandyLayer* board = getPlayingCandyLayer()) board->setUpdateEnabled(false);
        giveUp(kTALevelQuit);
    };
    alert->showInNode(this);
}

void GameLayer::exitWithNoMoved() {
    const LevelScene scene = gameData->getLevelData()->getLevelScene();
    gameData->levelFail();
    GameController::sharedInstance()->exitGame(true);
    DataManager::saveUserData();
    returnToMainScreen(scene, kSourceLeftLevel);
}
