#pragma once

#include <functional>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "services/config/GameTypes.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class ClippingNode;
class ColorLayer;
class Menu;
class Sprite;
}
class GuideCfg;
class GuideStepCfg;
class LabelAnimated;
class PropMenuItem;
class TilePos;

// What the player must do in a step. Configuration files contain these numbers.
enum GuideStepType : int {
    kGuideRead = 0,                         // read the text and tap anywhere
    kGuideSwap = 1,                         // swap two cells, or tap a single one
    kGuideReadGoals = 2,                    // as `kGuideRead`, with the goal panel over the shade
    kGuideChooseBooster = 3,
    kGuideUseBooster = 4,                   // tap the first lit cell
    kGuideFirstSlot = 5,                    // 5 to 10 teach the room screen
    kGuideCurrentSlot = 6,
    kGuideChooser = 7,
    kGuideSkin = 8,
    kGuideStartButton = 9,
    kGuideReadCoins = 10,                   // as `kGuideRead`, with the coin counter over the shade
};

// A tutorial over a screen or dialog. It darkens the window except for what the current step is about, points at what
// the player should touch, and blocks all other touches. The screen or dialog sets the callbacks and removes the
// tutorial at the end. All positions are in world coordinates.
class GuideLayer : public lumaro2d::LMLayerBase {
public:
    static GuideLayer* create(GuideCfg* cfg);                       // null when `cfg` is null
    GuideLayer();
    ~GuideLayer() override;
    using lumaro2d::LMLayerBase::init;
    bool init(GuideCfg* cfg);

    void refresh(bool textChanged);                                 // draws the current step; call it first
    void headEntering();
    void nextStep();
    void lock() { isLocked = true; }                                // no touch does anything
    void unlock() { isLocked = false; }
    bool isLastStep() const;
    GuideID getGuideID() const;
    bool isTarget(const engine::Vec2& point);                       // whether the current step asks for a touch there

    // The current step; null after the last one. The const overload returns its index instead.
    GuideStepCfg* getCurrentStep();
    virtual int getCurrentStep() const { return currentStep; }
    virtual void setCurrentStep(int value) { currentStep = value; }

    // The scale and position of the board or dialog below the tutorial. The girl who explains stands on its lower edge.
    virtual float getGameTileScale() const { return gameTileScale; }
    virtual void setGameTileScale(float value) { gameTileScale = value; }
    virtual float getGameBottomScale() const { return gameBottomScale; }
    virtual void setGameBottomScale(float value) { gameBottomScale = value; }
    virtual float getGameTablePosY() const { return gameTablePosY; }
    virtual void setGameTablePosY(float value) { gameTablePosY = value; }
    virtual float getGameTableHeight() const { return gameTableHeight; }
    virtual void setGameTableHeight(float value) { gameTableHeight = value; }
    virtual float getBuildLayerScale() const { return buildLayerScale; }
    virtual void setBuildLayerScale(float value) { buildLayerScale = value; }

    // Touches of a swap go on to the board, also when they move off the cells to be swapped. `onBoardTouchCancelled` is
    // never called: a cancelled touch counts as ended.
    std::function<bool(engine::Touch*, engine::Event*)> onBoardTouchBegan;
    std::function<void(engine::Touch*, engine::Event*)> onBoardTouchMoved, onBoardTouchEnded, onBoardTouchCancelled;
    std::function<void()> afterSwapUnlock;                          // called each time such a touch moves
    std::function<void()> guideEnded;                               // called after the last step, or by the skip button

    std::function<engine::Vec2(int key)> cellWorldPos;              // takes a `GameKey`
    std::function<engine::Vec2(BoostID)> boosterWorldPos;
    std::function<void(GuideStepCfg*)> showHint;
    std::function<void()> goalPanelToFront, goalPanelBack;
    std::function<engine::Vec2()> coinWorldPos;                     // also raises the coin counter over the shade
    std::function<void()> coinBack;
    std::function<engine::Vec2()> firstSlotWorldPos, currentSlotWorldPos;
    std::function<engine::Vec2(int)> skinWorldPos;                  // skins count from 1
    std::function<engine::Vec2()> chooserWorldPos, startButtonWorldPos;

    bool onKeyBackAction() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override { onTouchEnded(touch, event); }

private:
    void createSkipButton();
    void skipAction();
    void restoreRaisedNodes();                                      // what the step had raised over the shade
    void end();
    bool isOnCell(const engine::Vec2& point, const TilePos* cell) const;
    engine::Vec2 getCellPosition(const TilePos* cell) const;
    static TilePos* getFirstLitCell(const GuideStepCfg* step);      // null for none

    // Drawing
    void createFigure();
    void placeFigure(int headPos);
    void lightCells(const GuideStepCfg* step);
    void showSwap(GuideStepCfg* step);
    void showBooster(BoostID id);
    void showAllBoosters();
    void showSlot();
    void showSlotDetail();
    void showStartButton();
    PropMenuItem* addBooster(BoostID id);
    engine::Node* addCopy(const char* frame, const engine::Vec2& place, float scale);
    void pointHand(const engine::Vec2& place);
    engine::Sprite* addArrow(const engine::Vec2& place, float scale);

    engine::RefPtr<GuideCfg> cfg;
    int currentStep = 0;
    bool isLocked = false;
    bool isForwardingTouch = false;
    float gameTileScale = 1, gameBottomScale = 1, gameTablePosY = 0, gameTableHeight = 0, buildLayerScale = 1;

    // Children
    engine::ClippingNode* maskClip = nullptr;                       // the shade, with holes for the lit cells
    engine::ColorLayer* dimLayer = nullptr;
    engine::Menu* skipMenu = nullptr;
    engine::Node* skipButton = nullptr;

    // Null until the first `refresh`.
    engine::Sprite* guideFigure = nullptr;
    engine::Sprite* textBubble = nullptr;
    LabelAnimated* textLabel = nullptr;
    engine::Sprite* pointerHand = nullptr;

    engine::Node* targetCopy = nullptr;                             // copy of what is to be tapped, or null
    engine::Vector<engine::Node*> stepPieces;                       // removed when the step ends
};
