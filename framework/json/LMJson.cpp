#include "framework/json/LMJson.h"

#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
template <class Source>
bool write(const Source* source, const std::string& path) {
    const LMString* text = LMJson::writeJson(source);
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

bool LMJson::writeFile(const LMJsonObject* object, const std::string& path) { return write(object, path); }
bool LMJson::writeFile(const LMDictionary* dictionary, const std::string& path) { return write(dictionary, path); }
bool LMJson::writeFile(const LMArray* array, const std::string& path) { return write(array, path); }

}  // namespace lumaro2d
