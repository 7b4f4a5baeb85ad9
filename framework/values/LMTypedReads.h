#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace lumaro2d {

class LMArray;
class LMDictionary;
class LMDictionaryInt;
class LMNumber;
class LMString;

// Converts a value of a container, a number or a text, to a C++ type. Null and other objects give the fallback.
int readValue(engine::Ref* value, int fallback);
uint32_t readValue(engine::Ref* value, uint32_t fallback);
int64_t readValue(engine::Ref* value, int64_t fallback);
uint64_t readValue(engine::Ref* value, uint64_t fallback);      // texts are read only up to 32 bits
float readValue(engine::Ref* value, float fallback);
double readValue(engine::Ref* value, double fallback);
bool readValue(engine::Ref* value, bool fallback);

// These give the value itself when it is of that kind. With `convertText` a text makes a new number.
LMNumber* readValue(engine::Ref* value, LMNumber* fallback, bool convertText);
LMString* readValue(engine::Ref* value, LMString* fallback);
LMDictionary* readValue(engine::Ref* value, LMDictionary* fallback);
LMDictionaryInt* readValue(engine::Ref* value, LMDictionaryInt* fallback);
LMArray* readValue(engine::Ref* value, LMArray* fallback);

// The reads that every container offers, by key or by index. They never fail: what is missing or of another kind gives
// the fallback. The static forms take a container that may be null.
template <class Container, class Key, class Dictionary>
class LMTypedReads : public engine::Ref {
public:
    int tryToGetIntValue(Key key, int fallback = 0) const { return read(this, key, fallback); }
    uint32_t tryToGetUIntValue(Key key, uint32_t fallback = 0) const { return read(this, key, fallback); }
    int64_t tryToGetInt64Value(Key key, int64_t fallback = 0) const { return read(this, key, fallback); }
    uint64_t tryToGetUInt64Value(Key key, uint64_t fallback = 0) const { return read(this, key, fallback); }
    float tryToGetFloatValue(Key key, float fallback = 0) const { return read(this, key, fallback); }
    double tryToGetDoubleValue(Key key, double fallback = 0) const { return read(this, key, fallback); }
    bool tryToGetBoolValue(Key key, bool fallback = false) const { return read(this, key, fallback); }
    LMString* tryToGetStringValue(Key key, LMString* fallback = nullptr) const { return read(this, key, fallback); }
    LMArray* tryToGetArrayValue(Key key, LMArray* fallback = nullptr) const { return read(this, key, fallback); }
    Dictionary* tryToGetDictionaryValue(Key key, Dictionary* fallback = nullptr) const {
        return read(this, key, fallback);
    }

    // With `convertText` a text gives a new number.
    LMNumber* tryToGetNumberValue(Key key, bool convertText) const { return read(this, key, nullptr, convertText); }
    LMNumber* tryToGetNumberValue(Key key, LMNumber* fallback, bool convertText) const {
        return read(this, key, fallback, convertText);
    }

    static int tryToGetIntValue(const Container* from, Key key, int fallback = 0) { return read(from, key, fallback); }
    static uint32_t tryToGetUIntValue(const Container* from, Key key, uint32_t fallback = 0) {
        return read(from, key, fallback);
    }
    static int64_t tryToGetInt64Value(const Container* from, Key key, int64_t fallback = 0) {
        return read(from, key, fallback);
    }
    static uint64_t tryToGetUInt64Value(const Container* from, Key key, uint64_t fallback = 0) {
        return read(from, key, fallback);
    }
    static float tryToGetFloatValue(const Container* from, Key key, float fallback = 0) {
        return read(from, key, fallback);
    }
    static double tryToGetDoubleValue(const Container* from, Key key, double fallback = 0) {
        return read(from, key, fallback);
    }
    static bool tryToGetBoolValue(const Container* from, Key key, bool fallback = false) {
        return read(from, key, fallback);
    }
    static LMString* tryToGetStringValue(const Container* from, Key key, LMString* fallback = nullptr) {
        return read(from, key, fallback);
    }
    static LMArray* tryToGetArrayValue(const Container* from, Key key, LMArray* fallback = nullptr) {
        return read(from, key, fallback);
    }
    static Dictionary* tryToGetDictionaryValue(const Container* from, Key key, Dictionary* fallback = nullptr) {
        return read(from, key, fallback);
    }
    static LMNumber* tryToGetNumberValue(const Container* from, Key key, bool convertText) {
        return read(from, key, nullptr, convertText);
    }
    static LMNumber* tryToGetNumberValue(const Container* from, Key key, LMNumber* fallback, bool convertText) {
        return read(from, key, fallback, convertText);
    }

private:
    template <class Fallback, class... Flags>
    static auto read(const LMTypedReads* from, Key key, Fallback fallback, Flags... flags) {
        return readValue(from ? static_cast<const Container*>(from)->at(key) : nullptr, fallback, flags...);
    }
};

}  // namespace lumaro2d
