#include "level/model/data/SpecialRepairData.h"

#include <algorithm>

#include "engine/base/RefPtr.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/RingBox.h"

using lumaro2d::LMRandom;

SpecialRepairData* SpecialRepairData::create(SpecialRepairCfg* cfg) {
    auto* created = new SpecialRepairData();
    created->initWithCfg(cfg);
    return engine::finishCreate(created, true);
}

void SpecialRepairData::initWithCfg(SpecialRepairCfg* cfg) {
    if (cfg) SpecialRepairTables::operator=(*cfg);
}

void SpecialRepairData::consumeOneSpecialRepair(SpecialRepairType type) {
    const auto found = totalCounts.find(type);
    if (found != totalCounts.end()) --found->second;
}

bool SpecialRepairData::useFixedColor(int& color) {
    if (colors.empty()) return false;
    if (nextColor >= colors.size()) {
        if (!isCirculating) return false;
        nextColor = 0;
    }
    color = colors[nextColor++];
    return true;
}

SpecialRepairType SpecialRepairData::randomSpecialType(ElementsLayerData* layer) const {
    const int drawn = LMRandom::randomIntBetween(0, 99);
    int reached = 0;
    for (int kind = kSpecialRepairRow; kind <= kSpecialRepairPaint; ++kind) {
        const int weight = getWeight(SpecialRepairType(kind), layer);
        if (reached <= drawn && drawn < reached + weight) return SpecialRepairType(kind);
        reached += weight;
    }
    return kSpecialRepairNone;
}

static bool isOfKind(ElementData* element, SpecialRepairType type) {
    switch (type) {
        case kSpecialRepairDoll: return element->getElementType() == kElementDoll;
        case kSpecialRepairChampagne: return element->getElementType() == kElementChampagne;
        case kSpecialRepairTyre: return element->getElementType() == kElementTyre;
        case kSpecialRepairPinata: return element->getElementType() == kElementPinata;
        case kSpecialRepairFirework: return element->getElementType() == kElementFirework;
        case kSpecialRepairPaint: return element->getElementType() == kElementPaint;
        case kSpecialRepairRing:
        case kSpecialRepairBarrier: {
            const auto* box = dynamic_cast<RingBoxData*>(element);
            return box && (type == kSpecialRepairRing ? box->getHasRing() : box->getIsBarrier());
        }
        default: {
            const auto* effect = dynamic_cast<EffectData*>(element);
            return effect && int(effect->getEffectType()) == int(type);
        }
    }
}

int SpecialRepairData::getWeight(SpecialRepairType type, ElementsLayerData* layer) const {
    if (getRepairTotalCount(type) < 1) return 0;
    if (!layer) return getRepairRate(type);

    const auto& elements = layer->getAllElementDataDic();
    const auto count = std::count_if(elements.begin(), elements.end(), [&](const auto& entry) {
        ElementData* element = entry.second;
        return layer->InCurArea(element->getRow(), element->getCol()) && isOfKind(element, type);
    });
    if (count >= getRepairMaxCount(type)) return 0;
    return count > getRepairMinCount(type) ? getRepairRate(type) : getRepairMinRate(type);
}

std::string SpecialRepairData::getDisplayFrameName() const {
    for (const auto& [type, rate] : rates.empty() ? minRates : rates) {
        if (rate > 0 && type >= kSpecialRepairRow && type <= kSpecialRepairPaint) return getFrameName(type);
    }
    return "";
}

std::string SpecialRepairData::getFrameName(SpecialRepairType type) const {
    const std::string level = std::to_string(getRepairLevel(type)) + ".png";
    switch (type) {
        case kSpecialRepairRow: return "GameElement/Effect/row.png";
        case kSpecialRepairCol: return "GameElement/Effect/col.png";
        case kSpecialRepairBomb: return "GameElement/Effect/bomb.png";
        case kSpecialRepairMissile: return "GameElement/Effect/missile.png";
        case kSpecialRepairSameColor: return "GameElement/Effect/samecolor.png";
        case kSpecialRepairDoll: return "GameElement/Doll/doll.png";
        case kSpecialRepairChampagne: return "GameElement/Champagne/champagne.png";
        case kSpecialRepairTyre: return "GameElement/Tyre/tyre_" + level;
        case kSpecialRepairRing: return "GameElement/RingBox/ring.png";
        case kSpecialRepairBarrier: return "GameElement/Barrier/barrier_" + level;
        case kSpecialRepairPinata: return "GameElement/Pinata/pinata_" + level;
        case kSpecialRepairFirework: return "GameElement/Firework/firework.png";
        case kSpecialRepairPaint: {
            int color = getRepairSpecialColors(type);
            if (color < 0 || color > 6) color = LMRandom::randomIntBetween(0, 6);
            return "GameElement/Paint/paint_" + std::to_string(color) + "_" + level;
        }
        default: return "";
    }
}
