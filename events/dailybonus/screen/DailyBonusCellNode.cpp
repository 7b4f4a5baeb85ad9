#include "events/dailybonus/screen/DailyBonusCellNode.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "framework/date/LMDateOnline.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static DailyBonusData* getBonus() { return DataManager::currentUser()->getDailyBonusData(); }

DailyBonusCellNode* DailyBonusCellNode::createWithDay(int day) {
    auto* cell = new DailyBonusCellNode();
    return finishCreate(cell, cell->initWithDay(day));
}

DailyBonusCellNode::DailyBonusCellNode() = default;

DailyBonusCellNode::~DailyBonusCellNode() = default;

bool DailyBonusCellNode::isLarge() const { return day == DailyBonusData::kDaysOfCycle; }

bool DailyBonusCellNode::initWithDay(int newDay) {
    if (!Node::init()) return false;
    day = newDay;
    setContentSize(SpriteUtil::createWithSpriteFrameName(isLarge() ? "DailyBonusAlert/cover_big.png" : "DailyBonusAlert/cover.png")
                       ->getContentSize());
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setTag(day);
    menu = Menu::create();
    addChild(menu, 1);
    return true;
}

// States

void DailyBonusCellNode::refresh(bool animated, float delay) {
    for (Node* part : std::initializer_list<Node*>{coverItem, rewardNode, collectedSprite, tomorrowSprite, dayTitle}) {
        if (part) part->removeFromParent();
    }
    coverItem = nullptr;
    rewardNode = nullptr;
    collectedSprite = nullptr;
    tomorrowSprite = nullptr;
    dayTitle = nullptr;

    const int next = getBonus()->getDailyBonusIndex();
    const bool isDue = getBonus()->checkDailyBonusAvailable(), weekEnded = next > DailyBonusData::kDaysOfCycle;
    if (weekEnded ? isDue : day >= next) {
        const bool today = isDue && day == (weekEnded ? 1 : next);
        showPageNode(today);
        showDayTitle(today);
        if (!isDue && day == next && lumaro2d::LMDateOnline::isUpdated()) showTomorrowSprite(animated, delay);
        return;
    }
    showRewardNode(false);
    const Size size = getContentSize();
    collectedSprite = ScreenUtil::addPicture(this, "DailyBonusAlert/check.png", {size.width - px(67), px(69)}, 1);
}

void DailyBonusCellNode::showPageNode(bool today) {
    const std::string frame = std::string("DailyBonusAlert/cover") + (isLarge() ? "_big" : "") + (today ? "_today.png" : ".png");
    coverItem = ScaleMenuItem::create(SpriteUtil::createWithSpriteFrameName(frame), nullptr, [this](Ref*) {
        SoundManager::playButtonEffect();
        const auto callback = tapCallback;
        if (callback) callback(this);
    });
    coverItem->setPosition(getContentSize().getMiddle());
    menu->addChild(coverItem, 1);
}

void DailyBonusCellNode::removePageNode() {
    if (coverItem) coverItem->removeFromParent();
    coverItem = nullptr;
}

void DailyBonusCellNode::setEnabled(bool on) { menu->setEnabled(on); }

void DailyBonusCellNode::showDayTitle(bool today) {
    const Color4 outline = isLarge() ? (today ? Color4{206, 32, 105, 255} : Color4{182, 11, 225, 255})
                                     : (today ? Color4{220, 55, 124, 255} : Color4{24, 140, 201, 255});
    const TextSizes sizes = isLarge() ? TextSizes(65, {{Korean, 60}, {{Russian, Vietnamese}, 56}, {Italian, 50}})
                                      : TextSizes(72, {{Italian, 64}});
    const Size size = getContentSize();
    const Vec2 place = size.getMiddle() - px(0, isLarge() ? 2 : 4);
    dayTitle = ScreenUtil::addLiteralText(this, ScreenUtil::getText("DailyBonus.Day", {std::to_string(day)}), sizes,
                                          TextLook{{255, 255, 255}, outline, 5}, place,
                                          {size.width * 0.85f, size.height * 0.7f});
    dayTitle->setZOrder(3);
}

void DailyBonusCellNode::showTomorrowSprite(bool animated, float delay) {
    const Size size = getContentSize();
    const Vec2 place(size.width - px(96), px(87));
    if (!tomorrowSprite) {
        tomorrowSprite = AutoLocalizeSprite::createWithSpriteFrameName("DailyBonusAlert/tomorrow.png");
        tomorrowSprite->setPosition(place);
        addChild(tomorrowSprite, 11);
    }
    if (!animated) return;
    setZOrder(1);                                           // in front of other cells while `tomorrowSprite` is large
    const auto scale = [](float seconds, float factor) { return Ease::create(ScaleTo::create(seconds, factor), Easing::sineInOut); };
    tomorrowSprite->stopActions();
    tomorrowSprite->setScale(5);
    tomorrowSprite->setOpacity(0);
    tomorrowSprite->run(Sequence::create({Delay::create(delay), FadeTo::create(0.2f, 255)}));
    tomorrowSprite->run(Sequence::create({Delay::create(delay), ScaleTo::create(0.2f, 0.9f), scale(0.13f, 1.1f), scale(0.137f, 0.95f),
                                          scale(0.133f, 1.02f), scale(0.133f, 1), Call::create([this] { setZOrder(0); })}));
    UISpineAnimation* dust = ScreenUtil::createAnimation(UISpineFileID::DailyBonusAni, "", false);
    dust->setPosition(place);
    dust->setVisible(false);
    dust->run(Sequence::create({Delay::create(delay), Show::create(), Call::create([dust] { dust->play("Tomorrow", false); }),
                                Delay::create(1), RemoveSelf::create()}));
    addChild(dust, 11);
}

// Rewards

void DailyBonusCellNode::showRewardNode(bool animated) {
    if (rewardNode) return;
    const Size size = getContentSize();
    rewardNode = Node::create();
    rewardNode->setCascadesOpacity(true);
    addChild(rewardNode);
    const RewardCounts rewards = getBonus()->getDailyBonusReward(day);
    const bool isPair = isLarge() && rewards.size() > 1;
    if (isPair) ScreenUtil::addPicture(rewardNode, "DailyBonusAlert/plus.png", {size.width / 2, px(140)});
    float side = isPair ? -140.0f : 0;
    for (const auto& [type, count] : rewards) {
        addReward(rewardNode, type, count, size.getMiddle() + px(side, -4), px(70), animated);
        if (isPair) side = 140;
    }
}

void DailyBonusCellNode::addReward(Node* parent, RewardType type, int count, const Vec2& place, float countY, bool animated) {
    const RefPtr<Reward> reward(Reward::create(type, count));
    const std::string frame = DailyBonusAlert::getRewardIconFrameName(type, count);
    if (animated) {
        UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::DailyBonusAni, "Light", true);
        light->setPosition(place);
        parent->addChild(light, -1);
    }
    Sprite* icon = ScreenUtil::addPicture(parent, frame, place);
    if (reward->isUnlimitedPropBooster()) {
        ScreenUtil::addPicture(icon, "DailyBonusAlert/unlimited.png", icon->getContentSize().getMiddle() + px(43, -25));
    }
    Sprite* copy = ScreenUtil::addPicture(parent, frame, place);
    copy->setVisible(false);
    rewardIcons.set(type, copy);
    const std::string text = reward->isUnlimited() ? std::to_string(count) + "m" : "x" + std::to_string(count);
    auto* label = ScreenUtil::createNumber(text, isLarge() ? 56 : 52, TextLook{{186, 86, 6}});
    label->setPosition({place.x, countY});
    parent->addChild(label);
}
