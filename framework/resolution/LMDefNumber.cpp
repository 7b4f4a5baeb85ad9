#include "framework/resolution/LMDefNumber.h"

#include "engine/base/Log.h"
#include "framework/resolution/LMDefDictionary.h"
#include "framework/resolution/LMResolutionManager.h"

using namespace engine;

namespace lumaro2d {

LMDefNumber* LMDefNumber::create() { return finishCreate(new LMDefNumber(), true); }

LMDefNumber* LMDefNumber::create(const LMDictionary* dictionary) {
    return finishCreate(new LMDefNumber(dictionary), true);
}

LMDefNumber::LMDefNumber(const LMDictionary* dictionary) {
    forEachDefinition(dictionary, [&](const char* key, LMDefinitionType definition) {
        setNumber(dictionary->tryToGetFloatValue(key), definition);
    });
}

int LMDefNumber::intValue() const { return LMNumber(floatValue()).intValue(); }

float LMDefNumber::floatValue() const {
    const Choice choice = choose();
    return choice.number.floatValue() * choice.toPoints;
}

double LMDefNumber::doubleValue() const {
    const Choice choice = choose();
    return choice.number.doubleValue() * choice.toPoints;
}

bool LMDefNumber::boolValue() const { return choose().number.boolValue(); }

int LMDefNumber::intValueInPixel() const {
    const Choice choice = choose();
    if (choice.toPixels == 1) return choice.number.intValue();      // keeps large numbers exact, which a float can't
    return LMNumber(choice.number.floatValue() * choice.toPixels).intValue();
}

float LMDefNumber::floatValueInPixel() const {
    const Choice choice = choose();
    return choice.number.floatValue() * choice.toPixels;
}

double LMDefNumber::doubleValueInPixel() const {
    const Choice choice = choose();
    return choice.number.doubleValue() * choice.toPixels;
}

LMDefNumber::Choice LMDefNumber::choose() const {
    if (numbers.empty()) {
        Log::write("WARNING: LMDefNumber can't find number for this definition!");
        return {};
    }
    const LMDefinitionType device = LMResolutionManager::sharedInstance()->getDefinition();
    const auto own = numbers.find(device);
    const auto& [definition, number] = own == numbers.end() ? *numbers.rbegin() : *own;
    const float width = LMResolution::getPortraitWidth(definition);
    return {number, LMResolution::getPortraitWidth(LMDefinitionType::D480P) / width,
            LMResolution::getPortraitWidth(device) / width};
}

}  // namespace lumaro2d
