#pragma once

#include <string>

#include <rapidjson/document.h>

#include "engine/base/Geometry.h"

namespace engine {

// Reads the files of skeletons and armatures, which may be damaged. A value that is missing or of another type gives
// an empty one, or the `fallback`. So does a number that is too large for any figure.
using Json = rapidjson::Value;

// Parses the text in place: the document's own texts point into it.
bool parseJson(std::string& text, rapidjson::Document& document);

const Json& getMember(const Json& object, const char* name);
Json::ConstArray getArray(const Json& object, const char* name);
Json::ConstObject getObject(const Json& object, const char* name);
Json::ConstObject toObject(const Json& value);

std::string toText(const Json& value);
std::string getText(const Json& object, const char* name, const std::string& fallback = "");
float toNumber(const Json& value, float fallback);
float getNumber(const Json& object, const char* name, float fallback = 0);
Vec2 getVec2(const Json& object, const char* first, const char* second, float fallback = 0);

}  // namespace engine
