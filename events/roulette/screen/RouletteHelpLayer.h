#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// How the prize wheel and its big bonus work.
class RouletteHelpLayer : public HelpLayerBase {
public:
    static RouletteHelpLayer* create();

protected:
    void build() override;
};
