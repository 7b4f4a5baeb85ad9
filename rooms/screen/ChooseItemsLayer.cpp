#include "rooms/screen/ChooseItemsLayer.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "engine/ui/SpriteMenuItem.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "level/scene/GuideLayer.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/BuyBuildItemAlert.h"
#include "rooms/view/BuildResManager.h"
#include "rooms/view/BuildRoomLayer.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/sound/SoundManager.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kSkinX = 192, kSkinY = 192, kSkinWidth = 394;
static const Vec2 kButtonPlace{1310, 115};

static Sprite* createPicture(const std::string& name) {
    return SpriteUtil::createWithSpriteFrameName("BuildMainLayer/ChooseItem/" + name + ".png");
}

ChooseItemsLayer* ChooseItemsLayer::create(RoomData* room, int slotID, bool isGuide) {
    return createRef<ChooseItemsLayer>(room, slotID, isGuide);
}

ChooseItemsLayer::~ChooseItemsLayer() = default;

bool ChooseItemsLayer::init(RoomData* newRoom, int slot, bool isGuide) {
    if (!Layer::init() || !newRoom || !newRoom->getRoomCfg()) return false;
    if (!newRoom->getRoomCfg()->getSlotCfgs().contains(slot)) return false;
    room = newRoom;
    slotID = slot;
    guideMode = isGuide;
    offersVideo = DataManager::sharedAppInfo()->isAdSuccessCached();
    setCascadesOpacity(true);
    setContentSize(pxSize(1335, 365));
    setPositionedByAnchor(true);
    setAnchor({0.5f, 0.5f});

    const SlotData* data = room->getSlot(slotID);
    first = !data || data->getSelectSkinID() < 1;
    if (!guideMode) selectedSkin = first ? 1 : data->getSelectSkinID();

    itemsMenu = Menu::create();
    addChild(itemsMenu);
    for (const float x : {395, 789}) {
        Sprite* clasp = createPicture("lock");
        clasp->setPosition(px(x, 190));
        addChild(clasp);
    }
    refresh(nullptr, slotID);
    if (guideMode) actionButton->setEnabled(false);
    return true;
}

BuildMainLayer* ChooseItemsLayer::getScreen() const { return dynamic_cast<BuildMainLayer*>(getParent()); }

void ChooseItemsLayer::setOriginScale(float scale) {
    originScale = scale;
    setScale(scale);
}

void ChooseItemsLayer::setEnabled(bool enabled) { itemsMenu->setEnabled(enabled); }

// Content

void ChooseItemsLayer::refresh(RoomData* newRoom, int slot) {
    if (newRoom) room = newRoom;
    slotID = slot;
    itemsMenu->removeAllChildren();
    actionButton = nullptr;
    if (!room->getRoomCfg() || !room->getRoomCfg()->getSlotCfgs().contains(slotID)) return;
    int place = 0;
    for (SkinDataLM* skin : listSkins()) addSkin(skin, place++);
    addActionButton();
}

// Styles that the player can take at once come first.
std::vector<SkinDataLM*> ChooseItemsLayer::listSkins() const {
    std::vector<SkinDataLM*> skins;
    if (const SlotData* slot = room->getSlot(slotID)) {
        for (const auto& [id, skin] : slot->getSkinDataLMs()) {
            if (id != 0) skins.push_back(skin);
        }
    }
    std::sort(skins.begin(), skins.end(), [this](const SkinDataLM* a, const SkinDataLM* b) {
        const auto rank = [this](const SkinDataLM* skin) {
            const bool atOnce = first ? skin->getSkinGetType() == kSkinFree : skin->isGet();
            return std::tuple(!atOnce, skin->getID());
        };
        return rank(a) < rank(b);
    });
    return skins;
}

void ChooseItemsLayer::addSkin(SkinDataLM* skin, int place) {
    const bool selected = skin->getID() == selectedSkin, owned = skin->isGet();
    std::string frame = "green", front = "green_front";
    if (!owned && offersVideo) {
        frame = "blue";
        front = "video_front";
    } else if (!owned && selected) {
        frame = "orange";
        front = "orange_front";
    }
    if (selected) {
        frame += "_choosed";
        front += "_light";
    }
    auto* item = SpriteMenuItem::create(createPicture(frame), nullptr, nullptr,
                                        [this](Ref* sender) { chooseAction(sender); });
    item->setPosition(px(kSkinX + kSkinWidth * static_cast<float>(place), kSkinY));
    itemsMenu->addChild(item, place == 0 ? 2 : place == 2 ? 1 : 0, skin->getID());

    const Vec2 middle = item->getContentSize().getMiddle();
    Sprite* icon = BuildResManager::sharedInstance()->getItemAvatarSprite(room->getRoomCfg(), slotID, skin->getID());
    for (Sprite* layer : {icon, createPicture(front)}) {
        if (!layer) continue;
        layer->setPosition(middle);
        item->addChild(layer);
    }
    if (!owned && !offersVideo) addPriceTag(item);
}

static LMLabelSpriteFrame* createPrice() {
    auto* price = LMLabelSpriteFrame::create(std::to_string(BuyBuildItemAlert::kPrice), "BuildMainLayer/ChooseItem/");
    price->setCharacterOffset(px(-20, 0));
    price->setAnchor({0.5f, 0.5f});
    return price;
}

void ChooseItemsLayer::addPriceTag(Node* item) {
    Sprite* jewel = createPicture("jewel_icon");
    LMLabelSpriteFrame* price = createPrice();
    const float icon = jewel->getContentSize().width, label = price->getContentSize().width;
    const float left = (item->getContentSize().width - icon - label) / 2;
    jewel->setPosition({left + icon / 2, px(108)});
    price->setPosition({left + icon + label / 2, px(108)});
    item->addChild(jewel);
    item->addChild(price);
}

void ChooseItemsLayer::addActionButton() {
    const SlotData* slot = room->getSlot(slotID);
    const SkinDataLM* skin = slot ? slot->getSkinDataLMs().at(selectedSkin) : nullptr;
    const bool owned = !skin || skin->isGet();
    const char* frame = owned ? "btn_choose" : offersVideo ? "btn_video" : "btn_buy";
    actionButton = ScaleMenuItem::create(createPicture(frame), nullptr, createPicture("btn_dark"), [=, this](Ref* sender) {
        if (owned) confirmAction(sender);
        else if (offersVideo) watchAction(sender);
        else buyAction(sender);
    });
    actionButton->setPosition(px(kButtonPlace.x, kButtonPlace.y));
    itemsMenu->addChild(actionButton);
    if (owned || offersVideo) return;
    Sprite* jewel = createPicture("jewel_button");
    jewel->setPosition(px(63, 31));
    actionButton->addChild(jewel);
    LMLabelSpriteFrame* price = createPrice();
    price->setScale(0.8f);
    price->setPosition(px(135, 31));
    actionButton->addChild(price);
}

// Buttons

void ChooseItemsLayer::chooseAction(Ref* sender) {
    if (sender) SoundManager::playButtonEffect();
    if (const auto* item = dynamic_cast<SpriteMenuItem*>(sender)) selectedSkin = item->getTag();
    BuildMainLayer* screen = getScreen();
    if (screen && guideMode) {
        guideMode = false;
        guideWaits = true;
        screen->nextGuide();
        actionButton->setEnabled(true);
    } else if (screen && sender && std::exchange(guideWaits, false)) {
        // The last step stays until the style is taken. If the tutorial ended now, the next one would open over the
        // chooser.
        const GuideLayer* guide = screen->getGuideLayer();
        if (guide && !guide->isLastStep()) screen->nextGuide();
    }
    // In the next frame, since a refresh removes the item that was tapped from its menu.
    run(Call::create([this] { refresh(room, slotID); }));
    if (previewCallback) previewCallback(slotID, selectedSkin);
}

// In the tutorial the slot is bought only now. If there are too few coins, nothing changes.
void ChooseItemsLayer::chooseSkin(int skinID) {
    if (room->buySlotUnlessOwned(slotID)) room->chooseSkin(slotID, std::max(1, skinID), false);
    MainCoinItem::notifyCoinChanged();
}

void ChooseItemsLayer::confirmAction(Ref*) {
    SoundManager::playButtonEffect();
    chooseSkin(selectedSkin);
    if (const auto closed = closedCallback) closed(slotID);
}

void ChooseItemsLayer::cancelAction(Ref*) {
    SoundManager::playButtonEffect();
    const SlotData* slot = room->getSlot(slotID);
    if (slot && slot->isEmpty()) chooseSkin(1);
    if (const auto closed = closedCallback) closed(slotID);
}

void ChooseItemsLayer::watchAction(Ref*) {
    SoundManager::playButtonEffect();
    if (const auto watch = watchCallback) watch(slotID, selectedSkin);
}

void ChooseItemsLayer::buyAction(Ref*) {
    SoundManager::playButtonEffect();
    if (const auto buy = buyCallback) buy(slotID, selectedSkin);
}

// Positions

Vec2 ChooseItemsLayer::getRestingWorldPos(const Vec2& point) const {
    const Size size = getContentSize();
    const Vec2 place = getPosition() + (point - Vec2(size.width, size.height) / 2.0f) * originScale;
    return getParent() ? getParent()->toWorld(place) : place;
}

Vec2 ChooseItemsLayer::getSkinWorldPos(int place) const {
    return getRestingWorldPos(px(kSkinX + kSkinWidth * static_cast<float>(place - 1), kSkinY));
}

Vec2 ChooseItemsLayer::getButtonWorldPos() const { return getRestingWorldPos(px(kButtonPlace.x, kButtonPlace.y)); }

// Coming and going

void ChooseItemsLayer::show(SlotCfg::FramePos framePos, const Vec2& slot) {
    if (shown) return;
    shown = true;
    setEnabled(false);
    stopActions();
    setPosition(findPlace(framePos, slot));
    setScale(0.001f);
    run(Sequence::create({Delay::create(0.1f), Ease::create(ScaleTo::create(0.2f, 1.05f * originScale), Easing::sineOut),
                          Ease::create(ScaleTo::create(0.1f, originScale), Easing::sineIn), Call::create([this] {
                              setEnabled(true);
                              BuildMainLayer* screen = getScreen();
                              if (!screen) return;
                              if (guideMode) screen->nextGuide();
                              else screen->getRoomLayer()->setRoomTouchEnabled(true);
                          })}));
}

void ChooseItemsLayer::addArrow(const Vec2& position, float rotation) {
    Sprite* arrow = ScreenUtil::addPicture(this, "BuildMainLayer/slot_arrow.png", position);
    arrow->setRotation(rotation);
}

// The chooser stands above the slot, below it near the top of the window, or where the slot's configuration says. It
// stays inside the window. High up it also keeps clear of the buttons along the edges and of the jewel counter. The
// arrow still points at the slot.
Vec2 ChooseItemsLayer::findPlace(SlotCfg::FramePos framePos, const Vec2& slot) {
    const float s = DeviceUtil::getBuildRoomLayerScale();
    const Size size = getContentSize(), window = Director::getWindowSize();
    if (framePos == SlotCfg::kFrameLeft) {
        addArrow({size.width + px(210), size.height / 2}, -90);
        return slot - Vec2((size.width / 2 + px(260)) * s, 0);
    }
    if (framePos == SlotCfg::kFrameRight) {
        addArrow({px(-50), size.height / 2}, 90);
        return slot + Vec2((size.width / 2 + px(50)) * s, 0);
    }

    const bool isHigh = slot.y + px(500) * s > window.height;
    const bool below = framePos == SlotCfg::kFrameBelow || (framePos != SlotCfg::kFrameAbove && isHigh);
    const float y = slot.y + px(below ? -292 : 282) * s;

    const float half = px(760) * s, column = px(380) * s;
    const float safeLeft = SafeEdgeUtil::getSafeLeftEdge(), safeRight = window.width - SafeEdgeUtil::getSafeRightEdge();
    const bool meetsButtons = y + size.height / 2 * s > window.height;
    float x = slot.x;
    if (meetsButtons && x - half < safeLeft + column) x = safeLeft + column + half;
    else if (meetsButtons && x + half > safeRight - column) x = safeRight - column - half;
    else if (x + half > safeRight) x = safeRight - half;
    else if (x - half < safeLeft) x = safeLeft + half;

    // `jewels` is the right end of the jewel counter.
    const float pad = DeviceUtil::getMainButtonScaleForPad(), jewels = safeLeft + px(530) * pad;
    if (y + size.height / 2 * s > window.height - px(180) * pad) x = std::max(x, jewels + size.width / 2 * s);
    addArrow({size.width / 2 - (x - slot.x) / s, below ? px(424) : px(-45)}, below ? 180 : 0);
    return {x, y};
}

void ChooseItemsLayer::hide() {
    if (!shown) return;
    shown = false;
    setEnabled(false);
    stopActions();
    auto* vanish = Together::create({FadeTo::create(0.1f, 0), ScaleTo::create(0.1f, 0.8f * originScale)});
    run(Sequence::create({ScaleTo::create(0.2f, 1.1f * originScale), vanish, Call::create([this] {
                              BuildMainLayer* screen = getScreen();
                              if (screen && !first) screen->setButtonEnabled(true);
                          }),
                          RemoveSelf::create()}));
}
