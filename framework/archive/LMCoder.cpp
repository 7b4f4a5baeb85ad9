#include "framework/archive/LMCoder.h"

#include "engine/base/Log.h"
#include "framework/archive/LMCoding.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
// A record's dictionary holds two entries: a marker, which tells it from a plain dictionary, and the fields.
constexpr const char* kMarkerKey = "LMCK";
constexpr const char* kMarker = "LMC";
constexpr const char* kFieldsKey = "LMVK";

// The value in a form that JSON can hold, or null when it can't be saved.
engine::Ref* encode(engine::Ref* value) {
    if (dynamic_cast<LMNumber*>(value) || dynamic_cast<LMString*>(value)) return value;
    if (const auto* array = dynamic_cast<LMArray*>(value)) return LMCoder::getEncodeArray(array);
    if (const auto* dictionary = dynamic_cast<LMDictionary*>(value)) return LMCoder::getEncodeDictionary(dictionary);
    return LMCoder::getEncodeObjectDictionary(dynamic_cast<LMCoding*>(value));
}

engine::Ref* decode(engine::Ref* value) {
    if (const auto* array = dynamic_cast<LMArray*>(value)) return LMCoder::getDecodeArray(array);
    const auto* dictionary = dynamic_cast<LMDictionary*>(value);
    if (!dictionary) return value;
    if (LMCoder* record = LMCoder::decodeDictionaryToObject(dictionary)) return record;
    return LMCoder::getDecodeDictionary(dictionary);
}

template <class Result>
Result readNumber(const LMDictionary* fields, const std::string& key, Result fallback) {
    return readValue(fields->tryToGetNumberValue(key, false), fallback);
}
}  // namespace

LMCoder* LMCoder::create() { return create(nullptr); }
LMCoder* LMCoder::create(LMDictionary* dictionary) { return engine::finishCreate(new LMCoder(dictionary), true); }

LMCoder::LMCoder(LMDictionary* dictionary) : fields(dictionary ? dictionary : LMDictionary::create()) {}
LMCoder::~LMCoder() = default;

void LMCoder::encodeIntForKey(int value, const std::string& key) { fields->set(LMNumber::create(value), key); }
void LMCoder::encodeInt64ForKey(int64_t value, const std::string& key) { fields->set(LMNumber::create(value), key); }
void LMCoder::encodeBoolForKey(bool value, const std::string& key) { fields->set(LMNumber::create(value), key); }
void LMCoder::encodeFloatForKey(float value, const std::string& key) { fields->set(LMNumber::create(value), key); }
void LMCoder::encodeDoubleForKey(double value, const std::string& key) { fields->set(LMNumber::create(value), key); }

void LMCoder::encodeStringForKey(const std::string& text, const std::string& key) {
    fields->set(LMString::create(text), key);
}

void LMCoder::encodeLMStringForKey(LMString* text, const std::string& key) { fields->set(text, key); }

void LMCoder::encodeDictionaryForKey(const LMDictionary* dictionary, const std::string& key) {
    encodeDictionaryForKey(dictionary, key, fields);
}

void LMCoder::encodeArrayForKey(const LMArray* array, const std::string& key) { encodeArrayForKey(array, key, fields); }

void LMCoder::encodeObjectForKey(LMCoding* object, const std::string& key) {
    fields->set(getEncodeObjectDictionary(object), key);
}

int LMCoder::decodeIntForKey(const std::string& key, int fallback) const { return readNumber(fields, key, fallback); }

int64_t LMCoder::decodeInt64ForKey(const std::string& key, int64_t fallback) const {
    return readNumber(fields, key, fallback);
}

bool LMCoder::decodeBoolForKey(const std::string& key, bool fallback) const {
    return readNumber(fields, key, fallback);
}

float LMCoder::decodeFloatForKey(const std::string& key, float fallback) const {
    return readNumber(fields, key, fallback);
}

double LMCoder::decodeDoubleForKey(const std::string& key, double fallback) const {
    return readNumber(fields, key, fallback);
}

LMString* LMCoder::decodeStringForKey(const std::string& key, LMString* fallback) const {
    return fields->tryToGetStringValue(key, fallback);
}

LMDictionary* LMCoder::decodeDictionaryForKey(const std::string& key, LMDictionary* fallback) const {
    return fields->tryToGetDictionaryValue(key, fallback);
}

LMArray* LMCoder::decodeArrayForKey(const std::string& key, LMArray* fallback) const {
    return fields->tryToGetArrayValue(key, fallback);
}

LMCoder* LMCoder::decodeObjectForKey(const std::string& key) const {
    return dynamic_cast<LMCoder*>(fields->objectForKey(key));
}

LMDictionary* LMCoder::getEncodeObjectDictionary(LMCoding* object) {
    if (!object) return nullptr;
    LMCoder coder;
    object->encodeWithCoder(&coder);

    LMDictionary* record = LMDictionary::create();
    record->set(LMString::create(kMarker), kMarkerKey);
    record->set(coder.fields, kFieldsKey);
    return record;
}

LMDictionary* LMCoder::getEncodeDictionary(const LMDictionary* dictionary) {
    if (!dictionary) return nullptr;
    LMDictionary* encoded = LMDictionary::create();
    for (const auto& [key, value] : *dictionary) {
        engine::Ref* known = encode(value);
        if (known) encoded->set(known, key);
        else engine::Log::write("LMCoder unsupport object found in dictionary!");
    }
    return encoded;
}

LMArray* LMCoder::getEncodeArray(const LMArray* array) {
    if (!array) return nullptr;
    LMArray* encoded = LMArray::create(array->count());
    for (engine::Ref* value : *array) {
        engine::Ref* known = encode(value);
        if (known) encoded->add(known);
        else engine::Log::write("LMCoder unsupport object found in array!");
    }
    return encoded;
}

void LMCoder::encodeDictionaryForKey(const LMDictionary* dictionary, const std::string& key, LMDictionary* target) {
    if (target) target->set(getEncodeDictionary(dictionary), key);
}

void LMCoder::encodeArrayForKey(const LMArray* array, const std::string& key, LMDictionary* target) {
    if (target) target->set(getEncodeArray(array), key);
}

void LMCoder::encodeDictionaryToArray(const LMDictionary* dictionary, LMArray* target) {
    if (target) target->add(getEncodeDictionary(dictionary));
}

void LMCoder::encodeArrayToArray(const LMArray* array, LMArray* target) {
    if (target) target->add(getEncodeArray(array));
}

LMDictionary* LMCoder::getDecodeDictionary(const LMDictionary* dictionary) {
    if (!dictionary) return nullptr;
    LMDictionary* decoded = LMDictionary::create();
    for (const auto& [key, value] : *dictionary) decoded->set(decode(value), key);
    return decoded;
}

LMArray* LMCoder::getDecodeArray(const LMArray* array) {
    if (!array) return nullptr;
    LMArray* decoded = LMArray::create(array->count());
    for (engine::Ref* value : *array) decoded->add(decode(value));
    return decoded;
}

LMCoder* LMCoder::decodeDictionaryToObject(const LMDictionary* dictionary) {
    const LMString* marker = LMDictionary::tryToGetStringValue(dictionary, kMarkerKey);
    const bool isRecord = marker && marker->isEqual(kMarker);
    return isRecord ? getDecodeObject(dictionary->tryToGetDictionaryValue(kFieldsKey)) : nullptr;
}

LMCoder* LMCoder::getDecodeObject(const LMDictionary* dictionary) {
    return dictionary ? create(getDecodeDictionary(dictionary)) : nullptr;
}

}  // namespace lumaro2d
