#pragma once

#include <functional>
#include <optional>

#include "engine/base/RefPtr.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class ColorLayer;
class Menu;
}

namespace lumaro2d {

// A dialog over a screen: it dims what lies behind, takes every touch and comes and goes in one of five ways. Dialogs
// form a stack: one that pushes another goes away and comes back when the other is popped.
// Requests that come while it is on its way in or out are dropped.
class LMAlertBase : public LMLayerBase {
public:
    enum class Animation : int {
        None = 0,
        Pop = 1,
        Top = 2,                        // drops in from above, rises out of the window
        Left = 3,                       // comes from the left, leaves to the left
        Right = 4,
    };
    using Callback = std::function<void(LMAlertBase*)>;

    LMAlertBase();
    ~LMAlertBase() override;

    // Can be called again on a dialog in use, which then has a new, empty container.
    bool init() override;

    // Without an `animation` the dialog uses its own.
    virtual void showInNode(engine::Node* node);
    virtual void showInNode(engine::Node* node, Animation animation);
    virtual void dismiss();
    virtual void dismiss(Animation animation);

    // `pushAlert` replaces this dialog by the child. `popAlert` of the child brings this dialog back.
    virtual void pushAlert(LMAlertBase* child);
    virtual void popAlert();

    virtual void setAnimation(Animation value) { animation = value; }       // default: `None`
    virtual LMAlertBase* getParentAlert() const { return parentAlert; }     // the one that pushed this one, or null
    virtual void setParentAlert(LMAlertBase* alert) { parentAlert = alert; }
    bool isLeaving() const { return isDismissing; }                         // on its way out

    // What a dialog is made of. The container takes the size of the background and lies in the middle of the window.
    virtual engine::Node* getBGNode() { return nullptr; }
    virtual void loadResources() {}     // called by the subclass, before `init`
    virtual void unloadResources() {}
    virtual int alertZorder() { return 2000; }
    virtual float alertShadowOpacity() { return 0.7f; }
    virtual float alertContainerScale() { return 1; }
    virtual engine::Vec2 alertOffset() { return {}; }

    // Called at the end of an animation.
    virtual void didDismiss();
    virtual void didShow();

    virtual void enableTouch();
    virtual void disableTouch();

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onKeyReleased(engine::KeyCode key, engine::Event* event) override;

    // Set by whoever opens the dialog. The two dismiss callbacks are also called when the dialog only disappears for a
    // child that it has pushed.
    Callback willShowCallback, willDismissCallback, didShowCallback, didDismissCallback;

    // Moves the two dismiss callbacks to the dialog that follows this one. Null is ignored.
    void handCallbacksTo(LMAlertBase* next);

protected:
    // The steps of showing and dismissing, for dialogs with an animation of their own:
    // `if (!canShowIn(node)) return; beginShow(); const float seconds = …; addToNode(node); endShowAfter(seconds);`
    bool canShowIn(const engine::Node* node) const;
    void beginShow();
    void fadeShadowIn(float seconds);
    void addToNode(engine::Node* node);
    void endShowAfter(float seconds);   // 0: now; the same for `endDismissAfter`
    float animateIn(Animation from);    // starts the animation, returns its seconds; so does `animateOut`
    bool canDismiss() const;
    void beginDismiss();
    float animateOut(Animation to);
    void fadeShadowOut(float seconds);
    void endDismissAfter(float seconds);

    // False if the request was ignored. If both animations are `Pop`, the next dialog waits until this one is gone.
    bool push(LMAlertBase* child, Animation out, Animation in);
    bool pop(Animation out, Animation in);

    // Closes this dialog and shows `behind`, a dialog further down the stack, unless it is null.
    void dismissAndShow(LMAlertBase* behind, Animation out, Animation in);

    // Switches the buttons on or off; during an animation, that waits for its end.
    void setMenuEnabled(bool on);

    engine::RefPtr<engine::ColorLayer> shadowLayer;
    engine::RefPtr<engine::Node> containerNode;     // holds the content; this is what moves
    engine::RefPtr<engine::Node> bgNode;            // may be null
    engine::RefPtr<engine::Menu> menu;              // in the container, z 10; off during animations
    Animation animation = Animation::None;
    bool isShowing = false;                         // on its way in
    bool isDismissing = false;                      // on its way out
    bool isPushBack = false;                        // waits behind the dialog that it pushed
    bool menuEnabledBeforeAnimation = true;

    void createContainer();                         // a new one, with the background and an empty menu

private:
    void resetContainer();
    void showAgain(engine::Node* node, Animation in);

    // Start a movement and return its duration in seconds. `side` is -1 for the left, 1 for the right.
    float popIn();
    float dropIn();
    float slideIn(float side);
    float popOut();
    float riseOut();
    float slideOut(float side);
    float getHeightAbove() const;                   // the container's y when it is just out of sight

    engine::RefPtr<LMAlertBase> parentAlert;
    std::optional<engine::Vec2> restingPosition;    // the container's place before it began to leave
    std::function<void(engine::Node*)> afterDismiss;    // shows the next dialog in the node that this one has left
};

}  // namespace lumaro2d
