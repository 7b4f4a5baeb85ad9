#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/elements/DollSprite.h"
#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/ElementMatchingQueue.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
#include "engine/actions/Actions.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Effect.h"
#include "services/sound/SoundManager.h"

using namespace engine;

void CandyLayer::clearElements(ElementMatchingQueue* queue, bool addComboStep) {
    GameController* rules = GameController::sharedInstance();
    if (addComboStep && queue->groupCount() > 0) rules->addCombo();
    for (int i = 0; i < queue->groupCount(); ++i) {
        const RefPtr<GroupMatchingElements> group = queue->getGroup(i);
        if (!group) continue;

        // The pieces fly to the goals row by row, from left to right. Water under one of them spreads under all.
        std::vector<ElementData*> pieces(group->getAllNormalElementData().begin(), group->getAllNormalElementData().end());
        std::erase_if(pieces, [this](const ElementData* piece) { return !inArea({piece->getRow(), piece->getCol()}); });
        std::stable_sort(pieces.begin(), pieces.end(), [](const ElementData* a, const ElementData* b) {
            return a->getRow() != b->getRow() ? a->getRow() < b->getRow() : a->getCol() < b->getCol();
        });
        const bool watered = std::any_of(pieces.begin(), pieces.end(), [&](const ElementData* piece) {
            return rules->isWatered(piece->getRow(), piece->getCol()) && !checkIfStopWaterSpreading(piece->getRow(), piece->getCol());
        });
        const ElementData* effect = group->getWillSetCandyEffectData();
        const ElementSprite* target = effect ? getElementSprite(effect->getRow(), effect->getCol()) : nullptr;
        const Vec2 place = target ? target->getPosition() : Vec2();
        for (size_t j = 0; j < pieces.size(); ++j) {
            ClearableSprite* piece = getClearable({pieces[j]->getRow(), pieces[j]->getCol()});
            ClearableElementData* data = piece ? piece->getClearableElementData() : nullptr;
            if (!data || !data->getCanClear()) continue;
            data->setClearByGroupID(group->getUUID());
            data->setClearDelay(0);
            data->setCollectDelay(0.05f * static_cast<float>(j));
            data->setClearByElementData(nullptr);
            data->setCanSpreadWater(watered);
            data->setClearCause(kClearMatch);
            data->setComboWhenClear(rules->getCombo());
            if (target) {
                data->setClearToEffect(true);
                data->setClearToPos(place);
            }
            piece->clear();
        }
        if (!pieces.empty()) SoundManager::playClearEffect(rules->getCombo());
    }
}

void CandyLayer::checkMatchAndRepair() {
    eachCell([this](int row, int col) {
        ElementSprite* sprite = getElementSprite(row, col);
        if (auto* doll = dynamic_cast<DollSprite*>(sprite)) collectDoll(doll);
        else if (sprite) clearMatch(sprite, true);
    });
    addEmptyTiles();
    setIsReparing(true);
}

void CandyLayer::checkMatchWhileEndMoveAndChange(ElementSprite* sprite) {
    if (auto* doll = dynamic_cast<DollSprite*>(sprite)) collectDoll(doll);
    auto* group = CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, sprite->getElementData(), false, true);
    if (!group) return;
    if (group->getIsNeedWaiting()) return matchCheckSprites.add(sprite);
    group->setElementWillClearStatus();
    ElementMatchingQueue* queue = ElementMatchingQueue::create();
    queue->addGroupElements(group);
    clearElements(queue, true);
}

// From candies to special pieces

// Puts a special piece on the candy's cell. The caller has to remove the candy's sprite.
EffectSprite* CandyLayer::placeEffect(CandySprite* candy, EffectType type) {
    CandyData* old = candy->getCandyData();
    forgetReplaced(candy);
    EffectData* data = EffectData::create(nullptr);
    data->setEffectType(type);
    data->setElementColor(old->getElementColor());
    data->setRow(old->getRow());
    data->setCol(old->getCol());
    data->setLockLevel(old->getLockLevel());
    data->setWrapperLevel(old->getWrapperLevel());
    EffectSprite* sprite = EffectSprite::create(data);
    bindCallbacks(sprite);
    sprite->setPosition(getTilePos(data->getRow(), data->getCol()));
    sprite->setMoveVelocity(candy->getMoveVelocity());
    addChild(sprite, getElementZOrder(sprite));
    enterElement(sprite);
    return sprite;
}

EffectSprite* CandyLayer::candyToEffectWithAni(CandySprite* candy, EffectType type, float delay, CandyToEffectAniType animation) {
    const RefPtr<CandySprite> kept(candy);
    EffectSprite* sprite = placeEffect(candy, type);
    const auto leave = [&](float fade) {
        candy->run(Sequence::create({Delay::create(delay), fade > 0 ? FadeTo::create(fade, 0) : nullptr, RemoveSelf::create()}));
    };
    constexpr float kFadeIn = 0.1f / kGameSpeedScale;
    switch (animation) {
        case kChangeAtOnce:
            leave(0);
            sprite->setVisible(false);
            sprite->run(Sequence::create({Delay::create(delay), Show::create()}));
            break;
        case kChangeByBooster:
            leave(0.4f / kGameSpeedScale);
            sprite->setOpacity(0);
            sprite->run(Sequence::create({Delay::create(2 * delay), FadeTo::create(kFadeIn, 255)}));
            callAfter(delay, [place = sprite->getWorldCenter()] {
                SoundManager::playEffect(kSoundBoosterUse);
                AnimationController::sharedInstance()->playSpineAnimation(kAnimationPreBooster, place, nullptr);
            });
            break;
        case kChangeByLastBonus:
            leave(kFadeIn);
            sprite->setVisible(false);
            sprite->setOpacity(0);
            sprite->run(Sequence::create({Delay::create(delay), Show::create(), Call::create([sprite] { sprite->playChangeEffectNoSoundEffect(); }),
                                          FadeTo::create(kFadeIn, 255)}));
            break;
        case kChangeBySameColor:
            leave(0);
            sprite->setVisible(false);
            sprite->run(Sequence::create({Delay::create(delay), Show::create(), Call::create([sprite] { sprite->playClearBySameLight(true); })}));
            break;
    }
    return sprite;
}

void CandyLayer::setSameEffectCanClear(ElementSprite* sprite) {
    auto* effect = dynamic_cast<EffectSprite*>(sprite);
    if (effect && effect->getEffectData()->getEffectType() == kEffectSameColor) effect->getElementData()->setCanClear(true);
}

// Lifted pieces

void CandyLayer::advanceElementForEffect(ElementSprite* sprite) {
    constexpr int kLiftedZ = 99;
    Node* page = getParent();
    if (!page || sprite->getParent() != this) return;       // the piece may be lifted already
    const RefPtr<ElementSprite> kept(sprite);
    const Vec2 place = page->toLocal(toWorld(sprite->getPosition()));
    sprite->detachFromParent();
    sprite->setPosition(place);
    page->addChild(sprite, kLiftedZ);
}

void CandyLayer::elementBackFromParent(ElementSprite* sprite) {
    Node* page = getParent();
    if (!page || sprite->getParent() != page) return;
    const RefPtr<ElementSprite> kept(sprite);
    const Vec2 place = toLocal(page->toWorld(sprite->getPosition()));
    sprite->detachFromParent();
    sprite->setPosition(place);
    addChild(sprite, getElementZOrder(sprite));
}
