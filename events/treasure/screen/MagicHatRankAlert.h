#pragma once

#include "ui/dialogs/AlertBase.h"

// The cup of the treasure challenge: how far the player's medals have brought the hat, and its prize at the end.
class MagicHatRankAlert : public AlertBase {
public:
    static MagicHatRankAlert* create();
};
