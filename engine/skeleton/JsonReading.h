#pragma once

#include <string>

#include <rapidjson/document.h>

#include "engine/base/Geometry.h"

namespace engine {

// Reads the files of skeletons and armatures, which may be damaged. A value that is missing or of another type gives
// an empty one, or the default `other`. So does a number that is too large for any figure.
using Json = rapidjson::Value;

// Parses the text in place: the document's own texts point into it.
bool parseJson(std::string& text, rapidjson::Document& document);

const Json& getMember(const Json& object, const char* name);
Json::ConstArray getArray(const Json& object, const char* name);
Json::ConstObject getObject(const Json& object, const char* name);
Json::ConstObject toObject(const Json& value);

std::string toText(const Json& value);
std::string getText(const Json& object, const char* name, const std::string& other = "");
float toNumber(const Json& value, float other);
float getNumber(const Json& object, const char* name, float other = 0);
Vec2 getPair(const Json& object, const char* first, const char* second, float other = 0);

}  // namespace engine
