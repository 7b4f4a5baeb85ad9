#pragma once

#include "engine/base/RefPtr.h"
#include "services/config/GameTypes.h"

class PiggyBankItemConfig;
class Reward;

// What one purchase of the piggy bank pays. The delivery attaches it to the transaction, and the dialog that breaks
// the bank reads it there.
class PiggyPurchaseData : public engine::Ref {
public:
    PiggyPurchaseData(PiggyBankItemConfig* stage, int jewels);              // the stage may be null
    ~PiggyPurchaseData() override;

    // The profile picture and the frame that the purchase unlocked. 0: none, or the player had it already.
    virtual HeadType getUnlockHeadType() { return unlockHead; }
    virtual void setUnlockHeadType(HeadType type) { unlockHead = type; }
    virtual HeadFrameType getUnlockHeadFrameType() { return unlockHeadFrame; }
    virtual void setUnlockHeadFrameType(HeadFrameType type) { unlockHeadFrame = type; }

    PiggyBankItemConfig* getPiggyItem() const;
    int getPiggyStage() const;                                              // 1 without a stage
    Reward* getReward() const;
    int getRewardJewels() const;
    bool isFull() const;                                                    // the bank held its maximum

private:
    engine::RefPtr<PiggyBankItemConfig> item;
    engine::RefPtr<Reward> reward;
    HeadType unlockHead = 0;
    HeadFrameType unlockHeadFrame = 0;
};
