#include "app/mainscreen/SpecialOfferButton.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainItemTime.h"
#include "engine/base/Clock.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "store/offers/SpecialOfferData.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr const char* kTick = "updateTime";

SpecialOfferButton* SpecialOfferButton::create(const Callback& callback) {
    return createRef<SpecialOfferButton>(callback);
}

bool SpecialOfferButton::init(const Callback& callback) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName("BuildMainLayer/SpecialOffer/btn_specialoffer.png");
    if (!init(picture, nullptr, ReddotType::Animated, callback, false)) return false;
    if (auto* title = AutoLocalizeSprite::createWithSpriteFrameName("BuildMainLayer/SpecialOffer/text.png")) {
        title->setPosition({getContentSize().width / 2, px(106)});
        addChild(title);
    }
    updateTime(0);
    setReddotVisiable(false, "");
    return true;
}

void SpecialOfferButton::updateTime(float) {
    SpecialOfferData* offer = DataManager::currentUser()->getPayData()->getSpecialOfferData();
    const double end = offer && offer->isActive() ? offer->getEndDate() : 0;
    const Size size = getContentSize();
    if (!countdown && (countdown = MainItemTime::create(end))) {
        countdown->setPosition({size.width / 2 - px(3.5f), size.height / 2 - px(92)});
        addChild(countdown, 2);
    }
    if (countdown) countdown->setEndDateAndUpdate(end);
    if (Clock::now() <= end) return startUpdateTime();
    stopUpdateTime();
    MainButtonLayer::notifyNeedRefresh();
}

void SpecialOfferButton::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void SpecialOfferButton::stopUpdateTime() { unschedule(kTick); }
