#pragma once

#include <functional>
#include <string>

#include "ui/widgets/ScaleMenuItem.h"

class AutoLocalizeLabel;
class UISpineAnimation;

// The blue button with which the player watches a rewarded video. Until a video has been loaded, the button is grey
// and can't be pressed. `AlertBase::watchVideo` locks the dialog while the video plays.
class VideoButton : public ScaleMenuItem {
public:
    // `content` is a text, or a row of icon and text; null if the caller adds its own parts to `getNormalPicture`.
    // `loading` is shown on the grey button in place of it. `small` is for two buttons side by side.
    static VideoButton* create(engine::Node* content, engine::Node* loading, bool small, const Callback& callback);

    // For `loading`: a circle, which turns, and the word "Loading".
    static engine::Node* createLoadingRow(const std::string& circleFrame, bool circleFirst = true);

    using ScaleMenuItem::init;
    bool init(engine::Node* content, engine::Node* loading, bool small, const Callback& callback);

    void setVideosLeft(int count);                  // the number on the badge; 0, the default: no badge

    // The function returns the seconds until the player may watch the next video. While they are above 0, the grey
    // button counts them down.
    void setWaitingTime(const std::function<double()>& seconds);

    void refresh();                                 // runs by itself twice a second

    void onEnter() override;

private:
    // On the grey plate.
    engine::Node* loadingSign = nullptr;
    AutoLocalizeLabel* timeLabel = nullptr;

    UISpineAnimation* badge = nullptr;              // null until first needed
    int videosLeft = 0;
    std::function<double()> waitingTime;
};
