#include "framework/values/LMTypedReads.h"

#include <functional>

#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMDictionaryInt.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
template <class Result, class Text>
Result readScalar(engine::Ref* value, Result fallback, Result (LMNumber::*fromNumber)() const,
                  Text (LMString::*fromText)() const) {
    if (const auto* number = dynamic_cast<LMNumber*>(value)) return (number->*fromNumber)();
    if (const auto* text = dynamic_cast<LMString*>(value)) return (text->*fromText)();
    return fallback;
}

template <class Kind>
Kind* readKind(engine::Ref* value, Kind* fallback) {
    auto* found = dynamic_cast<Kind*>(value);
    return found ? found : fallback;
}
}  // namespace

int readValue(engine::Ref* value, int fallback) {
    return readScalar(value, fallback, &LMNumber::intValue, &LMString::intValue);
}

uint32_t readValue(engine::Ref* value, uint32_t fallback) {
    return readScalar(value, fallback, &LMNumber::uintValue, &LMString::uintValue);
}

int64_t readValue(engine::Ref* value, int64_t fallback) {
    return readScalar(value, fallback, &LMNumber::int64Value, &LMString::int64Value);
}

uint64_t readValue(engine::Ref* value, uint64_t fallback) {
    return readScalar(value, fallback, &LMNumber::uint64Value, &LMString::uintValue);
}

float readValue(engine::Ref* value, float fallback) {
    return readScalar(value, fallback, &LMNumber::floatValue, &LMString::floatValue);
}

double readValue(engine::Ref* value, double fallback) {
    return readScalar(value, fallback, &LMNumber::doubleValue, &LMString::doubleValue);
}

bool readValue(engine::Ref* value, bool fallback) {
    return readScalar(value, fallback, &LMNumber::boolValue, &LMString::boolValue);
}

LMNumber* readValue(engine::Ref* value, LMNumber* fallback, bool convertText) {
    const auto* text = convertText ? dynamic_cast<LMString*>(value) : nullptr;
    return text ? LMNumber::create(text->getString()) : readKind(value, fallback);
}

LMString* readValue(engine::Ref* value, LMString* fallback) { return readKind(value, fallback); }
LMDictionary* readValue(engine::Ref* value, LMDictionary* fallback) { return readKind(value, fallback); }
LMDictionaryInt* readValue(engine::Ref* value, LMDictionaryInt* fallback) { return readKind(value, fallback); }
LMArray* readValue(engine::Ref* value, LMArray* fallback) { return readKind(value, fallback); }

}  // namespace lumaro2d
