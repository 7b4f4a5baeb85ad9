#include "store/piggybank/screen/PiggyBankProgressItem.h"

#include "engine/sprites/ProgressTimer.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/piggybank/PiggyBankConfig.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

PiggyBankProgressItem* PiggyBankProgressItem::create() { return createRef<PiggyBankProgressItem>(); }

bool PiggyBankProgressItem::init() {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    const auto* piggy = DataManager::currentUser()->getPiggyBankData();
    if (const auto* stage = piggy->getCurrentPiggyBankItemCfg()) {
        minNum = stage->getMinJewelNum();
        maxNum = stage->getMaxJewelNum();
    }

    Sprite* picture = SpriteUtil::createWithSpriteFrameName("PiggyBankAlert/progress.png");
    const Size size = picture->getContentSize();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    bar = ProgressTimer::create(picture, ProgressTimer::Kind::Bar);
    if (bar) {
        bar->setPosition(size.getMiddle());
        addChild(bar);
    }
    addMarker(1, 0, px(-818, 76), 30);
    addMarker(2, minNum, px(-15.5f, -26), 47);
    addMarker(3, maxNum, px(818, 82), 45);
    setDisplayNum(piggy->getCollectedNumDisplayAlert());
    return true;
}

void PiggyBankProgressItem::addMarker(int number, int jewels, const Vec2& place, float textDrop) {
    Sprite* marker = ScreenUtil::addPicture(this, "PiggyBankAlert/progress_jewel" + std::to_string(number) + ".png",
                                            getContentSize().getMiddle() + place, 1);
    const Size room = marker->getContentSize();
    auto* label = ScreenUtil::createNumber(std::to_string(jewels), 60, TextLook{{255, 255, 255}, {170, 45, 156}, 6});
    label->setPosition({room.width / 2, room.height / 2 - px(textDrop)});
    marker->addChild(label);
}

// The first jewel already fills 5 % of the bar, so that it can be seen. Only a full bank fills all of it.
void PiggyBankProgressItem::setDisplayNum(int count) {
    if (!bar || minNum == 0 || maxNum == 0) return;
    const auto share = [](int part, int whole) { return static_cast<float>(part) / static_cast<float>(whole); };
    if (count < 1) bar->setPercentage(0);
    else if (count >= maxNum) bar->setPercentage(100);
    else if (count < minNum) bar->setPercentage(5 + 44 * share(count, minNum));
    else bar->setPercentage(49 + 43 * share(count - minNum, maxNum - minNum));
}
