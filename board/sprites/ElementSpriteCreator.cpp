#include "board/sprites/ElementSpriteCreator.h"

#include "board/elements/BoardSprite.h"
#include "board/elements/BowSprite.h"
#include "board/elements/ButterSprite.h"
#include "board/elements/CarSprite.h"
#include "board/elements/ChampagneBoxSprite.h"
#include "board/elements/ChampagneSprite.h"
#include "board/elements/CloudSprite.h"
#include "board/elements/CrystalSprite.h"
#include "board/elements/DollSprite.h"
#include "board/elements/DuckSprite.h"
#include "board/elements/FireworkSprite.h"
#include "board/elements/FlowerSprite.h"
#include "board/elements/FridgeSprite.h"
#include "board/elements/GasCanSprite.h"
#include "board/elements/JackBoxSprite.h"
#include "board/elements/LipstickBoxSprite.h"
#include "board/elements/LouversSprite.h"
#include "board/elements/LuggageSprite.h"
#include "board/elements/NestleSprite.h"
#include "board/elements/PaintSprite.h"
#include "board/elements/PerfumeSprite.h"
#include "board/elements/PhonographSprite.h"
#include "board/elements/PicnicSprite.h"
#include "board/elements/PinataCandySprite.h"
#include "board/elements/PinataSprite.h"
#include "board/elements/RingBoxSprite.h"
#include "board/elements/StatueSprite.h"
#include "board/elements/TieSprite.h"
#include "board/elements/TyreSprite.h"
#include "board/elements/WaterSprite.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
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
// Null when the data is of another kind.
template <class Sprite, class Data>
ElementSprite* make(ElementData* data) {
    return Sprite::create(dynamic_cast<Data*>(data));
}
}  // namespace

ElementSprite* ElementSpriteCreator::createElementSprite(ElementData* data) {
    if (!data) return nullptr;
    switch (data->getElementType()) {
        case kElementCandy: return make<CandySprite, CandyData>(data);
        case kElementEffect: return make<EffectSprite, EffectData>(data);
        case kElementLuggage: return make<LuggageSprite, LuggageData>(data);
        case kElementPerfume: return make<PerfumeSprite, PerfumeData>(data);
        case kElementFlower: return make<FlowerSprite, FlowerData>(data);
        case kElementPhonograph: return make<PhonographSprite, PhonographData>(data);
        case kElementDoll: return make<DollSprite, DollData>(data);
        case kElementRingBox: return make<RingBoxSprite, RingBoxData>(data);
        case kElementTyre: return make<TyreSprite, TyreData>(data);
        case kElementCar: return make<CarSprite, CarData>(data);
        case kElementChampagne: return make<ChampagneSprite, ChampagneData>(data);
        case kElementChampagneBox: return make<ChampagneBoxSprite, ChampagneBoxData>(data);
        case kElementTie: return make<TieSprite, TieData>(data);
        case kElementWater: return make<WaterSprite, WaterData>(data);
        case kElementDuck: return make<DuckSprite, DuckData>(data);
        case kElementLipstickBox: return make<LipstickBoxSprite, LipstickBoxData>(data);
        case kElementLouvers: return make<LouversSprite, LouversData>(data);
        case kElementButter: return make<ButterSprite, ButterData>(data);
        case kElementPicnic: return make<PicnicSprite, PicnicData>(data);
        case kElementBoard: return make<BoardSprite, BoardData>(data);
        case kElementCrystal: return make<CrystalSprite, CrystalData>(data);
        case kElementStatue: return make<StatueSprite, StatueData>(data);
        case kElementFridge: return make<FridgeSprite, FridgeData>(data);
        case kElementPinata: return make<PinataSprite, PinataData>(data);
        case kElementPinataCandy: return make<PinataCandySprite, PinataCandyData>(data);
        case kElementFirework: return make<FireworkSprite, FireworkData>(data);
        case kElementBow: return make<BowSprite, BowData>(data);
        case kElementJackBox: return make<JackBoxSprite, JackBoxData>(data);
        case kElementPaint: return make<PaintSprite, PaintData>(data);
        case kElementNestle: return make<NestleSprite, NestleData>(data);
        case kElementGasCan: return make<GasCanSprite, GasCanData>(data);
        case kElementCloud: return make<CloudSprite, CloudData>(data);
        default: return nullptr;
    }
}
