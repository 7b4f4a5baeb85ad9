#pragma once

#include "store/dialogs/SellingAlertBase.h"

// The store: jewels, packs, the piggy bank and the special offer, as large as the window.
class JewelStoreAlert : public SellingAlertBase {
public:
    // Where it was opened. Analytics get the same numbers.
    enum class Source : int {
        MainScreen = 1,
        RefillOnMainScreen = 2,                     // lives or battery
        Refill = 3,                                 // anywhere else
        OutOfMoves = 4,
        Booster = 5,
        FurnitureDelivery = 7,
    };

    static JewelStoreAlert* create(Source source);
};
