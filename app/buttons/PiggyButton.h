#pragma once

#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class Sprite;
}
class AutoLocalizeLabel;
class PiggyBankData;
class UISpineAnimation;

// Opens the piggy bank. The pig on it swallows the jewels of won levels, which are counted on its plate until it is full.
class PiggyButton : public ScaleMenuItem {
public:
    static PiggyButton* create(const Callback& callback);       // null while the bank is closed

    using ScaleMenuItem::init;
    bool init(const Callback& callback);

    // Show the arrival of jewels that the button hasn't counted yet.
    void playCollectJewelAnim();
    void startUpdateJewels();
    void stopUpdateJewels();
    void updateJewels(float dt);

private:
    UISpineAnimation* addPig();
    void playIdle();
    bool playPig(const char* clip);
    void showJewelCount();
    void showOpenPlate();
    void turnPlateToOpen();

    // Children.
    UISpineAnimation *light = nullptr, *pig = nullptr;      // null without their files
    engine::Sprite* plate = nullptr;

    // On the plate.
    engine::Sprite* openPlate = nullptr;            // null until the bank is full
    engine::Sprite* jewelIcon = nullptr;            // null when the bank was full from the start, like the next
    AutoLocalizeLabel* countLabel = nullptr;
    int shownCount = 0;
    bool isShownFull = false;
    bool isCollecting = false;
};
