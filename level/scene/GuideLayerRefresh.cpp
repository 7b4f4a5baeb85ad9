#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMString.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/TilePos.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/PropMenuItem.h"
#include "services/config/GameConstants.h"
#include "services/config/GuideStepCfg.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/LabelAnimated.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

enum { kPointersZ = 3, kFigureZ = 2 };

static std::string getText(const GuideStepCfg* step) {
    return LMLocalizedString::sharedInstance()->getLocalizedString(step->getTextKey(), "Text/Guide/GuideText.plist")->getString();
}

// The girl who explains

void GuideLayer::createFigure() {
    guideFigure = ScreenUtil::addPicture(this, "Guide/girl.png", {0, 0}, kFigureZ);
    textBubble = ScreenUtil::addPicture(this, "Guide/text_bg.png", {0, 0}, kFigureZ);
    textLabel = LabelAnimated::createWithLocalizationTTF(getText(getCurrentStep()), px(60), px(1100));
    if (textLabel) {
        const bool isChinese = LMLanguageManager::currentGameLanguage() == LMLanguageType::SimpleChinese;
        textLabel->setLineSpacing(px(isChinese ? 15 : 5));
        textLabel->setNormalTextColor({188, 109, 32});
        textLabel->setRedTextColor({18, 168, 39});
        textLabel->setAnchor({0, 0.5f});
        textLabel->setPosition(Vec2(0, textBubble->getContentSize().height / 2) + px(126, 5));
        textBubble->addChild(textLabel);
    }
    pointerHand = ScreenUtil::addPicture(this, "Guide/hand.png", {0, 0}, kPointersZ);
    pointerHand->setAnchor({0, 1});
}

void GuideLayer::headEntering() {
    if (!textBubble) return;
    guideFigure->setOpacity(0);
    guideFigure->run(FadeTo::create(0.25f, 255));
    textBubble->setOpacity(0);
    textBubble->run(Sequence::create({Delay::create(0.1f), FadeTo::create(0.25f, 255)}));
}

void GuideLayer::placeFigure(int headPos) {
    constexpr float kHeights[] = {306, 606, 1206};
    if (headPos < 0 || headPos > 2) return;
    const float edge = gameTablePosY - gameTableHeight / 2;
    const float x = Director::getWindowSize().width / 2 + px(206);
    textBubble->setPosition({x, edge + px(kHeights[headPos])});
    guideFigure->setPosition({x - textBubble->getContentSize().width / 2 - px(210), edge + px(kHeights[headPos] + 30)});
}

// Drawing a step

void GuideLayer::refresh(bool textChanged) {
    GuideStepCfg* step = getCurrentStep();
    if (!step) return;
    if (!guideFigure) createFigure();
    else if (textChanged && textLabel) textLabel->setString(getText(step));
    placeFigure(step->getHeadPos());
    for (Node* piece : stepPieces) piece->removeFromParent();
    stepPieces.clear();
    targetCopy = nullptr;
    pointerHand->stopActions();
    pointerHand->setVisible(false);
    lightCells(step);

    const int type = step->getGuideStepType();
    const float cell = ConstantRes::getTileSize() / 2;
    if (step->getGuideBoostID() != kBoostNone && boosterWorldPos) showBooster(step->getGuideBoostID());
    if (getGuideID() == kTutorialBoosters && boosterWorldPos) showAllBoosters();
    const TilePos* lit = getFirstLitCell(step);
    if (type == kGuideSwap && cellWorldPos) showSwap(step);
    if (type == kGuideUseBooster && cellWorldPos && lit) {
        addArrow(getCellPosition(lit) + Vec2(0, cell + px(100) * gameBottomScale), gameBottomScale);
    }
    if (type == kGuideReadGoals && goalPanelToFront) goalPanelToFront();
    if (type == kGuideFirstSlot && firstSlotWorldPos) showSlot();
    if (type == kGuideCurrentSlot && currentSlotWorldPos) showSlotDetail();
    if (type == kGuideStartButton && startButtonWorldPos) showStartButton();
    if (type == kGuideChooser && chooserWorldPos) addArrow(chooserWorldPos() + px(0, 200), 1);
    if (type == kGuideReadCoins && coinWorldPos) addArrow(coinWorldPos() - px(0, 200), 1)->setRotation(0);
    for (int skin = 1; type == kGuideSkin && skinWorldPos && skin <= 3; ++skin) addArrow(skinWorldPos(skin) + px(0, 300), 1);

    guideFigure->setVisible(type != kGuideChooser);
    textBubble->setVisible(type != kGuideChooser);
    // There is no shade while the player looks at furniture.
    dimLayer->setVisible(getGuideID() != kTutorialFurnish || (currentStep != 3 && currentStep != 4));
}

// The arrow points down, since most arrows stand above their target. Its picture points up.
Sprite* GuideLayer::addArrow(const Vec2& place, float scale) {
    Sprite* arrow = ScreenUtil::addPicture(this, "Guide/arrow.png", place, kPointersZ);
    arrow->setRotation(180);
    arrow->setScale(scale);
    arrow->run(Forever::create(Sequence::create({MoveBy::create(0.5f, px(0, 20)), MoveBy::create(0.5f, -px(0, 20))})));
    stepPieces.add(arrow);
    return arrow;
}

// The hand taps twice and rests.
void GuideLayer::pointHand(const Vec2& place) {
    const auto press = [](float scale, const EaseFunction& ease) {
        return Together::create({Ease::create(ScaleTo::create(0.3f, scale), ease), FadeTo::create(0.3f, 255)});
    };
    pointerHand->setVisible(true);
    pointerHand->setPosition(place);
    pointerHand->setOpacity(0);
    pointerHand->setScale(1.1f);
    pointerHand->run(Forever::create(Sequence::create({press(1, Easing::sineOut), press(1.1f, Easing::sineIn), press(1, Easing::sineOut),
                                                       press(1.1f, Easing::sineIn), Delay::create(1)})));
}

void GuideLayer::showSwap(GuideStepCfg* step) {
    const auto hint = showHint;
    if (hint) hint(step);
    const auto& cells = step->getSwapCandyPos();
    if (cells.empty() || cells.size() > 2) return;
    const Vec2 offset = px(-24, 2), away = px(20, -20), from = getCellPosition(cells.at(0)) + offset;
    if (cells.size() == 1) return pointHand(from);

    const Vec2 to = getCellPosition(cells.at(1)) + offset;
    pointerHand->setVisible(true);
    pointerHand->setOpacity(0);
    const auto jump = [this, from, away] {
        pointerHand->setPosition(from + away);
        pointerHand->setScale(1.1f);
    };
    const auto change = [](const Vec2& place, float scale, uint8_t opacity, const EaseFunction& ease) {
        return Ease::create(Together::create({MoveTo::create(0.3f, place), ScaleTo::create(0.3f, scale), FadeTo::create(0.3f, opacity)}), ease);
    };
    pointerHand->run(Forever::create(Sequence::create(
        {Call::create(jump), change(from, 1, 255, Easing::sineOut), Ease::create(MoveTo::create(1, to), Easing::sineInOut),
         change(to + away, 1.1f, 0, Easing::sineIn), Delay::create(0.5f)})));
}

// Holes in the shade. A corner of a lit cell is round where no lit cell touches it.
void GuideLayer::lightCells(const GuideStepCfg* step) {
    Node* holes = Node::create();
    for (const auto& group : step->getAllLightPosArray()) {
        for (const TilePos* cell : group) {
            if (!cellWorldPos) break;
            const int row = cell->getRow(), col = cell->getCol();
            const auto isRound = [&](int down, int right) {
                return !step->isLightPos(row + down, col) && !step->isLightPos(row + down, col + right) && !step->isLightPos(row, col + right);
            };
            const bool topLeft = isRound(-1, -1), topRight = isRound(-1, 1), bottomLeft = isRound(1, -1), bottomRight = isRound(1, 1);
            const int count = topLeft + topRight + bottomLeft + bottomRight;
            const bool isSquare = count == 0 || count == 3;
            Sprite* hole = isSquare ? SpriteUtil::createWithSpriteFrameName("TileBgLayer/1.png")
                                    : SpriteUtil::create("Guide/round_" + std::to_string(count) + ".webp");
            if (count == 1) hole->setRotation(topLeft ? 0 : topRight ? 90 : bottomLeft ? -90 : 180);
            if (count == 2 && topLeft != bottomRight) {     // both round corners are on one side
                hole->setRotation(topLeft ? (topRight ? 0 : -90) : (topRight ? 90 : 180));
            }
            hole->setPosition(getCellPosition(cell));
            hole->setScale(gameTileScale);
            holes->addChild(hole);
        }
    }
    maskClip->setStencil(holes);
}

// Copies of what is to be tapped, over the shade

Node* GuideLayer::addCopy(const char* frame, const Vec2& place, float scale) {
    targetCopy = ScreenUtil::addPicture(this, frame, place);
    targetCopy->setScale(scale);
    stepPieces.add(targetCopy);
    return targetCopy;
}

PropMenuItem* GuideLayer::addBooster(BoostID id) {
    PropMenuItem* copy = PropMenuItem::create(id, 999);
    copy->setToGuide(true);
    copy->setPosition(boosterWorldPos(id));
    copy->setScale(gameBottomScale);
    addChild(copy);
    stepPieces.add(copy);
    addArrow(copy->getPosition() + Vec2(0, copy->getContentSize().height / 2 + px(100)) * gameBottomScale, gameBottomScale);
    return copy;
}

void GuideLayer::showBooster(BoostID id) {
    PropMenuItem* copy = addBooster(id);
    if (id > kBoostDoubleButterfly) copy->playReadyAni();
    targetCopy = copy;
}

void GuideLayer::showAllBoosters() {
    for (const BoostID id : {kBoostSpiralCandy, kBoostRainbowCandy, kBoostDoubleButterfly}) {
        if (id != getCurrentStep()->getGuideBoostID()) addBooster(id);
    }
}

void GuideLayer::showSlot() {
    const Vec2 place = firstSlotWorldPos();
    addCopy("SlotButton/type_2.png", place, buildLayerScale);
    pointHand(place + px(30, -20));
}

void GuideLayer::showSlotDetail() {
    const Vec2 place = currentSlotWorldPos();
    Node* copy = addCopy("BuildMainLayer/slot_detail_down.png", place, buildLayerScale);
    ScreenUtil::addText(copy, "BuildItemName.Floor", {62}, TextLook{{255, 255, 255}, {92, 123, 233}, 5}, px(455, 232))
        ->setPerfectWidth(px(390));
    auto* price = ScreenUtil::createNumber("200", 74, TextLook{{186, 86, 6}});
    auto* row = AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName("BuildMainLayer/silver.png"), price}, {px(15)});
    row->setAnchor({0.5f, 0.5f});
    row->setPosition(px(455, 108));
    copy->addChild(row);
    pointHand(place + px(200, -20));
}

void GuideLayer::showStartButton() {
    const Vec2 place = startButtonWorldPos();
    Node* copy = addCopy("BuildMainLayer/btn_start_1.png", place, DeviceUtil::getMainButtonScaleForPad());
    const int level = std::min(kGameTotalLevelNum, DataManager::currentUser()->getUnlockLevel());
    auto* number = LMLabelSpriteFrame::create(std::to_string(level), "BuildMainLayer/StartNum/");
    number->setAnchor({0.5f, 0.5f});
    number->setCharacterOffset(px(-10, 0));
    number->setPosition(px(140, 164));
    copy->addChild(number);
    addArrow(place + px(0, 260), 1);
}
