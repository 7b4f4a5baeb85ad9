#pragma once

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "app/mainscreen/MainTypes.h"
#include "engine/base/RefPtr.h"

namespace engine {
class Scene;
}
namespace lumaro2d {
class LMAlertBase;
class LMEvent;
}
class MainButtonLayer;
class MainTaskController;
class RaceChallengeAlertBase;
class RaceRewardLayer;
class TopInfoNode;

// The base class of the three main screens: the story room, the treasure room and the map of screw levels. It opens
// the dialogs of the buttons, runs the queue of tasks that open other dialogs by themselves, delivers purchases, shows
// the race, and asks before the game ends.
// While the queue runs or a dialog is open, the buttons open no dialogs.
class MainLayerBase : public BonusCollectAniDelegate {
public:
    MainLayerBase();
    ~MainLayerBase() override;
    using BonusCollectAniDelegate::init;
    virtual bool init(MainSource source);

    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    bool onKeyBackAction() override;
    engine::Vec2 getDesPos(CollectAniType type) override;
    engine::Node* getDesNode(CollectAniType type) override;

    virtual void checkInAppEventAction(lumaro2d::LMEvent*) {}
    virtual void checkInAppEvent() {}
    virtual void onButtonPressed(MainButtonTag tag);
    virtual void showBuyLivesAlert(engine::Ref* sender);
    virtual void quickPlayAction() {}               // starts the next level of this screen
    virtual void showAllButton();
    virtual void hideAllButton();
    virtual void setButtonEnabled(bool enabled);
    virtual void showTreasureChallengeAlert();
    virtual void loadResources() {}
    virtual void unloadResources() {}

    void initAutoPop();                             // starts the queue of tasks, unless it is still running
    MainSource getMainSource() const { return source; }
    TopInfoNode* getTopInfoNode() const { return topBar; }
    MainButtonLayer* getMainButtonLayer() const { return buttons; }
    MainTaskController* getTaskController() const { return tasks; }
    bool isAlertDisplay() const;
    void showBuyJewelAlert(engine::Ref* sender);
    void showBuySuccess(lumaro2d::LMEvent* event);
    void showBuyFail(lumaro2d::LMEvent* event);

    // The dialogs of the race, and what follows when they close.
    void showInRaceRoundAlert(bool start);
    void showRaceUnlockAlert();
    void pressStartOnRaceUnlockAlert();
    void startAndShowNextRaceRound();
    void raceChallengeAlertDidDismiss(lumaro2d::LMAlertBase* alert);
    void raceChallengeAlertDidDismissWithAlert(lumaro2d::LMAlertBase* alert, RaceRewardLayer* rewards);
    void raceUnlockAlertDidDismiss(lumaro2d::LMAlertBase* alert);
    void updateRaceItemStatus(lumaro2d::LMAlertBase* alert);
    void didClaimRaceRewards();
    static RaceChallengeAlertBase* createRaceAlert();       // the dialog of the present race; null without a round

    // Short animations that show the player what has changed.
    void showPrompt(PromptType type);
    void hidePrompt();
    void playRewardNumAnim(int number, const engine::Vec2& position);
    void playPiggyBankJewelCollectAnim();
    void playRaceChallengeCollectAnim();

protected:
    // Call this in `onEnter`: from then on the buttons slide out when a dialog opens and return after the last one.
    void hideButtonsBehindDialogs();
    bool isBehindDialog() const;                    // a dialog is open and not about to leave

    bool isInputBlocked() const { return queueRunning || isAlertDisplay(); }
    lumaro2d::LMAlertBase* getOpenAlert() const;    // the frontmost one

    // True if the dialog belongs to another main screen. While one main screen fades into another, both receive the
    // events of all dialogs.
    bool isOfAnotherScreen(const engine::Node* dialog) const;

    // Fades to the scene. A second call does nothing.
    void leaveTo(engine::Scene* scene);
    bool isFadingOut() const;

    bool leaving = false;
    bool queueRunning = false;
    engine::RefPtr<MainTaskController> tasks;
    MainButtonLayer* buttons = nullptr;             // a child, created by the subclass
    TopInfoNode* topBar = nullptr;                  // a child, created by the subclass

private:
    void showPurchases();                           // those that no dialog has shown, one after another
    void showDialog(lumaro2d::LMAlertBase* alert);
    void showIfUnblocked(lumaro2d::LMAlertBase* (*create)());
    void enterTreasureChallenge();
    void pressRace();
    void didCollectRaceChallenge(engine::Node* icon);

    MainSource source = kSourceStart;
    engine::Node* prompt = nullptr;                 // the bubble of `showPrompt` while it is fully shown
};
