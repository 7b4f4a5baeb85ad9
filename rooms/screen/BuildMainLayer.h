#pragma once

#include <functional>

#include "app/mainscreen/MainLayerBase.h"
#include "engine/base/RefPtr.h"

namespace engine {
class RenderTexture;
}
class BuildRoomLayer;
class ChooseItemsLayer;
class GuideLayer;
class LevelData;
class MainJewelItem;
class RoomData;
class ScenarioLayer;
class ShowBoxBonusLayer;
class SlotCfg;
enum ScenarioID : int;

// The main screen of the story: the room that the player furnishes. It leads through all that follows a purchase:
// coins fly to the slot, a style is chosen, the room's progress grows, and then a bonus box opens, the story goes on,
// or the room is finished and the next one waits. Until all that has ended, its buttons are off.
class BuildMainLayer : public MainLayerBase {
public:
    static BuildMainLayer* create(MainSource source, RoomData* room);       // null without a room
    BuildMainLayer();
    ~BuildMainLayer() override;
    using MainLayerBase::init;
    virtual bool init(MainSource source, RoomData* room);

    void onEnter() override;
    bool onKeyBackAction() override;
    void onButtonPressed(MainButtonTag tag) override;
    void quickPlayAction() override;
    void showAllButton() override;
    void hideAllButton() override;
    void setButtonEnabled(bool enabled) override;
    void loadResources() override;
    void unloadResources() override;

    RoomData* getRoomData() const { return room; }
    BuildRoomLayer* getRoomLayer() const { return roomLayer; }

    // The pictures of rooms are unloaded with the last screen of this kind; if on, already with this one.
    virtual bool getUnloadAllRes() const { return unloadAllRes; }
    virtual void setUnloadAllRes(bool on) { unloadAllRes = on; }

    // The player buys a slot and gives it a style.
    void playCoinUseAni(int slotID);
    void showCoinNotEnough();
    void showChooseItem(RoomData* room, int slotID);
    void hideChooseItem(int slotID);                // 0 for a tap beside it, ignored while a style is required
    void showBuyBuildItem(int slotID, int skinID);
    void buyBuildItem(int slotID, int skinID);
    ChooseItemsLayer* getChooseItemLayer() const { return chooser; }        // the last one; null before the first
    virtual bool getIsChooseItemLayerShow() const { return chooserOpen; }
    void showProgressAni();
    void playProgressFlyPaticle(const engine::Vec2& point);                 // `point` is in the room's menu
    void playItemFinishPaticle(engine::Node* node);

    // The bonus box that opens when enough slots are bought.
    void showBonusBoxAni();
    void claimBuildBonus();
    ShowBoxBonusLayer* getShowBoxBonusLayer() const { return bonusLayer; }  // null while it doesn't show

    // The story. A scene that can't be shown still reports its end, in the next frame, and so does a tutorial.
    void showScenario(ScenarioID id);
    void endScenario(ScenarioID id);
    void checkIfShowScenario() {}                   // does nothing: the queue of dialogs shows scenes
    std::function<void(ScenarioID)> scenarioDidEndCallback;
    void showRoomFinish();

    // Tutorials.
    void showGuide(GuideID id);
    void nextGuide();
    void hideGuide();                               // `nextGuide` shows it again
    void endGuide();
    void quickStartForGuide();                      // starts level 1 without its dialog
    std::function<void(GuideID)> guideDidEndCallback;
    GuideLayer* getGuideLayer() const { return guide; }                     // null while no tutorial shows
    virtual bool getIsGuide() const { return guideRunning; }

    void showBeginLevelAlert(LevelData* level);
    void showBuildHelp(engine::Ref* sender);
    void updateRoomBlurLayer();

private:
    void chooseMissingStyles();
    void createLayers();
    void showDialog(lumaro2d::LMAlertBase* alert);
    void dialogWillShow();
    void dialogWillDismiss(lumaro2d::LMAlertBase* alert);
    void pressStart();
    void levelBeginDidDismiss(lumaro2d::LMAlertBase* alert);
    void setPreview(bool on);

    engine::Vec2 getRoomPoint(const engine::Vec2& point) const;             // converts from the room to this screen
    engine::Vec2 getCoinPoint() const;
    ScenarioID findScenario() const;                // the scene that the last purchase has reached
    void flyCoins(const engine::Vec2& slot, const std::function<void()>& arrived);
    void coinsArrived(int slotID);
    void showChooserJewels();
    void hideChooserJewels();
    void hideButtonsAndGoOn(const std::function<void()>& next);
    void refreshFurniture();
    void playItemFinish(int slotID);
    void endProgress(bool canClaim);
    void showFreeButtons();

    void setGuideProviders();
    void putCoinItemBack();
    void finishGuide();

    engine::RefPtr<RoomData> room;
    BuildRoomLayer* roomLayer = nullptr;            // a child, like those below
    engine::RenderTexture* blurLayer = nullptr;
    ScenarioLayer* scenarioLayer = nullptr;
    ShowBoxBonusLayer* bonusLayer = nullptr;
    GuideLayer* guide = nullptr;
    engine::RefPtr<ChooseItemsLayer> chooser;
    engine::RefPtr<MainJewelItem> chooserJewels;    // a counter that shows with the chooser

    bool furnishing = false;                        // from the coins' flight until the progress has been seen
    bool chooserOpen = false;
    bool guideRunning = false;
    bool unloadAllRes = false;

    // Scenes that wait for the progress, or for the bonus box.
    ScenarioID pendingScenario{};
    ScenarioID scenarioAfterBonus{};
    bool finishRoomAfterScenario = false;
};
