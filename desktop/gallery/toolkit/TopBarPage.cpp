#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/DialogPages.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"
#include "ui/topbar/TopInfoNode.h"

using namespace engine;

namespace {
void notifyAll() {
    MainJewelItem::notifyJewelsChanged();
    MainCoinItem::notifyCoinChanged();
    MainLivesItem::notifyLivesChanged();
    MainScrewBatteryItem::notifyScrewBatteryChanged();
}

void addRewards() {
    UserData* user = DataManager::currentUser();
    user->getJewelData()->reward(1234567, true);
    user->getCoinData()->reward(4321, true);
    notifyAll();
}

void useSome() {
    UserData* user = DataManager::currentUser();
    user->getJewelData()->use(60000, true);
    user->getCoinData()->use(150, true);
    user->getLivesData()->use();
    user->getScrewBatteryData()->use();
    notifyAll();
}

void startUnlimited() {
    UserData* user = DataManager::currentUser();
    user->getLivesData()->rewardUnlimited(3725, true);
    user->getScrewBatteryData()->rewardUnlimited(125, true);
    notifyAll();
}
}  // namespace

void showTopBar(Node* page) {
    const auto remind = [](Ref* sender) { dynamic_cast<CounterItem*>(sender)->showVideoReminder(); };
    TopInfoNode* bar = TopInfoNode::create(remind, remind, remind);
    page->addChild(bar);
    constexpr float kScale = 0.85f;                 // leaves room for the gallery's own button
    bar->setScale(kScale);
    bar->setPosition({0, page->getContentSize().height * (1 - kScale)});

    Menu* menu = Menu::create();
    page->addChild(menu);
    auto* battery = MainScrewBatteryItem::create(remind, false);
    battery->setPosition({200, 330});
    menu->addChild(battery);

    menu->addChild(createButton("Earn", {120, 200}, addRewards));
    menu->addChild(createButton("Spend", {270, 200}, useSome));
    menu->addChild(createButton("Unlimited", {420, 200}, startUnlimited));
    menu->addChild(createButton("Hide", {570, 200}, [bar] { bar->hide(true); }));
    menu->addChild(createButton("Show", {720, 200}, [bar] { bar->show(); }));
}
