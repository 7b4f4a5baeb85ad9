#pragma once

#include "app/mainscreen/MainLayerBase.h"
#include "engine/base/Vector.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

namespace engine {
class TimedAction;
}
class MainTaskTreasureChallenge;
class TCBoxRewardLayer;
class TreasureDoorLayer;
class TreasureRoomLayer;

// The main screen of the treasure challenge: its room with the box, the keys and the magic hat.
class TreasureChallengeLayer : public MainLayerBase {
public:
    // `withDoor` first shows the closed door, where the player presses a button to enter.
    static TreasureChallengeLayer* create(MainSource source, bool withDoor);
    TreasureChallengeLayer();
    ~TreasureChallengeLayer() override;
    using MainLayerBase::init;
    bool init(MainSource source, bool withDoor);

    // Each reports its end to the running `MainTaskTreasureChallenge`, `openTreasureBox` only with `fromTask`.
    void playKeyCollectAnim(int count);
    void playMedalCollectAnim(int count, float delay);      // the delay has no effect
    void openTreasureBox(bool fromTask);

    void endTreasureChallenge();                    // says that it is over, and leaves the room

    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;
    void onButtonPressed(MainButtonTag tag) override;
    void showBuyLivesAlert(engine::Ref* sender) override;
    void quickPlayAction() override;
    void showTreasureChallengeAlert() override;
    void loadResources() override;
    void unloadResources() override;

private:
    MainTaskTreasureChallenge* getTask() const;             // null when another task runs
    void createButtons();
    void didEnterTreasureRoom();
    void showMagicHatAlert();
    void showEndedAlert();
    void rankAlertDidDismiss();
    void checkCloseTreasure();
    void goToMainRoomScene();

    // Boxes
    void rewardsCollected(bool fromTask);
    void onRepairBoxCompleted(bool fromTask);
    void flyIcon(const char* frame, const engine::Vec2& place, float scale, float delay, engine::TimedAction* move,
                 int z);

    lumaro2d::LMSpriteFrameLoader sheets;
    TreasureDoorLayer* door = nullptr;                      // null once the room is entered
    TreasureRoomLayer* room = nullptr;
    TCBoxRewardLayer* rewardLayer = nullptr;                // null unless an opened box shows
    bool isOpeningBox = false;                              // true until the next box is in place
    bool isEntering = false;
    int flyingMedals = 0;
};
