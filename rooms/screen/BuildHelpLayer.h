#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// Explains over the build screen where coins come from. It shows itself at once, and a tap removes it.
class BuildHelpLayer : public HelpLayerBase {
public:
    static BuildHelpLayer* create();
    BuildHelpLayer();
    bool init() override;
    void didDismiss() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    void build() override;
    void playExit() override;

private:
    void addBadge();
    void addGoText();
    void addSlidingTapHint();
};
