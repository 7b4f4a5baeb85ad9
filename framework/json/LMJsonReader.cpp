#include "framework/json/LMJsonReader.h"

#include <cstdint>
#include <limits>
#include <utility>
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

// Takes the events of a JSON text or document. Whole numbers get the narrowest type that holds them.
class ContainerBuilder {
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

    bool StartObject() { return open({new LMDictionary(), nullptr, {}}); }
    bool StartArray() { return open({nullptr, new LMArray(), {}}); }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        levels.back().key.assign(text, length);
        return true;
    }
    bool EndObject(rapidjson::SizeType) { return close(); }
    bool EndArray(rapidjson::SizeType) { return close(); }

    engine::RefPtr<engine::Ref> takeRoot() { return std::move(root); }

private:
    // A container whose end hasn't come yet; the one around it, or `root`, owns it.
    struct Level {
        LMDictionary* dictionary;
        LMArray* array;
        std::string key;                // of the member that comes next
    };

    template <class Narrow, class Wide>
    static bool fits(Wide value) { return value <= static_cast<Wide>(std::numeric_limits<Narrow>::max()); }

    bool put(engine::Ref* created) {
        const auto value = engine::RefPtr<engine::Ref>::adopt(created);
        if (levels.empty()) root = value;
        else if (levels.back().array) levels.back().array->add(value);
        else levels.back().dictionary->setObjectForKey(value, levels.back().key);
        return true;
    }

    bool open(Level level) {
        put(level.array ? static_cast<engine::Ref*>(level.array) : level.dictionary);
        levels.push_back(std::move(level));
        return true;
    }

    bool close() {
        levels.pop_back();
        return true;
    }

    std::vector<Level> levels;
    engine::RefPtr<engine::Ref> root;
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

template <class Handler>
bool parseText(const void* text, size_t size, Handler& handler) {
    rapidjson::MemoryStream stream(static_cast<const char*>(text), size);
    return !rapidjson::Reader().Parse(stream, handler).IsError();
}
}  // namespace

engine::RefPtr<engine::Ref> LMJsonReader::read(const void* text, size_t size) {
    DepthLimit<ContainerBuilder> builder;
    return parseText(text, size, builder) ? builder.takeRoot() : nullptr;
}

engine::RefPtr<engine::Ref> LMJsonReader::read(const rapidjson::Value& value) {
    ContainerBuilder builder;
    value.Accept(builder);
    return builder.takeRoot();
}

bool LMJsonReader::parse(const void* text, size_t size, rapidjson::Document& into) {
    DepthLimit<rapidjson::Document> document;
    bool parsed = false;
    auto fill = [&](rapidjson::Document&) { return parsed = parseText(text, size, document); };
    document.Populate(fill);
    into.Swap(document);
    return parsed;
}

}  // namespace lumaro2d
