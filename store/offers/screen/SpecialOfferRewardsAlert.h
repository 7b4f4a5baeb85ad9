#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

class IAPTransaction;

// What a special offer gave, on its way to the counters.
class SpecialOfferRewardsAlert : public AlertBase {
public:
    static SpecialOfferRewardsAlert* create(IAPTransaction* transaction);
    std::function<void()> collectedCallback;
};
