#include "engine/skeleton/JsonReading.h"

#include <cmath>

namespace engine {

bool parseJson(std::string& text, rapidjson::Document& document) {
    document.ParseInsitu<rapidjson::kParseIterativeFlag>(text.data());      // deep nesting can't exhaust the stack
    return !document.HasParseError();
}

const Json& getMember(const Json& object, const char* name) {
    static const Json nothing;
    if (!object.IsObject()) return nothing;
    const auto found = object.FindMember(name);
    return found == object.MemberEnd() ? nothing : found->value;
}

Json::ConstArray getArray(const Json& object, const char* name) {
    static const Json nothing(rapidjson::kArrayType);
    const Json& value = getMember(object, name);
    return value.IsArray() ? value.GetArray() : nothing.GetArray();
}

Json::ConstObject toObject(const Json& value) {
    static const Json nothing(rapidjson::kObjectType);
    return value.IsObject() ? value.GetObject() : nothing.GetObject();
}

Json::ConstObject getObject(const Json& object, const char* name) { return toObject(getMember(object, name)); }

std::string toText(const Json& value) {
    return value.IsString() ? std::string(value.GetString(), value.GetStringLength()) : std::string();
}

std::string getText(const Json& object, const char* name, const std::string& fallback) {
    const Json& value = getMember(object, name);
    return value.IsString() ? toText(value) : fallback;
}

float toNumber(const Json& value, float fallback) {
    return value.IsNumber() && std::abs(value.GetDouble()) < 1e6 ? static_cast<float>(value.GetDouble()) : fallback;
}

float getNumber(const Json& object, const char* name, float fallback) {
    return toNumber(getMember(object, name), fallback);
}

Vec2 getVec2(const Json& object, const char* first, const char* second, float fallback) {
    return {getNumber(object, first, fallback), getNumber(object, second, fallback)};
}

}  // namespace engine
