#pragma once

#include <functional>
#include <string>

#include "engine/scene/Transition.h"

namespace engine {
class Sprite;
class TimedAction;
}
class UISpineAnimation;

enum class LoadingCloudType : int {
    EnterLevel = 1,                     // with a moving hint
    LeaveLevel = 2,                     // also used after a story scene
    Screw = 3,
};

// The transition into a level and back: a picture covers the old screen, the next one is built, and the picture fades.
class LoadingCloud : public engine::Transition {
public:
    using Builder = std::function<engine::Node*()>;

    // The builder creates the root node of the next screen. It is called once, while the picture covers the window.
    // Without a builder the next screen is empty.
    static LoadingCloud* create(LoadingCloudType type, Builder builder);
    bool initWithCloud(LoadingCloudType type, Builder builder);

    void onEnter() override;
    void update(float dt) override;

private:
    void createCover();
    void createLabel(float delay);
    void coverWithHint();
    void coverWithPicture(const std::string& file);
    void playHint();
    engine::TimedAction* createScreenChange();
    void leave();

    LoadingCloudType type = LoadingCloudType::EnterLevel;
    Builder builder;
    engine::Sprite* cover = nullptr;                // a child; the hint is a child of the cover
    UISpineAnimation* hint = nullptr;               // null without its files
    std::string hintClip;                           // the clip that shows the hint; empty if none plays
    bool isReadyToLeave = false;                    // the next screen has been built, so the cover can fade out
};
