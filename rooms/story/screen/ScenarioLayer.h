#pragma once

#include <array>
#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "rooms/story/ScenarioStepCfg.h"
#include "ui/toolkit/LMLayerBase.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

namespace engine {
class Menu;
class NineSliceSprite;
class Scene;
class Sprite;
}
class LabelAnimated;
class RoleSprite;
class ScaleMenuItem;
class ScenarioCfg;
enum ScenarioID : int;

// Plays a scene of the story: characters walk in from both sides and say a line at each step. A tap finishes the line
// or goes on to the next; the skip button and the back key end the scene. Played or skipped, it counts as told.
class ScenarioLayer : public lumaro2d::LMLayerBase {
public:
    static ScenarioLayer* create(ScenarioCfg* scenario);            // null without a scenario
    // The scene with the opening of the story, which leads to the first room. Null when the opening isn't configured.
    static engine::Scene* scene();
    ~ScenarioLayer() override;
    using lumaro2d::LMLayerBase::init;
    bool init(ScenarioCfg* scenario);

    void show(float delay);                         // comes in and begins with step 1
    void dismiss();
    virtual void didDismiss();
    virtual void skipAction(engine::Ref* sender);
    std::function<void(ScenarioID)> scenarioEndCallback;            // called once, at the end

    // The current step; null when there is none of this number. The const overload returns the number instead.
    ScenarioStepCfg* getCurrentStep() { return findStep(currentStep); }
    virtual int getCurrentStep() const { return currentStep; }
    virtual void setCurrentStep(int step) { currentStep = step; }
    void refresh();                                 // shows the current step
    void nextStep();                                // after the last one the scene ends
    void lock() { locked = true; }                  // no taps, no skipping
    void unlock() { locked = false; }

    engine::Vec2 getRolePos(int position) const;    // (0, 0) for an unknown position
    void roleEntering(RoleSprite* role, float delay);
    void roleLeaving(RoleSprite* role, float delay);                // null is ignored
    void focusRole(ScenarioStepCfg* step);          // lights who speaks, names them and types the line

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

private:
    ScenarioStepCfg* findStep(int step) const;      // null when absent
    int findWidePosition() const;

    void addBands();
    void addSkipButton();
    void addTextArea();
    void updateRole(int position, const ScenarioStepCfg* step, const ScenarioStepCfg* previous);
    RoleSprite*& getRole(int position) { return roles[position - 1]; }
    float getOutside(const RoleSprite* role) const;

    void showNamePlate(const ScenarioStepCfg* step, const std::string& names, float delay);
    void removeNamePlate();
    void typeLine(const std::string& line, float delay);
    void finishLine();

    engine::RefPtr<ScenarioCfg> scenario;
    lumaro2d::LMSpriteFrameLoader spriteFrameLoader;
    float scale = 1;                                // smaller in narrow windows
    int currentStep = 1;
    bool typing = false;                            // a line is being typed, or about to be
    bool locked = false;
    bool pressed = false;                           // a touch that may become a tap
    bool closing = false;

    // Children; null before they are needed.
    std::array<RoleSprite*, ScenarioStepCfg::kPositionCount> roles{};
    engine::NineSliceSprite* topBand = nullptr;
    engine::NineSliceSprite* bottomBand = nullptr;
    engine::Node* namePlate = nullptr;
    LabelAnimated* dialogueLabel = nullptr;
    engine::Sprite* arrow = nullptr;
    engine::Menu* skipMenu = nullptr;
    ScaleMenuItem* skipItem = nullptr;

    engine::Vector<RoleSprite*> movingRoles;        // walking in or out
};
