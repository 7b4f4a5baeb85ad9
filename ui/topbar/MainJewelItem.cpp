#include "ui/topbar/MainJewelItem.h"

#include "engine/actions/Actions.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdManager.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "ui/shaders/ShineSprite.h"

using namespace engine;
using namespace lumaro2d;

MainJewelItem* MainJewelItem::create(const Callback& callback, bool hidePlus) {
    return createRef<MainJewelItem>(callback, hidePlus);
}

bool MainJewelItem::init(const Callback& callback, bool hidePlus) {
    if (!initWithBackground("TopInfoNode/bg.png", callback)) return false;
    jewelIcon = createIcon("TopInfoNode/jewel.png");
    jewelIcon->run(Sequence::create({Delay::create(3), Call::create([icon = jewelIcon] {
        icon->startShine(1.5f, 4.5f, {0, 0, 0, 0}, {255, 255, 255, 220}, {0, 0, 0, 0}, {0.2f, 0.5f, 0.8f});
    })}));
    addPart(jewelIcon, px(28, 65), 2);
    addNumber(px(240, 65), px(288), 1);
    if (!hidePlus) addPlus(px(82, 10), 2);
    return true;
}

int MainJewelItem::getTarget() const { return DataManager::currentUser()->getJewelData()->getDisplayJewels(); }

void MainJewelItem::notifyJewelsChanged() { LMEventCenter::sharedInstance()->postEvent(kEventJewelsChanged); }

void MainJewelItem::onEnter() {
    CurrencyItem::onEnter();
    LMEventCenter::sharedInstance()->addListener(kEventJewelsChanged, this,
                                                 [this](LMEvent* event) { jewelsChanged(event); });
}

void MainJewelItem::jewelsChanged(LMEvent*) { updateJewels(); }

Vec2 MainJewelItem::getWorldJewelIconPosition() const { return getWorldPosition(jewelIcon); }

void MainJewelItem::runReceiveAction() {
    jewelIcon->run(Sequence::create({Ease::create(ScaleTo::create(0.13f, 1.15f), Easing::backOut),
                                     Ease::create(ScaleTo::create(0.39f, 0.95f), Easing::elasticOut),
                                     Ease::create(ScaleTo::create(0.13f, 1), Easing::elasticOut)}));
}

bool MainJewelItem::shouldRemindOfVideo() {
    VideoData* videos = DataManager::currentUser()->getVideoData();
    return videos->getTodayWatchVideoForJewelsRemainTimes() > 0 && videos->getWatchVideoForJewelsCoolTime() <= 0
        && AdManager::isAdVideoCached(true);
}
