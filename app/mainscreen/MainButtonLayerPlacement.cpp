// The positions of the buttons, and how they slide in and out.

#include <algorithm>

#include "app/buttons/PiggyButton.h"
#include "app/buttons/RaceChallengeButton.h"
#include "app/buttons/RouletteButton.h"
#include "app/buttons/TreasureChallengeButton.h"
#include "app/mainscreen/DailyBonusButton.h"
#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainButtonMenu.h"
#include "app/mainscreen/RoomProgressBar.h"
#include "app/mainscreen/SpecialOfferButton.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "events/treasure/screen/MagicHatButton.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "ui/toolkit/LMActionCommon.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kSlideTag = 300;

// Places

Vec2 MainButtonLayer::getButtonsPos(MainButtonTag place) const {
    const Size window = Director::getWindowSize();
    const float left = SafeEdgeUtil::getSafeLeftEdge(), bottom = SafeEdgeUtil::getSafeBottomEdge();
    const float right = window.width - SafeEdgeUtil::getSafeRightEdge();
    const float top = window.height - SafeEdgeUtil::getSafeTopEdge();
    const auto fromBottomLeft = [&](float x, float y) { return Vec2(left, 0) + px(x, y) * scale; };
    const auto fromTopRight = [&](float x, float y) { return Vec2(right, top) - px(x, y) * scale; };
    const auto inRightColumn = [this](const Node* button) {
        int row = 0;
        for (const Node* above : getRightColumn()) {
            if (above == button) break;
            row += above && above->isVisible();
        }
        return getButtonGridPos(false, row);
    };
    switch (place) {
        case kButtonStart: return {right - px(186) * scale, px(190) * scale};
        case kButtonProgress: return {window.width / 2, bottom + px(370)};
        case kButtonProgressGift: return {window.width / 2 + px(378), bottom + px(385)};
        case kButtonDesign: return {left + px(148), top - px(90)};
        case kButtonPreview:
        case kButtonExitTreasure: return fromBottomLeft(490, 160);
        case kButtonExitPreview:
        case kButtonChooseRoom: return fromBottomLeft(189, 190);
        case kButtonSettings: return fromTopRight(118, 103);
        case kButtonPreviewBar: return {left + px(660), top - px(110)};
        case kButtonDailyBonus: return inRightColumn(dailyBonusButton);
        case kButtonRoulette: return inRightColumn(rouletteButton);
        case kButtonUpdate: return inRightColumn(updateButton);
        case kButtonSpecialOffer: return inRightColumn(specialOfferButton);
        case kButtonPiggyBank: return getButtonGridPos(false, 0);
        case kButtonTreasure: return fromBottomLeft(768, 160);
        case kButtonMagicHat: return fromTopRight(342, 126);        // beside the settings button
        case kButtonHelp: return fromTopRight(310, 103);            // beside the settings button
        case kButtonRace:
        case kButtonScrew: return getButtonGridPos(true, 0);
        default: return {};
    }
}

Vec2 MainButtonLayer::getButtonGridPos(bool left, int row) const {
    const Size window = Director::getWindowSize();
    const float x = left ? SafeEdgeUtil::getSafeLeftEdge() + px(171) * scale
                         : window.width - SafeEdgeUtil::getSafeRightEdge() - px(171) * scale;
    const float y = px(332 + 274 * static_cast<float>(row)) * scale;
    return {x, window.height - SafeEdgeUtil::getSafeTopEdge() - y};
}

std::vector<Node*> MainButtonLayer::getRightColumn() const {
    return {piggyButton, rouletteButton, updateButton, specialOfferButton, dailyBonusButton};
}

Vec2 MainButtonLayer::getPosInWorld(MainButtonTag place) const { return menu->toWorld(getButtonsPos(place)); }

static Vec2 getBottom(const Node* button) {
    return button->getPosition() - Vec2(0, button->getContentSize().height / 2 * button->getScaleY());
}

Vec2 MainButtonLayer::getRightButtonAreaBottom() const {
    const std::vector<Node*> column = getRightColumn();
    const auto lowest = std::find_if(column.rbegin(), column.rend(), [](Node* node) { return node && node->isVisible(); });
    if (lowest != column.rend()) return menu->toWorld(getBottom(*lowest));
    const Size window = Director::getWindowSize();
    return {window.width, window.height};
}

Vec2 MainButtonLayer::getLeftButtonAreaBottom() const {
    const bool hasRace = raceButton && raceButton->isVisible();
    const Node* lowest = hasRace ? static_cast<Node*>(raceButton) : settingsButton;
    return menu->toWorld({0, getBottom(lowest).y});
}

// Sliding

std::vector<MainButtonLayer::Slide> MainButtonLayer::getSlides() const {
    using enum Edge;
    if (isPreview) {
        return {{exitPreviewButton, Bottom, kButtonExitPreview}, {designButton, Top, kButtonDesign},
                {previewBar, Top, kButtonPreviewBar}};
    }
    return {
        {raceButton, Left, kButtonRace}, {dailyBonusButton, Right, kButtonDailyBonus},
        {rouletteButton, Right, kButtonRoulette}, {piggyButton, Right, kButtonPiggyBank},
        {specialOfferButton, Right, kButtonSpecialOffer}, {updateButton, Right, kButtonUpdate},
        {chooseRoomButton, Bottom, kButtonChooseRoom}, {settingsButton, Top, kButtonSettings},
        {helpButton, Top, kButtonHelp}, {previewButton, Bottom, kButtonPreview},
        {backButton, Bottom, kButtonExitTreasure}, {magicHatButton, Top, kButtonMagicHat},
        {treasureButton, Bottom, kButtonTreasure}, {startButton, Bottom, kButtonStart},
    };
}

float MainButtonLayer::getRestingScale(const Node* button) const {
    return button == designButton || button == previewBar ? 1 : scale;
}

void MainButtonLayer::slide(const Slide& slide, bool in) {
    if (!slide.button) return;
    slide.button->stopActions();
    slide.button->setScale(getRestingScale(slide.button));          // a press may have changed it

    const Vec2 place = getButtonsPos(slide.place);
    TimedAction* action = nullptr;
    switch (slide.edge) {
        case Edge::Top:
            action = in ? LMActionCommon::showTopButton(place) : LMActionCommon::hideTopButton(place, scale);
            break;
        case Edge::Left:
            action = in ? LMActionCommon::showLeftButton(place) : LMActionCommon::hideLeftButton(place, scale);
            break;
        case Edge::Right:
            action = in ? LMActionCommon::showRightButton(place) : LMActionCommon::hideRightButton(place, scale);
            break;
        case Edge::Bottom:
            action = in ? LMActionCommon::showBotButton(place) : LMActionCommon::hideBotButton(place, scale);
            break;
    }
    slide.button->run(action)->setTag(kSlideTag);
    if (auto* item = dynamic_cast<MenuItem*>(slide.button)) item->setEnabled(in);
    else previewBar->setGiftsEnabled(in);
}

bool MainButtonLayer::isSliding() const {
    const std::vector<Slide> slides = getSlides();
    return std::any_of(slides.begin(), slides.end(),
                       [](const Slide& slide) { return slide.button && slide.button->findAction(kSlideTag); });
}

void MainButtonLayer::showButton() {
    if (isShown) return;
    const float right = dailyBonusButton->getPosition().x;
    const float left = raceButton ? raceButton->getPosition().x : Director::getWindowSize().width - right;
    refreshEventButtons();
    for (const Slide& each : getSlides()) {
        // The refresh may have put the buttons of the side columns at their final positions already. Put them outside
        // again, so that they slide in.
        if (each.button && each.edge == Edge::Right) each.button->setX(right);
        if (each.button && each.edge == Edge::Left) each.button->setX(left);
        slide(each, true);
    }
    if (!isPreview && invitesToTreasure()) pulseStartButton();
    isShown = true;
}

void MainButtonLayer::hideButton() {
    if (!isShown) return;
    hideBonusTip();
    for (const Slide& each : getSlides()) slide(each, false);
    isShown = false;
}

void MainButtonLayer::showPreview(RoomData*) {
    if (isPreview) return;
    hideButton();
    isPreview = true;
    showButton();
}

void MainButtonLayer::hidePreview() {
    if (!isPreview) return;
    hideButton();
    isPreview = false;
    showButton();
}
