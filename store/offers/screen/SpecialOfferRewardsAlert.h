#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

class IAPTransaction;

// Hands over what a special offer has brought.
class SpecialOfferRewardsAlert : public AlertBase {
public:
    static SpecialOfferRewardsAlert* create(IAPTransaction* transaction);

    std::function<void(SpecialOfferRewardsAlert*)> collectedCallback;           // once it has gone
};
