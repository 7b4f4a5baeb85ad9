#pragma once

#include "engine/base/Map.h"
#include "level/model/elements/EffectType.h"
#include "level/scene/dialogs/LevelAlertBase.h"
#include "services/config/GameTypes.h"

class GuideLayer;
class PropMenuItem;
class UnlockTips;

// Shown before a level: its number, its goals and the boosters to take along. After a lost level it offers to try
// again. While a race is on, a card beside the dialog shows it.
class BeginLevelAlert : public LevelAlertBase {
public:
    static BeginLevelAlert* create(LevelData* level, bool isRetry);     // null without a level
    BeginLevelAlert(LevelData* level, bool isRetry);
    ~BeginLevelAlert() override;

    bool needShowStartRace() const { return startRaceRequested; }       // the race starts when the dialog has gone

    float alertContainerScale() override;
    void didShow() override;
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void closeAction(engine::Ref* sender) override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    // Content
    void addLevelTitle();
    void addBooster(BoostID id, float x);
    void reloadBoosters();
    void addPlayButtons();
    void addWatchButton(const TextSizes& sizes);
    void addDifficultyPanel();
    void swingPanel();
    void addRace();
    void addRaceStartButton(const engine::Vec2& place, float scale);
    void changeVideoProp();
    void showUnlockTips(BoostID id);
    void hideUnlockTips();

    // Actions
    void beginAction();
    void watchAction();
    void showLives(bool retry);
    void playRewardAni();
    void startGame(bool fromVideo);
    void takeBoosters(GameData* game);
    void showBuyItem(BoostID id);
    void startRaceAction();

    // The tutorial of the first boosters
    void showGuide();
    void endGuide();
    void whenPropSelected();

    bool isRetry;
    engine::Map<BoostID, PropMenuItem*> boosters;
    BoostID boosterToSelect = kBoostNone;                   // chosen as soon as it has been bought
    EffectType videoEffect = kEffectNone;                   // the special piece that the video gave
    engine::Node* difficultyPanel = nullptr;                // null for a level of normal difficulty
    engine::Node* videoBoosterFrame = nullptr;              // this and its icon: null when no video is offered
    engine::Sprite* videoBoosterIcon = nullptr;
    int videoBoosterShown = 1;
    engine::Node* raceCard = nullptr;                       // the ranking or the start button; null without a race
    engine::Vec2 racePlace;
    engine::RefPtr<UnlockTips> unlockTips;                  // the latest bubble; may have gone already
    GuideLayer* boosterGuide = nullptr;
    bool isGuideShown = false;
    bool startRaceRequested = false;
};
