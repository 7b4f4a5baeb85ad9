#pragma once

#include <functional>

#include "ui/widgets/ScaleMenuItem.h"

class AutoLocalizeLabel;
class UISpineAnimation;

// The blue button of a dialog that pays for a rewarded video. It looks for a video by itself: until one has been loaded
// it is a grey plate with a turning circle. `AlertBase::watchVideo` locks the dialog while the video plays.
class VideoButton : public ScaleMenuItem {
public:
    // `content` is what the button says, a text or a row. Two buttons side by side are `small`.
    static VideoButton* create(engine::Node* content, bool small, const Callback& callback);

    using ScaleMenuItem::init;
    bool init(engine::Node* content, bool small, const Callback& callback);

    void setVideosLeft(int count);                  // shown on a badge; at 0, as at first, there is none

    // The function gives the seconds until there are videos again. While they are above 0, the grey plate shows them.
    void setWaitingTime(const std::function<double()>& seconds);

    void refresh();                                 // runs by itself twice a second

    void onEnter() override;

private:
    // On the grey plate.
    engine::Node* loadingSign = nullptr;
    engine::Node* circle = nullptr;
    AutoLocalizeLabel* timeLabel = nullptr;

    UISpineAnimation* badge = nullptr;              // null until first needed
    int videosLeft = 0;
    std::function<double()> waitingTime;
};
