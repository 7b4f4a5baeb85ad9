#pragma once

#include <rapidjson/fwd.h>

namespace lumaro2d {

class LMArray;
class LMData;
class LMDictionary;
class LMJsonObject;
class LMNumber;
class LMString;

// Turns containers into compact JSON text. Values that JSON doesn't know are left out with a warning. An infinite
// number or NaN makes the whole call fail. A failure gives null or false, and so does a null argument.
class LMJsonWriter {
public:
    static LMString* writeJson(const LMJsonObject* object);
    static LMString* writeJson(const LMDictionary* dictionary);
    static LMString* writeJson(const LMArray* array);

    static LMData* writeData(const LMJsonObject* object);
    static LMData* writeData(const LMDictionary* dictionary);
    static LMData* writeData(const LMArray* array);
    static bool writeData(const LMJsonObject* object, LMData& out);
    static bool writeData(const LMDictionary* dictionary, LMData& out);
    static bool writeData(const LMArray* array, LMData& out);

    static bool writeToBuffer(const LMDictionary* dictionary, rapidjson::StringBuffer& buffer);
    static bool writeToBuffer(const LMArray* array, rapidjson::StringBuffer& buffer);

    // Values for a JSON document of the caller, made in its memory. Null gives an empty text, array or object, or 0.
    static rapidjson::Value stringJsonValue(const LMString* string, rapidjson::Document& document);
    static rapidjson::Value numberJsonValue(const LMNumber* number);
    static rapidjson::Value arrayJsonValue(const LMArray* array, rapidjson::Document& document);
    static rapidjson::Value dictionaryJsonValue(const LMDictionary* dictionary, rapidjson::Document& document);
};

}  // namespace lumaro2d
