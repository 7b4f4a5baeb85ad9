#include "level/scene/PropMenuItem.h"

#include <cstdio>

#include "board/resources/GameAnimationCache.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;
using lumaro2d::LMLabelSpriteFrame;

static constexpr const char* kClock = "updateTime";
enum { kBounceTag = 100, kBreathTag = 101 };                // ScaleMenuItem's tags, so that a tap ends the bounce

PropMenuItem* PropMenuItem::create(BoostID id, int) { return createRef<PropMenuItem>(id); }

std::string PropMenuItem::getFolder() const { return isChosenBefore() ? "PropMenuItem/Alert/" : "PropMenuItem/Game/"; }

PropData* PropMenuItem::getProp() const { return DataManager::currentUser()->getPropData(boostID); }

bool PropMenuItem::isLocked() const { return userUnlockLevel < getProp()->getUnlockLevel(); }

bool PropMenuItem::init(BoostID id) {
    boostID = id;
    userUnlockLevel = DataManager::currentUser()->getUnlockLevel();
    Sprite* off = SpriteUtil::createWithSpriteFrameName(getFolder() + "btn_item_dark.png");
    if (!ScaleMenuItem::init(nullptr, nullptr, off, [this](Ref* sender) { chooseAction(sender); }, false)) return false;
    setCascadesOpacity(true);
    setAnchor({0.5f, 0.5f});
    reload();
    return true;
}

// Content

void PropMenuItem::createLook(Look& look) {
    const bool locked = isLocked();
    const char* plate = locked ? "btn_item_locked.png" : isSelected ? "btn_item.png" : "btn_item_dark.png";
    look.plate = SpriteUtil::createWithSpriteFrameName(getFolder() + plate);
    const Vec2 centre = look.plate->getContentSize().getMiddle();
    look.glow = ScreenUtil::addPicture(look.plate, getFolder() + "PropReadyEffect_L.png", centre, -1);
    look.glow->setScale(4);
    look.glow->setVisible(false);
    look.sparkle = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationPropReady);
    if (look.sparkle) {
        look.sparkle->setPosition(centre);
        look.sparkle->setScale(isChosenBefore() ? 1.35f : 1);
        look.sparkle->setVisible(false);
        look.plate->addChild(look.sparkle);
    }
    const std::string icon = "item_" + std::to_string(boostID) + (locked ? "_locked.png" : ".png");
    look.icon = ScreenUtil::addPicture(look.plate, getFolder() + icon, centre);
}

Sprite* PropMenuItem::addBadge(const char* frame, const Vec2& position, int z) {
    return ScreenUtil::addPicture(this, getFolder() + frame, position, z);
}

void PropMenuItem::createBadges() {
    const auto addDigits = [this](Sprite* badge, const char* text, const char* digits, const Vec2& position) {
        LMLabelSpriteFrame* label = LMLabelSpriteFrame::create(text, getFolder() + digits);
        label->setAnchor({0.5f, 0.5f});
        label->setPosition(position);
        badge->addChild(label);
        return label;
    };
    const bool large = isChosenBefore();
    const Vec2 corner = large ? px(297, 62) : px(202, 34);
    numberBadge = addBadge("propnum_bg.png", corner, 1);
    numberLabel = addDigits(numberBadge, "0", "PropNum/", large ? px(56, 65) : px(45, 49));

    freeBadge = addBadge("free.png", large ? px(215, 48) : px(150, 33), 2);
    const TextSizes sizes = large ? TextSizes(56, {{{SimpleChinese, TraditionalChinese}, 50}})
                                  : TextSizes(48, {{{SimpleChinese, TraditionalChinese}, 41}});
    ScreenUtil::addText(freeBadge, "Common.FreeOrigin", sizes, TextLook{{255, 255, 255}}, large ? px(120, 54) : px(86, 41))
        ->setPerfectWidth(px(large ? 190 : 136));
    if (!large) return;
    usedBadge = addBadge("prop_use.png", corner, 1);
    timeBadge = addBadge("unlimitedtime_bg.png", px(188, 52), 2);
    timeLabel = addDigits(timeBadge, "00m00", "TimeNum/", px(146, 51));
}

void PropMenuItem::reload() {
    PropData* prop = getProp();
    if (!prop) return;
    for (Look& look : looks) createLook(look);
    setNormalPicture(looks[0].plate);
    setSelectedPicture(looks[1].plate);
    if (!numberBadge) createBadges();

    const bool isUnlimited = !isGuide && prop->isInUnlimited();
    numberBadge->setVisible(!isGuide && !isUnlimited && !isSelected && (!isLocked() || prop->getNumber() > 0));
    showNumber(prop->getNumber());
    freeBadge->setVisible(isGuide && !isSelected);
    if (usedBadge) usedBadge->setVisible(isSelected && !isUnlimited);
    if (timeBadge) timeBadge->setVisible(isUnlimited && !isLocked());
    if (!isUnlimited || isLocked()) return unschedule(kClock);
    showTime();
    if (!isScheduled(kClock)) schedule(kClock, 1, [this](float) { updateTime(); });
}

void PropMenuItem::showNumber(int number) {
    numberLabel->setString(number < 1 ? "+" : std::to_string(number));
    numberLabel->setScale(number >= 1 && number <= 9 ? 1.3f : 1);
}

void PropMenuItem::showTime() {
    if (!timeLabel) return;
    const int seconds = static_cast<int>(getProp()->getDisplayUnlimitedSeconds());
    char text[32];
    std::snprintf(text, sizeof text, "%02dm%02d", seconds / 60, seconds % 60);
    timeLabel->setString(text);
}

void PropMenuItem::updateTime() {
    if (getProp()->isInUnlimited()) showTime();
    else reload();
}

// Choosing

void PropMenuItem::chooseAction(Ref*) {
    SoundManager::playButtonEffect();
    const auto call = [this](const BoosterCallback& callback) {
        const BoosterCallback copy = callback;
        if (copy) copy(boostID);
    };
    PropData* prop = getProp();
    if (!prop) return;
    if (isLocked()) return call(lockedCallback);
    if (isSelected) {
        if (!isGuide) unselect();
        return;
    }
    if (!isGuide) {
        if (prop->isInUnlimited()) return;                  // an unlimited booster is used anyway
        if (prop->getNumber() < 1) {
            call(buyCallback);
            return reload();
        }
    }
    if (isChosenBefore()) select();
    call(chooseCallback);
}

void PropMenuItem::bounce() {
    stopAction(kBounceTag);
    stopAction(kBreathTag);
    run(Sequence::create({ScaleTo::create(0.1f, originScale * 1.1f), ScaleTo::create(0.1f, originScale),
                          Call::create([this] { runIdleAction(); })}))->setTag(kBounceTag);
}

void PropMenuItem::select() {
    isSelected = true;
    reload();
    bounce();
    playReadyAni();
}

void PropMenuItem::unselect() {
    isSelected = false;
    reload();                                               // replaces the picture, and with it the glow
    bounce();
}

void PropMenuItem::playReadyAni() {
    for (const Look& look : looks) {
        look.glow->setVisible(true);
        if (!look.sparkle) continue;
        look.sparkle->setVisible(true);
        look.sparkle->play("PropReadyEffect", true);
    }
    if (isChosenBefore()) return;
    const auto scale = [](float seconds, float factor) { return Ease::create(ScaleTo::create(seconds, factor), Easing::sineOut); };
    looks[0].icon->stopActions();
    looks[0].icon->setScale(1);
    looks[0].icon->run(Forever::create(
        Sequence::create({scale(0.2f, 1.2f), scale(0.2f, 0.95f), scale(0.3f, 1.05f), scale(0.3f, 1), Delay::create(1)})));
    numberBadge->setVisible(false);
}

void PropMenuItem::stopReadyAni() {
    for (const Look& look : looks) {
        look.glow->setVisible(false);
        if (look.sparkle) look.sparkle->setVisible(false);
    }
    looks[0].icon->stopActions();
    looks[0].icon->setScale(1);
    numberBadge->setVisible(true);
}

void PropMenuItem::setToGuide(bool on) {
    isGuide = on;
    reload();
}
