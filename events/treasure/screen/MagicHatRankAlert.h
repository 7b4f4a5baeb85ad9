#pragma once

#include "ui/dialogs/AlertBase.h"

class HatProgressItem;
class HatSpriteItem;
class TreasureChallengeHelpLayer;

// The dialog of the magic hat: its level, the medals for the next level, and the jewels that it pays when the treasure
// challenge has ended. It opens with the medals that were shown last and then counts up to the present number.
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

    // Children. `progressItem` is null if the hat can't grow any more when the dialog opens.
    HatProgressItem* progressItem = nullptr;
    HatSpriteItem* hatItem = nullptr;
    ScaleMenuItem* claimButton = nullptr;
    TreasureChallengeHelpLayer* helpLayer = nullptr;
    bool isCheckingStatus = false;
    bool isCollecting = false;
    bool isCollectFinished = true;
    bool isDismissed = false;                               // the dialog has closed, but the prize may still show
    bool isClaimButtonShown = false;
};
