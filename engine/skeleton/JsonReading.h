#pragma once

#include <string>

#include <rapidjson/document.h>

#include "engine/base/Geometry.h"

namespace engine {

// Reading skeletons and armatures whose files may be damaged: what is missing or of another kind reads as nothing, and
// so do numbers that are too large for any figure.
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
