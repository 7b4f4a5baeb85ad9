#include "app/mainscreen/MainItemTime.h"

#include "app/buttons/CaptionButton.h"
#include "engine/base/Clock.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "engine/text/Label.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "ui/labels/LanguageChange.h"
#include "ui/labels/TimeLeftLabel.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr const char* kTick = "updateTime";

MainItemTime* MainItemTime::create(double endDate) { return createRef<MainItemTime>(endDate); }

MainItemTime* MainItemTime::createNoBG(double endDate) {
    auto* time = new MainItemTime;
    return finishCreate(time, time->initNoBG(endDate));
}

bool MainItemTime::init(double date) {
    if (!initWithSpriteFrame(SpriteFrameCache::getFrame("BuildMainLayer/btn_pig_text.png"))) return false;
    addLabel();
    setEndDateAndUpdate(date);
    return true;
}

bool MainItemTime::initNoBG(double date) {
    if (!Sprite::init()) return false;
    setContentSize(pxSize(252, 86));
    addLabel();
    setEndDateAndUpdate(date);
    return true;
}

void MainItemTime::addLabel() {
    const TextSizes unit(45.88f, {{SimpleChinese, 38.44f}, {{TraditionalChinese, Japanese, Korean}, 39.68f},
                                  {Vietnamese, 37.2f}});
    const TextSizes finished(45.88f, {{Russian, 28.52f}, {{Portuguese, Spanish, Italian}, 37.2f}, {Vietnamese, 32.24f},
                                      {Turkish, 34.72f}, {Thai, 39.68f}});
    label = TimeLeftLabel::create({.number = 46, .unit = unit, .finished = finished,
                                   .finishedLift = {-1, {{{SimpleChinese, Korean}, 2}}}, .hourGap = 13,
                                   .maxWidth = px(170),
                                   .style = [](Label* text) { text->setTextColor(kPlateText); }});
    label->setPosition(getContentSize().getMiddle());
    addChild(label);
}

void MainItemTime::onEnter() {
    Sprite::onEnter();
    LMEventCenter::sharedInstance()->addListener(kNotificationChangeLanguage, this,
                                                 [this](LMEvent* event) { languageChanged(event); });
    updateTime(0);
}

void MainItemTime::onExit() {
    Sprite::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void MainItemTime::setEndDate(double date) {
    endDate = date;
    startUpdateTime();
}

void MainItemTime::setEndDateAndUpdate(double date) {
    endDate = date;
    updateTime(0);
}

void MainItemTime::startUpdateTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateTime(dt); });
}

void MainItemTime::stopUpdateTime() { unschedule(kTick); }

void MainItemTime::updateTime(float) {
    const double left = endDate - Clock::now();
    label->showTime(left);
    if (left > 0) startUpdateTime();
    else stopUpdateTime();
}

void MainItemTime::languageChanged(LMEvent*) {
    label->forgetWords();
    updateTime(0);
}
