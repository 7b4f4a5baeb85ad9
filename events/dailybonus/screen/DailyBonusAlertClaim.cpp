#include <algorithm>
#include <numbers>
#include <utility>

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "app/mainscreen/MainButtonLayer.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/dailybonus/DailyBonusCfg.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/dailybonus/screen/DailyBonusCellNode.h"
#include "framework/resolution/Px.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/PrizeCount.h"
#include "ui/toolkit/LMActionCommon.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static DailyBonusData* getBonus() { return DataManager::currentUser()->getDailyBonusData(); }

// The rewards are credited and saved before the animations start. The buttons stay off, since the dialog closes
// after the animations.
void DailyBonusAlert::claimRewardAction() {
    if (isClaiming) return;
    hideTips();
    SoundManager::playButtonEffect();
    const int day = std::min(getBonus()->getDailyBonusIndex(), DailyBonusData::kDaysOfCycle);
    DailyBonusCellNode* cell = cells.at(day);
    const RewardCounts rewards = getBonus()->getDailyBonusReward(day);
    isClaiming = true;
    setMenuEnabled(false);
    for (const auto& entry : cells) entry.second->setEnabled(false);
    const DailyBonusCfg* cfg = DataConfig::shareInstance()->getDailyBonusCfg();
    if (cfg) monthRewards = cfg->getMonthRewardsSpecificDay(getBonus()->getMonthlyBonusDay() + 1);
    playOpening(cell);
    getBonus()->claimReward();
    MainButtonLayer::notifyNeedRefresh();
    flyToMonthBar(cell->getPosition());
    callAfter(1.67f, [this, day, rewards] { collectDay(day, rewards); });
}

// The cover flies off, and takes the day's name along.
void DailyBonusAlert::playOpening(DailyBonusCellNode* cell) {
    const bool isLarge = cell->getDay() == DailyBonusData::kDaysOfCycle;
    const RefPtr<AutoLocalizeLabel> title(cell->getDayTitle());
    cell->removePageNode();
    cell->showRewardNode(true);
    UISpineAnimation* cover = addAnimation(UISpineFileID::DailyBonusAni, isLarge ? "Big" : "Small", false, cell->getPosition(), 9999);
    if (!title) return;
    const Vec2 place = containerNode->toLocal(cell->toWorld(title->getPosition()));
    title->detachFromParent();
    title->setPosition(place);
    containerNode->addChild(title, 10000);
    const float size = title->getScale();
    cover->schedule("title", 0, [this, cover, title, isLarge, size](float) {
        const auto bone = cover->getBone(isLarge ? "num_big" : "num_small");
        const auto alpha = cover->getSlotAlpha(isLarge ? "cover_big_7" : "cover_small_3");
        if (!bone || !alpha) return;
        title->setPosition(containerNode->toLocal(cover->toWorld(bone->position)));
        title->setScaleX(size * bone->scale.x);
        title->setScaleY(size * bone->scale.y);
        title->setRotation(-bone->rotation);
        title->setOpacity(static_cast<uint8_t>(255 * *alpha));
    });
}

void DailyBonusAlert::flyToMonthBar(const Vec2& from) {
    const Vec2 to = getCurrentProgreePos(), handle = normalizedOrZero(to - from) * px(200);
    const float turn = (to.x < from.x ? 0.4f : -0.4f) * std::numbers::pi_v<float>;
    auto* streak = MotionStreakEx::create(0.36f, px(16), px(150), kWhite, "Build/normal_tail.webp");
    if (!streak) return refreshMonthlyBonus(true);
    streak->setBlend(Blend::Additive);
    streak->setPosition(from);
    containerNode->addChild(streak, 10001);
    auto* arc = BezierTo::create(1, from + rotatedAbout(handle, {0, 0}, -turn),
                                 to + rotatedAbout(-handle, {0, 0}, turn), to);
    streak->run(Sequence::create({Ease::create(arc, Easing::sineIn), Call::create([this] { refreshMonthlyBonus(true); }), RemoveSelf::create()}));
}

void DailyBonusAlert::fly(Node* icon, RewardType type, int count) {
    auto* screen = dynamic_cast<BonusCollectAniDelegate*>(getParent());
    if (!screen || !icon) return;
    if (Node* number = icon->getChildByName("Num")) number->setVisible(false);
    icon->setVisible(true);
    screen->playCollectAni(icon, Reward::create(type, count));
}

void DailyBonusAlert::collectDay(int day, const RewardCounts& rewards) {
    for (const auto& [type, count] : rewards) fly(cells.at(day)->getRewardIcon(type), type, count);
    if (DailyBonusCellNode* next = cells.at(day + 1)) next->showTomorrowSprite(true, 0.4f);
    if (!playMonthlyBoxAni()) callAfter(1.4f, [this] { closeSilently(); });
}

// The box of the month

bool DailyBonusAlert::playMonthlyBoxAni() {
    const auto box = std::find_if(monthBoxes.begin(), monthBoxes.end(),
                                  [](const MonthBox& entry) { return entry.claim == getBonus()->getMonthlyBonusDay(); });
    if (box == monthBoxes.end() || monthRewards.empty()) return false;
    const Size size = containerNode->getContentSize();
    const Vec2 centre = size.getMiddle();
    const float scale = alertContainerScale();
    Node* overlay = Node::create();
    overlay->setCascadesOpacity(true);
    containerNode->addChild(overlay, 11);
    ColorLayer* shade = ColorLayer::create({0, 0, 0, 153});
    shade->setPositionedByAnchor(true);
    shade->setAnchor({0.5f, 0.5f});
    shade->setPosition(centre);
    shade->setScale(2 / scale);                             // so large that its edges don't show during the exit
    overlay->addChild(shade);
    overlay->setOpacity(0);
    overlay->run(Sequence::create({Delay::create(1.5f), FadeTo::create(0.2f, 255)}));
    areaNode->run(Sequence::create({Delay::create(1.7f), Hide::create()}));     // the hint stands in its place

    const Vec2 place = centre - px(0, 100);
    UISpineAnimation* light = addAnimation(UISpineFileID::DailyBonusAni, "Light2", true, place, 12);
    light->setVisible(false);
    light->run(Sequence::create({Delay::create(1.8f), Show::create()}));
    UISpineAnimation* chest = addAnimation(UISpineFileID::DailyBonusAni, "", false, box->box->getPosition() + px(0, 80), 13);
    chest->setSkin("Open" + std::to_string(box->claim));
    chest->setVisible(false);
    chest->run(Sequence::create({Delay::create(1.5f), Show::create(), Call::create([chest] { chest->play("Box", false); }),
                                 lumaro2d::LMActionCommon::hop(place - chest->getPosition(), px(104))}));
    box->box->run(Sequence::create({Delay::create(1.5f), Hide::create()}));

    const float step = px(330);
    float x = centre.x - step * static_cast<float>(monthRewards.size() - 1) / 2;
    for (const auto& [type, count] : monthRewards) {
        addMonthReward(type, count, {x, centre.y - px(80)});
        x += step;
    }
    const Vec2 bottom = containerNode->toLocal(Vec2(Director::getWindowSize().width / 2, px(220)));
    auto* hint = addText("Common.TapToContinue", 70, TextLook{{255, 255, 255}, {158, 4, 4}, 4}, bottom);
    hint->setZOrder(99);
    hint->setScale(1 / scale);
    hint->setOpacity(0);
    hint->run(Sequence::create({Delay::create(5), FadeTo::create(0.2f, 255)}));
    callAfter(5.5f, [this] { tapToCollect = true; });
    return true;
}

void DailyBonusAlert::addMonthReward(RewardType type, int count, const Vec2& place) {
    Sprite* icon = addPicture(getBigMonthRewardIconFrameName(type), place, 14);
    auto* number = ScreenUtil::createNumber(getPrizeCount(type, count), 62, TextLook{{255, 255, 73}, {205, 98, 19}, 4});
    number->setName("Num");
    number->setPosition({icon->getContentSize().width / 2, px(-40)});
    icon->addChild(number);
    icon->setScale(0);
    const auto scale = [](float seconds, float factor) { return Ease::create(ScaleTo::create(seconds, factor), Easing::sineInOut); };
    icon->run(Sequence::create({Delay::create(4), scale(0.17f, 1.1f), scale(0.13f, 0.95f), scale(0.2f, 1)}));
    monthIcons.set(type, icon);
}

void DailyBonusAlert::collectMonthBox() {
    tapToCollect = false;
    for (const auto& [type, count] : monthRewards) fly(monthIcons.at(type), type, count);
    closeSilently();
}

bool DailyBonusAlert::onTouchBegan(Touch* touch, Event* event) {
    hideTips();
    if (!tapToCollect) return AlertBase::onTouchBegan(touch, event);
    collectMonthBox();
    return true;
}

bool DailyBonusAlert::onKeyBackAction() {
    if (!tapToCollect) return AlertBase::onKeyBackAction();
    collectMonthBox();
    return true;
}
