#include "ui/topbar/MainCoinItem.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

MainCoinItem* MainCoinItem::create(const Callback& callback) { return createRef<MainCoinItem>(callback); }

bool MainCoinItem::init(const Callback& callback) {
    if (!initWithBackground("TopInfoNode/bg_short.png", callback)) return false;
    coinIcon = SpriteUtil::createWithSpriteFrameName("TopInfoNode/coin.png");
    addPart(coinIcon, px(32, 61), 0);
    addNumber(px(230, 63), px(197), 0);
    return true;
}

int MainCoinItem::getTarget() const { return DataManager::currentUser()->getCoinData()->getDisplayCoins(); }

void MainCoinItem::notifyCoinChanged() { LMEventCenter::sharedInstance()->postEvent(kEventCoinChanged); }

void MainCoinItem::onEnter() {
    CurrencyItem::onEnter();
    LMEventCenter::sharedInstance()->addListener(kEventCoinChanged, this,
                                                 [this](LMEvent* event) { coinChanged(event); });
}

void MainCoinItem::coinChanged(LMEvent*) { updateCoin(); }

Vec2 MainCoinItem::getWorldCoinIconPosition() const { return getWorldPosition(coinIcon); }

Vec2 MainCoinItem::getWorldCoinNumberPosition() const { return getWorldPosition(numberLabel); }

void MainCoinItem::runBuildAction() {
    coinIcon->stopActions();
    coinIcon->setPosition({px(30), getContentSize().height / 2 + px(10)});
    coinIcon->run(Sequence::create({Ease::create(MoveBy::create(0.1f, px(25, 0)), Easing::sineInOut),
                                    Ease::create(MoveBy::create(0.1f, px(-25, 0)), Easing::sineInOut)}));
}
