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
constexpr ElementKind makeKind() {
    return {[]() -> ElementCfg* { return engine::finishCreate(new Cfg(), true); },
            [](ElementCfg* cfg) -> ElementData* { return Data::create(dynamic_cast<Cfg*>(cfg)); }};
}

ElementData* createPinataCandy(ElementCfg*) { return PinataCandyData::create(0, 0); }

// In the order of `ElementType`, from 1 on.
constexpr ElementKind kKinds[] = {
    makeKind<CandyCfg, CandyData>(),
    makeKind<EffectCfg, EffectData>(),
    makeKind<LuggageCfg, LuggageData>(),
    makeKind<PerfumeCfg, PerfumeData>(),
    makeKind<FlowerCfg, FlowerData>(),
    makeKind<PhonographCfg, PhonographData>(),
    makeKind<DollCfg, DollData>(),
    makeKind<RingBoxCfg, RingBoxData>(),
    makeKind<TyreCfg, TyreData>(),
    makeKind<CarCfg, CarData>(),
    makeKind<ChampagneCfg, ChampagneData>(),
    makeKind<ChampagneBoxCfg, ChampagneBoxData>(),
    makeKind<TieCfg, TieData>(),
    makeKind<WaterCfg, WaterData>(),
    makeKind<DuckCfg, DuckData>(),
    makeKind<LipstickBoxCfg, LipstickBoxData>(),
    makeKind<LouversCfg, LouversData>(),
    makeKind<ButterCfg, ButterData>(),
    makeKind<PicnicCfg, PicnicData>(),
    makeKind<BoardCfg, BoardData>(),
    makeKind<CrystalCfg, CrystalData>(),
    makeKind<StatueCfg, StatueData>(),
    makeKind<FridgeCfg, FridgeData>(),
    makeKind<PinataCfg, PinataData>(),
    {nullptr, createPinataCandy},
    makeKind<FireworkCfg, FireworkData>(),
    makeKind<BowCfg, BowData>(),
    makeKind<JackBoxCfg, JackBoxData>(),
    makeKind<PaintCfg, PaintData>(),
    makeKind<NestleCfg, NestleData>(),
    makeKind<GasCanCfg, GasCanData>(),
    makeKind<CloudCfg, CloudData>(),
};

}  // namespace

const ElementKind* ElementKind::find(ElementType type) {
    return type >= kElementCandy && type <= int(std::size(kKinds)) ? &kKinds[type - 1] : nullptr;
}
