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

// The main screen of the story: the room that the player furnishes. Each slot of the room is the place of one piece of
// furniture. When the player buys a slot, coins fly to it, a style is chosen, and the room's progress grows. Then a
// bonus box opens, the story goes on, or the room is finished and the next one waits. Meanwhile the buttons are off.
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

    // All screens of this class share the pictures of rooms, and the last one unloads them. If this is on, this screen
    // unloads them in any case.
    virtual bool getUnloadAllRes() const { return unloadAllRes; }
    virtual void setUnloadAllRes(bool on) { unloadAllRes = on; }

    // The player buys a slot and gives it a style.
    void playCoinUseAni(int slotID);
    void showCoinNotEnough();
    void showChooseItem(RoomData* room, int slotID);
    // `slotID` is 0 after a tap beside the chooser. That tap does nothing while the slot has no style yet.
    void hideChooseItem(int slotID);
    void showBuyBuildItem(int slotID, int skinID);
    void buyBuildItem(int slotID, int skinID);
    ChooseItemsLayer* getChooseItemLayer() const { return chooser; }        // also when closed; null before the first
    virtual bool getIsChooseItemLayerShow() const { return chooserOpen; }
    void showProgressAni();
    void playProgressFlyPaticle(const engine::Vec2& point);                 // `point` is relative to the room's menu
    void playItemFinishPaticle(engine::Node* node);

    // The bonus box that opens when enough slots are bought.
    void showBonusBoxAni();
    void claimBuildBonus();
    ShowBoxBonusLayer* getShowBoxBonusLayer() const { return bonusLayer; }  // null while it doesn't show

    // The story. If a scene or a tutorial can't be shown, its callback is called all the same, in the next frame.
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
    ScenarioID findScenario() const;                // the scene that is due after the latest purchase
    void flyCoins(const engine::Vec2& slot, const std::function<void()>& arrived);
    void coinsArrived(int slotID);
    void showChooserJewels();
    void hideChooserJewels();
    void hideButtonsAndGoOn(const std::function<void()>& next);
    void refreshFurniture();
    void playItemFinish(int slotID);
    void endProgress(bool canClaim);
    void showButtonsAndSlots();

    void setGuideProviders();
    void putCoinItemBack();
    void finishGuide();

    engine::RefPtr<RoomData> room;
    // Children. Those that don't show may be null.
    BuildRoomLayer* roomLayer = nullptr;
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

    // Scenes that play when the room's progress has grown, or after the bonus box.
    ScenarioID pendingScenario{};
    ScenarioID scenarioAfterBonus{};
    bool finishRoomAfterScenario = false;
};
