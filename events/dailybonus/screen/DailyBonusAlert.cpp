#include "events/dailybonus/screen/DailyBonusAlert.h"

#include <utility>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/dailybonus/DailyBonusCfg.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/dailybonus/screen/DailyBonusCellNode.h"
#include "framework/date/LMDateOnline.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/ClockText.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/RewardBubble.h"
#include "ui/widgets/RoundEndProgress.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;
using lumaro2d::LMDateOnline;

static constexpr const char* kClock = "updateTimeLabel";
static constexpr int kClaimsOfMonth = kMonthlyGift_Day4;
static const TextSizes kButtonSizes(130, {{Thai, 140}, {{Japanese, Vietnamese, Turkish}, 120},
                                          {{SimpleChinese, TraditionalChinese, Korean}, 110}});

static DailyBonusData* getBonus() { return DataManager::currentUser()->getDailyBonusData(); }

DailyBonusAlert::DailyBonusAlert(bool autoPop)
    : AlertBase("AlertBG/DailyBonusAlertBG.webp", {"AlertLayer/DailyBonus/DailyBonusAlert", "Guide/GuideLayer"}), autoPop(autoPop) {}

DailyBonusAlert::~DailyBonusAlert() = default;

float DailyBonusAlert::alertContainerScale() { return DeviceUtil::getDailyBonusScaleForPad(); }

// Content

void DailyBonusAlert::build() {
    addTitle("DailyBonus.Title", {110, {{Thai, 120}, {Vietnamese, 100}}}, {middle(), px(1285)},
             TextLook{{255, 255, 255}, {239, 131, 67}, 5, {253, 230, 182}, 4});
    addCloseButton(px(1926, 1270), "DailyBonusAlert/btn_close.png");
    addText("DailyBonus.Miss", {60, {{{SimpleChinese, TraditionalChinese, Italian, French, Korean, Vietnamese}, 55},
                                     {{German, Japanese, Portuguese}, 50}, {{Russian, Turkish}, 45}}},
            TextLook{{202, 108, 27}}, px(444, 235), px(625));
    getBonus()->checkShouldResetDailyBonus();
    createCells();
    createMonthBar();
    refreshMonthlyBonus(false);
    refreshArea();
}

// Three rows; the last day has one of its own.
void DailyBonusAlert::createCells() {
    for (const auto& entry : cells) entry.second->removeFromParent();
    cells.clear();
    for (int day = 1; day <= DailyBonusData::kDaysOfCycle; ++day) {
        DailyBonusCellNode* cell = DailyBonusCellNode::createWithDay(day);
        const auto column = static_cast<float>((day - 1) % 3), row = static_cast<float>((day - 1) / 3);
        if (day < DailyBonusData::kDaysOfCycle) cell->setPosition(px(982 + 367 * column, 900 - 275 * row));
        else cell->setPosition(px(1349, 338));
        cell->tapCallback = [this](DailyBonusCellNode* tapped) { showDayBonusTip(tapped); };
        cell->refresh(true, 0.4f);
        containerNode->addChild(cell);
        cells.set(day, cell);
    }
}

// The button

Node* DailyBonusAlert::showInArea(Node* node) {
    if (areaNode) areaNode->removeFromParent();
    claimItem = nullptr;
    timeLabel = nullptr;
    unschedule(kClock);
    areaNode = node;
    node->setPosition({middle(), px(50)});
    menu->addChild(node);
    return node;
}

void DailyBonusAlert::refreshArea() {
    if (getBonus()->checkDailyBonusAvailable()) {
        if (claimItem) return;                      // the player may be pressing it
        ScaleMenuItem* claim = createClaimButton();
        showInArea(claim);
        claimItem = claim;
    } else if (LMDateOnline::isUpdated()) {
        AutoLocalizeLabel* label = ScreenUtil::createNumber("00:00:00", 92, TextEffect::GreyButton);
        auto* row = AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName("DailyBonusAlert/clock.png"), label}, {px(20)});
        showInArea(ScreenUtil::createButton("DailyBonusAlert/btn_dark.png", row, [this](Ref*) { showTomorrowTip(); }));
        timeLabel = label;
        updateTimeLabel();
        schedule(kClock, 1, [this](float) { updateTimeLabel(); });
    } else {
        showInArea(createRetryButton());
    }
}

ScaleMenuItem* DailyBonusAlert::createClaimButton() {
    auto* label = ScreenUtil::createText("Common.Button.Claim", kButtonSizes, TextEffect::GreenButton);
    return ScreenUtil::createButton("DailyBonusAlert/btn_green.png", label, [this](Ref*) { claimRewardAction(); }, true);
}

ScaleMenuItem* DailyBonusAlert::createRetryButton() {
    auto* label = ScreenUtil::createText("Common.Button.Retry", kButtonSizes, TextLook{{255, 255, 255}, {44, 69, 226}, 6});
    return ScreenUtil::createButton("DailyBonusAlert/btn_reconnect.png", label, [this](Ref*) { connectAction(); });
}

Node* DailyBonusAlert::createLoadingPlate() {
    Sprite* circle = SpriteUtil::createWithSpriteFrameName("DailyBonusAlert/circle.png");
    circle->run(Forever::create(RotateBy::create(1.3f, 360)));
    auto* label = ScreenUtil::createText("Common.Loading", 85, TextEffect::GreyButton);
    return ScreenUtil::createPictureWith("DailyBonusAlert/btn_dark.png",
                                         AutoCenterNode::create({label, circle}, {px(25)}));
}

void DailyBonusAlert::updateTimeLabel() {
    const int seconds = getBonus()->getDailyBonusRemainSeconds();
    if (seconds >= 1) return timeLabel->setString(getClockText(seconds));
    getBonus()->checkShouldResetDailyBonus();
    for (const auto& entry : cells) entry.second->refresh(true, 0);
    refreshMonthlyBonus(false);
    refreshArea();
}

// The server's time

void DailyBonusAlert::onEnter() {
    AlertBase::onEnter();
    LMDateOnline::addSuccessListener(this, [this](lumaro2d::LMDate*) { timeUpdated(); });
    LMDateOnline::addFailureListener(this, [this] { timeUpdateFailed(); });
}

void DailyBonusAlert::onExit() {
    AlertBase::onExit();
    LMDateOnline::removeAllListenersForTarget(this);
}

void DailyBonusAlert::connectAction() {
    hideTips();
    SoundManager::playButtonEffect();
    showInArea(createLoadingPlate());
    LMDateOnline::updateServerTime(20);
}

// Ignored during a claim, which still animates the cells that this would replace.
void DailyBonusAlert::timeUpdated() {
    if (isClaiming) return;
    getBonus()->checkShouldResetDailyBonus();
    createCells();
    refreshMonthlyBonus(false);
    refreshArea();
}

void DailyBonusAlert::timeUpdateFailed() {
    if (!isClaiming && !LMDateOnline::isUpdated()) refreshArea();
}

// The month

void DailyBonusAlert::createMonthBar() {
    const Vec2 place = px(1013, 1110);
    monthBar = RoundEndProgress::create("DailyBonusAlert/progress.png", {px(36, 78), pxSize(1618, 0)});
    monthBar->setAnchor({0.5f, 0.5f});
    monthBar->setPosition(place);
    containerNode->addChild(monthBar);
    monthBarWidth = monthBar->getContentProgress()->getContentSize().width;
    monthBoxes.clear();
    const float width = px(1690);
    for (const int claim : {kMonthlyGift_Day1, kMonthlyGift_Day2, kMonthlyGift_Day3, kMonthlyGift_Day4}) {
        const float inset = claim == kClaimsOfMonth ? px(40) : 0;
        const Vec2 spot(place.x - width / 2 + width * static_cast<float>(claim) / kClaimsOfMonth - inset, place.y + px(6));
        ScaleMenuItem* box = addButton("DailyBonusAlert/month_" + std::to_string(claim) + ".png", nullptr, spot, nullptr);
        box->setCallback([this, claim, box](Ref*) { showMonthlyBonusTips(claim, box); });
        monthBoxes.push_back({claim, box, addPicture("DailyBonusAlert/month_check.png", spot)});
    }
}

// The bar reaches a box with the claim that opens it, and grows evenly between two boxes.
float DailyBonusAlert::getMonthBarWidth(int claims) const {
    const auto getEdge = [this](int claim) { return monthBarWidth * static_cast<float>(claim) / kClaimsOfMonth; };
    int from = 0;
    float left = 0;
    for (const MonthBox& entry : monthBoxes) {
        if (claims < entry.claim) {
            const float right = getEdge(entry.claim) - entry.box->getContentSize().width / 2;
            return left + (right - left) * static_cast<float>(claims - from) / static_cast<float>(entry.claim - from - 1);
        }
        from = entry.claim;
        left = getEdge(from) + entry.check->getContentSize().width / 2;
    }
    return monthBarWidth;
}

void DailyBonusAlert::refreshMonthlyBonus(bool animated) {
    const int claims = getBonus()->getMonthlyBonusDay();
    for (const MonthBox& entry : monthBoxes) {
        const bool isReached = entry.claim <= claims;
        if (isReached && animated) continue;                // the box opens before it gets its check mark
        entry.box->setVisible(!isReached);
        entry.check->setVisible(isReached);
    }
    Node* bar = monthBar->getContentProgress();
    const Size size{getMonthBarWidth(claims), bar->getContentSize().height};
    if (animated) bar->run(ResizeTo::create(0.5f, size));
    else bar->setContentSize(size);
}

Vec2 DailyBonusAlert::getCurrentProgreePos() const {
    return {px(168) + getMonthBarWidth(getBonus()->getMonthlyBonusDay()), monthBar->getPosition().y};
}

// Showing and closing

void DailyBonusAlert::didShow() {
    AlertBase::didShow();
    const bool isFirst = std::exchange(autoPop, false);
    if (isFirst && getBonus()->getDailyBonusIndex() != DailyBonusData::kDaysOfCycle) showDayBonusTip(cells.at(DailyBonusData::kDaysOfCycle));
}

void DailyBonusAlert::closeAction(Ref* sender) {
    hideTips();
    if (claimItem && !isClaiming) claimRewardAction();
    else AlertBase::closeAction(sender);
}
