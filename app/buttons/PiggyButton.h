#pragma once

#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class Sprite;
}
class AutoLocalizeLabel;
class PiggyBankData;
class UISpineAnimation;

// The button that opens the piggy bank. Its pig swallows the jewels of won levels. The plate below it shows their
// number, or "open" when the bank is full.
class PiggyButton : public ScaleMenuItem {
public:
    static PiggyButton* create(const Callback& callback);       // null while the bank collects no jewels

    using ScaleMenuItem::init;
    bool init(const Callback& callback);

    // Animate the jewels that the bank has gained since the button last showed its number.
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

    // Children of `plate`.
    engine::Sprite* openPlate = nullptr;            // null until the bank is full
    engine::Sprite* jewelIcon = nullptr;            // null if the bank was already full in `init`
    AutoLocalizeLabel* countLabel = nullptr;        // null if the bank was already full in `init`
    int shownCount = 0;
    bool isShownFull = false;
    bool isCollecting = false;
};
