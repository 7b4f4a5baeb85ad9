#include "framework/json/LMJsonDocument.h"

#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/base/RefPtr.h"
#include "framework/json/LMJsonReader.h"
#include "framework/values/LMData.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
// False without a value, and when it holds a number that JSON can't write.
bool write(const rapidjson::Value* root, rapidjson::StringBuffer& buffer) {
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    return root && root->Accept(writer);
}
}  // namespace

LMJsonDocument* LMJsonDocument::create(const std::string& text, bool skipBOM) {
    auto* created = new LMJsonDocument();
    return engine::finishCreate(created, created->parse(text, skipBOM));
}

LMJsonDocument::LMJsonDocument() = default;
LMJsonDocument::~LMJsonDocument() = default;

bool LMJsonDocument::parse(const std::string& text, bool skipBOM) {
    const size_t start = skipBOM && text.starts_with("\xEF\xBB\xBF") ? 3 : 0;
    return parseBytes(text.data() + start, text.size() - start);
}

bool LMJsonDocument::parse(const LMData* data) {
    return data ? parseBytes(data->bytes(), data->size()) : parseBytes(nullptr, 0);
}

bool LMJsonDocument::parseBytes(const void* text, size_t size) {
    document = std::make_unique<rapidjson::Document>();
    if (!LMJsonReader::parse(text, size, *document)) document.reset();
    return document != nullptr;
}

const rapidjson::Value* LMJsonDocument::getJsonRoot() const { return document.get(); }

LMString* LMJsonDocument::writeJson() const {
    rapidjson::StringBuffer buffer;
    return write(getJsonRoot(), buffer) ? LMString::create(buffer.GetString()) : nullptr;
}

LMData* LMJsonDocument::writeData() const {
    LMData* data = LMData::create();
    return writeToData(*data) ? data : nullptr;
}

bool LMJsonDocument::writeToData(LMData& out) const {
    rapidjson::StringBuffer buffer;
    if (!write(getJsonRoot(), buffer)) return false;
    out.setBytes(buffer.GetString(), buffer.GetSize());
    return true;
}

}  // namespace lumaro2d
