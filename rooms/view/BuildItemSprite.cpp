#include "rooms/view/BuildItemSprite.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/view/BuildResManager.h"

using namespace engine;

namespace {
constexpr int kBlinkTag = 210129;

void startBlinking(Node* node) {
    node->setColor(kGrey);
    node->run(Forever::create(Sequence::create({TintTo::create(1, kWhite), TintTo::create(1, kGrey)})))->setTag(kBlinkTag);
}

void stopBlinking(Node* node) {
    node->stopAction(kBlinkTag);
    node->setColor(kWhite);
}

TimedAction* easeMove(float seconds, const Vec2& place) {
    return Ease::create(MoveTo::create(seconds, place), Easing::sineOut);
}

TimedAction* easeScale(float seconds, float scale) {
    return Ease::create(ScaleTo::create(seconds, scale), Easing::sineOut);
}

TimedAction* easeFadeIn(float seconds) { return Ease::create(FadeTo::create(seconds, 255), Easing::sineOut); }

TimedAction* moveAndTurn(float seconds, const Vec2& place, float degrees) {
    return Together::create({MoveTo::create(seconds, place), RotateBy::create(seconds, degrees)});
}
}  // namespace

BuildItemSprite::~BuildItemSprite() = default;

BuildItemSprite* BuildItemSprite::create(RoomData* room, int slotID, int skinID, int itemID) {
    return createRef<BuildItemSprite>(room, slotID, skinID, itemID);
}

bool BuildItemSprite::init(RoomData* newRoom, int slot, int skin, int item) {
    if (!Node::init() || !newRoom) return false;
    room = newRoom;
    slotID = slot;
    skinID = skin;
    itemID = item;
    const SkinCfg* cfg = findSkin(skinID);
    if (!cfg) return false;

    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setCascadesColor(true);
    content = Node::create();
    content->setAnchor({0.5f, 0.5f});
    content->setCascadesOpacity(true);
    content->setCascadesColor(true);
    addChild(content);
    if (!showPicture(skinID, cfg->getSkinItem(itemID))) return false;
    if (itemID == SkinItemCfg::kMajorItemID) createShadowItems(cfg, true);
    return true;
}

SkinCfg* BuildItemSprite::findSkin(int skin) const {
    const RoomCfg* cfg = room->getRoomCfg();
    const SlotCfg* slot = cfg ? cfg->getSlotCfgs().at(slotID) : nullptr;
    return slot ? slot->getSkinCfgs().at(skin) : nullptr;
}

// Styles may share a picture.
bool BuildItemSprite::showPicture(int skin, const SkinItemCfg* item) {
    if (!item) return false;
    const int source = item->getShareSkinResID() >= 1 ? item->getShareSkinResID() : skin;
    Sprite* next = BuildResManager::sharedInstance()->getItemSprite(room->getRoomCfg(), slotID, source, item->getID());
    if (!next) return false;

    if (picture) picture->removeFromParent();
    picture = next;
    content->addChild(picture);
    const Size size = picture->getContentSize();
    const Vec2 centre = size.getMiddle();
    setContentSize(size);
    content->setContentSize(size);
    content->setPosition(centre);
    picture->setPosition(centre);
    return true;
}

// Shadow items

bool BuildItemSprite::shouldShow(const RoomData* room, const SkinItemCfg* item) {
    const SlotData* hides = item->getShowBeforeSlotID() > 0 ? room->getSlot(item->getShowBeforeSlotID()) : nullptr;
    const SlotData* shows = item->getShowAfterSlotID() > 0 ? room->getSlot(item->getShowAfterSlotID()) : nullptr;
    return !(hides && !hides->isEmpty()) && !(shows && shows->isEmpty());
}

void BuildItemSprite::createShadowItems(const SkinCfg* skin, bool followsOtherSlots) {
    for (const auto& [id, item] : skin->getSkinItemCfgs()) {
        const bool isMajor = id == SkinItemCfg::kMajorItemID;
        BuildItemSprite* shadow = isMajor ? nullptr : create(room, slotID, skin->getID(), id);
        if (!shadow) continue;
        shadow->setZOrder(item->getZOrder());
        shadow->setPosition(item->getPosition());
        shadow->setTag(slotID);
        if (followsOtherSlots) shadow->setVisible(shouldShow(room, item));
        shadowItems.set(id, shadow);
    }
}

void BuildItemSprite::removeShadowItems() {
    for (const auto& entry : shadowItems) entry.second->removeFromParent();
    shadowItems.clear();
}

void BuildItemSprite::addShadowItemsToParent() {
    if (!getParent()) return;
    for (const auto& entry : shadowItems) getParent()->addChild(entry.second);
}

void BuildItemSprite::removeFromParent() {
    for (const auto& entry : shadowItems) entry.second->removeFromParent();
    Node::removeFromParent();
}

// Other styles

void BuildItemSprite::showAnotherTemp(int skin) {
    const SkinCfg* cfg = findSkin(skin);
    const SkinItemCfg* major = cfg ? cfg->getMajorSkinItem() : nullptr;
    if (!major) return;
    stopHighLight();
    showPicture(skin, major);
    removeShadowItems();
    createShadowItems(cfg, false);
    addShadowItemsToParent();
    setPosition(major->getPosition());
}

void BuildItemSprite::reload() {
    if (const SlotData* slot = room->getSlot(slotID)) skinID = slot->getSelectSkinID();
    const SkinCfg* cfg = findSkin(skinID);
    if (!cfg || !cfg->getSkinItem(itemID)) return;
    stopHighLight();
    showPicture(skinID, cfg->getSkinItem(itemID));
    removeShadowItems();
    if (itemID != SkinItemCfg::kMajorItemID) return;
    createShadowItems(cfg, true);
    addShadowItemsToParent();
}

// Animations for new furniture

float BuildItemSprite::playFinishAni() {
    const SkinCfg* cfg = findSkin(skinID);
    const SkinItemCfg* item = cfg ? cfg->getSkinItem(itemID) : nullptr;
    if (falling || !getParent() || !item) return 0;
    const float delay = item->getFinishAniDelay();
    switch (item->getFinishAniType()) {
        case SkinItemCfg::kAniJump: return playJumpAnimation(delay);
        case SkinItemCfg::kAniScale: return playScaleAnimation(delay);
        case SkinItemCfg::kAniDrop: return playDropAnimation(delay);
        case SkinItemCfg::kAniSwing: return playSwingAnimation(delay);
        case SkinItemCfg::kAniGrow: return playGrowAnimation(delay);
        case SkinItemCfg::kAniNone: break;
    }
    return 0;
}

void BuildItemSprite::land() { falling = false; }

float BuildItemSprite::playJumpAnimation(float delay) {
    const Vec2 place = getPosition();
    const Vec2 leap(0, std::min(px(180) / 1.5f, getContentSize().height / 2));
    falling = true;
    setOpacity(0);
    setScaleX(1.2f);
    setScaleY(1);
    setPosition(place - leap);
    run(Sequence::create(
        {Delay::create(delay),
         Together::create({MoveTo::create(0.1f, place + leap), ScaleTo::create(0.1f, 1.1f, 0.8f), FadeTo::create(0.1f, 255)}),
         Together::create({MoveTo::create(0.1f, place), ScaleTo::create(0.1f, 0.9f, 1.1f)}),
         ScaleTo::create(0.06f, 1.05f, 0.9f), ScaleTo::create(0.1f, 0.96f, 1.03f), ScaleTo::create(0.2f, 1.01f, 0.98f),
         ScaleTo::create(0.2f, 1), Call::create([this] { land(); })}));
    return delay + 0.8f;
}

float BuildItemSprite::playScaleAnimation(float delay) {
    falling = true;
    setOpacity(0);
    setScale(0.001f);
    run(Sequence::create({Delay::create(delay), easeFadeIn(0.16f)}));
    run(Sequence::create({Delay::create(delay), easeScale(0.156f, 1.06f), easeScale(0.13f, 0.96f),
                          easeScale(0.13f, 1.02f), easeScale(0.2f, 1), Call::create([this] { land(); })}));
    return delay + 0.52f;
}

float BuildItemSprite::playSwingAnimation(float delay) {
    const Vec2 place = getPosition(), high = place + px(0, 18) / 1.5f, low = place + px(0, 6) / 1.5f;
    falling = true;
    setOpacity(0);
    setScale(0.001f);
    setPosition(place + px(0, 120) / 1.5f);
    run(Sequence::create({Delay::create(delay),
                          Together::create({ScaleTo::create(0.16f, 1), FadeTo::create(0.16f, 255)}),
                          MoveTo::create(0.17f, place), moveAndTurn(0.1f, high, 5), moveAndTurn(0.13f, place, -5),
                          moveAndTurn(0.1f, low, -3), moveAndTurn(0.1f, place, 3), MoveTo::create(0.13f, low),
                          MoveTo::create(0.07f, place), Call::create([this] { land(); })}));
    return delay + 0.9f;
}

float BuildItemSprite::playDropAnimation(float delay) {
    const Vec2 place = getPosition();
    falling = false;
    setOpacity(0);
    setScale(0.001f);
    run(Sequence::create(
        {Delay::create(delay),
         Together::create({easeMove(0.16f, place + px(0, 75)), easeScale(0.16f, 1), easeFadeIn(0.16f)}),
         easeMove(0.17f, place), easeMove(0.1f, place + px(0, 15)), easeMove(0.1f, place),
         Call::create([this] { land(); })}));
    return delay + 0.55f;
}

float BuildItemSprite::playGrowAnimation(float delay) {
    setOpacity(0);
    setScaleX(0.8f);
    setScaleY(0.3f);
    run(Sequence::create({Delay::create(delay),
                          Together::create({ScaleTo::create(0.13f, 0.95f, 1.1f), FadeTo::create(0.13f, 255)}),
                          ScaleTo::create(0.13f, 1.05f, 0.95f), ScaleTo::create(0.2f, 0.98f, 1.02f),
                          ScaleTo::create(0.2f, 1), Call::create([this] { land(); })}));
    return delay + 0.66f;
}

// Blinking

void BuildItemSprite::startHighLight(int skin) {
    if (highLight) return;
    highLight = true;
    startBlinking(this);
    const SkinCfg* cfg = findSkin(skin);
    if (!cfg || !cfg->getSkinItem(SkinItemCfg::kMajorItemID + 1)) return;
    for (const auto& entry : shadowItems) startBlinking(entry.second);
}

void BuildItemSprite::stopHighLight() {
    if (!highLight) return;
    highLight = false;
    stopBlinking(this);
    for (const auto& entry : shadowItems) stopBlinking(entry.second);
}
