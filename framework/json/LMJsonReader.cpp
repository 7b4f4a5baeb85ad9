#include "framework/json/LMJsonReader.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include <rapidjson/document.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
constexpr int kMaxDepth = 500;

// Receives the events of a JSON parser and makes values of them. Whole numbers get the narrowest type that holds them.
// The elements of a container are collected until it ends, since only then its size is known.
class ValueBuilder {
public:
    bool Null() { return put(new LMNull()); }
    bool Bool(bool value) { return put(new LMNumber(value)); }
    bool Int(int value) { return put(new LMNumber(value)); }
    bool Uint(uint32_t value) { return fits<int>(value) ? Int(static_cast<int>(value)) : put(new LMNumber(value)); }
    bool Int64(int64_t value) { return put(new LMNumber(value)); }
    bool Uint64(uint64_t value) {
        return fits<int64_t>(value) ? Int64(static_cast<int64_t>(value)) : put(new LMNumber(value));
    }
    bool Double(double value) { return put(new LMNumber(value)); }
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
    bool String(const char* text, rapidjson::SizeType, bool) { return put(new LMString(text)); }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        keys.emplace_back(text, length);
        return true;
    }

    bool StartArray() { return true; }
    bool EndArray(rapidjson::SizeType count) {
        auto* array = new LMArray(count);
        for (engine::Ref* element : std::span(values).last(count)) array->add(element);
        values.resize(values.size() - count);
        return put(array);
    }

    bool StartObject() { return true; }
    bool EndObject(rapidjson::SizeType count) {
        auto* dictionary = new LMDictionary(count);
        fill(*dictionary, std::span(keys).last(count), std::span(values).last(count));
        keys.resize(keys.size() - count);
        values.resize(values.size() - count);
        return put(dictionary);
    }

    const engine::RefPtr<engine::Ref>& getRoot() const { return values.front(); }

private:
    using Value = engine::RefPtr<engine::Ref>;

    template <class Narrow, class Wide>
    static bool fits(Wide value) { return value <= static_cast<Wide>(std::numeric_limits<Narrow>::max()); }

    bool put(engine::Ref* created) {
        values.push_back(Value::adopt(created));
        return true;
    }

    // The game's own files have sorted keys. Other keys are sorted first: adding one in the middle of a dictionary
    // would move all entries behind it.
    static void fill(LMDictionary& dictionary, std::span<std::string_view> keys, std::span<Value> values) {
        if (std::ranges::is_sorted(keys)) {
            for (size_t i = 0; i < keys.size(); ++i) dictionary.set(values[i], std::string(keys[i]));
            return;
        }
        LMDictionary::Map sorted;
        for (size_t i = 0; i < keys.size(); ++i) sorted.set(std::string(keys[i]), values[i]);
        dictionary.set(sorted);
    }

    std::vector<Value> values;              // the content of all containers that haven't ended yet
    std::vector<std::string_view> keys;
};

// Ends the parsing of text that nests too deep.
template <class Handler>
class DepthLimit : public Handler {
public:
    bool StartObject() { return ++depth <= kMaxDepth && Handler::StartObject(); }
    bool StartArray() { return ++depth <= kMaxDepth && Handler::StartArray(); }
    bool EndObject(rapidjson::SizeType members) {
        --depth;
        return Handler::EndObject(members);
    }
    bool EndArray(rapidjson::SizeType elements) {
        --depth;
        return Handler::EndArray(elements);
    }

private:
    int depth = 0;
};
}  // namespace

engine::RefPtr<engine::Ref> LMJsonReader::read(const void* text, size_t size) {
    std::string copy(static_cast<const char*>(text), size);         // parsed in place, which takes half the time
    rapidjson::InsituStringStream stream(copy.data());
    DepthLimit<ValueBuilder> builder;
    const bool failed = rapidjson::Reader().Parse<rapidjson::kParseInsituFlag>(stream, builder).IsError();
    return failed ? nullptr : builder.getRoot();
}

engine::RefPtr<engine::Ref> LMJsonReader::read(const rapidjson::Value& value) {
    ValueBuilder builder;
    value.Accept(builder);
    return builder.getRoot();
}

bool LMJsonReader::parse(const void* text, size_t size, rapidjson::Document& into) {
    DepthLimit<rapidjson::Document> document;
    rapidjson::MemoryStream stream(static_cast<const char*>(text), size);
    bool parsed = false;
    auto fill = [&](rapidjson::Document&) { return parsed = !rapidjson::Reader().Parse(stream, document).IsError(); };
    document.Populate(fill);
    into.Swap(document);
    return parsed;
}

}  // namespace lumaro2d
