#pragma once

#include <string>

#include "ui/toolkit/LMSpriteFrameLoader.h"
#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class Sprite;
}
class UISpineAnimation;

// A button with a badge in its corner (the "red dot"), which tells the player that there is something new behind the
// button. The badge is visible by default.
class ReddotMenuItem : public ScaleMenuItem {
public:
    enum class ReddotType : int {
        Picture = 1,                    // a red dot
        Animated = 2,                   // an animated dot with a text: "t" shows "!", "3" shows "3"
    };

    static ReddotMenuItem* create(engine::Sprite* normal, engine::Sprite* selected, ReddotType type,
                                  const Callback& callback, bool idle = false);
    static ReddotMenuItem* create(engine::Sprite* normal, engine::Sprite* selected, engine::Sprite* disabled,
                                  ReddotType type, const Callback& callback, bool idle = false);

    using ScaleMenuItem::init;
    virtual bool init(engine::Sprite* normal, engine::Sprite* selected, ReddotType type, const Callback& callback,
                      bool idle);
    virtual bool init(engine::Sprite* normal, engine::Sprite* selected, engine::Sprite* disabled, ReddotType type,
                      const Callback& callback, bool idle);

    void setReddotVisiable(bool visible, const std::string& text);
    void setReddotPos(const engine::Vec2& position);
    void setReddotScale(float scale);

private:
    lumaro2d::LMSpriteFrameLoader frameLoader;
    engine::Node* badge = nullptr;                          // a child; null when its files are missing
    UISpineAnimation* animatedBadge = nullptr;              // the same node when it is `Animated`, else null
    std::string badgeText;
};
