#pragma once

#include <functional>

#include "app/mainscreen/MainTypes.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"

namespace engine {
class Menu;
}
class MagicHatButton;
class PiggyButton;
class RaceChallengeButton;
class ReddotMenuItem;
class RoomData;
class ScaleMenuItem;

// All buttons of a main screen. It decides which of them there are and where they stand, and tells its owner which one
// was pressed.
class MainButtonLayer : public engine::Layer {
public:
    static constexpr const char* kEventMainButtonNeedRefresh = "kEventMainButtonNeedRefresh";
    static constexpr const char* kEventPigButtonNeedReset = "kEventPigButtonNeedReset";

    static MainButtonLayer* create(MainSceneType type);
    ~MainButtonLayer() override;

    // For whoever changes what an event button shows. The buttons follow in one of the next frames.
    static void notifyNeedRefresh();
    static void notifyPigButtonNeedReset();

    std::function<void(MainButtonTag)> buttonCallback;

    // Slides all buttons in or out. In the preview of a room, those of the preview.
    void showButton();
    void hideButton();
    void showPreview(RoomData* room);
    void hidePreview();

    // The bars that tell how far the room is furnished.
    void refreshRoomButtons(RoomData* room, bool animated);
    void showProgress();
    void hideProgress();
    void showBonusTip(bool big);
    void hideBonusTip();

    // The start button begins a level again, once the treasure challenge has closed.
    void displayToMainPlayItem();

    // Null while there is none. The event buttons may change with every refresh.
    engine::Menu* getMainButtonMenu() const;
    ScaleMenuItem* getStartButton() const { return nullptr; }
    ReddotMenuItem* getSettingsButton() const { return nullptr; }
    MagicHatButton* getMagicHatButton() const { return nullptr; }
    PiggyButton* getPiggyButton() const { return nullptr; }
    RaceChallengeButton* getRaceChallengeButton() const { return nullptr; }
    ScaleMenuItem* getBoxButton() const { return nullptr; }                     // the big gift of the bottom bar

    // Where the buttons rest, in the world.
    engine::Vec2 getStartPosInWorld() const;
    engine::Vec2 getSettingsPosInWorld() const;
    engine::Vec2 getRankButtonPosInWorld() const;
    engine::Vec2 getPiggyButtonPosInWorld() const;
    engine::Vec2 getProgressPosInWorld() const;
    engine::Vec2 getCurrentProgressPosInWorld() const;                          // the end of the bar's filling
    engine::Vec2 getLeftButtonAreaBottom() const;                               // below the lowest button of a side
    engine::Vec2 getRightButtonAreaBottom() const;
};
