#include "framework/json/LMJson.h"

#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "framework/json/LMJsonObject.h"
#include "framework/json/LMJsonWriter.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
template <class Source>
bool write(const Source* source, const std::string& path) {
    const LMString* text = LMJsonWriter::writeJson(source);
    return text && engine::Files::writeText(path, text->getString());
}
}  // namespace

LMJsonObject* LMJson::parseFile(const std::string& path) { return parseJson(engine::Files::readText(path), true); }

LMJsonObject* LMJson::parseJson(const std::string& text, bool skipBOM) {
    auto* object = new LMJsonObject();
    return engine::finishCreate(object, object->parse(text, skipBOM));
}

LMJsonObject* LMJson::parseJson(const LMData* data) {
    auto* object = new LMJsonObject();
    return engine::finishCreate(object, object->parse(data));
}

LMString* LMJson::newJsonStringFromFile(const std::string& path) {
    return engine::Files::exists(path) ? new LMString(engine::Files::readText(path)) : nullptr;
}

LMString* LMJson::writeJson(const LMJsonObject* object) { return LMJsonWriter::writeJson(object); }
LMString* LMJson::writeJson(const LMDictionary* dictionary) { return LMJsonWriter::writeJson(dictionary); }
LMString* LMJson::writeJson(const LMArray* array) { return LMJsonWriter::writeJson(array); }

bool LMJson::writeFile(const LMJsonObject* object, const std::string& path) { return write(object, path); }
bool LMJson::writeFile(const LMDictionary* dictionary, const std::string& path) { return write(dictionary, path); }
bool LMJson::writeFile(const LMArray* array, const std::string& path) { return write(array, path); }

LMData* LMJson::writeData(const LMJsonObject* object) { return LMJsonWriter::writeData(object); }
LMData* LMJson::writeData(const LMDictionary* dictionary) { return LMJsonWriter::writeData(dictionary); }
LMData* LMJson::writeData(const LMArray* array) { return LMJsonWriter::writeData(array); }
bool LMJson::writeData(const LMJsonObject* object, LMData& out) { return LMJsonWriter::writeData(object, out); }
bool LMJson::writeData(const LMDictionary* dictionary, LMData& out) { return LMJsonWriter::writeData(dictionary, out); }
bool LMJson::writeData(const LMArray* array, LMData& out) { return LMJsonWriter::writeData(array, out); }

}  // namespace lumaro2d
