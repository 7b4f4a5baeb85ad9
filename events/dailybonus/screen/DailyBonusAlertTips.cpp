#include <utility>

#include "engine/sprites/Sprite.h"
#include "events/dailybonus/DailyBonusCfg.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/dailybonus/screen/DailyBonusCellNode.h"
#include "events/dailybonus/screen/DailyBonusTipLayer.h"
#include "framework/resolution/Px.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/RewardBubble.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static std::string getPicture(RewardType type) { return std::to_string(Reward(type, 1).getDisplayRewardID()) + ".png"; }

std::string DailyBonusAlert::getRewardIconFrameName(RewardType type, int) { return "DailyBonusAlert/item_" + getPicture(type); }

std::string DailyBonusAlert::getMonthRewardIconFrameName(RewardType type) { return "DailyBonusAlert/Tips/reward_" + getPicture(type); }

std::string DailyBonusAlert::getBigMonthRewardIconFrameName(RewardType type) { return "DailyBonusAlert/Big/reward_" + getPicture(type); }

static Vector<Reward*> toRewards(const RewardCounts& counts) {
    Vector<Reward*> rewards;
    for (const auto& [type, count] : counts) rewards.add(Reward::create(type, count));
    return rewards;
}

void DailyBonusAlert::hideTips() {
    if (const RefPtr<RewardBubble> old = std::exchange(tip, nullptr)) old->popOut();
    tipTag = 0;
}

void DailyBonusAlert::popUpTip(RewardBubble* bubble, const Vec2& anchor, const Vec2& place, int tag) {
    tip = bubble;
    tipTag = tag;
    bubble->setAnchor(anchor);
    bubble->setPosition(place);
    containerNode->addChild(bubble, 20);
    bubble->popIn();
}

// A second tap on the same thing closes its preview.
void DailyBonusAlert::showDayBonusTip(DailyBonusCellNode* cell) {
    if (!cell) return;
    const bool isShown = tipTag == cell->getDay();
    hideTips();
    if (isShown) return;
    const bool isLast = cell->getDay() == DailyBonusData::kDaysOfCycle;
    const Vector<Reward*> rewards = toRewards(DataManager::currentUser()->getDailyBonusData()->getDailyBonusReward(cell->getDay()));
    auto* bubble = RewardBubble::create({.bubble = isLast ? "DailyBonusAlert/Preview/up.png" : "DailyBonusAlert/Preview/down.png",
                                         .icon = [](const Reward* reward) { return getRewardIconFrameName(reward->getID(), reward->getNum()); },
                                         .unlimited = "DailyBonusAlert/unlimited.png",
                                         .digits = "DailyBonusAlert/Preview/",
                                         .step = 230, .iconY = isLast ? 150.0f : 124.0f, .countY = isLast ? 85.0f : 53.0f, .iconScale = 0.76f},
                                        rewards);
    if (rewards.size() == 2) {
        ScreenUtil::addPicture(bubble, "DailyBonusAlert/Preview/plus.png", {bubble->getContentSize().width / 2, px(isLast ? 163 : 137)}, 12);
    }
    popUpTip(bubble, {0.5f, isLast ? 0.0f : 1.0f}, cell->getPosition() + px(0, isLast ? 67 : -92), cell->getDay());
}

void DailyBonusAlert::showMonthlyBonusTips(int claim, const ScaleMenuItem* box) {
    SoundManager::playButtonEffect();
    const int tag = 100 + claim;
    const bool isShown = tipTag == tag;
    hideTips();
    if (isShown) return;
    const DailyBonusCfg* cfg = DataConfig::shareInstance()->getDailyBonusCfg();
    const Vector<Reward*> rewards = toRewards(cfg ? cfg->getMonthRewardsSpecificDay(claim) : RewardCounts());
    auto* bubble = RewardBubble::create({.bubble = "DailyBonusAlert/Tips/bg.png",
                                         .icon = [](const Reward* reward) { return getMonthRewardIconFrameName(reward->getID()); },
                                         .unlimited = "DailyBonusAlert/unlimited.png",
                                         .step = rewards.size() < 3 ? 242.0f : rewards.size() == 3 ? 202.0f : 150.0f,
                                         .iconY = 160, .countY = 64, .iconScale = 1},
                                        rewards);
    const std::string left = std::to_string(claim - DataManager::currentUser()->getDailyBonusData()->getMonthlyBonusDay());
    const float width = bubble->getContentSize().width;
    auto* text = ScreenUtil::addLiteralText(bubble, ScreenUtil::getText("DailyBonus.Month", {left}),
                                            {46, {{Japanese, 44}, {Portuguese, 42}, {{Russian, German}, 40}}},
                                            TextStyle(), {width / 2, px(263)});
    text->setPerfectWidth(width * 0.88f);
    text->setHighLight({left}, {188, 109, 32}, {18, 168, 39});
    popUpTip(bubble, {0.5f, 1}, box->getPosition() - px(0, 80), tag);
}

void DailyBonusAlert::showTomorrowTip() {
    SoundManager::playButtonEffect();
    hideTips();
    DailyBonusTipLayer* layer = DailyBonusTipLayer::create();
    addChild(layer, 100);
    layer->show();
}
