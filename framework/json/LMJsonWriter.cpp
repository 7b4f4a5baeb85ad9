#include "framework/json/LMJsonWriter.h"

#include <typeinfo>

#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/base/Log.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMData.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
constexpr const char* kTextFailure = "Error: writer to json string failed!";
constexpr const char* kDataFailure = "Error: writer to json data failed!";

// Passes a value to `Handler`, a JSON text writer or a document, as the events of a parser. False when the handler
// refuses a number.
template <class Handler>
class EventWriter {
public:
    explicit EventWriter(Handler& handler) : handler(handler) {}

    bool write(const LMNull*) { return handler.Null(); }

    bool write(const LMString* string) {
        return handler.String(string->getCString(), static_cast<rapidjson::SizeType>(string->length()), true);
    }

    bool write(const LMNumber* number) {
        switch (number->valueType()) {
            case LMNumberType::Int: return handler.Int(number->intValue());
            case LMNumberType::UInt: return handler.Uint(number->uintValue());
            case LMNumberType::Bool: return handler.Bool(number->boolValue());
            case LMNumberType::Int64: return handler.Int64(number->int64Value());
            case LMNumberType::UInt64: return handler.Uint64(number->uint64Value());
            default: return handler.Double(number->doubleValue());
        }
    }

    bool write(const LMArray* array) {
        rapidjson::SizeType count = 0;
        bool written = handler.StartArray();
        for (engine::Ref* value : *array) {
            const bool known = use(value, [&](auto* element) { written = written && write(element); });
            if (known) ++count;
            else engine::Log::write("Warning: unsupport type to json string in array! ignored!");
        }
        return written && handler.EndArray(count);
    }

    bool write(const LMDictionary* dictionary) {
        rapidjson::SizeType count = 0;
        bool written = handler.StartObject();
        for (const auto& [name, value] : *dictionary) {
            const auto length = static_cast<rapidjson::SizeType>(name.size());
            const bool known = use(value, [&, &name = name](auto* member) {
                written = written && handler.Key(name.data(), length, true) && write(member);
            });
            if (known) ++count;
            else engine::Log::write("Warning: unsupport type to json string in dictionary! ignored!");
        }
        return written && handler.EndObject(count);
    }

private:
    // Calls the function with the value cast to its own type. False when JSON has no such type.
    template <class Function>
    static bool use(const engine::Ref* value, Function function) {
        // Most values are numbers or texts. Their classes are final, so comparing the type is enough, and a failed
        // `dynamic_cast` takes longer than writing a value.
        const std::type_info& kind = typeid(*value);
        if (kind == typeid(LMNumber)) function(static_cast<const LMNumber*>(value));
        else if (kind == typeid(LMString)) function(static_cast<const LMString*>(value));
        else if (const auto* array = dynamic_cast<const LMArray*>(value)) function(array);
        else if (const auto* dictionary = dynamic_cast<const LMDictionary*>(value)) function(dictionary);
        else if (const auto* null = dynamic_cast<const LMNull*>(value)) function(null);
        else return false;
        return true;
    }

    Handler& handler;
};

template <class Value>
rapidjson::Value makeValue(const Value* value, rapidjson::Document& owner) {
    rapidjson::Document part(&owner.GetAllocator());
    auto fill = [value](rapidjson::Document& document) { return EventWriter(document).write(value); };
    part.Populate(fill);

    rapidjson::Value made;
    made.Swap(part);
    return made;
}

template <class Container>
bool write(const Container* container, rapidjson::StringBuffer& buffer) {
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    return container && EventWriter(writer).write(container);
}

template <class Container>
bool writeOrReport(const Container* container, rapidjson::StringBuffer& buffer, const char* failure) {
    if (write(container, buffer)) return true;
    if (container) engine::Log::write("%s", failure);
    return false;
}

template <class Container>
LMString* makeText(const Container* container) {
    rapidjson::StringBuffer buffer;
    return writeOrReport(container, buffer, kTextFailure) ? LMString::create(buffer.GetString()) : nullptr;
}

template <class Container>
bool fillData(const Container* container, LMData& out, const char* failure) {
    rapidjson::StringBuffer buffer;
    if (!writeOrReport(container, buffer, failure)) return false;
    out.setBytes(buffer.GetString(), buffer.GetSize());
    return true;
}

template <class Source>
LMData* makeData(const Source* source) {
    LMData* data = LMData::create();
    return LMJsonWriter::writeData(source, *data) ? data : nullptr;
}
}  // namespace

LMString* LMJsonWriter::writeJson(const LMJsonObject* object) { return object ? object->writeToJsonString() : nullptr; }
LMString* LMJsonWriter::writeJson(const LMDictionary* dictionary) { return makeText(dictionary); }
LMString* LMJsonWriter::writeJson(const LMArray* array) { return makeText(array); }

LMData* LMJsonWriter::writeData(const LMJsonObject* object) { return makeData(object); }
LMData* LMJsonWriter::writeData(const LMDictionary* dictionary) { return makeData(dictionary); }
LMData* LMJsonWriter::writeData(const LMArray* array) { return makeData(array); }

bool LMJsonWriter::writeData(const LMJsonObject* object, LMData& out) { return object && object->writeToData(out); }
bool LMJsonWriter::writeData(const LMDictionary* dictionary, LMData& out) {
    return fillData(dictionary, out, kDataFailure);
}
bool LMJsonWriter::writeData(const LMArray* array, LMData& out) { return fillData(array, out, kTextFailure); }

bool LMJsonWriter::writeToBuffer(const LMDictionary* dictionary, rapidjson::StringBuffer& buffer) {
    return write(dictionary, buffer);
}
bool LMJsonWriter::writeToBuffer(const LMArray* array, rapidjson::StringBuffer& buffer) { return write(array, buffer); }

rapidjson::Value LMJsonWriter::stringJsonValue(const LMString* string, rapidjson::Document& document) {
    return string ? makeValue(string, document) : rapidjson::Value(rapidjson::kStringType);
}

rapidjson::Value LMJsonWriter::numberJsonValue(const LMNumber* number) {
    rapidjson::Document unused;                 // a number needs none of its memory
    return number ? makeValue(number, unused) : rapidjson::Value(0);
}

rapidjson::Value LMJsonWriter::arrayJsonValue(const LMArray* array, rapidjson::Document& document) {
    return array ? makeValue(array, document) : rapidjson::Value(rapidjson::kArrayType);
}

rapidjson::Value LMJsonWriter::dictionaryJsonValue(const LMDictionary* dictionary, rapidjson::Document& document) {
    return dictionary ? makeValue(dictionary, document) : rapidjson::Value(rapidjson::kObjectType);
}

}  // namespace lumaro2d
