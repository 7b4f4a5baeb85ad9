#pragma once

#include "services/config/GameTypes.h"
#include "store/dialogs/BoughtAlertBase.h"

namespace engine {
class Action;
}
class AutoLocalizeSprite;
class IAPTransaction;

// Breaks the piggy bank that was bought and shows what was in it. At a tap the jewels fly to their counter. If the
// purchase unlocked a picture or a frame for the profile, a second page shows them.
class PiggyBankOpenAlert : public BoughtAlertBase {
public:
    static PiggyBankOpenAlert* create(IAPTransaction* transaction);
    explicit PiggyBankOpenAlert(IAPTransaction* transaction);
    ~PiggyBankOpenAlert() override;

    IAPTransaction* getTransaction() const { return transaction; }
    void setOnCompleteAction(engine::Action* action);       // `action` runs once the dialog has closed; may be null

    void breakPiggyBank();
    void playCollectAni();
    void showHeads();
    void showTapToContinue();

    void closeAction(engine::Ref* sender) override;
    void didShow() override;
    void didDismiss() override;
    int alertZorder() override { return 2010; }

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    void addJewelRow();
    engine::Sprite* addPrize(const std::string& frame, const engine::Vec2& place);
    void fly(engine::Node* icon, RewardType type);

    engine::RefPtr<IAPTransaction> transaction;
    engine::RefPtr<engine::Action> onCompleteAction;
    int stage = 1, jewels = 0;
    bool wasFull = false;
    HeadType unlockedHead = 0;                      // the new picture for the profile; 0: none
    HeadFrameType unlockedFrame = 0;                // the new frame for profile pictures; 0: none
    bool isTapReady = false, areHeadsShown = false;

    // Children. `head` and `frame` are null until the second page.
    UISpineAnimation* pig = nullptr;
    AutoLocalizeSprite* title = nullptr;
    engine::Node* jewelRow = nullptr;
    AutoLocalizeLabel* tapLabel = nullptr;
    engine::RefPtr<engine::Sprite> head, frame;
};
