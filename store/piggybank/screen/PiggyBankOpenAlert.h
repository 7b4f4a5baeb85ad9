#pragma once

#include "services/config/GameTypes.h"
#include "store/dialogs/BoughtAlertBase.h"

namespace engine {
class Action;
}
class AutoLocalizeSprite;
class IAPTransaction;

// Breaks the piggy bank that was bought and hands over what was in it: at a tap the jewels fly to their counter, then a
// new picture for the profile may follow on a second page.
class PiggyBankOpenAlert : public BoughtAlertBase {
public:
    static PiggyBankOpenAlert* create(IAPTransaction* transaction);
    explicit PiggyBankOpenAlert(IAPTransaction* transaction);
    ~PiggyBankOpenAlert() override;

    IAPTransaction* getTransaction() const { return transaction; }
    void setOnCompleteAction(engine::Action* action);       // runs once the dialog has closed; null: none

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
    HeadType unlockedHead = 0;                      // 0: none, like the next
    HeadFrameType unlockedFrame = 0;
    bool isTapReady = false, areHeadsShown = false;

    // Children. The pictures for the profile come with the second page.
    UISpineAnimation* pig = nullptr;
    AutoLocalizeSprite *title = nullptr, *headTitle = nullptr;
    engine::Node* jewelRow = nullptr;
    AutoLocalizeLabel* tapLabel = nullptr;
    engine::RefPtr<engine::Sprite> head, frame;
};
