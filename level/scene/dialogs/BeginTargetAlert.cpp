#include "level/scene/dialogs/BeginTargetAlert.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/config/TargetItemCfg.h"

using namespace engine;

BeginTargetAlert::BeginTargetAlert(LevelData* level) : LevelAlertBase(level, "AlertBG/BeginTargetAlertBG_", {}) {
    closeWhenTouchOutside = false;
}

void BeginTargetAlert::build() {
    LevelCfg* cfg = getLevel()->getLevelCfg();
    if (!cfg) return;
    const auto& goals = cfg->getTargetCfg()->getAllTargetItemCfg();
    const auto count = static_cast<float>(goals.size());
    const float step = px(count == 3 ? 260 : std::min(320.0f, 1280 / std::max(count, 1.0f)));
    float x = middle() - (count - 1) * step / 2;
    for (const auto& [type, item] : goals) {
        Sprite* goal = createGoal(type, item->getCollectTargetNum());
        goal->setScale(1.08f);
        goal->setPosition({x, px(288)});
        containerNode->addChild(goal);
        x += step;
    }
}

// Entrance and exit

static Vec2 getPositionAbove(const Node* banner) {
    const Size window = Director::getWindowSize();
    return {window.width / 2, window.height + banner->getContentSize().height / 2};
}

float BeginTargetAlert::playEntrance(Animation) {
    constexpr float kSeconds = 0.55f;
    const Vec2 place = containerNode->getPosition();
    fadeShadowIn(kSeconds);
    containerNode->setPosition(getPositionAbove(containerNode));
    containerNode->run(Ease::create(MoveTo::create(0.5f, place), Easing::backOut));
    return kSeconds;
}

float BeginTargetAlert::playExit(Animation) {
    fadeShadowOut(0.4f);
    containerNode->run(Sequence::create(
        {Delay::create(0.18f), Ease::create(MoveBy::create(0.15f, {0, -40}), Easing::sineOut),
         Ease::create(MoveTo::create(0.25f, getPositionAbove(containerNode)), Easing::sineIn)}));
    return 0.68f;
}

void BeginTargetAlert::didShow() {
    LevelAlertBase::didShow();
    if (dismissRequested) dismiss();
}

void BeginTargetAlert::requestDismiss() {
    dismissRequested = true;
    dismiss();
}

// The back key also works while the banner comes in, when other dialogs don't listen.
void BeginTargetAlert::onKeyReleased(KeyCode key, Event* event) { LMLayerBase::onKeyReleased(key, event); }

bool BeginTargetAlert::onKeyBackAction() {
    requestDismiss();
    return true;
}

bool BeginTargetAlert::onTouchBegan(Touch*, Event*) {
    requestDismiss();
    return true;
}
