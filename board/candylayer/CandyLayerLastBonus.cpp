#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
#include "engine/base/Random.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Effect.h"

using namespace engine;

static bool hasBonus(const GameData* game) { return game->getLevelData()->getLevelScene() == kLevelSceneMain; }

// Turns one random candy into a special piece for each move that is left, but at most four fifths of the candies. The
// other moves follow when the board has settled again.
bool CandyLayer::doLastBonus(GameData* game) {
    if (!game) return false;
    if (clearLeftRingBox()) return true;
    if (!hasBonus(game) || game->getMoves() < 1) return clearLastBonus();
    Vector<CandySprite*> candies = getPlainCandies();
    const int keep = candies.size() / 5;                    // a fifth of the candies stays
    if (candies.size() <= keep) return clearLastBonus();

    float spacing = 0.3f / kGameSpeedScale, last = 0;
    for (int i = 0; game->getMoves() > 0 && candies.size() > keep; ++i) {
        const int index = Random::between(0, candies.size() - 1);
        const RefPtr<CandySprite> candy = candies.at(index);
        candies.removeAt(index);
        game->setMoves(game->getMoves() - 1);
        const float arrival = AnimationController::sharedInstance()->playLeftStepArrowAnimation(candy->getWorldCenter(),
                                                                                                spacing * static_cast<float>(i));
        candyToEffectWithAni(candy, EffectType(Random::between(kEffectRow, kEffectBomb)), arrival, kChangeByLastBonus);
        spacing = std::max(spacing - 0.01f, 0.15f);
        last = std::max(last, arrival);
    }
    ++pendingEffectCount;                                   // the board stays busy until the pieces go off
    callAfter(last, [this] {
        --pendingEffectCount;
        clearLastBonus();
        setIsNeedCheck();
    });
    return true;
}

bool CandyLayer::clearLastBonus() {
    GameController* rules = GameController::sharedInstance();
    GameData* game = rules->getCurrentGameData();
    if (!game || game->getIsLastBonusSkipped() || !hasBonus(game)) return false;
    Vector<EffectSprite*> effects;
    eachCell([&](int row, int col) {
        auto* effect = dynamic_cast<EffectSprite*>(getElementSprite(row, col));
        if (!effect || !effect->isAtRest() || effect->getEffectData()->getEffectType() == kEffectNone) return;
        setSameEffectCanClear(effect);
        if (effect->canClearNow()) effects.add(effect);
    });
    const bool hasAny = !effects.empty();
    for (int i = 0; !effects.empty(); ++i) {
        const int index = Random::between(0, effects.size() - 1);
        const RefPtr<EffectSprite> effect = effects.at(index);
        effects.removeAt(index);
        const float delay = 0.1f * static_cast<float>(i) / kGameSpeedScale;
        const Vec2 place = effect->getWorldCenter();
        triggerEffect(effect, delay);
        if (game->getGameStatus() != kGameLastBonus) continue;
        game->setJewel(game->getJewel() + 1);
        AnimationController::sharedInstance()->playCollectJewelAni(place, delay);
    }
    return hasAny;
}

void CandyLayer::addJewelWhenLastBonusSkipped() {
    GameData* game = GameController::sharedInstance()->getCurrentGameData();
    if (!game) return;
    eachCell([&](int row, int col) {
        const auto* effect = dynamic_cast<EffectSprite*>(getElementSprite(row, col));
        if (effect && effect->isAtRest()) game->setJewel(game->getJewel() + 1);
    });
}
