#pragma once

#include <functional>
#include <string>

#include "engine/sprites/Sprite.h"

namespace engine {
class Menu;
}
class AutoLocalizeLabel;
class RoomData;
class RoundEndProgress;
class ScaleMenuItem;

// A bar that shows how many of the room's slots (places for furniture) have been bought, with a small gift on the way
// and a big gift at the end. The gifts can't be pressed until `setGiftsEnabled` is called.
class RoomProgressBar : public engine::Sprite {
public:
    struct Layout {
        std::string frame;
        engine::Vec2 fill;              // the middle of the filling, seen from the middle of the left edge
        engine::Vec2 bigGift;           // the middle of the big gift, from the same point
        float claimedShift = 0;         // moves the mark that replaces the big gift once it was claimed; for `px`
    };
    using GiftCallback = std::function<void(bool big)>;

    static RoomProgressBar* create(const Layout& layout, RoomData* room, const GiftCallback& callback);

    using engine::Sprite::init;
    bool init(const Layout& layout, RoomData* room, const GiftCallback& callback);

    void refresh(RoomData* room, bool animated);
    void setGiftsEnabled(bool enabled);

    ScaleMenuItem* getGift(bool big) const { return big ? bigGift : smallGift; }
    engine::Vec2 getFillEndInWorld() const;

private:
    engine::Vec2 fromLeftMiddle(const engine::Vec2& offset) const;
    ScaleMenuItem* addGift(const std::string& frame, const engine::Vec2& place, bool big, const GiftCallback& callback);
    float getFillWidth(int bought, int slots, int smallReward) const;

    // Children.
    RoundEndProgress* fill = nullptr;               // null without its picture
    AutoLocalizeLabel* count = nullptr;
    engine::Menu* gifts = nullptr;
    ScaleMenuItem *bigGift = nullptr, *smallGift = nullptr;
    engine::Sprite *bigClaimed = nullptr, *smallClaimed = nullptr;
};
