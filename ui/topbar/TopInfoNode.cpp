#include "ui/topbar/TopInfoNode.h"

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// A glint on the jewel, every few seconds.
Sprite* createSparkle() {
    Sprite* sparkle = SpriteUtil::createWithSpriteFrameName("TopInfoNode/bling.png");
    sparkle->setPosition(px(40, 100));
    sparkle->setOpacity(0);
    sparkle->run(Forever::create(RotateBy::create(3, 180)));
    auto* flash = Sequence::create({Delay::create(3.5f), FadeTo::create(0.7f, 255), FadeTo::create(0.7f, 0)});
    sparkle->run(Forever::create(flash));
    return sparkle;
}
}  // namespace

TopInfoNode* TopInfoNode::create(const Callback& jewelCallback, const Callback& livesCallback,
                                 const Callback& coinCallback) {
    return createRef<TopInfoNode>(jewelCallback, livesCallback, coinCallback);
}

TopInfoNode::TopInfoNode() = default;

TopInfoNode::~TopInfoNode() = default;

bool TopInfoNode::init(const Callback& onJewels, const Callback& onLives, const Callback& onCoins) {
    if (!Node::init()) return false;
    jewelCallback = onJewels;
    livesCallback = onLives;
    coinCallback = onCoins;
    refresh();
    return true;
}

void TopInfoNode::refresh() {
    removeAllChildren();
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    itemStartX = px(305) * scale;
    itemSpacing = px(488) * scale;
    itemTopOffset = px(103) * scale;
    coinRightOffset = px(415) * scale;

    menu = Menu::create();
    addChild(menu);
    jewelItem = MainJewelItem::create(jewelCallback, false);
    jewelItem->addChild(createSparkle(), 10);
    coinItem = MainCoinItem::create(coinCallback);
    livesItem = MainLivesItem::create(livesCallback, false);
    for (const auto& [counter, position] : getCounters()) {
        counter->setPosition(position);
        menu->addChild(counter);
    }
    if (!isShown) putAboveWindow();
    hideUnusedCounters();
}

std::vector<std::pair<CounterItem*, Vec2>> TopInfoNode::getCounters() const {
    return {{jewelItem, getJewelItemPosInWorld()},
            {coinItem, getCoinItemPosInWorld()},
            {livesItem, getLiveItemPosInWorld()}};
}

void TopInfoNode::hideUnusedCounters() {
    const auto hideUnused = [](CounterItem* counter, const Callback& callback) {
        if (callback) return;
        counter->setVisible(false);
        counter->setEnabled(false);
    };
    hideUnused(jewelItem, jewelCallback);
    hideUnused(coinItem, coinCallback);
    hideUnused(livesItem, livesCallback);
}

// Waits for the next frame: the event may be on its way through the counters that are to be replaced.
void TopInfoNode::refreshUIWhenLanguageChanged(LMEvent*) {
    run(Call::create([this] { refresh(); }));
}

void TopInfoNode::show() {
    if (isShown) return;
    isShown = true;
    for (const auto& [counter, position] : getCounters()) counter->slideIn(position);
    setMenuEnabled(true);
    hideUnusedCounters();
}

void TopInfoNode::hide(bool animated) {
    if (!isShown) return;
    isShown = false;
    if (!animated) return putAboveWindow();
    for (const auto& [counter, position] : getCounters()) {
        counter->slideOut(position, DeviceUtil::getMainButtonScaleForPad());
    }
    setMenuEnabled(false);
}

void TopInfoNode::putAboveWindow() {
    const float height = Director::getWindowSize().height + livesItem->getContentSize().height;
    for (const auto& [counter, position] : getCounters()) {
        counter->stopActions();
        counter->setPosition({position.x, height});
    }
    setMenuEnabled(false);
}

void TopInfoNode::setMenuEnabled(bool enabled) {
    for (const auto& [counter, position] : getCounters()) counter->setEnabled(enabled);
}

Vec2 TopInfoNode::getCounterPosition(float x) const {
    return {x, Director::getWindowSize().height - SafeEdgeUtil::getSafeTopEdge() - itemTopOffset};
}

Vec2 TopInfoNode::getLiveItemPosInWorld() const {
    return getCounterPosition(SafeEdgeUtil::getSafeLeftEdge() + itemStartX);
}

Vec2 TopInfoNode::getJewelItemPosInWorld() const {
    return getCounterPosition(SafeEdgeUtil::getSafeLeftEdge() + itemStartX + itemSpacing);
}

Vec2 TopInfoNode::getCoinItemPosInWorld() const {
    return getCounterPosition(Director::getWindowSize().width - SafeEdgeUtil::getSafeRightEdge() - coinRightOffset);
}

// The world position that the icon has when the counter is at `position`, wherever the counter is now.
Vec2 TopInfoNode::getIconPos(CounterItem* counter, const Node* icon, const Vec2& position) {
    if (!counter || !icon) return {};
    const Vec2 before = counter->getPosition();
    counter->setPosition(position);
    const Vec2 iconPosition = counter->toWorld(icon->getPosition());
    counter->setPosition(before);
    return iconPosition;
}

Vec2 TopInfoNode::getJewelIconPosInWorld() const {
    return getIconPos(jewelItem, getJewelIcon(), getJewelItemPosInWorld());
}

Vec2 TopInfoNode::getLiveIconPosInWorld() const {
    return getIconPos(livesItem, getLivesIcon(), getLiveItemPosInWorld());
}

Vec2 TopInfoNode::getCoinIconPosInWorld() const {
    return getIconPos(coinItem, getCoinIcon(), getCoinItemPosInWorld());
}

Node* TopInfoNode::getJewelIcon() const { return jewelItem ? jewelItem->getJewelIcon() : nullptr; }

Node* TopInfoNode::getLivesIcon() const { return livesItem ? livesItem->getLifeIcon() : nullptr; }

Node* TopInfoNode::getCoinIcon() const { return coinItem ? coinItem->getCoinIcon() : nullptr; }

bool TopInfoNode::getLiveReddotVisible() const { return livesItem && livesItem->isDisplayVideoRemind(); }
