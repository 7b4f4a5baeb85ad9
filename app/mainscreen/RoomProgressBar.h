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

// How far a room is furnished: the slots that were bought out of all, with a small gift on the way and a big one at the
// end. Nothing can be pressed until the gifts are enabled.
class RoomProgressBar : public engine::Sprite {
public:
    struct Layout {
        std::string frame;
        engine::Vec2 fill;              // the middle of the filling, seen from the middle of the left edge
        engine::Vec2 bigGift;           // likewise
        float claimedShift = 0;         // moves the big gift's mark once it was claimed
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
