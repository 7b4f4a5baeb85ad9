#pragma once

#include <cstdint>
#include <string>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

class LMArray;
class LMCoding;
class LMDictionary;
class LMString;

// The fields of one save record by key, while it is written to a file or read from one. When reading, a record that is
// nested in a field, an array or a dictionary is a coder too: the nested record's `initWithCoder` takes it.
class LMCoder : public engine::Ref {
public:
    static LMCoder* create();
    static LMCoder* create(LMDictionary* dictionary);       // keeps its fields in `dictionary`; null: in a new one

    LMCoder() : LMCoder(nullptr) {}
    explicit LMCoder(LMDictionary* dictionary);
    ~LMCoder() override;

    LMDictionary* getEncodeDic() const { return fields; }

    // These store a field. Null stores nothing.
    void encodeIntForKey(int value, const std::string& key);
    void encodeInt64ForKey(int64_t value, const std::string& key);
    void encodeBoolForKey(bool value, const std::string& key);
    void encodeFloatForKey(float value, const std::string& key);
    void encodeDoubleForKey(double value, const std::string& key);
    void encodeStringForKey(const std::string& text, const std::string& key);
    void encodeLMStringForKey(LMString* text, const std::string& key);
    void encodeDictionaryForKey(const LMDictionary* dictionary, const std::string& key);
    void encodeArrayForKey(const LMArray* array, const std::string& key);
    void encodeObjectForKey(LMCoding* object, const std::string& key);

    // These return the fallback when the field is missing or of another kind. Numbers convert into each other, texts
    // don't.
    int decodeIntForKey(const std::string& key, int fallback = 0) const;
    int64_t decodeInt64ForKey(const std::string& key, int64_t fallback = 0) const;
    bool decodeBoolForKey(const std::string& key, bool fallback = false) const;
    float decodeFloatForKey(const std::string& key, float fallback = 0) const;
    double decodeDoubleForKey(const std::string& key, double fallback = 0) const;
    LMString* decodeStringForKey(const std::string& key, LMString* fallback = nullptr) const;
    LMDictionary* decodeDictionaryForKey(const std::string& key, LMDictionary* fallback = nullptr) const;
    LMArray* decodeArrayForKey(const std::string& key, LMArray* fallback = nullptr) const;
    LMCoder* decodeObjectForKey(const std::string& key) const;

    // These make copies for JSON, in which every save record (`LMCoding`) has become a dictionary. Only numbers,
    // texts, arrays, dictionaries and records are copied.
    static LMDictionary* getEncodeObjectDictionary(LMCoding* object);
    static LMDictionary* getEncodeDictionary(const LMDictionary* dictionary);
    static LMArray* getEncodeArray(const LMArray* array);
    static void encodeDictionaryForKey(const LMDictionary* dictionary, const std::string& key, LMDictionary* target);
    static void encodeArrayForKey(const LMArray* array, const std::string& key, LMDictionary* target);
    static void encodeDictionaryToArray(const LMDictionary* dictionary, LMArray* target);
    static void encodeArrayToArray(const LMArray* array, LMArray* target);

    // The reverse: copies in which every dictionary that was made of a record has become a coder.
    static LMDictionary* getDecodeDictionary(const LMDictionary* dictionary);
    static LMArray* getDecodeArray(const LMArray* array);

    // The fields of the record that `getEncodeObjectDictionary` turned into this dictionary; null for any other.
    static LMCoder* decodeDictionaryToObject(const LMDictionary* dictionary);

    // A coder whose fields are the entries of this dictionary.
    static LMCoder* getDecodeObject(const LMDictionary* dictionary);

private:
    engine::RefPtr<LMDictionary> fields;
};

}  // namespace lumaro2d
