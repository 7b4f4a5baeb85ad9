#pragma once

#include "ui/dialogs/AlertBase.h"

// Shows the jewels of the store's video, over the store. The player owns them already. A second video doubles them.
class VideoRewardAlert : public AlertBase {
public:
    static VideoRewardAlert* create(int jewels);
    explicit VideoRewardAlert(int jewels);

    void didShow() override;
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void closeAction(engine::Ref* sender) override;

protected:
    void build() override;

private:
    void showButtons();

    int jewels;
    bool doubled = false;

    // Children.
    engine::Node* jewelIcon = nullptr;              // invisible: the jewels fly from its position
    UISpineAnimation* box = nullptr;
    VideoButton* watchButton = nullptr;
    ScaleMenuItem *smallButton = nullptr, *bigButton = nullptr;
};
