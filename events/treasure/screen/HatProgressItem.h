#pragma once

#include <functional>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class ProgressTimer;
}
class AutoLocalizeLabel;
class ScaleMenuItem;
class UISpineAnimation;

// A bar with the medals for the next magic hat, and a small picture of that hat at its end. It starts with the count
// that was shown last. `doUpdateProgress` moves it to the present count.
class HatProgressItem : public engine::Node {
public:
    static HatProgressItem* create();
    HatProgressItem();
    ~HatProgressItem() override;
    bool init() override;

    virtual void doUpdateProgress(const std::function<void()>& done);
    void playProgressCompleteAnim();                        // plays when the hat has grown
    void dismiss(const std::function<void()>& done);

    void showHatJewel();                                    // shows what the next hat is worth
    void hideHatJewel();

private:
    void showHatIdle();
    void playHatUpgradeAnim();
    void hatAction();

    // Children.
    engine::ProgressTimer* progressBar = nullptr;
    AutoLocalizeLabel* countLabel = nullptr;
    UISpineAnimation* smallHat = nullptr;
    ScaleMenuItem* smallHatButton = nullptr;
    engine::RefPtr<engine::Node> tip;                       // null while it doesn't show
    bool isDismissing = false;
};
