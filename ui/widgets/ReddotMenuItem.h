#pragma once

#include <string>

#include "ui/toolkit/LMSpriteFrameLoader.h"
#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class Sprite;
}
class UISpineAnimation;

// A button with a badge in its corner that says that something new waits behind it. The badge shows at first.
class ReddotMenuItem : public ScaleMenuItem {
public:
    enum class ReddotType : int {
        Picture = 1,                    // a red dot
        Animated = 2,                   // a moving dot with a text: "t" shows "!", a number itself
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
