#pragma once

#include <memory>
#include <string>

#include <rapidjson/fwd.h>

#include "engine/base/Ref.h"

namespace lumaro2d {

class LMData;
class LMString;

// Owns one parsed JSON text. The views of its values (`LMJsonObject`) keep it alive.
// Text in which brackets nest hundreds deep is refused, so that nothing which walks a document runs out of stack.
class LMJsonDocument : public engine::Ref {
public:
    // Null when the text is no JSON. `skipBOM` allows a byte-order mark before it.
    static LMJsonDocument* create(const std::string& text, bool skipBOM);

    LMJsonDocument();
    ~LMJsonDocument() override;

    // Both functions drop what was parsed before. False when the new text is no JSON.
    bool parse(const std::string& text, bool skipBOM);
    bool parse(const LMData* data);

    const rapidjson::Value* getJsonRoot() const;            // null when nothing is parsed

    // Compact text; null or false when nothing is parsed.
    LMString* writeJson() const;
    LMData* writeData() const;
    bool writeToData(LMData& out) const;

private:
    bool parseBytes(const void* text, size_t size);

    std::unique_ptr<rapidjson::Document> document;
};

}  // namespace lumaro2d
