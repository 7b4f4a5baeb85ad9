#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "events/roulette/RouletteData.h"
#include "ui/dialogs/AlertBase.h"

class Reward;
class RewardBubble;
class RouletteHelpLayer;

// The dialog of the prize wheel. Every spin needs a rewarded video. The prize is credited before the wheel turns; a
// tap then lets it fly to its counter. The fifth spin of a day also opens the box at the end of the track.
class RouletteAlert : public AlertBase {
public:
    static RouletteAlert* create() { return createAlert<RouletteAlert>(); }
    RouletteAlert();
    ~RouletteAlert() override;

    float alertShadowOpacity() override { return 0.8f; }
    float alertContainerScale() override;
    void onEnter() override;
    void didShow() override;
    void refreshAfterVideo() override;
    void videoAdsDidCompleted(lumaro2d::LMEvent* event) override;
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void closeAction(engine::Ref* sender) override;
    bool onKeyBackAction() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    enum class Hub { None, Spin, Loading, Waiting };

    // Content
    void initContent();
    void initHub();
    void initBigBonus();
    engine::Vec2 getProgressPos(int step) const;            // the place on the track; `step` is 1 to 5
    void addProgressMark(int step);
    void removeExtraProgressMarks();
    void updateBigBonusTime();
    void refresh();                                         // call it after every change of state
    void showHub(Hub state, const char* text);
    void updateForTime();

    // Buttons
    void helpAction();
    void watchAction();
    void askForTracking();
    void showBigBonusTipsAction();
    void showBonusTip();
    void hideBonusTip();
    void checkDisplayAdConsent();
    void consentUMPDidObtain();
    void showAdConsentBubble();
    void hideAdConsentBubble();

    // Spinning
    void initBonus();
    void addSector(int sector, const engine::Vec2& centre);
    void startSpin();
    void updateRouletteRotation(float dt);
    void slowDown();
    void spinDidEnd();
    void refreshRouletteYellow(bool show);                  // lights the sector at the needle; false: none

    // The prize
    void addMask();
    void playIconAni();
    void playBoxAni(bool isBigBonus);
    void addBox(bool isBigBonus);
    void addFlyingIcon(engine::Sprite* picture, Reward* reward);
    void waitForCollectTap();
    void setWaitingCollect(bool on);
    void collectAction();
    void endCollecting();
    void showBigBonusProgressAni(int step);

    // Children
    engine::Sprite* bgSprite = nullptr;
    engine::Node* titleBg = nullptr;
    AutoLocalizeLabel* bigBonusTimeLabel = nullptr;
    ScaleMenuItem *closeItem = nullptr, *helpItem = nullptr;
    UISpineAnimation* girlAnimation = nullptr;
    engine::Node* textBg = nullptr;
    AutoLocalizeLabel* textLabel = nullptr;
    engine::Node* wheelArea = nullptr;                      // the wheel with its track
    engine::Sprite* rouletteNode = nullptr;                 // the part that turns
    ScaleMenuItem* watchItem = nullptr;
    engine::Node *loadingNode = nullptr, *coolTimeNode = nullptr;
    AutoLocalizeLabel* coolTimeLabel = nullptr;
    AutoLocalizeLabel* tapLabel = nullptr;
    ScaleMenuItem* bigBonusItem = nullptr;
    UISpineAnimation* bigBonusLight = nullptr;
    // Null until first needed.
    RouletteHelpLayer* helpLayer = nullptr;
    engine::Node* consentBubble = nullptr;
    engine::RefPtr<RewardBubble> bonusTip;

    // The state of a spin, from the video to the prize. The fifth spin also opens the box.
    bool isRewarding = false;                               // true from the video's end to the last tap
    bool isSpinning = false;
    bool isWaitingCollect = false;
    bool isBigBonusPending = false;                         // paid, but not shown yet
    bool isBigBonusShowing = false;
    int bonusIndex = 1;                                     // the sector that was drawn
    float endRotation = 0;                                  // degrees
    float rotationSpeed = 0;                                // degrees per second
    float slowDownTime = 0;                                 // seconds; 0 until the wheel slows down
    bool isTopSpeed = false;
    engine::RefPtr<Reward> claimedReward;
    DisplayedRewardCounts finishedCountBonus;               // what the box has paid
    engine::Node* maskLayer = nullptr;                      // darkens the window and holds the prize
    std::vector<std::pair<engine::RefPtr<Reward>, engine::Sprite*>> collectRewards;
    engine::Vector<engine::Node*> progressMarks;
};
