#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

// The special offer of these days.
class SpecialOfferAlert : public AlertBase {
public:
    static SpecialOfferAlert* create();
    std::function<void(lumaro2d::LMAlertBase*)> purchaseCallback;    // hears the dialog that follows a purchase
};
