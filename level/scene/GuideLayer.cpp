#include "level/scene/GuideLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/TilePos.h"
#include "services/config/GuideCfg.h"
#include "services/config/GuideStepCfg.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

GuideLayer* GuideLayer::create(GuideCfg* cfg) { return createRef<GuideLayer>(cfg); }

GuideLayer::GuideLayer() = default;

GuideLayer::~GuideLayer() = default;

bool GuideLayer::init(GuideCfg* guide) {
    if (!guide || !LMLayerBase::init()) return false;
    cfg = guide;
    setCascadesOpacity(true);
    maskClip = ClippingNode::create();
    maskClip->setInverted(true);
    maskClip->setAlphaThreshold(0.5f);
    maskClip->setCascadesOpacity(true);
    dimLayer = ColorLayer::create({0, 0, 0, 204});
    maskClip->addChild(dimLayer);
    addChild(maskClip);
    createSkipButton();
    setTouchEnabled(true);
    enableKeyboard();
    return true;
}

void GuideLayer::createSkipButton() {
    const Size window = Director::getWindowSize();
    auto* words = ScreenUtil::createText("Common.Skip", {63}, TextLook{{255, 255, 255}});
    auto* row = AutoCenterNode::create({words, SpriteUtil::createWithSpriteFrameName("Guide/skip.png")}, {px(16)});
    skipButton = ScaleMenuItem::create(row, nullptr, [this](Ref*) { skipAction(); });
    skipButton->setAnchor({1, 0.5f});
    skipButton->setPosition(Vec2(window.width - SafeEdgeUtil::getSafeRightEdge(), window.height) - px(64, 124));
    // No configuration has the tutorials 14 and 17 so far.
    constexpr GuideID kUnskippable[] = {kTutorialStart, kTutorialFurnish, kTutorialStartAgain, kTutorialBoosters, 14, 17};
    skipButton->setVisible(std::find(std::begin(kUnskippable), std::end(kUnskippable), getGuideID()) == std::end(kUnskippable));
    skipMenu = Menu::create();
    skipMenu->addChild(skipButton);
    addChild(skipMenu, 10);
}

// Steps

GuideID GuideLayer::getGuideID() const { return cfg->getGuideID(); }

GuideStepCfg* GuideLayer::getCurrentStep() {
    const auto& steps = cfg->getAllSteps();
    return currentStep >= 0 && currentStep < steps.size() ? steps.at(currentStep) : nullptr;
}

bool GuideLayer::isLastStep() const { return currentStep == cfg->getAllSteps().size() - 1; }

static void call(const std::function<void()>& callback) {
    const auto copy = callback;                     // it may replace itself, or remove this layer
    if (copy) copy();
}

void GuideLayer::restoreRaisedNodes() {
    call(goalPanelBack);
    call(coinBack);
}

void GuideLayer::end() {
    liveUntilFrameEnd();
    call(guideEnded);
}

void GuideLayer::nextStep() {
    restoreRaisedNodes();
    const GuideStepCfg* previous = getCurrentStep();
    ++currentStep;
    const GuideStepCfg* next = getCurrentStep();
    if (!next) return end();
    refresh(!previous || previous->getTextKey() != next->getTextKey());
}

void GuideLayer::skipAction() {
    if (isLocked) return;
    restoreRaisedNodes();
    end();
}

bool GuideLayer::onKeyBackAction() {
    if (skipButton->isVisible()) skipAction();
    return true;
}

// Touches

Vec2 GuideLayer::getCellPosition(const TilePos* cell) const {
    return cellWorldPos ? cellWorldPos(GameKey::getKey(cell->getRow(), cell->getCol())) : Vec2(0, 0);
}

bool GuideLayer::isOnCell(const Vec2& point, const TilePos* cell) const {
    if (!cell || !cellWorldPos) return false;
    const Vec2 away = point - getCellPosition(cell);
    const float half = ConstantRes::getTileSize() * gameTileScale / 2;
    return std::abs(away.x) <= half && std::abs(away.y) <= half;
}

TilePos* GuideLayer::getFirstLitCell(const GuideStepCfg* step) {
    for (const auto& group : step->getAllLightPosArray()) {
        if (!group.empty()) return group.at(0);
    }
    return nullptr;
}

bool GuideLayer::isTarget(const Vec2& point) {
    GuideStepCfg* step = getCurrentStep();
    if (!step) return false;
    switch (step->getGuideStepType()) {
        case kGuideSwap: {
            const auto& cells = step->getSwapCandyPos();
            return std::any_of(cells.begin(), cells.end(), [&](const TilePos* cell) { return isOnCell(point, cell); });
        }
        case kGuideUseBooster: return isOnCell(point, getFirstLitCell(step));
        case kGuideChooser:
        case kGuideSkin: return true;
        default: return targetCopy && targetCopy->containsWorldPoint(point);
    }
}

bool GuideLayer::onTouchBegan(Touch* touch, Event* event) {
    GuideStepCfg* step = getCurrentStep();
    if (isLocked || !step) return true;
    isForwardingTouch = false;
    const int type = step->getGuideStepType();
    if (type == kGuideRead || type == kGuideReadGoals || type == kGuideReadCoins) {
        nextStep();
        return true;
    }
    const bool wanted = isTarget(touch->getLocation());
    if (type != kGuideSwap) return !wanted;         // a wanted touch goes on to the screen below
    isForwardingTouch = wanted;
    if (wanted && onBoardTouchBegan) onBoardTouchBegan(touch, event);
    return true;
}

// Passes on each move: a quick finger can cross a wanted cell between two frames and already be beyond it.
void GuideLayer::onTouchMoved(Touch* touch, Event* event) {
    if (!isForwardingTouch) return;
    if (onBoardTouchMoved) onBoardTouchMoved(touch, event);
    call(afterSwapUnlock);
}

void GuideLayer::onTouchEnded(Touch* touch, Event* event) {
    if (isForwardingTouch && isTarget(touch->getLocation()) && onBoardTouchEnded) onBoardTouchEnded(touch, event);
}
