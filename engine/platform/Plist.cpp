#include "engine/platform/Plist.h"

#include <cstdlib>
#include <cstring>
#include <limits>

#include <pugixml.hpp>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {
// Our files nest far less deeply; a hostile one must not exhaust the stack.
constexpr int kMaxDepth = 200;

std::string readContent(const pugi::xml_node& element) {
    std::string text;
    for (const pugi::xml_node& part : element) text += part.value();
    return text;
}

Value readInteger(const std::string& text) {
    const double number = std::strtod(text.c_str(), nullptr);
    if (number >= std::numeric_limits<int>::min() && number <= std::numeric_limits<int>::max()) {
        return static_cast<int>(number);
    }
    if (number >= 0 && number <= std::numeric_limits<uint32_t>::max()) return static_cast<uint32_t>(number);
    return number;      // outside the range of both integer types
}

// `Kind::None` for an element that is no value.
Value readValue(const pugi::xml_node& element, int depth) {
    const std::string kind = element.name();
    if (kind == "string") return readContent(element);
    if (kind == "integer") return readInteger(readContent(element));
    if (kind == "real") return std::strtod(readContent(element).c_str(), nullptr);
    if (kind == "true") return true;
    if (kind == "false") return false;
    if (depth == kMaxDepth) return {};

    if (kind == "array") {
        Value::List list;
        for (const pugi::xml_node& child : element) {
            Value value = readValue(child, depth + 1);
            if (value.getKind() != Value::Kind::None) list.push_back(std::move(value));
        }
        return list;
    }
    if (kind == "dict") {
        Value::Map map;
        for (const pugi::xml_node& key : element.children("key")) {
            Value value = readValue(key.next_sibling(), depth + 1);
            if (value.getKind() != Value::Kind::None) map[readContent(key)] = std::move(value);
        }
        return map;
    }
    return {};
}

Value readRoot(const std::string& name, const char* kind) {
    std::string text = Files::readText(name);
    pugi::xml_document document;
    const unsigned options = pugi::parse_default | pugi::parse_ws_pcdata_single;    // keeps a text that is only a blank
    const pugi::xml_parse_result parsed = document.load_buffer_inplace(text.data(), text.size(), options);
    const pugi::xml_node root = document.child("plist").child(kind);
    if (parsed && root) return readValue(root, 0);
    Log::writeOnce("Warning: can't read %s", name.c_str());
    return {};
}

void writeEscaped(std::string& out, const std::string& text) {
    for (const char letter : text) {
        const bool control = static_cast<unsigned char>(letter) < ' ' && letter != '\n' && letter != '\t';
        if (control || std::strchr("&<>", letter)) out += "&#" + std::to_string(letter) + ";";
        else out += letter;
    }
}

void writeElement(std::string& out, const char* kind, const std::string& text) {
    out.append("<").append(kind).append(">");
    writeEscaped(out, text);
    out.append("</").append(kind).append(">\n");
}

void writeValue(std::string& out, const Value& value);

void writeEntry(std::string& out, const std::string& key, const Value& value) {
    if (value.getKind() == Value::Kind::None) return;
    writeElement(out, "key", key);
    writeValue(out, value);
}

void writeValue(std::string& out, const Value& value) {
    switch (value.getKind()) {
        case Value::Kind::None: break;
        case Value::Kind::Byte:
        case Value::Kind::Int:
        case Value::Kind::UInt: writeElement(out, "integer", value.asString()); break;
        case Value::Kind::Float:
        case Value::Kind::Double: writeElement(out, "real", value.asString()); break;
        case Value::Kind::Bool: out += value.asBool() ? "<true/>\n" : "<false/>\n"; break;
        case Value::Kind::String: writeElement(out, "string", value.asString()); break;
        case Value::Kind::List:
            out += "<array>\n";
            for (const Value& element : value.asList()) writeValue(out, element);
            out += "</array>\n";
            break;
        case Value::Kind::Map:
        case Value::Kind::IntMap:
            out += "<dict>\n";
            for (const auto& [key, element] : value.asMap()) writeEntry(out, key, element);
            for (const auto& [key, element] : value.asIntMap()) writeEntry(out, std::to_string(key), element);
            out += "</dict>\n";
            break;
    }
}
}  // namespace

Value::Map Plist::readMap(const std::string& name) { return readRoot(name, "dict").asMap(); }

Value::List Plist::readList(const std::string& name) { return readRoot(name, "array").asList(); }

bool Plist::write(const Value& value, const std::string& path) {
    const Value::Kind kind = value.getKind();
    if (kind != Value::Kind::List && kind != Value::Kind::Map && kind != Value::Kind::IntMap) return false;
    std::string out = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n";
    writeValue(out, value);
    out += "</plist>\n";
    return Files::writeText(path, out);
}

}  // namespace engine
