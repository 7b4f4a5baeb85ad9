#pragma once

#include <vector>

#include "ui/dialogs/AlertBase.h"

namespace lumaro2d {
class LMScrollLayer;
}
class TCCupCfg;

// All magic hats in a row, from the first to the last, with what each is worth. The player's own is marked.
class RankDetailAlert : public AlertBase {
public:
    static RankDetailAlert* create() { return createAlert<RankDetailAlert>(); }
    RankDetailAlert();

    float alertShadowOpacity() override { return 0.8f; }
    float alertContainerScale() override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    void initHatCards();
    engine::Sprite* createCard(const TCCupCfg* cup, bool isCurrent, bool isLast);

    // Children.
    engine::Sprite* titleBar = nullptr;
    ScaleMenuItem* backButton = nullptr;
    lumaro2d::LMScrollLayer* cardRow = nullptr;
    std::vector<engine::Sprite*> cards;
};
