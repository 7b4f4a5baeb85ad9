#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "services/save/rewards/Reward.h"
#include "ui/dialogs/AlertBase.h"

class RaceChallengeBox;
class RaceChallengeHelpLayer;
class RaceChallengePlayer;
class RaceRewardLayer;
class RaceRound;
class RewardBubble;
class TreasureCountdown;

// The dialog of the running race: five racers on their lanes, a chest for each place that wins, a button to play on.
// It opens with the positions that it showed last. Then the racers move to their present levels, motor racers that
// failed a level fall and start again, and chests move to the lanes of the racers who now hold the winning places.
// Subclasses build the content.
class RaceChallengeAlertBase : public AlertBase {
public:
    // How the player left the dialog. The screen that opened it then knows what to show next.
    enum ButtonTag : int {
        kTagNone = 0,                               // the back key, or a tap beside the dialog
        kTagClose = 1,
        kTagReward = 2,                             // the prize is being handed over
        kTagPlay = 3,                               // the next level
        kTagResult = 4,                             // the race is over: the start and result dialog comes next
    };
    using RewardLayerCallback = std::function<void(lumaro2d::LMAlertBase*, RaceRewardLayer*)>;

    static RaceChallengeAlertBase* create();        // an empty dialog, without a race
    ~RaceChallengeAlertBase() override;
    bool init() override;

    RaceChallengeAlertBase* needStartAction();      // the racers enter one by one, as at the start of a round
    int getButtonTag() const { return buttonTag; }
    RewardLayerCallback rewardLayerCallback;

    // The x position, in the container, of a racer with this many levels. With all levels, the first function returns
    // the place behind the finish line, the second one, for a racer that falls there, the line itself.
    float getPlayerPositionX(int levels) const;
    float getPlayerPositionFallDownX(int levels) const;
    virtual float getBoxPositionY(int track);       // the y position of a chest on this lane

    static void runFlagFloatAction(engine::Node* node);
    static std::string getRewardIconFrameName(RewardType type);

    void playAction();
    void helpAction();
    void boxAction(RaceChallengeBox* box);
    void closeAction(engine::Ref* sender) override;
    bool onKeyBackAction() override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;

    using AlertBase::showInNode;
    void showInNode(engine::Node* node, Animation animation) override;      // always pops up, whatever `animation` says
    using AlertBase::dismiss;
    void dismiss(Animation animation) override;
    void unloadResources() override;
    void didShow() override;
    void didDismiss() override;

    void updateTime(float dt);
    void startUpdateTime();
    void stopUpdateTime();

protected:
    RaceChallengeAlertBase(std::string background, RaceRound* round);

    // Starts the entrance of racers and chests, which are hidden before, and returns its length in seconds.
    virtual float runCompetingStartAction();
    float playExit(Animation to) override;

    void playPlayerBornAnimation(RaceChallengePlayer* racer);
    void playBoxShowAnimation(RaceChallengeBox* box);

    engine::RefPtr<RaceRound> raceRound;            // null only in a dialog without a race

    // Set by the subclass; any node may be null. `racers` and `racerFrames` are in the order of the lanes. `boxes` and
    // the menus that hold them have the winning place as key.
    float startLineX = 0, finishLineX = 0, finishedX = 0;
    TreasureCountdown* countdown = nullptr;
    engine::Node* startMarker = nullptr;
    engine::Node* finishMarker = nullptr;
    engine::Vector<engine::Sprite*> racerFrames;
    engine::Vector<RaceChallengePlayer*> racers;
    engine::Map<int, RaceChallengeBox*> boxes;
    engine::Map<int, engine::Menu*> boxMenus;

    // Pictures around the container, which slide in and out with it.
    engine::Node* frontBackdrop = nullptr;
    engine::Node* backBackdrop = nullptr;
    engine::Node* leftDecoration = nullptr;
    engine::Node* rightDecoration = nullptr;

private:
    bool isBusy() const;
    void dismissWithTag(int tag);
    void readyRunCompetingStartAction();
    void slideDecorationsIn();

    void moveAllPlayers();
    float getMoveSeconds(const RaceChallengePlayer* racer, int order, float& first) const;
    void runPlayerMoveAction(RaceChallengePlayer* racer, float seconds);
    void didPlayerMoveAction(RaceChallengePlayer* racer, float secondsLeft);
    void playPlayerFallDownAnimation(RaceChallengePlayer* racer, float secondsLeft);
    void didPlayerFallDownAnimation(RaceChallengePlayer* racer, float secondsLeft);
    void letBoxJump(RaceChallengePlayer* racer, float targetX, float seconds);
    void playBoxDismissAnimation(RaceChallengeBox* box, int key);
    void playBoxJumpAnimation(RaceChallengeBox* box);

    void showBoxBubble(RaceChallengeBox* box);
    void hideBoxBubble();
    bool isBubbleShown() const;                     // also true while it disappears

    bool needsStart = false;
    int movingRacers = 0, jumpingBoxes = 0;
    int buttonTag = kTagNone;
    RaceChallengeHelpLayer* helpLayer = nullptr;    // a child, created when first needed
    RaceChallengeBox* bubbleBox = nullptr;          // the chest whose bubble shows; null for none
    engine::RefPtr<RewardBubble> bubble;
};
