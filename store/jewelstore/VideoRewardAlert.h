#pragma once

#include "ui/dialogs/AlertBase.h"

// The jewels of the store's video, shown over the store. The player has them already, and may double them by a second
// video.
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
    engine::Node* jewelIcon = nullptr;              // unseen: where the jewels fly from
    UISpineAnimation* box = nullptr;
    VideoButton* watchButton = nullptr;
    ScaleMenuItem *smallButton = nullptr, *bigButton = nullptr;
};
