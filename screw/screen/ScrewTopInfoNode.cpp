#include "screw/screen/ScrewTopInfoNode.h"

#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"

using namespace engine;

ScrewTopInfoNode* ScrewTopInfoNode::create(const Callback& screwBatteryCallback, const Callback& jewelCallback) {
    return createRef<ScrewTopInfoNode>(screwBatteryCallback, jewelCallback);
}

ScrewTopInfoNode::ScrewTopInfoNode() = default;

ScrewTopInfoNode::~ScrewTopInfoNode() = default;

bool ScrewTopInfoNode::init(const Callback& onBattery, const Callback& onJewels) {
    screwBatteryCallback = onBattery;
    return TopInfoNode::init(onJewels, nullptr, nullptr);
}

void ScrewTopInfoNode::refresh() {
    screwBatteryItem = nullptr;
    TopInfoNode::refresh();
    screwBatteryItem = MainScrewBatteryItem::create(screwBatteryCallback, false);
    screwBatteryItem->setPosition(getScrewBatteryItemPosInWorld());
    menu->addChild(screwBatteryItem);
    if (!isShown) putAboveWindow();
}

std::vector<std::pair<CounterItem*, Vec2>> ScrewTopInfoNode::getCounters() const {
    auto counters = TopInfoNode::getCounters();
    if (screwBatteryItem) counters.emplace_back(screwBatteryItem, getScrewBatteryItemPosInWorld());
    return counters;
}

Node* ScrewTopInfoNode::getScrewBatteryIcon() const {
    return screwBatteryItem ? screwBatteryItem->getScrewBatteryIcon() : nullptr;
}

Vec2 ScrewTopInfoNode::getScrewBatteryItemPosInWorld() const { return getLiveItemPosInWorld(); }

Vec2 ScrewTopInfoNode::getScrewBatteryIconPosInWorld() const {
    if (!screwBatteryItem) return {};
    const Vec2 present = screwBatteryItem->getPosition();
    screwBatteryItem->setPosition(getScrewBatteryItemPosInWorld());
    const Vec2 resting = screwBatteryItem->getWorldScrewBatteryIconPosition();
    screwBatteryItem->setPosition(present);
    return resting;
}
