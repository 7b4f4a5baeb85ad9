#include "app/mainscreen/RoomProgressBar.h"

#include <algorithm>

#include "app/buttons/CaptionButton.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/progress/RoomData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/RoundEndProgress.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static constexpr float kLength = 802;               // from the start of the filling to the middle of the big gift

static float getShare(int part, int all) { return all > 0 ? static_cast<float>(part) / static_cast<float>(all) : 0; }

RoomProgressBar* RoomProgressBar::create(const Layout& layout, RoomData* room, const GiftCallback& callback) {
    return createRef<RoomProgressBar>(layout, room, callback);
}

bool RoomProgressBar::init(const Layout& layout, RoomData* room, const GiftCallback& callback) {
    SpriteFrame* frame = SpriteFrameCache::getFrame(layout.frame);
    if (!(frame ? initWithSpriteFrame(frame) : Sprite::init())) return false;
    setCascadesOpacity(true);
    if ((fill = RoundEndProgress::create("BuildMainLayer/progress.png", {px(36, 78), pxSize(794, 0)}))) {
        fill->setPosition(fromLeftMiddle(layout.fill));
        addChild(fill);
    }
    count = ScreenUtil::createNumber("15/20", 60, TextLook{kPlateText});
    count->setPosition(fromLeftMiddle(px(1165, 0)));
    addChild(count);

    gifts = Menu::create();
    addChild(gifts, 10);
    const RoomCfg* cfg = room ? room->getRoomCfg() : nullptr;
    const int slots = cfg ? cfg->getNoConstantSlotCount() : 0;
    const float back = px(kLength) * getShare(slots - (cfg ? cfg->getSmallRewardSlot() : 0), slots);
    const Vec2 big = fromLeftMiddle(layout.bigGift), small = big - Vec2(back, 0);
    bigClaimed = ScreenUtil::addPicture(this, "BuildMainLayer/gift_big_claimed.png", big + px(layout.claimedShift, 0));
    smallClaimed = ScreenUtil::addPicture(this, "BuildMainLayer/gift_claimed.png", small);
    bigGift = addGift("BuildMainLayer/gift_big.png", big, true, callback);
    smallGift = addGift("BuildMainLayer/gift.png", small, false, callback);
    setGiftsEnabled(false);
    return true;
}

Vec2 RoomProgressBar::fromLeftMiddle(const Vec2& offset) const { return offset + Vec2(0, getContentSize().height / 2); }

ScaleMenuItem* RoomProgressBar::addGift(const std::string& frame, const Vec2& place, bool big,
                                        const GiftCallback& callback) {
    const auto press = [big, callback](Ref*) {
        SoundManager::playButtonEffect();
        callback(big);
    };
    ScaleMenuItem* gift = ScreenUtil::createButton(frame, nullptr, press);
    gift->setPosition(place);
    gifts->addChild(gift);
    return gift;
}

void RoomProgressBar::setGiftsEnabled(bool enabled) { gifts->setEnabled(enabled); }

void RoomProgressBar::refresh(RoomData* room, bool animated) {
    const RoomCfg* cfg = room ? room->getRoomCfg() : nullptr;
    if (!cfg) return;
    const int slots = cfg->getNoConstantSlotCount(), smallReward = cfg->getSmallRewardSlot();
    const int bought = std::min(room->getCurrentBuyedSlot(true), slots);
    count->setString(std::to_string(bought) + "/" + std::to_string(slots));

    if (fill && slots > 0) {
        const Size size(getFillWidth(bought, slots, smallReward), fill->getContentSize().height);
        Node* content = fill->getContentProgress();
        content->stopActions();
        if (animated) content->run(ResizeTo::create(0.5f, size));
        else content->setContentSize(size);
    }
    const bool hasBig = room->isRewardClaimed(slots), hasSmall = room->isRewardClaimed(smallReward);
    bigGift->setVisible(!hasBig);
    bigClaimed->setVisible(hasBig);
    smallGift->setVisible(!hasSmall);
    smallClaimed->setVisible(hasSmall);
}

// So that no gift hides its end, the filling stops before the small gift, jumps to the other side of that gift when it
// is earned, and stops before the big gift until all slots are bought.
float RoomProgressBar::getFillWidth(int bought, int slots, int smallReward) const {
    if (bought >= slots) return fill->getContentSize().width;
    const float small = px(kLength) * getShare(smallReward, slots);
    const float half = smallGift->getContentSize().width / 2, halfBig = bigGift->getContentSize().width / 2;
    if (bought < smallReward) return (small - half) * getShare(bought, smallReward - 1);
    const float rest = px(kLength) - small - half - halfBig;
    return small + half + rest * getShare(bought - smallReward, slots - smallReward - 1);
}

Vec2 RoomProgressBar::getFillEndInWorld() const {
    const float width = fill ? fill->getContentProgress()->getContentSize().width : 0;
    return toWorld(fromLeftMiddle({px(232) + width, px(-3)}));
}
