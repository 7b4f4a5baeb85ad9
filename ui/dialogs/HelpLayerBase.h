#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "ui/animation/UISpineRes.h"
#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class ColorLayer;
}
class AutoLocalizeLabel;

// An overlay that explains something with an animated figure and texts that appear one after another, over a dark
// layer. A dialog creates it when its help button is first pressed, and calls `show` at each press. A tap or the back
// key hides the overlay.
class HelpLayerBase : public lumaro2d::LMLayerBase {
public:
    ~HelpLayerBase() override;
    bool init() override;

    // `show` and `dismiss` do nothing while the overlay is on its way in or out.
    virtual void show();
    virtual void dismiss();
    virtual void didShow();
    virtual void didDismiss();

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

protected:
    HelpLayerBase();

    // Fills the container. Places are measured from the middle of the window, delays from the beginning of `show`.
    // `fromTop` is the distance of the title from the window's upper edge, `height` that of the hint from the lower.
    virtual void build() = 0;
    void addTitle(const std::string& key, const TextSizes& sizes, float fromTop, const TextLook& look = kHeadingLook);
    void addFigure(UISpineFileID file, const std::string& clip, const engine::Vec2& position);
    AutoLocalizeLabel* addCaption(const std::string& key, const TextSizes& sizes, const engine::Vec2& position,
                                  float delay, const TextBounds& bounds = {});
    void addGrowingCaption(const std::string& key, const TextSizes& sizes, const engine::Vec2& position, float delay,
                           const TextBounds& bounds = {});
    void addTapHint(float size, float height, float delay = 0.8f);

    // "Level completed", tilted. It needs an entrance, such as `popUp`.
    AutoLocalizeLabel* addLevelBadge(const engine::Vec2& position, float size = 87);
    void popUp(engine::Node* badge, float delay = 0);

    // Adds a function that each `show` calls, to start another movement.
    void addEntrance(const std::function<void()>& start) { entrances.push_back(start); }

    virtual void playExit();                        // makes the container disappear within 0.4 seconds

    engine::RefPtr<engine::ColorLayer> maskLayer;
    engine::RefPtr<engine::Node> containerNode;
    float containerScale = 1;

    // Below 1 in narrow windows: the figure and the badge are smaller, and the captions of `addCaption` are closer
    // together. Letters of captions keep their size.
    float figureScale;

    float showingTime = 1;                          // seconds until a tap may close it
    bool isShowing = false;                         // on its way in
    bool isDismissing = false;                      // on its way out

private:
    AutoLocalizeLabel* tapLabel = nullptr;          // a child
    std::vector<std::function<void()>> entrances;
    std::vector<UISpineFileID> figures;             // unloaded in the destructor
};
