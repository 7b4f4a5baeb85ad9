#include "board/elements/ContainerSprite.h"

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/ClearableElementData.h"

using namespace engine;

static constexpr const char* kUpdateKey = "UpdateClear";

bool ContainerSprite::init(ElementData* data) {
    if (!ClearableSprite::init(data)) return false;
    const float tile = ConstantRes::getTileSize();
    m_contentNode->setContentSize({2 * tile, 2 * tile});
    m_pictureNode->setPosition({tile, tile});
    return true;
}

ElementColor ContainerSprite::getColorOfHit() const {
    const ElementData* by = getClearableElementData()->getClearByElementData();
    return by && by->getElementType() != kElementEffect ? by->getElementColor() : kElementColorUnset;
}

void ContainerSprite::addHit(const Hit& hit) {
    hits.push_back(hit);
    stage = Stage::Hits;
    if (!isScheduled(kUpdateKey)) schedule(kUpdateKey, 0, [this](float dt) { updateForClear(dt); });
}

void ContainerSprite::updateForClear(float dt) {
    if (!hits.empty()) {
        stage = Stage::Hits;
        for (size_t i = hits.size(); i-- > 0;) {
            if (hits[i].delay >= 0) {
                hits[i].delay -= dt;
                continue;
            }
            const Hit hit = hits[i];
            hits.erase(hits.begin() + static_cast<long>(i));
            showHit(hit);
            willClear();
        }
        return;
    }
    if (stage == Stage::Hits) {
        timer = finishHits();
        stage = Stage::Pause;
    }
    if (timer >= 0) {
        timer -= dt;
    } else if (stage == Stage::Pause) {
        stage = Stage::End;
        refreshSprite();
    } else {
        stage = Stage::Idle;
        unschedule(kUpdateKey);
        end();
    }
}

void ContainerSprite::hideSoon() {
    m_contentNode->run(Sequence::create({Delay::create(0.06f), Hide::create()}));
}

// Shaking

static TimedAction* createWobble(float side) {
    constexpr struct { float x, y, turn, seconds; } kSteps[] = {
        {5.8f, 2.3f, -5.5f, 0.1f}, {-9.1f, -1.2f, 11.5f, 0.1f}, {6.6f, 0, -9, 0.1f}, {-4.7f, 0.1f, 5, 0.1f}, {1.4f, -1.2f, -2, 0.16f},
    };
    Vector<TimedAction*> steps;
    for (const auto& step : kSteps) {
        auto* move = MoveBy::create(step.seconds / kGameSpeedScale, px(side * step.x, step.y));
        auto* turn = RotateBy::create(step.seconds / kGameSpeedScale, side * step.turn);
        steps.add(Together::create({Ease::create(move, Easing::sineInOut), Ease::create(turn, Easing::sineInOut)}));
    }
    return Sequence::create(steps);
}

void ContainerSprite::shake(const Map<int, Sprite*>& pieces) {
    if (isShaking) return;
    isShaking = true;
    constexpr float kShort = 0.06f / kGameSpeedScale, kLong = 0.07f / kGameSpeedScale;
    run(Sequence::create({MoveBy::create(kShort, px(0, 10)), MoveBy::create(kLong, px(10, 3)), MoveBy::create(kLong, px(-20, 0)),
                          MoveBy::create(kShort, px(10, -19)), MoveBy::create(kLong, px(0, 6))}));
    run(Sequence::create({Delay::create(0.2f / kGameSpeedScale), ScaleTo::create(kShort, 1.03f, 0.98f), ScaleTo::create(kLong, 1)}));
    run(Sequence::create({Delay::create(kShort), RotateBy::create(kLong, -3), RotateBy::create(kLong, 6),
                          RotateBy::create(kShort, -3)}));

    float delay = 0;
    for (const auto& [number, piece] : pieces) {
        if (!piece->isVisible()) break;
        piece->run(Sequence::create({Delay::create(delay), createWobble(number % 2 == 0 ? -1 : 1)}));
        delay += 0.03f / kGameSpeedScale;
    }
    run(Sequence::create({Delay::create(delay + 0.56f / kGameSpeedScale), Call::create([this] { isShaking = false; })}));
}
