#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMEvent;
class LMLabelSpriteFrame;
}
class ShineSprite;
class UISpineAnimation;

// A counter along the top of screens and dialogs: a button with an icon and a number. If the player can get more, it
// has a plus badge, and a second badge while a rewarded video is offered for it.
class CounterItem : public ScaleMenuItem {
public:
    CounterItem();
    ~CounterItem() override;

    virtual void refresh() = 0;                     // shows what the player has now

    // Slide the counter from where it is to `position`, or out of the window above it.
    void slideIn(const engine::Vec2& position);
    void slideOut(const engine::Vec2& position, float scale);

    void showVideoReminder();
    void hiddenVideoReminder();
    bool isDisplayVideoRemind() const { return remindsOfVideo; }

    void onEnter() override;
    void onExit() override;                         // removes the event listeners that subclasses add

protected:
    bool initWithBackground(const std::string& frame, const Callback& callback);
    void addPart(engine::Node* part, const engine::Vec2& position, int z);
    lumaro2d::LMLabelSpriteFrame* addDigits(const std::string& text, const std::string& prefix,
                                            const engine::Vec2& position, int z);
    static ShineSprite* createIcon(const std::string& frame);
    static void fit(lumaro2d::LMLabelSpriteFrame* digits, float maxWidth);     // scales them down if needed, never up

    // Adds the plus badge. From now on the counter looks for a rewarded video, twice a second while it is in the scene.
    void addPlus(const engine::Vec2& position, int z);
    virtual bool shouldRemindOfVideo() { return false; }

    engine::Vec2 getWorldPosition(const engine::Node* part) const;         // (0, 0) for null

private:
    void slide(engine::TimedAction* move);
    void checkVideoReminder();

    bool hasPlus = false;
    engine::RefPtr<UISpineAnimation> videoReminder; // null until first shown
    bool remindsOfVideo = false;
};
