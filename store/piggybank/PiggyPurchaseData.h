#pragma once

#include "engine/base/RefPtr.h"
#include "services/config/GameTypes.h"

class PiggyBankItemConfig;
class Reward;

// What one purchase of the piggy bank pays. It travels with the transaction from the delivery to the dialog that opens
// the bank.
class PiggyPurchaseData : public engine::Ref {
public:
    PiggyPurchaseData(PiggyBankItemConfig* stage, int jewels);              // the stage may be null
    ~PiggyPurchaseData() override;

    // What the purchase unlocked in the profile; 0: nothing, or the player had it.
    virtual HeadType getUnlockHeadType() { return unlockHead; }
    virtual void setUnlockHeadType(HeadType type) { unlockHead = type; }
    virtual HeadFrameType getUnlockHeadFrameType() { return unlockHeadFrame; }
    virtual void setUnlockHeadFrameType(HeadFrameType type) { unlockHeadFrame = type; }

    PiggyBankItemConfig* getPiggyItem() const;
    int getPiggyStage() const;                                              // 1 without a stage
    Reward* getReward() const;
    int getRewardJewels() const;
    bool isFull() const;                                                    // the bank held all that it can

private:
    engine::RefPtr<PiggyBankItemConfig> item;
    engine::RefPtr<Reward> reward;
    HeadType unlockHead = 0;
    HeadFrameType unlockHeadFrame = 0;
};
