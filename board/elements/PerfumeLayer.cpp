#include "board/elements/PerfumeLayer.h"

#include <algorithm>

#include "board/effects/AnimationController.h"
#include "board/elements/PerfumeSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "level/model/elements/Perfume.h"

using namespace engine;

PerfumeLayer* PerfumeLayer::create(ElementsLayerData* data, const Size& size) { return createRef<PerfumeLayer>(data, size); }

void PerfumeLayer::initElementSprite() {
    ElementLayer::initElementSprite();
    for (const auto& entry : m_elementSprites) {
        if (auto* perfume = dynamic_cast<PerfumeSprite*>(entry.second)) {
            perfume->setPosition(perfume->getPosition() + perfume->getPositionBaseLeftUp());
        }
    }
}

void PerfumeLayer::collectPerfume() {
    GameController* rules = GameController::sharedInstance();
    Vector<PerfumeSprite*> free;
    for (const auto& entry : m_elementSprites) {
        auto* perfume = dynamic_cast<PerfumeSprite*>(entry.second);
        if (!perfume) continue;
        const CellPoints cells = perfume->getPerfumeData()->getOccupiedTiles();
        const bool isCovered = std::any_of(cells.begin(), cells.end(), [rules](const lumaro2d::LMVec2* cell) {
            return rules->hasFlower(static_cast<int>(cell->getVec2().x), static_cast<int>(cell->getVec2().y));
        });
        if (!isCovered) free.add(perfume);
    }
    for (PerfumeSprite* perfume : free) {
        rules->checkElementCanBeCollected(perfume, 1.66f / kGameSpeedScale);
        AnimationController::sharedInstance()->playSpineAnimation(kAnimationPerfumeCollect, perfume->getWorldCenter(), perfume);
        removeElement(perfume);
    }
}
