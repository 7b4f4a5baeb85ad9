#include <algorithm>
#include <cmath>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/BoardTimes.h"
#include "dialogs/ExitAlert.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GoalLayer.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/PropMenuItem.h"
#include "level/scene/ToolLayer.h"
#include "level/scene/dialogs/PauseLayer.h"
#include "services/analytics/TAEventLevel.h"
#include "services/config/GuideStepCfg.h"
#include "services/save/DataManager.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/BuyPropAlert.h"
#include "ui/dialogs/AlertBase.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using lumaro2d::LMAlertBase;

bool GameLayer::isInPlay() const {
    return gameData->getGameStatus() == kGamePlaying && !gameData->getWillWin() && !gameData->getWillFail()
        && !gameData->getWillMoveTile();
}

bool GameLayer::canMove() const { return isInPlay() && gameData->getMoves() > 0; }

bool GameLayer::isBoosterStep() const {
    GuideStepCfg* step = guideLayer ? guideLayer->getCurrentStep() : nullptr;
    return step && step->getGuideStepType() == kGuideUseBooster;
}

// Touches

bool GameLayer::onTouchBegan(Touch* touch, Event*) {
    if (previewRunning) {
        speedUpPreview();
        return true;
    }
    if (selectedBooster != kBoostNone) {
        if (isBoosterStep()) useItem(touch);                // the tutorial lets no other touch through
        return true;
    }
    if (isGuideLock) return false;
    toolLayer->hideUnlockTips();
    CandyLayer* board = getPlayingCandyLayer();
    if (!board) return false;
    if (gameData->getGameStatus() == kGameLastBonus && canSkipLastBonus) {
        canSkipLastBonus = false;
        skipLastBonus();
        return true;
    }
    if (!canMove()) return false;
    board->didTouchIn(touch->getLocation(), true, false);
    return true;
}

// A quick finger can cross several cells between two frames, but a swipe swaps with the first cell that it reaches. So
// the board also gets the points in between, half a cell apart. Each of these steps goes in the swipe's main direction
// first and then aside, since a slanted swipe that passes a corner of its cell means the neighbour in that direction.
// During a tutorial the board gets only points that are wanted.
void GameLayer::onTouchMoved(Touch* touch, Event*) {
    CandyLayer* board = getPlayingCandyLayer();
    if (!board || selectedBooster != kBoostNone || isGuideLock || !canMove()) return;
    const Vec2 from = touch->getPreviousLocation(), to = touch->getLocation();
    const float cells = glm::distance(board->toLocal(from), board->toLocal(to)) / ConstantRes::getTileSize();
    const int steps = std::max(1, static_cast<int>(std::ceil(2 * cells)));
    const Vec2 step = (to - from) / static_cast<float>(steps);
    const Vec2 aside = std::abs(step.x) > std::abs(step.y) ? Vec2(0, step.y) : Vec2(step.x, 0);
    for (int left = steps - 1; left >= 0; --left) {
        const Vec2 end = to - step * static_cast<float>(left);
        for (const Vec2& point : {end - aside, end}) {
            if (!guideLayer || guideLayer->isTarget(point)) board->didTouchIn(point, false, false);
        }
    }
}

void GameLayer::onTouchEnded(Touch* touch, Event*) {
    CandyLayer* board = getPlayingCandyLayer();
    if (selectedBooster != kBoostNone) {
        if (!isGuideLock && !isBoosterStep()) useItem(touch);
    } else if (board && !isGuideLock && !board->getLockedAfterOneExchangesLock() && canMove()) {
        board->didTouchIn(touch->getLocation(), false, true);
    }
    if (board) board->setLockedAfterOneExchangesLock(false);        // the lock lasts as long as the touch
}

// Each tap makes the preview a fifth faster, up to twice the usual speed.
void GameLayer::speedUpPreview() {
    const auto faster = [](float now, float usual) { return std::min(now * 1.2f, 2 * usual * kGameSpeedScale); };
    gameData->setCurrentGamePageMaxSpeed(
        faster(gameData->getCurrentGamePageMaxSpeed(), ConstantRes::getGamePageMoveSpeed()));
    gameData->setCurrentGamePageAcc(faster(gameData->getCurrentGamePageAcc(), ConstantRes::getGamePageMoveAcceleration()));
}

// Boosters

// A booster that a tutorial gives away isn't taken from the player's stock.
void GameLayer::useItem(Touch* touch) {
    const Vec2 point = touch->getLocation();
    const BoostID booster = selectedBooster;
    const bool isTaught = isBoosterStep();
    CandyLayer* board = getPlayingCandyLayer();
    const bool hits = board && isInPlay() && board->containsWorldPoint(point);
    const ItemResult result = hits ? board->didTouchInWithItem(point, booster) : kItemDidNothing;
    if (result == kItemWaits) {
        if (isTaught) guideLayer->nextStep();
        return;
    }
    if (result == kItemApplied && !isTaught) {
        UserData* user = DataManager::currentUser();
        if (!user->shouldGuideBoost(gameData->getLevelID(), booster)) {
            user->getPropData(booster)->use();
            DataManager::saveUserData();
        }
    }
    hideItemUse();
    if (result == kItemApplied) hideGuideAndLock();
}

void GameLayer::showItemUse(BoostID id) {
    if (gameData->getGameStatus() != kGamePlaying) return;
    if (selectedBooster != kBoostNone || !isInPlay()) return hideItemUse();
    if (guideLayer) guideLayer->nextStep();
    selectedBooster = id;
    dimLayer->setVisible(true);
    clipLayer->setZOrder(kShadeZ);
    settingsMenu->setEnabled(false);

    const RefPtr<PropMenuItem> item(toolLayer->getPropMenuItem(id));
    if (!item) return;
    const Vec2 centre = toLocal(NodeUtil::getWorldMiddle(item));
    item->detachFromParent();
    item->setPosition(centre);
    item->setOriginScale(gameScale);
    item->setScale(gameScale);
    addChild(item, kLiftedZ);
    item->playReadyAni();
}

void GameLayer::hideItemUse() {
    if (PropMenuItem* item = toolLayer->getPropMenuItem(selectedBooster)) {
        item->stopReadyAni();
        item->setOriginScale(1);
        item->setScale(1);
        toolLayer->resetPropMenuItemZOrder(item);
    }
    selectedBooster = kBoostNone;
    dimLayer->setVisible(false);
    clipLayer->setZOrder(kBoardsZ);
    settingsMenu->setEnabled(true);
    toolLayer->reloadItemMenu();
    if (CandyLayer* board = getPlayingCandyLayer()) board->cancelTheGlove();
}

void GameLayer::showBuyItem(BoostID id) {
    if (getAlert() || !canMove() || selectedBooster != kBoostNone) return;
    BuyPropAlert* alert = BuyPropAlert::create(id, false, GoalLayer::getColorScheme(gameData->getLevelData()));
    if (!alert) return;
    alert->setGameData(gameData);
    alert->didDismissCallback = [this](LMAlertBase*) { toolLayer->reloadItemMenu(); };
    alert->showInNode(this);
}

// Pausing and leaving

LMAlertBase* GameLayer::getAlert() const {
    return dynamic_cast<LMAlertBase*>(getChildByTag(AlertBase::kAlertTag));
}

void GameLayer::dismissAlert() {
    if (LMAlertBase* alert = getAlert()) alert->dismiss();
}

void GameLayer::settingsAction() {
    SoundManager::playButtonEffect();
    if (canMove()) pauseLayer->showAndHide();
}

void GameLayer::foldPauseLayer() {
    if (pauseLayer->getIsShow()) pauseLayer->showAndHide();
}

void GameLayer::pauseLayerChanged(bool shown) {
    const char* frame = shown ? "PauseAlert/btn_settings.png" : "GameLayerUI/btn_setting1.png";
    settingsButton->setNormalPicture(SpriteUtil::createWithSpriteFrameName(frame));
    settingsButton->setSelectedPicture(SpriteUtil::createWithSpriteFrameName(frame));
}

bool GameLayer::onKeyBackAction() {
    if (!canMove() || guideLayer) return false;
    run(Call::create([this] {
        if (gameData->getIsMoved()) return showExitAlert();
        ExitAlert* alert = getAlert() ? nullptr : ExitAlert::create();
        if (!alert) return;
        alert->confirmCallback = [this, alert] {
            if (!gameData->getIsMoved() && canMove()) return exitWithNoMoved();
            // The first move was made meanwhile, so leaving means giving up the level: another dialog asks that.
            alert->didDismissCallback = [this](LMAlertBase*) { showExitAlert(); };
            alert->dismiss();
        };
        alert->showInNode(this);
    }));
    return true;
}

// Between two moves

void GameLayer::refreshMovesLabel() {
    if (gameData->getGameStatus() == kGameLastBonus || gameData->getIsLastBonusSkipped()) return;
    movesCountingUp = false;
    goalLayer->showMoves(gameData->getMoves());
}

void GameLayer::showNomatches(bool withNoMatches) {
    gameData->setGameStatus(kGameReshuffling);
    if (TAEventLevel* event = gameData->getEvent()) event->setShuffle(event->getShuffle() + 1);
    if (!withNoMatches) return showReshuffle(0);

    const Size window = Director::getWindowSize();
    const Vec2 centre = window.getMiddle(), swing(0, 40);
    Sprite* banner = SpriteUtil::create("GameLayer/nomatches.webp");
    const Vec2 above(centre.x, window.height + banner->getContentSize().height / 2);
    banner->setPosition(above);
    addChild(banner, kBannersZ);
    const auto move = [](float seconds, const Vec2& place, EaseFunction ease) {
        return Ease::create(MoveTo::create(seconds / kGameSpeedScale, place), std::move(ease));
    };
    banner->run(Sequence::create(
        {move(0.25f, centre, Easing::sineIn), move(0.2f, centre + swing, Easing::sineInOut),
         move(0.16f, centre, Easing::sineOut), Delay::create(0.1f / kGameSpeedScale),
         move(0.16f, centre - swing, Easing::sineOut), move(0.25f, above, Easing::sineIn), RemoveSelf::create()}));
    showReshuffle(0.6f);
}

void GameLayer::showReshuffle(float delay) {
    Sprite* banner = SpriteUtil::create("GameLayer/reshuffle.webp");
    banner->setPosition(Director::getWindowSize().getMiddle());
    banner->setScale(0);
    addChild(banner, kBannersZ);
    const auto scale = [](float seconds, float factor) { return ScaleTo::create(seconds / kGameSpeedScale, factor); };
    auto* vanish = Together::create({scale(0.12f, 0.5f), FadeTo::create(0.12f / kGameSpeedScale, 0)});
    const auto goOn = [this] {                              // does nothing when the level has ended meanwhile
        if (gameData->getGameStatus() != kGameReshuffling) return;
        gameData->setGameStatus(kGamePlaying);
        if (CandyLayer* board = getPlayingCandyLayer()) board->setIsNeedCheck();    // it may have no move again
    };
    auto* appear = Ease::create(Ease::create(scale(0.5f, 1), Easing::backOut), Easing::sineIn);
    banner->run(Sequence::create({Delay::create(delay / kGameSpeedScale), appear, Delay::create(0.5f / kGameSpeedScale),
                                  scale(0.2f, 1.1f), vanish, Call::create(goOn), RemoveSelf::create()}));
}
