#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "events/roulette/RouletteBonusCfg.h"
#include "events/roulette/screen/RouletteAlert.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMRandom.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/PrizeCount.h"
#include "ui/toolkit/LMActionCommon.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/RewardFan.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr int kSectors = 10, kJackpot = 1;
static constexpr float kSector = 36;                        // degrees
static constexpr float kRestingRotation = 72;
static constexpr float kAcceleration = 750, kTopSpeed = 450;        // degrees and seconds
static constexpr const char* kTurn = "updateRouletteRotation";

static RouletteData* getRoulette() { return DataManager::currentUser()->getRouletteData(); }

static RewardCounts getRewards(int sector) {
    const RouletteBonusCfg* cfg = DataConfig::shareInstance()->getRouletteBonusCfg();
    return cfg ? cfg->getRouletteBonusReward(sector) : RewardCounts();
}

static std::string getHighlight(int sector) { return "yellow" + std::to_string(sector); }

static float toCircle(float degrees) { return degrees - 360 * std::floor(degrees / 360); }

// The sectors

void RouletteAlert::initBonus() {
    for (int sector = 1; sector <= kSectors; ++sector) addSector(sector, rouletteNode->getContentSize().getMiddle());
    rouletteNode->setRotation(kRestingRotation);
    refreshRouletteYellow(true);
}

// Adds the highlight of a sector and, near the rim, its prize.
void RouletteAlert::addSector(int sector, const Vec2& centre) {
    Sprite* highlight = ScreenUtil::addPicture(rouletteNode, "RouletteAlert/yellow.png", centre);
    highlight->setAnchor({1, 1});
    highlight->setRotation(kSector * static_cast<float>(sector));
    highlight->setName(getHighlight(sector));

    const RewardCounts rewards = getRewards(sector);
    if (rewards.empty()) return;
    const bool isJackpot = rewards.size() > 1;
    const auto [type, count] = *rewards.begin();
    const float degrees = kSector * static_cast<float>(sector - 1) - 72, angle = degrees * std::numbers::pi_v<float> / 180;
    const std::string frame = isJackpot ? "RouletteAlert/box.png" : "RouletteAlert/reward_" + std::to_string(type) + ".png";
    Sprite* picture = ScreenUtil::addPicture(rouletteNode, frame, centre + Vec2(std::sin(angle), std::cos(angle)) * px(422));
    picture->setTag(sector);
    picture->setRotation(degrees);
    const std::string text = isJackpot ? "JACKPOT" : "x" + std::to_string(count) + (Reward(type, count).isUnlimited() ? "m" : "");
    const TextLook look = isJackpot ? TextLook{{252, 237, 80}, {220, 9, 74}, 4} : TextLook{{168, 238, 253}, {44, 78, 185}, 5};
    auto* label = ScreenUtil::createNumber(text, isJackpot ? 41 : 60, look);
    label->setPosition({picture->getContentSize().width / 2, px(-18)});
    picture->addChild(label);
}

void RouletteAlert::refreshRouletteYellow(bool show) {
    const float rotation = toCircle(rouletteNode->getRotation());
    const bool isLast = rotation >= 348.5f || rotation <= 24.5f;
    const int landed = isLast ? kSectors : kSectors - static_cast<int>(std::ceil((rotation - 24.5f) / kSector));
    for (int sector = 1; sector <= kSectors; ++sector) {
        rouletteNode->getChildByName(getHighlight(sector))->setVisible(show && sector == landed);
    }
}

// The turn

// The player has the prize before the wheel moves.
void RouletteAlert::startSpin() {
    if (isSpinning) return;
    isSpinning = isRewarding = true;
    bonusIndex = RouletteData::randomBonus();
    finishedCountBonus.clear();
    claimedReward = getRoulette()->claimSpin(bonusIndex, finishedCountBonus);
    isBigBonusPending = !finishedCountBonus.empty();

    const float offset = lumaro2d::LMRandom::randomFloatBetween(-0.3f, 0.3f);       // as a share of a sector
    endRotation = -kSector * (offset + static_cast<float>(bonusIndex - 1)) - 29.5f;
    rotationSpeed = slowDownTime = 0;
    isTopSpeed = false;
    rouletteNode->setRotation(toCircle(rouletteNode->getRotation()));
    refreshRouletteYellow(false);
    callAfter(0.7f, [this] { schedule(kTurn, 0, [this](float dt) { updateRouletteRotation(dt); }); });
    girlAnimation->play("Spin", false);
}

void RouletteAlert::updateRouletteRotation(float dt) {
    const float before = rotationSpeed, rotation = rouletteNode->getRotation();
    if (slowDownTime > 0) {
        const float braking = kTopSpeed / slowDownTime;
        rotationSpeed = std::max(before - braking * dt, 0.0f);
        if (rotationSpeed <= 0) {
            rouletteNode->setRotation(rotation - before * before / (2 * braking));      // the remaining distance
            unschedule(kTurn);
            return spinDidEnd();
        }
    } else {
        rotationSpeed = std::min(before + kAcceleration * dt, kTopSpeed);
        if (rotationSpeed >= kTopSpeed && !std::exchange(isTopSpeed, true)) callAfter(2, [this] { slowDown(); });
    }
    rouletteNode->setRotation(rotation - (before + rotationSpeed) / 2 * dt);
}

// Slows the wheel down evenly, so that it stops at `endRotation` after at least one turn.
void RouletteAlert::slowDown() {
    const float rotation = toCircle(rouletteNode->getRotation());
    rouletteNode->setRotation(rotation);
    float rotationLeft = endRotation - std::trunc(rotation);
    if (rotationLeft > 0) rotationLeft -= 360;
    slowDownTime = std::abs(2 * (rotationLeft - 360) / kTopSpeed);
    rotationSpeed = kTopSpeed;
}

void RouletteAlert::spinDidEnd() {
    refreshRouletteYellow(true);
    girlAnimation->play("Wait", true);
    isSpinning = false;
    if (bonusIndex == kJackpot) playBoxAni(false);
    else playIconAni();
}

// The prize

void RouletteAlert::addMask() {
    if (maskLayer) return;
    maskLayer = Node::create();
    maskLayer->setCascadesOpacity(true);
    maskLayer->addChild(ColorLayer::create({0, 0, 0, 178}));
    addChild(maskLayer, 50);
}

// From now on a tap anywhere collects the prize, even one on a button.
void RouletteAlert::waitForCollectTap() {
    setWaitingCollect(true);
    refresh();
}

void RouletteAlert::setWaitingCollect(bool on) {
    isWaitingCollect = on;
    setMenuEnabled(!on);
    bigBonusItem->setEnabled(!on);
}

// The prize jumps off the wheel into the middle of the window.
void RouletteAlert::playIconAni() {
    addMask();
    collectRewards.clear();
    auto* picture = dynamic_cast<Sprite*>(rouletteNode->getChildByTag(bonusIndex));
    for (const auto& [type, count] : getRewards(bonusIndex)) {
        if (picture) addFlyingIcon(picture, Reward::create(type, count));
    }
    if (collectRewards.empty()) return endCollecting();     // nothing to show, but the box may still come
    SoundManager::playEffect(kSoundOpen);
    callAfter(0.5f, [this] { waitForCollectTap(); });
}

void RouletteAlert::addFlyingIcon(Sprite* picture, Reward* reward) {
    const Size window = Director::getWindowSize(), room = picture->getContentSize();
    Sprite* icon = Sprite::create();
    icon->setSpriteFrame(picture->getSpriteFrame());        // the picture may have no frame
    icon->setCascadesOpacity(true);
    icon->setPosition(maskLayer->toLocal(NodeUtil::getWorldMiddle(picture)));
    icon->setScale(0.001f);
    icon->run(ScaleTo::create(0.3f, 1.5f));
    icon->run(Ease::create(JumpTo::create(0.5f, window.getMiddle(), px(600), 1), Easing::sineInOut));
    maskLayer->addChild(icon);
    UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::ProductItemLight, "Light1", true);
    light->setPosition(room.getMiddle());
    light->setName("Light");
    icon->addChild(light, -1);
    auto* count = lumaro2d::LMLabelSpriteFrame::create(getPrizeCount(reward->getID(), reward->getNum()), "BuildMainLayer/Bonus/Num/");
    count->setPosition({room.width / 2, px(-30)});
    count->setName("Num");
    count->setScale(0.001f);
    count->run(Sequence::create({Delay::create(0.5f), Ease::create(ScaleTo::create(0.2f, 0.6f), Easing::sineOut), ScaleTo::create(0.2f, 0.55f)}));
    icon->addChild(count);
    collectRewards.emplace_back(reward, icon);
}

// A box flies in and opens: for the jackpot from its sector, for the big bonus from the end of the track.
void RouletteAlert::playBoxAni(bool isBigBonus) {
    addMask();
    addBox(isBigBonus);
    Vector<Reward*> rewards;
    if (!isBigBonus && claimedReward) rewards.add(claimedReward);
    if (isBigBonus) {
        for (const auto& [type, count] : finishedCountBonus) rewards.add(Reward::create(type, count));
    }
    constexpr float kOpens = 2.25f;
    const Size window = Director::getWindowSize();
    const Vec2 landing(window.width / 2, window.height * 0.4f);
    collectRewards.clear();
    for (int i = 0; i < rewards.size(); ++i) {
        collectRewards.emplace_back(rewards.at(i), RewardFan::add(maskLayer, rewards.at(i), i, rewards.size(), landing, kOpens));
    }
    callAfter(kOpens, [] { SoundManager::playEffect(kSoundOpen); });
    callAfter(2.6f, [this] { waitForCollectTap(); });
}

void RouletteAlert::addBox(bool isBigBonus) {
    const Size window = Director::getWindowSize();
    const Node* from = isBigBonus ? bigBonusItem : rouletteNode->getChildByTag(bonusIndex);
    const Vec2 start = from ? NodeUtil::getWorldMiddle(from) : window.getMiddle();
    if (isBigBonus) {
        bigBonusItem->setVisible(false);
        bigBonusLight->setVisible(false);
    }
    UISpineAnimation* box = ScreenUtil::createAnimation(UISpineFileID::StoryBonus, "Fly", false);
    box->setSkin(isBigBonus ? "Small" : "Show3");
    const Vec2 above = maskLayer->toLocal(start) + px(0, 500);          // the clip begins 500 lower
    box->setPosition(above);
    box->run(lumaro2d::LMActionCommon::hop(Vec2(window.width / 2, window.height * 0.4f) - above, px(14)));
    box->run(Sequence::create({Delay::create(1.25f), Call::create([box] {
                                   box->play("Open", false);
                                   box->queue("Idle", true);
                               })}));
    maskLayer->addChild(box);
}

// Collecting

void RouletteAlert::collectAction() {
    SoundManager::playButtonEffect();
    setWaitingCollect(false);
    if (auto* screen = dynamic_cast<BonusCollectAniDelegate*>(getParent())) {
        for (const auto& [reward, icon] : collectRewards) {
            for (const char* part : {"Num", "Light"}) {
                if (Node* child = icon->getChildByName(part)) child->setVisible(false);
            }
            screen->playCollectAni(icon, reward);
        }
    }
    collectRewards.clear();
    endCollecting();
}

void RouletteAlert::endCollecting() {
    std::exchange(maskLayer, nullptr)->run(Sequence::create({FadeTo::create(0.2f, 0), RemoveSelf::create()}));
    const int finished = getRoulette()->getFinishedCount();
    if (!isBigBonusShowing) showBigBonusProgressAni(finished == 0 ? 5 : finished);
    if (std::exchange(isBigBonusPending, false)) {
        isBigBonusShowing = true;
        refresh();
        return callAfter(2, [this] { playBoxAni(true); });
    }
    if (std::exchange(isBigBonusShowing, false)) {          // the box comes back for the next five spins
        bigBonusItem->setVisible(true);
        bigBonusLight->setVisible(true);
        bigBonusItem->setScale(0.001f);
        bigBonusItem->run(lumaro2d::LMActionCommon::scaleUp(1));
    }
    removeExtraProgressMarks();
    isRewarding = false;
    refresh();
}

// A light flies from the wheel to the next step of the track.
void RouletteAlert::showBigBonusProgressAni(int step) {
    constexpr float kFlight = 0.7f;
    const Vec2 from = watchItem->getPosition(), to = getProgressPos(step);
    const Vec2 handle = normalizedOrZero(to - from) * px(200);
    const float turn = 0.4f * std::numbers::pi_v<float>;
    if (auto* streak = MotionStreakEx::create(0.36f, px(16), px(150), kWhite, "Build/normal_tail.webp")) {
        streak->setBlend(Blend::Additive);
        streak->setPosition(from);
        wheelArea->addChild(streak, 9998);
        auto* arc = BezierTo::create(kFlight, from + rotatedAbout(handle, {0, 0}, turn),
                                     to + rotatedAbout(-handle, {0, 0}, -turn), to);
        streak->run(Sequence::create({Ease::create(arc, Easing::sineIn), RemoveSelf::create()}));
    }
    callAfter(kFlight, [this, step] {
        UISpineAnimation* light = addAnimation(UISpineFileID::RouletteProgressAni, "Light" + std::to_string(step), false,
                                               containerNode->getContentSize().getMiddle() - px(10, 10), 3);
        const float seconds = std::max(light->play("Light" + std::to_string(step), false), 0.0f);
        light->run(Sequence::create({Delay::create(seconds), Call::create([this, step] { addProgressMark(step); }), RemoveSelf::create()}));
    });
}
