#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

class SpecialOfferRewardsAlert;

class SpecialOfferAlert : public AlertBase {
public:
    static SpecialOfferAlert* create();             // null while no offer runs

    // After a purchase: the rewards dialog takes the place of this one.
    std::function<void(lumaro2d::LMAlertBase*, SpecialOfferRewardsAlert*)> purchaseCallback;
};
