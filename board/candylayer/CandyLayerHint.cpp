#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "board/rules/HintResult.h"
#include "board/sprites/CandySprite.h"
#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/sprites/Sprite.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Candy.h"
#include "services/config/GuideStepCfg.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using lumaro2d::LMRandom;

// Hints

void CandyLayer::checkHint() {
    stopHint();
    hintSprites.clear();
    const GameController* rules = GameController::sharedInstance();
    hintResult = CandyMatchingUtil::getHintElementDatas(rules->getCurrentGameData(), m_elementsLayerData, rules->getTileLayerData());
}

void CandyLayer::showHint() {
    const GameController* rules = GameController::sharedInstance();
    const GameData* game = rules->getCurrentGameData();
    if (isShowingHint || rules->getIsGuide() || (game && game->getGameStatus() != kGamePlaying)) return;
    isShowingHint = true;
    addHintEffect();
}

void CandyLayer::stopHint() {
    hintTime = 0;
    if (!isShowingHint) return;
    isShowingHint = false;
    for (MoveableSprite* sprite : hintSprites) sprite->stopHintAction();
}

static Direction getDirection(const TilePos* from, const TilePos* to) {
    if (from->getRow() == to->getRow()) return to->getCol() > from->getCol() ? kDirectionRight : kDirectionLeft;
    return to->getRow() > from->getRow() ? kDirectionDown : kDirectionUp;
}

static bool isSame(const TilePos* a, const TilePos* b) { return a && b && a->getRow() == b->getRow() && a->getCol() == b->getCol(); }

void CandyLayer::addHintEffect() {
    if (!hintResult || hintResult->isEmpty()) return;
    const TilePos *start = hintResult->getStartPos(), *end = hintResult->getEndPos();
    for (const TilePos* cell : hintResult->getAllHintElements()) {
        auto* sprite = dynamic_cast<MoveableSprite*>(getElementSprite(cell->getRow(), cell->getCol()));
        if (!sprite || isSame(cell, end) || (!end && !isSame(cell, start))) continue;
        if (end && isSame(cell, start)) sprite->runHintActionWithMove(getDirection(start, end));
        else sprite->runHintAction();
        hintSprites.add(sprite);
    }
}

void CandyLayer::showGuideHint(const GuideStepCfg* step) {
    constexpr int kSwapStep = 1;
    if (!step || step->getSwapCandyPos().size() != 2) return;
    if (const_cast<GuideStepCfg*>(step)->getGuideStepType() != kSwapStep) return;
    const TilePos *start = step->getSwapCandyPos().at(0), *end = step->getSwapCandyPos().at(1);
    for (const auto& group : step->getAllLightPosArray()) {
        for (const TilePos* cell : group) {
            auto* sprite = dynamic_cast<MoveableSprite*>(getElementSprite(cell->getRow(), cell->getCol()));
            if (!sprite || isSame(cell, end)) continue;
            if (isSame(cell, start)) sprite->runHintActionWithMove(getDirection(start, end));
            else sprite->runHintAction();
            sprite->runHintLightAction();
            guideHintSprites.add(sprite);
        }
    }
}

void CandyLayer::stopGuideHint() {
    windTime = 0;
    for (MoveableSprite* sprite : guideHintSprites) {
        sprite->stopHintAction();
        sprite->stopHintLightAction();
    }
    guideHintSprites.clear();
}

// Shuffles

bool CandyLayer::isShufflable(int row, int col) const {
    const TileData* tile = getTile(row, col);
    const auto* candy = dynamic_cast<CandySprite*>(getElementSprite(row, col));
    return candy && (!tile || tile->getRefreshable()) && candy->isAtRest() && candy->getCandyData()->canBeShuffled();
}

void CandyLayer::shuffle(bool recolour) {
    std::vector<CandyData*> candies;
    eachCell([&](int row, int col) {
        if (isShufflable(row, col)) candies.push_back(dynamic_cast<CandyData*>(m_elementsLayerData->getElementData(row, col)));
    });
    const auto isMatched = [this](CandyData* candy) {
        return CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, candy, false, false) != nullptr;
    };
    const int count = static_cast<int>(candies.size());
    if (recolour) {
        constexpr int kMaxDraws = 50;                       // with few colours, each may make a match
        const GamePageData* page = GameController::sharedInstance()->getCurrentGameData()->getCurrentGamePageData();
        for (CandyData* candy : candies) {
            for (int i = 0; i == 0 || (i < kMaxDraws && isMatched(candy)); ++i) candy->setElementColor(page->randomCandyColor());
        }
        return;
    }
    const auto exchange = [](CandyData* a, CandyData* b) {
        const ElementColor color = a->getElementColor();
        a->setElementColor(b->getElementColor());
        b->setElementColor(color);
    };
    for (int i = 0; i < count / 2; ++i) {
        CandyData *one = candies[i], *other = candies[Random::between(0, count - 1)];
        if (one == other) continue;
        exchange(one, other);
        if (isMatched(one) || isMatched(other)) exchange(one, other);
    }
}

// Flies a picture of each candy to the cell of the other. On the way it turns into the candy that is there now.
void CandyLayer::swapPictures(CandySprite* a, CandySprite* b) {
    constexpr float kStep = 0.2f / kGameSpeedScale, kFlight = 0.6f / kGameSpeedScale;
    const float tile = ConstantRes::getTileSize();
    const Vec2 from = a->getPosition(), to = b->getPosition();
    const float bend = std::min(tile, tile * 0.25f * glm::distance(from, to));
    const float side = LMRandom::randomBool() ? bend : -bend, rise = from.y <= to.y ? bend : -bend;
    const auto fly = [&](CandySprite* candy, CandySprite* replaced, const Vec2& end, const Vec2& first, const Vec2& second) {
        candy->refreshSprite();
        candy->setVisible(false);
        Sprite* flying = SpriteUtil::createWithSpriteFrameName(CandyData::getFrameName(candy->getOriginColorBeforeShuffle()));
        Sprite* next = SpriteUtil::createWithSpriteFrameName(CandyData::getFrameName(replaced->getElementData()->getElementColor()));
        next->setPosition(flying->getContentSize().getMiddle());
        next->setOpacity(0);
        flying->setCascadesOpacity(false);
        flying->addChild(next);
        flying->setPosition(candy->getPosition());
        addChild(flying, 23);
        next->run(Sequence::create({Delay::create(0.15f / kGameSpeedScale), FadeTo::create(kStep, 255)}));
        flying->run(Sequence::create({ScaleTo::create(kStep, 1.2f), Delay::create(kStep), ScaleTo::create(kStep, 1)}));
        flying->run(Sequence::create({Delay::create(kStep), FadeTo::create(kStep, 0)}));
        flying->run(Sequence::create({Ease::create(BezierTo::create(kFlight, first, second, end), Easing::sineOut),
                                      Call::create([kept = RefPtr<CandySprite>(replaced)] { kept->setVisible(true); }),
                                      RemoveSelf::create()}));
    };
    fly(a, b, to, from + Vec2(side, rise), to + Vec2(side, -rise));
    fly(b, a, from, to + Vec2(-side, -rise), from + Vec2(-side, rise));
}

void CandyLayer::showShuffleEffect() {
    constexpr float kFade = 0.3f / kGameSpeedScale;
    std::vector<CandySprite*> candies;
    eachCell([&](int row, int col) {
        if (isShufflable(row, col)) candies.push_back(dynamic_cast<CandySprite*>(getElementSprite(row, col)));
    });
    std::shuffle(candies.begin(), candies.end(), Random::getGenerator());
    for (size_t i = 0; i + 1 < candies.size(); i += 2) swapPictures(candies[i], candies[i + 1]);
    if (candies.size() % 2 == 1) {
        CandySprite* last = candies.back();
        last->run(Sequence::create({FadeTo::create(kFade, 0), Call::create([last] { last->refreshSprite(); }), FadeTo::create(kFade, 255)}));
    }
    // New colours may have made matches.
    callAfter(2 * kFade, [this] {
        setIsLock(false);
        checkMatchAndRepair();
        setIsNeedCheck();
    });
}
