#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMSpriteFrameLoader;
}
class UISpineAnimation;

// A button with a badge in its corner that says that something new waits behind it. The badge shows at first.
class ReddotMenuItem : public ScaleMenuItem {
public:
    enum class ReddotType : int {
        Picture = 1,                    // a red dot
        Animated = 2,                   // with a short text, "t" or a count
    };

    static ReddotMenuItem* create(engine::Sprite* normal, engine::Sprite* selected, ReddotType type,
                                  const Callback& callback, bool idle = false);
    static ReddotMenuItem* create(engine::Sprite* normal, engine::Sprite* selected, engine::Sprite* disabled,
                                  ReddotType type, const Callback& callback, bool idle = false);

    ReddotMenuItem();
    ~ReddotMenuItem() override;

    using ScaleMenuItem::init;
    virtual bool init(engine::Sprite* normal, engine::Sprite* selected, ReddotType type, const Callback& callback,
                      bool idle);
    virtual bool init(engine::Sprite* normal, engine::Sprite* selected, engine::Sprite* disabled, ReddotType type,
                      const Callback& callback, bool idle);

    void setReddotVisiable(bool visible, const std::string& text);
    void setReddotPos(const engine::Vec2& position);
    void setReddotScale(float scale);

private:
    engine::Node* getBadge() const;

    engine::RefPtr<lumaro2d::LMSpriteFrameLoader> frameLoader;
    engine::RefPtr<engine::Sprite> pictureBadge;            // one of these two
    engine::RefPtr<UISpineAnimation> animatedBadge;
    std::string badgeText;
};
