#include "board/elements/GasCanSprite.h"

#include <cmath>
#include <numbers>

#include "board/resources/GameAnimationCache.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/GasCan.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

GasCanSprite* GasCanSprite::create(GasCanData* data) { return createElement<GasCanSprite>(data); }

GasCanSprite* GasCanSprite::createAMirrorSprite() { return create(getGasCanData()); }

GasCanData* GasCanSprite::getGasCanData() const { return dynamic_cast<GasCanData*>(getElementData()); }

void GasCanSprite::refreshSprite() {
    ElementSprite::refreshSprite();
    if (!pieces.empty()) return;
    const std::string colors = getGasCanData()->getColorSeq();
    const int count = static_cast<int>(colors.size());
    for (int i = 0; i < count; ++i) {
        const int color = colors[i] - '0';
        if (color < 1) continue;
        SkeletonAnimation* piece = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationGasCan);
        if (!piece) return;
        piece->setSkin(ElementData::getColorName(ElementColor(color)));
        piece->play("Wait" + std::to_string(count), true);
        piece->setRotation(360.0f / static_cast<float>(count) * static_cast<float>(i));
        piece->setPosition(px(171, 143));
        piece->setCascadesOpacity(true);
        m_contentNode->addChild(piece);
        pieces.set(i, piece);

        // The candy that clears this piece. It stays upright, in the middle of the piece.
        Sprite* candy = SpriteUtil::createWithSpriteFrameName(CandyData::getFrameName(ElementColor(color)));
        const float half = std::numbers::pi_v<float> / static_cast<float>(count);
        if (count > 1) candy->setPosition(px(-66 * std::sin(half), 66 * std::cos(half)));
        candy->setRotation(-piece->getRotation());
        candy->setScale(0.42f);
        piece->addChild(candy);
    }
}

Vec2 GasCanSprite::getColorPiecePosInWorld(int index) const {
    const Node* piece = pieces.at(index);
    return piece ? piece->toWorld({0, 0}) : Vec2();
}

Vec2 GasCanSprite::getColorPiecePos(int index) const {
    return pieces.contains(index) ? m_contentNode->toLocal(getColorPiecePosInWorld(index)) : Vec2();
}

void GasCanSprite::takePiece(float delay, ElementColor color) {
    addHit({delay, getGasCanData()->clearByColor(color), getGasCanData()->getJustClearColor()});
}

void GasCanSprite::clear() {
    if (!canClearNow()) return;
    GasCanData* data = getGasCanData();
    const float delay = data->getClearDelay();
    const ElementColor color = getColorOfHit();
    setIsLock(true);
    copyClearGroup();
    if (!data->getCanSpreadWater()) {
        data->setCanSpreadWater(GameController::sharedInstance()->isWatered(getRow(), getCol()));
    }
    takePiece(delay, color);
    data->setElementStatus(data->getColorPieceCount() > 0 ? kElementStatusHit : kElementStatusClearing);
    offerToGoals(delay + 2);
    notifyBeginClear();
}

void GasCanSprite::additionalClear(float delay, ElementColor color) {
    GasCanData* data = getGasCanData();
    const int left = data->getColorPieceCount();
    if (!takesHits() || left < 1 || (color > kElementColorNone && !data->canClearByColor(color))) return;
    takePiece(delay, color);
    if (left == 1) {
        data->setElementStatus(kElementStatusClearing);
        copyClearGroup();
    }
    offerToGoals(delay + 2);
}

void GasCanSprite::showHit(const Hit& hit) {
    const std::string clip = "Clear" + std::to_string(getGasCanData()->getColorSeq().size());
    SkeletonAnimation* piece = pieces.at(hit.piece);
    if (!piece) return;
    piece->play(clip, false);
    piece->run(FadeTo::create(0.5f, 0));                    // its candy fades, too
}

float GasCanSprite::finishHits() { return 0.6f / kGameSpeedScale; }

void GasCanSprite::end() {
    if (getElementData()->getElementStatus() == kElementStatusClearing) {
        playEffect(kAnimationGasCan);
        hideSoon();
    }
    didClear();
}

void GasCanSprite::willClear() {
    ContainerSprite::willClear();
    shakeCan();
}

void GasCanSprite::shakeCan() {
    if (isShaking) return;
    isShaking = true;
    constexpr float kStep = 0.067f;
    const auto smooth = [](TimedAction* action) { return Ease::create(action, Easing::sineInOut); };
    const auto move = [&](float x, float y) { return smooth(MoveBy::create(kStep, px(x, y))); };
    const auto turn = [&](float angle) { return smooth(RotateBy::create(kStep, angle)); };
    run(Sequence::create({move(0, 18), move(6, -14), move(-12, 0), move(6, -8), move(0, 4),
                          Call::create([this] { isShaking = false; })}));
    run(Sequence::create({Delay::create(0.2f), smooth(ScaleTo::create(kStep, 1.03f, 0.98f)), smooth(ScaleTo::create(kStep, 1))}));
    run(Sequence::create({Delay::create(kStep), turn(-3), turn(6), turn(-3)}));
}
