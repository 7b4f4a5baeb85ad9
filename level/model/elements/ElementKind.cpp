#include "level/model/elements/ElementKind.h"

#include <iterator>

#include "level/model/elements/Board.h"
#include "level/model/elements/Bow.h"
#include "level/model/elements/Butter.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Champagne.h"
#include "level/model/elements/ChampagneBox.h"
#include "level/model/elements/Cloud.h"
#include "level/model/elements/Crystal.h"
#include "level/model/elements/Doll.h"
#include "level/model/elements/Duck.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/Firework.h"
#include "level/model/elements/Flower.h"
#include "level/model/elements/Fridge.h"
#include "level/model/elements/GasCan.h"
#include "level/model/elements/JackBox.h"
#include "level/model/elements/LipstickBox.h"
#include "level/model/elements/Louvers.h"
#include "level/model/elements/Luggage.h"
#include "level/model/elements/Nestle.h"
#include "level/model/elements/Paint.h"
#include "level/model/elements/Perfume.h"
#include "level/model/elements/Phonograph.h"
#include "level/model/elements/Picnic.h"
#include "level/model/elements/Pinata.h"
#include "level/model/elements/PinataCandy.h"
#include "level/model/elements/RingBox.h"
#include "level/model/elements/Statue.h"
#include "level/model/elements/Tie.h"
#include "level/model/elements/Tyre.h"
#include "level/model/elements/Water.h"

namespace {

template <class Cfg, class Data>
constexpr ElementKind makeKind(int traits = kObstacle) {
    return {[]() -> ElementCfg* { return engine::finishCreate(new Cfg(), true); },
            [](ElementCfg* cfg) -> ElementData* { return Data::create(dynamic_cast<Cfg*>(cfg)); }, traits};
}

ElementData* createPinataCandy(ElementCfg*) { return PinataCandyData::create(0, 0); }

// In the order of `ElementType`, from 1 on.
constexpr ElementKind kKinds[] = {
    makeKind<CandyCfg, CandyData>(kNoObstacle),
    makeKind<EffectCfg, EffectData>(kNoObstacle),
    makeKind<LuggageCfg, LuggageData>(kBlocksDolls | kBlocksWater | kBlocksMoves),
    makeKind<PerfumeCfg, PerfumeData>(kNoObstacle),
    makeKind<FlowerCfg, FlowerData>(kNoObstacle),
    makeKind<PhonographCfg, PhonographData>(kNoObstacle),
    makeKind<DollCfg, DollData>(kNoObstacle),
    makeKind<RingBoxCfg, RingBoxData>(kBlocksDolls | kBlocksWater | kBlocksMoves),
    makeKind<TyreCfg, TyreData>(kBlocksDolls | kBlocksWater | kServesCloths),
    makeKind<CarCfg, CarData>(kNoObstacle),
    makeKind<ChampagneCfg, ChampagneData>(kBlocksMoves),
    makeKind<ChampagneBoxCfg, ChampagneBoxData>(kNoObstacle),
    makeKind<TieCfg, TieData>(),
    makeKind<WaterCfg, WaterData>(kNoObstacle),
    makeKind<DuckCfg, DuckData>(kNoObstacle),
    makeKind<LipstickBoxCfg, LipstickBoxData>(kBlocksDolls | kBlocksWater | kBlocksMoves),
    makeKind<LouversCfg, LouversData>(kNoObstacle),
    makeKind<ButterCfg, ButterData>(kNoObstacle),
    makeKind<PicnicCfg, PicnicData>(kNoObstacle),
    makeKind<BoardCfg, BoardData>(kNoObstacle),
    makeKind<CrystalCfg, CrystalData>(kBlocksMoves),
    makeKind<StatueCfg, StatueData>(),
    makeKind<FridgeCfg, FridgeData>(kBlocksDolls | kBlocksWater),
    makeKind<PinataCfg, PinataData>(kNoObstacle),
    {nullptr, createPinataCandy, kNoObstacle},
    makeKind<FireworkCfg, FireworkData>(kBlocksMoves | kServesCloths),
    makeKind<BowCfg, BowData>(kBlocksDolls | kBlocksWater | kBlocksMoves),
    makeKind<JackBoxCfg, JackBoxData>(kBlocksMoves),
    makeKind<PaintCfg, PaintData>(),
    makeKind<NestleCfg, NestleData>(kBlocksMoves | kServesCloths),
    makeKind<GasCanCfg, GasCanData>(kBlocksWater | kServesCloths),
    makeKind<CloudCfg, CloudData>(kServesCloths),
};

}  // namespace

const ElementKind* ElementKind::find(ElementType type) {
    return type >= kElementCandy && type <= int(std::size(kKinds)) ? &kKinds[type - 1] : nullptr;
}
