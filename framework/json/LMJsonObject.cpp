#include "framework/json/LMJsonObject.h"

#include <rapidjson/document.h>

#include "framework/json/LMJsonDocument.h"
#include "framework/json/LMJsonReader.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
// Null when the value is missing or of another kind.
template <class Kind>
Kind* newValue(const rapidjson::Value* value) {
    const auto copy = value ? LMJsonReader::read(*value) : nullptr;
    auto* found = dynamic_cast<Kind*>(copy.get());
    if (found) found->retain();
    return found;
}

template <class Scalar>
Scalar read(const rapidjson::Value* value) {
    if (!value || value->IsArray() || value->IsObject()) return Scalar();
    return readValue(LMJsonReader::read(*value), Scalar());
}
}  // namespace

LMJsonObject* LMJsonObject::create() { return engine::finishCreate(new LMJsonObject(), true); }

LMJsonObject::LMJsonObject() = default;
LMJsonObject::~LMJsonObject() = default;

LMJsonObject::LMJsonObject(const rapidjson::Value* value, LMJsonDocument* document) : document(document), value(value) {
    readObjectType();
}

bool LMJsonObject::parse(const std::string& text, bool skipBOM) {
    return view(LMJsonDocument::create(text, skipBOM));
}

bool LMJsonObject::parse(const LMData* data) {
    if (!data) return false;
    const auto parsed = engine::RefPtr<LMJsonDocument>::adopt(new LMJsonDocument());
    return view(parsed->parse(data) ? parsed.get() : nullptr);
}

bool LMJsonObject::view(LMJsonDocument* parsed) {
    document = parsed;
    value = parsed ? parsed->getJsonRoot() : nullptr;
    readObjectType();
    return parsed != nullptr;
}

LMJsonObject* LMJsonObject::readObjectType() {
    if (!value || value->IsNull()) type = ObjectType::Null;
    else if (value->IsBool()) type = ObjectType::Bool;
    else if (value->IsNumber()) type = ObjectType::Number;
    else if (value->IsString()) type = ObjectType::String;
    else type = value->IsArray() ? ObjectType::Array : ObjectType::Dictionary;
    return this;
}

bool LMJsonObject::boolValue() const {
    const char* text = cstringValue();
    return text ? LMString::lowercaseString(text) == "true" || LMString::intValue(text) == 1 : read<bool>(value);
}

int LMJsonObject::intValue() const { return read<int>(value); }
uint32_t LMJsonObject::uintValue() const { return read<uint32_t>(value); }
int64_t LMJsonObject::int64Value() const { return read<int64_t>(value); }
uint64_t LMJsonObject::uint64Value() const { return read<uint64_t>(value); }
double LMJsonObject::doubleValue() const { return read<double>(value); }

// Reads a double first: `LMNumber::floatValue` would log a warning for every integer that doesn't fit into an int.
float LMJsonObject::floatValue() const {
    return isString() ? LMString::floatValue(cstringValue()) : LMNumber(doubleValue()).floatValue();
}

const char* LMJsonObject::cstringValue() const { return isString() ? value->GetString() : nullptr; }

LMString* LMJsonObject::newStringValue() const { return newValue<LMString>(value); }
LMArray* LMJsonObject::newArrayValue() const { return newValue<LMArray>(value); }
LMDictionary* LMJsonObject::newDictionaryValue() const { return newValue<LMDictionary>(value); }
LMNull* LMJsonObject::newNullValue() const { return newValue<LMNull>(value); }
LMNumber* LMJsonObject::newNumberValue() const { return isString() ? new LMNumber(true) : newValue<LMNumber>(value); }

LMString* LMJsonObject::stringValue() const { return engine::finishCreate(newStringValue(), true); }
LMArray* LMJsonObject::arrayValue() const { return engine::finishCreate(newArrayValue(), true); }
LMDictionary* LMJsonObject::dictionaryValue() const { return engine::finishCreate(newDictionaryValue(), true); }
LMNull* LMJsonObject::nullValue() const { return engine::finishCreate(newNullValue(), true); }
LMNumber* LMJsonObject::numberValue() const { return engine::finishCreate(newNumberValue(), true); }

std::string LMJsonObject::copyText() const {
    const char* text = cstringValue();
    return text ? text : "";
}

LMJsonObject LMJsonObject::member(const std::string& key) const {
    if (!isDictionary()) return {nullptr, nullptr};
    const auto found = value->FindMember(key.c_str());
    return {found == value->MemberEnd() ? nullptr : &found->value, document};
}

uint32_t LMJsonObject::getArrayCount() const { return isArray() ? value->Size() : 0; }

LMJsonObject LMJsonObject::element(uint32_t index) const {
    return {index < getArrayCount() ? &(*value)[index] : nullptr, document};
}

LMJsonObject* LMJsonObject::newCopy() const { return value ? new LMJsonObject(value, document) : nullptr; }
LMJsonObject* LMJsonObject::getCopy() const { return engine::finishCreate(newCopy(), true); }

LMString* LMJsonObject::writeToJsonString() const { return document ? document->writeJson() : nullptr; }
LMData* LMJsonObject::writeToData() const { return document ? document->writeData() : nullptr; }
bool LMJsonObject::writeToData(LMData& out) const { return document && document->writeToData(out); }

}  // namespace lumaro2d
