#include "board/elements/PicnicLayer.h"

#include "board/effects/AnimationController.h"
#include "board/elements/PicnicSprite.h"
#include "board/rules/GameController.h"
#include "engine/base/Random.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/Picnic.h"

using namespace engine;

PicnicLayer* PicnicLayer::create(ElementsLayerData* data, const Size& size) { return createRef<PicnicLayer>(data, size); }

bool PicnicLayer::checkAndCollect(ElementSprite* piece, float delay) {
    if (!piece) return false;
    Vector<PicnicSprite*> ready;                            // the cloths with the highest order
    for (const auto& entry : m_elementSprites) {
        auto* cloth = dynamic_cast<PicnicSprite*>(entry.second);
        if (!cloth || !m_elementsLayerData->InCurArea(cloth->getRow(), cloth->getCol())) continue;
        if (!cloth->getPicnicData()->canCollect(piece->getElementData())) continue;
        const int order = cloth->getPicnicData()->getCollectOrder();
        const int best = ready.empty() ? order : ready.at(0)->getPicnicData()->getCollectOrder();
        if (order > best) ready.clear();
        if (order >= best) ready.add(cloth);
    }
    if (ready.empty()) return false;

    PicnicSprite* cloth = ready.at(Random::between(0, ready.size() - 1));
    const float arrival = delay + AnimationController::sharedInstance()->playPicnicCollectAni(piece, cloth, delay);
    cloth->collect(piece, arrival);
    if (cloth->getPicnicData()->isFinished()) {
        GameController::sharedInstance()->uncoverPicnic(cloth->getPicnicData(), arrival + 0.6f);
        leaveCell(cloth->getRow(), cloth->getCol());        // the sprite removes itself later
        cloth->runUncoverAni(arrival);
    }
    return true;
}
