#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// Explains the race that is open, over its dialog.
class RaceChallengeHelpLayer : public HelpLayerBase {
public:
    static RaceChallengeHelpLayer* create();

protected:
    void build() override;
};
