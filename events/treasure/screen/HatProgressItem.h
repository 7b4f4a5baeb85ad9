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

// How far the medals have come to the next hat, which stands small at the end of the bar. It shows what the record has
// shown before and follows when it is told to.
class HatProgressItem : public engine::Node {
public:
    static HatProgressItem* create();
    HatProgressItem();
    ~HatProgressItem() override;
    bool init() override;

    virtual void doUpdateProgress(const std::function<void()>& done);       // to the medals that the player has
    void playProgressCompleteAnim();                        // the hat has grown
    void dismiss(const std::function<void()>& done);

    void showHatJewel();                                    // what the next hat is worth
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
