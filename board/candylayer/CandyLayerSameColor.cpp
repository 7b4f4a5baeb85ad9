#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/ContainerSprite.h"
#include "board/elements/GasCanSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/EffectSprite.h"
#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/GasCan.h"

using namespace engine;

// One colour

ElementMatchType CandyLayer::getClearSameMatchType() const {
    int counts[7] = {};
    eachCell([&](int row, int col) {
        const ClearableSprite* piece = getClearable({row, col});
        const ElementData* data = piece ? piece->getElementData() : nullptr;
        if (!data || !piece->isAtRest() || !data->getCanClear() || data->getWrapperLevel() > 0) return;
        const ElementMatchType type = data->getMatchType();
        if (type >= kElementColorRed && type <= kElementColorPurple) ++counts[type];
    });
    constexpr ElementMatchType kOrder[] = {3, 5, 2, 4, 6, 1};       // of equal counts, the first colour wins
    return *std::max_element(std::begin(kOrder), std::end(kOrder), [&](int a, int b) { return counts[a] < counts[b]; });
}

bool CandyLayer::isTargetOfSameColor(ClearableSprite* piece, ElementMatchType color, bool falling) {
    const ElementData* data = piece->getElementData();
    if (!data->getCanClear() || !data->elementMatched(color)) return false;
    return piece->isAtRest() || (falling && elementStopRepairIgnoreAnything(piece, false));
}

// Sends an arrow to the piece. Returns the seconds until the piece has been lit and can be cleared.
float CandyLayer::flySameColorArrow(ClearableSprite* sameColor, ClearableSprite* target, int index) {
    const float start = kSameEffectArrowStartDelay + 0.05f / kGameSpeedScale * static_cast<float>(index);
    const float distance = glm::distance(getTilePos(sameColor->getRow(), sameColor->getCol()),
                                         getTilePos(target->getRow(), target->getCol()));
    const Vec2 from = toWorld(sameColor->getPosition()), to = toWorld(target->getPosition());
    callAfter(start, [from, to] { AnimationController::sharedInstance()->playSameArrowAnimation(from, to, kElementColorRed); });
    return kSameEffectArrowDelay * distance / (ConstantRes::getTileSize() * 5.3f) + kSameEffectLightDelay + start;
}

void CandyLayer::lightUp(ClearableSprite* target, float delay) {
    target->run(Sequence::create({Delay::create(delay - kSameEffectLightDelay), Call::create([target] { target->playClearBySameLight(false); })}));
}

void CandyLayer::markForSameColor(ClearableSprite* target, ClearableElementData* source, float delay) {
    ClearableElementData* data = target->getClearableElementData();
    data->setClearDelay(delay);
    data->setClearByGroupID(-1);
    data->setClearByElementData(source);
    data->setComboWhenClear(source->getComboWhenClear());
    data->setClearCause(kClearSameColor);
}

// All pieces of the colour are cleared together, after the last arrow has arrived. Returns the seconds until then.
float CandyLayer::clearColor(ClearableSprite* sameColor, ElementMatchType color, float atLeast, bool falling) {
    float longest = atLeast;
    Vector<ClearableSprite*> targets;
    eachCell([&](int row, int col) {
        ClearableSprite* target = getClearable({row, col});
        if (!target || target == sameColor || !isTargetOfSameColor(target, color, falling)) return;
        const float delay = flySameColorArrow(sameColor, target, targets.size());
        longest = std::max(longest, delay);
        lightUp(target, delay);
        markForSameColor(target, sameColor->getClearableElementData(), delay);
        targets.add(target);
    });
    for (ClearableSprite* target : targets) {
        target->getClearableElementData()->setClearDelay(longest);
        target->clear();
    }
    return longest;
}

void CandyLayer::clearSameElements(ClearableSprite* special) {
    const float longest = clearColor(special, getClearSameMatchType(), 0, false);
    if (auto* effect = dynamic_cast<EffectSprite*>(special)) effect->setSameEffectHoldTime(longest);
    special->setVisible(false);
    AnimationController::sharedInstance()->playSameActiveAni(special->getWorldCenter(), longest);
}

// The whole board

void CandyLayer::waveOverBoard(const Vec2& from, float start, ClearableElementData* source) {
    const float speed = px(2600 * kGameSpeedScale);
    eachCell([&](int row, int col) {
        const float delay = glm::distance(getTilePos(row, col), from) / speed + start;
        GameController::sharedInstance()->triggerClear(row, col, delay, kClearFullScreen, row, col);
        ++pendingEffectCount;
        callAfter(delay, [this, row, col, kept = RefPtr<ClearableElementData>(source)] {
            clearElementsFullScreen(row, col, kept);
            --pendingEffectCount;
            setIsNeedCheck();
        });
    });
}

void CandyLayer::clearElementsFullScreen(int row, int col, ClearableElementData* source) {
    GameController* rules = GameController::sharedInstance();
    const int fromRow = source->getRow(), fromCol = source->getCol();
    const bool carriesWater = source->getCanSpreadWater() || (rules->isWatered(fromRow, fromCol) && !checkIfStopWaterSpreading(fromRow, fromCol));
    if (carriesWater && !checkIfStopWaterSpreading(row, col)) rules->addWaterDirectly(row, col, 0);

    ClearableSprite* piece = getClearable({row, col});
    ClearableElementData* data = piece ? piece->getClearableElementData() : nullptr;
    const int key = GameKey::getKey(row, col);
    if (!data || data->containLastClearByFullScreen(source, key) || !data->getCanClear()) return;
    const RefPtr<ClearableSprite> kept(piece);
    const bool isPaused = elementStopRepairIgnoreAnything(piece, false);
    const auto& sources = data->getLastClearByFullScreen();
    const bool isFirst = std::find(sources.begin(), sources.end(), source) == sources.end();
    data->addLastClearByFullScreen(source, key);
    if (piece->isAtRest()) {
        data->setClearDelay(0);
        data->setClearByElementData(source);
        data->setComboWhenClear(source->getComboWhenClear());
        data->setClearCause(kClearFullScreen);
        piece->clear();
        if (isPaused && piece->isAtRest()) elementResumeRepair(dynamic_cast<MoveableSprite*>(piece));
        return;
    }
    const ElementType type = data->getElementType();
    if (type != kElementFridge && type != kElementGasCan) return piece->additionalClear(0);
    if (!isFirst) return;                                   // a fridge or gas can loses one piece to the whole wave
    data->setClearByElementData(source);
    dynamic_cast<ContainerSprite*>(piece)->additionalClear(0, kElementColorNone);
}

void CandyLayer::gasCanExplode(GasCanSprite* gasCan) {
    GasCanData* data = gasCan->getGasCanData();
    data->setClearByGroupID(-1);
    if (GameController::sharedInstance()->isWatered(data->getRow(), data->getCol())) data->setCanSpreadWater(true);
    waveOverBoard(gasCan->getPosition(), 0.8f, data);
}
