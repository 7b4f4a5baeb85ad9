#pragma once

#include "ui/dialogs/AlertBase.h"

class HatProgressItem;
class HatSpriteItem;
class TreasureChallengeHelpLayer;

// The cup of the treasure challenge: how far the player's medals have brought the magic hat, and its prize at the end.
// It begins with the count that was shown last, and then lets the new medals arrive.
class MagicHatRankAlert : public AlertBase {
public:
    static MagicHatRankAlert* create() { return createAlert<MagicHatRankAlert>(); }
    MagicHatRankAlert();

    using AlertBase::dismiss;
    void dismiss(Animation animation) override;
    void didShow() override;
    void didDismiss() override;                             // waits until the prize has been shown
    bool onKeyBackAction() override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void closeAction(engine::Ref* sender) override;

protected:
    void build() override;

private:
    void checkStatus();
    void startCountUpdate();
    void stopCountUpdate();
    void didSynProgress();
    void helpAction();
    void showRankDetail();

    // The prize
    void initClaimButton();
    void showClaimButton();
    void showClaimed();
    void claimAction();
    void playHatFlyAnim();
    void playHatOpenAnim();
    void playJewelRewardNumAni(int jewels);
    void finishCollect();

    HatProgressItem* progressItem = nullptr;                // children; this one only while medals count
    HatSpriteItem* hatItem = nullptr;
    ScaleMenuItem* claimButton = nullptr;
    TreasureChallengeHelpLayer* helpLayer = nullptr;
    bool isCheckingStatus = false;
    bool isCollecting = false;
    bool isCollectFinished = true;
    bool isDismissed = false;                               // even then the prize may still show
    bool isClaimButtonShown = false;
};
