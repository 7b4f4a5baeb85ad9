#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// The help page over the race dialog. It explains the variant that is open.
class RaceChallengeHelpLayer : public HelpLayerBase {
public:
    static RaceChallengeHelpLayer* create();

protected:
    void build() override;
};
