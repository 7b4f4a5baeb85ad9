#include "ui/labels/LocalizedTime.h"

#include <algorithm>

#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/localisation/LMLocalizedFile.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

enum { kDays, kHours, kMinutes, kSeconds };

LocalizedTime* LocalizedTime::create(const std::string& days, const std::string& hours, const std::string& minutes,
                                     const std::string& seconds, const std::string& prefix, bool shortUnitNames) {
    return createRef<LocalizedTime>(days, hours, minutes, seconds, prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithDays(const std::string& days, const std::string& prefix, bool shortUnitNames) {
    return create(days, "", "", "", prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithHours(const std::string& hours, const std::string& prefix,
                                              bool shortUnitNames) {
    return create("", hours, "", "", prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithMinutes(const std::string& minutes, const std::string& prefix,
                                                bool shortUnitNames) {
    return create("", "", minutes, "", prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithSeconds(const std::string& seconds, const std::string& prefix,
                                                bool shortUnitNames) {
    return create("", "", "", seconds, prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithDaysHours(const std::string& days, const std::string& hours,
                                                  const std::string& prefix, bool shortUnitNames) {
    return create(days, hours, "", "", prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithHoursMinutes(const std::string& hours, const std::string& minutes,
                                                     const std::string& prefix, bool shortUnitNames) {
    return create("", hours, minutes, "", prefix, shortUnitNames);
}

LocalizedTime* LocalizedTime::createWithMinutesSeconds(const std::string& minutes, const std::string& seconds,
                                                       const std::string& prefix, bool shortUnitNames) {
    return create("", "", minutes, seconds, prefix, shortUnitNames);
}

bool LocalizedTime::init(const std::string& days, const std::string& hours, const std::string& minutes,
                         const std::string& seconds, const std::string& framePrefix, bool shortNames) {
    if (!Node::init()) return false;
    prefix = framePrefix;
    shortUnitNames = shortNames;
    updateTime(days, hours, minutes, seconds);
    return true;
}

void LocalizedTime::updateUnit(int index, const std::string& text) {
    Unit& unit = units[index];
    if (text == unit.text) return;
    unit.text = text;
    if (!text.empty() && !unit.number) {
        constexpr const char* kPictures[] = {"D/D.png", "H/H.png", "M/M.png", "S/S.png"};
        unit.number = LMLabelSpriteFrame::create(text, prefix);
        unit.picture = SpriteUtil::createWithSpriteFrameName(
            LMLocalizedFile::sharedInstance()->getLocalizedFile(prefix + kPictures[index], false));
        addChild(unit.number);
        addChild(unit.picture);
    }
    if (!unit.number) return;
    if (!text.empty()) unit.number->setString(text);
    unit.number->setVisible(!text.empty());
    unit.picture->setVisible(!text.empty());
}

void LocalizedTime::updateDays(const std::string& text) { updateUnit(kDays, text); }
void LocalizedTime::updateHours(const std::string& text) { updateUnit(kHours, text); }
void LocalizedTime::updateMinutes(const std::string& text) { updateUnit(kMinutes, text); }
void LocalizedTime::updateSeconds(const std::string& text) { updateUnit(kSeconds, text); }

void LocalizedTime::updateTime(const std::string& days, const std::string& hours, const std::string& minutes,
                               const std::string& seconds) {
    updateDays(days);
    updateHours(hours);
    updateMinutes(minutes);
    updateSeconds(seconds);
    sortItems();
}

void LocalizedTime::updateWithDays(const std::string& days) {
    updateDays(days);
    sortItems();
}

void LocalizedTime::updateWithHours(const std::string& hours) {
    updateHours(hours);
    sortItems();
}

void LocalizedTime::updateWithMinutes(const std::string& minutes) {
    updateMinutes(minutes);
    sortItems();
}

void LocalizedTime::updateWithSeconds(const std::string& seconds) {
    updateSeconds(seconds);
    sortItems();
}

void LocalizedTime::updateWithDaysHours(const std::string& days, const std::string& hours) {
    updateDays(days);
    updateWithHours(hours);
}

void LocalizedTime::updateWithHoursMinutes(const std::string& hours, const std::string& minutes) {
    updateHours(hours);
    updateWithMinutes(minutes);
}

void LocalizedTime::updateWithMinutesSeconds(const std::string& minutes, const std::string& seconds) {
    updateMinutes(minutes);
    updateWithSeconds(seconds);
}

void LocalizedTime::setDisCommon(float distance) {
    disCommon = distance;
    sortItems();
}

void LocalizedTime::setDisBetweenUnits(float distance) {
    disBetweenUnits = distance;
    sortItems();
}

void LocalizedTime::setDisWithFullName(float distance) {
    disWithFullName = distance;
    sortItems();
}

void LocalizedTime::setNumLabelScale(float scale) {
    numLabelScale = scale;
    sortItems();
}

void LocalizedTime::setUnitSpriteScale(float scale) {
    unitSpriteScale = scale;
    sortItems();
}

void LocalizedTime::sortItems() {
    const float behindNumber = disCommon + (!shortUnitNames && hasSpaceWithFullName() ? disWithFullName : 0);
    const float behindUnit = disCommon + (hasSpaceBetweenUnits() ? disBetweenUnits : 0);
    std::vector<Node*> items;
    float x = 0, height = 0;
    const auto add = [&](Node* item, float scale, float gapBehind) {
        const Size size = item->getContentSize();
        item->setScale(scale);
        item->setX(x + size.width * scale / 2);
        x += size.width * scale + gapBehind;
        height = std::max(height, size.height);
        items.push_back(item);
    };
    for (const Unit& unit : units) {
        if (unit.text.empty()) continue;
        unit.number->setCharacterOffset({disCommon, 0});
        add(unit.number, numLabelScale, behindNumber);
        add(unit.picture, unitSpriteScale, behindUnit);
    }
    for (Node* item : items) item->setPosition({item->getPosition().x, height / 2});
    setContentSize({items.empty() ? 0 : x - behindUnit, height});
}

bool LocalizedTime::hasSpaceBetweenUnits() {
    using enum LMLanguageType;
    const LMLanguageType language = LMLanguageManager::currentGameLanguage();
    return language != SimpleChinese && language != TraditionalChinese && language != Japanese;
}

bool LocalizedTime::hasSpaceWithFullName() {
    return hasSpaceBetweenUnits() && LMLanguageManager::currentGameLanguage() != LMLanguageType::Korean;
}
