#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// How medals make the magic hat grow.
class TreasureChallengeHelpLayer : public HelpLayerBase {
public:
    static TreasureChallengeHelpLayer* create();

protected:
    void build() override;

private:
    void addBadge();
};
