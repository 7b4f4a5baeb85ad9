#pragma once

#include "ui/dialogs/AlertBase.h"

class GameData;

// The store: jewels, packs, offers and free jewels for a video.
class JewelStoreAlert : public AlertBase {
public:
    // Where it was opened; also reported with what is bought.
    enum Source : int {
        kFromMainScreen = 1,                        // or from a room's styles
        kFromLives = 2,                             // or battery, on a main screen
        kFromOtherLives = 3,
        kFromOutOfMoves = 4,
        kFromBoosters = 5,
        kFromDelivery = 7,                          // of furniture
    };

    static JewelStoreAlert* create(Source source);
    void setGameData(GameData* data);
};
