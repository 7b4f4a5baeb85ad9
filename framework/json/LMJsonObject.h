#pragma once

#include <cstdint>
#include <string>

#include <rapidjson/fwd.h>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

class LMArray;
class LMData;
class LMDictionary;
class LMJsonDocument;
class LMNull;
class LMNumber;
class LMString;

// A view of one value inside a parsed JSON text. A value that is missing or has another type reads as 0, false or
// null. `new…` functions return an object that the caller must release.
class LMJsonObject : public engine::Ref {
public:
    enum class ObjectType { Null, Bool, Number, String, Array, Dictionary };

    static LMJsonObject* create();                          // a view of nothing

    LMJsonObject();
    ~LMJsonObject() override;

    // Parses the text and becomes a view of its root, or of nothing when it is no JSON.
    bool parse(const std::string& text, bool skipBOM);
    bool parse(const LMData* data);                         // null changes nothing

    LMJsonObject* readObjectType();
    ObjectType getType() const { return type; }
    bool isNull() const { return type == ObjectType::Null; }
    bool isBool() const { return type == ObjectType::Bool; }
    bool isNumber() const { return type == ObjectType::Number; }
    bool isString() const { return type == ObjectType::String; }
    bool isArray() const { return type == ObjectType::Array; }
    bool isDictionary() const { return type == ObjectType::Dictionary; }

    // The value itself. Texts convert to numbers; `cstringValue` lives as long as the document.
    bool boolValue() const;
    int intValue() const;
    uint32_t uintValue() const;
    int64_t int64Value() const;
    uint64_t uint64Value() const;                           // texts are read only up to 32 bits
    float floatValue() const;
    double doubleValue() const;
    const char* cstringValue() const;

    // The value as a new object of the framework; containers are copied with their whole content. `numberValue` gives
    // `true` for any text.
    LMString* stringValue() const;
    LMNumber* numberValue() const;
    LMArray* arrayValue() const;
    LMDictionary* dictionaryValue() const;
    LMNull* nullValue() const;
    LMString* newStringValue() const;
    LMNumber* newNumberValue() const;
    LMArray* newArrayValue() const;
    LMDictionary* newDictionaryValue() const;
    LMNull* newNullValue() const;

    // The members of a JSON object; if several have the same name, the first. Null when the member is missing or has
    // another type than the function names.
    LMJsonObject* newObjectForKey(const std::string& key) const { return member(key).newCopy(); }
    LMJsonObject* getObjectForKey(const std::string& key) const { return member(key).getCopy(); }
    LMJsonObject* operator[](const std::string& key) const { return getObjectForKey(key); }
    LMJsonObject* getDictionaryForKey(const std::string& key) const {
        return member(key).getCopy(ObjectType::Dictionary);
    }
    LMJsonObject* getArrayForKey(const std::string& key) const { return member(key).getCopy(ObjectType::Array); }
    bool getBoolForKey(const std::string& key) const { return member(key).boolValue(); }
    int getIntForKey(const std::string& key) const { return member(key).intValue(); }
    uint32_t getUintForKey(const std::string& key) const { return member(key).uintValue(); }
    int64_t getInt64ForKey(const std::string& key) const { return member(key).int64Value(); }
    uint64_t getUint64ForKey(const std::string& key) const { return member(key).uint64Value(); }
    float getFloatForKey(const std::string& key) const { return member(key).floatValue(); }
    double getDoubleForKey(const std::string& key) const { return member(key).doubleValue(); }
    const char* getCStringForKey(const std::string& key) const { return member(key).cstringValue(); }
    std::string getStringForKey(const std::string& key) const { return member(key).copyText(); }
    LMString* getLMStringForKey(const std::string& key) const { return member(key).stringValue(); }
    LMArray* getLMArrayForKey(const std::string& key) const { return member(key).arrayValue(); }
    LMDictionary* getLMDictionaryForKey(const std::string& key) const { return member(key).dictionaryValue(); }
    LMArray* newLMArrayForKey(const std::string& key) const { return member(key).newArrayValue(); }
    LMDictionary* newLMDictionaryForKey(const std::string& key) const { return member(key).newDictionaryValue(); }

    // The same for the elements of an array.
    uint32_t getArrayCount() const;
    LMJsonObject* newObjectAtIndex(uint32_t index) const { return element(index).newCopy(); }
    LMJsonObject* getObjectAtIndex(uint32_t index) const { return element(index).getCopy(); }
    LMJsonObject* operator[](uint32_t index) const { return getObjectAtIndex(index); }
    LMJsonObject* getDictionaryAtIndex(uint32_t index) const { return element(index).getCopy(ObjectType::Dictionary); }
    LMJsonObject* getArrayAtIndex(uint32_t index) const { return element(index).getCopy(ObjectType::Array); }
    bool getBoolAtIndex(uint32_t index) const { return element(index).boolValue(); }
    int getIntAtIndex(uint32_t index) const { return element(index).intValue(); }
    uint32_t getUintAtIndex(uint32_t index) const { return element(index).uintValue(); }
    int64_t getInt64AtIndex(uint32_t index) const { return element(index).int64Value(); }
    uint64_t getUint64AtIndex(uint32_t index) const { return element(index).uint64Value(); }
    float getFloatAtIndex(uint32_t index) const { return element(index).floatValue(); }
    double getDoubleAtIndex(uint32_t index) const { return element(index).doubleValue(); }
    const char* getCStringAtIndex(uint32_t index) const { return element(index).cstringValue(); }
    std::string getStringAtIndex(uint32_t index) const { return element(index).copyText(); }
    LMString* getLMStringAtIndex(uint32_t index) const { return element(index).stringValue(); }
    LMArray* getLMArrayAtIndex(uint32_t index) const { return element(index).arrayValue(); }
    LMDictionary* getLMDictionaryAtIndex(uint32_t index) const { return element(index).dictionaryValue(); }
    LMArray* newLMArrayAtIndex(uint32_t index) const { return element(index).newArrayValue(); }
    LMDictionary* newLMDictionaryAtIndex(uint32_t index) const { return element(index).newDictionaryValue(); }

    // Compact text of the whole document, not only of this value. Null or false when there is no document.
    LMString* writeToJsonString() const;
    LMData* writeToData() const;
    bool writeToData(LMData& out) const;

private:
    LMJsonObject(const rapidjson::Value* value, LMJsonDocument* document);

    // These return a view of nothing when there is no such value.
    LMJsonObject member(const std::string& key) const;
    LMJsonObject element(uint32_t index) const;

    std::string copyText() const;
    LMJsonObject* newCopy() const;                          // null for a view of nothing
    LMJsonObject* getCopy() const;
    LMJsonObject* getCopy(ObjectType wanted) const { return type == wanted ? getCopy() : nullptr; }
    bool view(LMJsonDocument* parsed);

    engine::RefPtr<LMJsonDocument> document;
    const rapidjson::Value* value = nullptr;                // inside the document
    ObjectType type = ObjectType::Null;
};

}  // namespace lumaro2d
