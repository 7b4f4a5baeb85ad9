#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/mainscreen/MainTypes.h"
#include "engine/scene/Layer.h"
#include "ui/widgets/ReddotMenuItem.h"

namespace engine {
class Menu;
class Sprite;
}
class DailyBonusButton;
class MagicHatButton;
class MainButtonMenu;
class PiggyButton;
class RaceChallengeButton;
class RoomData;
class RoomProgressBar;
class RouletteButton;
class SpecialOfferButton;
class TreasureChallengeButton;

// All buttons of a main screen. It decides which buttons there are and where, and calls `buttonCallback` when one is
// pressed. The owner has to keep the sprite sheet "Build/BuildMainLayer" loaded.
class MainButtonLayer : public engine::Layer {
public:
    static constexpr const char* kEventMainButtonNeedRefresh = "kEventMainButtonNeedRefresh";
    static constexpr const char* kEventPigButtonNeedReset = "kEventPigButtonNeedReset";

    static MainButtonLayer* create(MainSceneType type);

    using engine::Layer::init;
    bool init(MainSceneType type);
    void update(float dt) override;

    std::function<void(MainButtonTag)> buttonCallback;

    // Call these after a change to something that an event button shows. The event buttons are refreshed in the next
    // frame in which they are shown and don't slide.
    static void notifyNeedRefresh();
    static void notifyPigButtonNeedReset();
    void setWillRefreshEventButtons() { refreshPending = true; }
    void setPigNeedReset();
    void refreshEventButtons();                     // at once, if one of the functions above has been called

    // Slide the buttons in or out: the usual ones, or during the preview of a room only those of the preview.
    // `showPreview` and `hidePreview` switch between the two.
    void showButton();
    void hideButton();
    void showPreview(RoomData* room);
    void hidePreview();

    // Two bars show how far a room is furnished: `progressBar`, which `showProgress` fades in when the player has
    // bought something, and `previewBar` in the preview of the room. `refreshRoomButtons` updates both.
    void refreshRoomButtons(RoomData* room, bool animated);
    void showProgress();
    void hideProgress();
    void showBonusTip(bool big);                    // a bubble that shows what a gift on `previewBar` holds
    void hideBonusTip();

    // Lets the start button start levels, as before the treasure challenge. Called when that has closed.
    void displayToMainPlayItem();

    // Null while the button doesn't exist. A refresh may remove the event buttons or create them anew.
    engine::Menu* getMainButtonMenu() const;
    ScaleMenuItem* getStartButton() const { return startButton; }
    ReddotMenuItem* getSettingsButton() const { return settingsButton; }
    MagicHatButton* getMagicHatButton() const { return magicHatButton; }
    PiggyButton* getPiggyButton() const { return piggyButton; }
    RaceChallengeButton* getRaceChallengeButton() const { return raceButton; }
    ScaleMenuItem* getBoxButton() const;            // the big gift on `progressBar`

    // World positions of the buttons when they are shown, wherever they are now.
    engine::Vec2 getStartPosInWorld() const { return getPosInWorld(kButtonStart); }
    engine::Vec2 getSettingsPosInWorld() const { return getPosInWorld(kButtonSettings); }
    engine::Vec2 getRankButtonPosInWorld() const { return getPosInWorld(kButtonMagicHat); }
    engine::Vec2 getPiggyButtonPosInWorld() const { return getPosInWorld(kButtonPiggyBank); }
    engine::Vec2 getProgressPosInWorld() const;
    engine::Vec2 getCurrentProgressPosInWorld() const;      // the right end of the filling of `progressBar`
    engine::Vec2 getLeftButtonAreaBottom() const;           // under the race button, or under the settings without one
    engine::Vec2 getRightButtonAreaBottom() const;

    engine::Vec2 getButtonsPos(MainButtonTag place) const;
    engine::Vec2 getButtonGridPos(bool left, int row) const;

private:
    enum class Edge { Top, Left, Right, Bottom };
    struct Slide {
        engine::Node* button;                       // null ones are skipped
        Edge edge;
        MainButtonTag place;
    };

    // Content.
    engine::MenuItem::Callback pressCallback(MainButtonTag tag);
    void press(MainButtonTag tag);
    void pressUpdate();
    template <class Button> Button* addButton(Button* button, MainButtonTag place);
    ScaleMenuItem* addPlainButton(const std::string& frame, MainButtonTag tag);
    ReddotMenuItem* addReddotButton(const std::string& frame, MainButtonTag tag, ReddotMenuItem::ReddotType badge,
                                    const engine::Vec2& badgePlace);
    void addEventButtons();
    void addRoomButtons();
    void addTreasureEntry();

    // Event buttons.
    void refreshPiggyButton();
    void refreshSpecialOfferButton();
    void refreshRaceButton();
    void arrangeRightColumn();
    void checkTreasureEntry();

    // Placement.
    std::vector<engine::Node*> getRightColumn() const;      // from top to bottom; some may be null
    std::vector<Slide> getSlides() const;           // the usual buttons, or those of the preview
    float getRestingScale(const engine::Node* button) const;
    void slide(const Slide& slide, bool in);
    bool isSliding() const;
    engine::Vec2 getPosInWorld(MainButtonTag place) const;

    // The start button.
    void addStartButton();
    void addLevelStartButton();
    ScaleMenuItem* setStartButton(const std::string& frame, MainButtonTag tag);
    void addStartNumber(int number, const engine::Vec2& position);
    bool invitesToTreasure() const;
    void pulseStartButton();

    MainSceneType type = kMainSceneStory;
    float scale = 1;                                // makes most buttons smaller on narrow windows
    bool isShown = true;
    bool isPreview = false;
    bool refreshPending = false, pigResetPending = false;

    // Children or grandchildren; null where the screen has none.
    MainButtonMenu* menu = nullptr;
    ScaleMenuItem* startButton = nullptr;
    ScaleMenuItem *designButton = nullptr, *previewButton = nullptr, *exitPreviewButton = nullptr;
    ReddotMenuItem *settingsButton = nullptr, *helpButton = nullptr, *chooseRoomButton = nullptr;
    ScaleMenuItem* backButton = nullptr;
    DailyBonusButton* dailyBonusButton = nullptr;
    RouletteButton* rouletteButton = nullptr;
    ReddotMenuItem* updateButton = nullptr;
    PiggyButton* piggyButton = nullptr;
    SpecialOfferButton* specialOfferButton = nullptr;
    RaceChallengeButton* raceButton = nullptr;
    TreasureChallengeButton* treasureButton = nullptr;
    MagicHatButton* magicHatButton = nullptr;
    RoomProgressBar *progressBar = nullptr, *previewBar = nullptr;
    engine::Sprite* bonusTip = nullptr;
};
