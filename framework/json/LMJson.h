#pragma once

#include <string>

namespace lumaro2d {

class LMArray;
class LMData;
class LMDictionary;
class LMJsonObject;
class LMString;

// JSON between files, texts and containers in one call. A failure is null or false.
class LMJson {
public:
    // Allows a byte-order mark.
    static LMJsonObject* parseFile(const std::string& path);
    static LMJsonObject* parseJson(const std::string& text, bool skipBOM);
    static LMJsonObject* parseJson(const LMData* data);

    // The file's whole text, which the caller must release.
    static LMString* newJsonStringFromFile(const std::string& path);

    static LMString* writeJson(const LMJsonObject* object);
    static LMString* writeJson(const LMDictionary* dictionary);
    static LMString* writeJson(const LMArray* array);

    static bool writeFile(const LMJsonObject* object, const std::string& path);
    static bool writeFile(const LMDictionary* dictionary, const std::string& path);
    static bool writeFile(const LMArray* array, const std::string& path);

    static LMData* writeData(const LMJsonObject* object);
    static LMData* writeData(const LMDictionary* dictionary);
    static LMData* writeData(const LMArray* array);
    static bool writeData(const LMJsonObject* object, LMData& out);
    static bool writeData(const LMDictionary* dictionary, LMData& out);
    static bool writeData(const LMArray* array, LMData& out);
};

}  // namespace lumaro2d
