#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

class RoomData;

// Delivers a style that the player has to pay for, with jewels or a rewarded video.
class BuyBuildItemAlert : public AlertBase {
public:
    static constexpr int kPrice = 200;              // jewels

    static BuyBuildItemAlert* create(RoomData* room, int slotID, int skinID);
    BuyBuildItemAlert(RoomData* room, int slotID, int skinID);
    ~BuyBuildItemAlert() override;

    void videoAdsDidCompletedCallback(engine::Ref* sender) override;

protected:
    void build() override;

private:
    void buyAction();
    void rewardGiftItem();

    engine::RefPtr<RoomData> room;
    int slotID, skinID;
};
