#pragma once

#include <string>

#include "framework/json/LMJsonWriter.h"

namespace lumaro2d {

// Parses JSON texts and files, and writes JSON files. `writeJson` and `writeData`, which write to memory, come from
// `LMJsonWriter`. A failure gives null or false.
class LMJson : public LMJsonWriter {
public:
    // Allows a byte-order mark.
    static LMJsonObject* parseFile(const std::string& path);
    static LMJsonObject* parseJson(const std::string& text, bool skipBOM);
    static LMJsonObject* parseJson(const LMData* data);

    // The file's whole text, which the caller must release.
    static LMString* newJsonStringFromFile(const std::string& path);

    static bool writeFile(const LMJsonObject* object, const std::string& path);
    static bool writeFile(const LMDictionary* dictionary, const std::string& path);
    static bool writeFile(const LMArray* array, const std::string& path);
};

}  // namespace lumaro2d
