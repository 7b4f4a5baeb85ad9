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

// A bar that shows how far the medals have come to the next hat, which stands small at its end. It begins with the
// count that was shown last; `doUpdateProgress` brings it up to date.
class HatProgressItem : public engine::Node {
public:
    static HatProgressItem* create();
    HatProgressItem();
    ~HatProgressItem() override;
    bool init() override;

    virtual void doUpdateProgress(const std::function<void()>& done);       // moves it to the present medals
    void playProgressCompleteAnim();                        // the hat has grown
    void dismiss(const std::function<void()>& done);

    void showHatJewel();                                    // shows what the next hat is worth
    void hideHatJewel();

private:
    void showHatIdle();
    void playHatUpgradeAnim();
    void hatAction();

    engine::ProgressTimer* progressBar = nullptr;           // children
    AutoLocalizeLabel* countLabel = nullptr;
    UISpineAnimation* smallHat = nullptr;
    ScaleMenuItem* smallHatButton = nullptr;
    engine::RefPtr<engine::Node> tip;                       // null while it doesn't show
    bool isDismissing = false;
};
