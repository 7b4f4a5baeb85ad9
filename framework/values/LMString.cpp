#include "framework/values/LMString.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <new>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

namespace {
constexpr size_t kFormatLimit = 102400;     // bytes, the terminating zero included

template <char first, char last, int shift>
std::string mapLetters(std::string text) {
    for (char& letter : text) if (letter >= first && letter <= last) letter = static_cast<char>(letter + shift);
    return text;
}
}  // namespace

LMString* LMString::create(const std::string& text) { return engine::finishCreate(new LMString(text), true); }
LMString* LMString::createWithString(const LMString& other) { return create(other.text); }

LMString* LMString::createWithFormat(const char* format, ...) {
    auto* created = new LMString();
    va_list arguments;
    va_start(arguments, format);
    created->initWithFormatAndValist(format, arguments);
    va_end(arguments);
    return engine::finishCreate(created, true);
}

bool LMString::initWithFormatAndValist(const char* format, va_list arguments) {
    const std::unique_ptr<char[]> buffer(new (std::nothrow) char[kFormatLimit]);
    if (!buffer) return false;
    text = std::vsnprintf(buffer.get(), kFormatLimit, format, arguments) < 0 ? "" : buffer.get();
    return true;
}

// Not with `atoi`, whose result is undefined outside the range of an int: "4294967295" must keep its 32 bits.
int LMString::intValue(const std::string& text) { return static_cast<int>(int64Value(text)); }
uint32_t LMString::uintValue(const std::string& text) { return static_cast<uint32_t>(int64Value(text)); }
int64_t LMString::int64Value(const std::string& text) { return std::strtoll(text.c_str(), nullptr, 10); }
float LMString::floatValue(const std::string& text) { return static_cast<float>(doubleValue(text)); }
double LMString::doubleValue(const std::string& text) { return std::strtod(text.c_str(), nullptr); }

bool LMString::boolValue(const std::string& text) {
    return !text.empty() && text != "0" && lowercaseString(text) != "false";
}

std::string LMString::lowercaseString(const std::string& text) { return mapLetters<'A', 'Z', 'a' - 'A'>(text); }
std::string LMString::uppercaseString(const std::string& text) { return mapLetters<'a', 'z', 'A' - 'a'>(text); }

bool LMString::isEqual(const char* other) const { return other && std::strcmp(getCString(), other) == 0; }
bool LMString::containsString(const char* part) const { return part && std::strstr(getCString(), part); }

std::vector<std::string> LMString::componentsSeparatedByStringV(const std::string& text, const std::string& separator,
                                                                bool skipEmpty) {
    std::vector<std::string> parts;
    if (text.empty() || separator.empty()) return parts;

    for (size_t start = 0, end = 0; end != std::string::npos; start = end + separator.size()) {
        end = text.find(separator, start);
        std::string part = text.substr(start, end - start);
        if (!part.empty() || !skipEmpty) parts.push_back(std::move(part));
    }
    return parts;
}

}  // namespace lumaro2d
