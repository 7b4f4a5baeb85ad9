#pragma once

#include <cstdarg>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace lumaro2d {

// A text as an object for `LMArray` and `LMDictionary`, and functions for texts. Most functions come twice: a static
// one for any text, and one for the text of this object. Texts are sequences of bytes. Comparing and searching ignore
// what follows the first zero byte.
class LMString final : public engine::Ref {
public:
    static LMString* create(const std::string& text);
    static LMString* createWithString(const LMString& other);

    // As `printf`; cut after 102,399 bytes.
    static LMString* createWithFormat(const char* format, ...) __attribute__((format(printf, 1, 2)));

    LMString() = default;
    explicit LMString(const std::string& text) : text(text) {}
    explicit LMString(const char* text) : text(text) {}

    virtual bool initWithFormatAndValist(const char* format, va_list arguments) __attribute__((format(printf, 2, 0)));

    const std::string& getString() const { return text; }
    const char* getCString() const { return text.c_str(); }
    int64_t length() const { return static_cast<int64_t>(text.length()); }     // bytes
    bool empty() const { return text.empty(); }

    // Reads the decimal number that the text begins with; 0 when there is none.
    static int intValue(const std::string& text);
    static uint32_t uintValue(const std::string& text);
    static int64_t int64Value(const std::string& text);
    static float floatValue(const std::string& text);
    static double doubleValue(const std::string& text);

    // False only for "", "0" and "false", the last in upper or lower case.
    static bool boolValue(const std::string& text);

    int intValue() const { return intValue(text); }
    uint32_t uintValue() const { return uintValue(text); }
    int64_t int64Value() const { return int64Value(text); }
    float floatValue() const { return floatValue(text); }
    double doubleValue() const { return doubleValue(text); }
    bool boolValue() const { return boolValue(text); }

    // ASCII letters only.
    static std::string lowercaseString(const std::string& text);
    static std::string uppercaseString(const std::string& text);
    std::string lowercaseString() const { return lowercaseString(text); }
    std::string uppercaseString() const { return uppercaseString(text); }
    LMString* lowercaseLMString() const { return create(lowercaseString()); }
    LMString* uppercaseLMString() const { return create(uppercaseString()); }

    // Null is equal to nothing and contained nowhere; empty text is contained everywhere.
    bool isEqual(const char* other) const;
    bool isEqual(const std::string& other) const { return isEqual(other.c_str()); }
    bool isEqual(const LMString* other) const { return other && isEqual(other->getCString()); }
    bool isEqual(const LMString& other) const { return isEqual(other.getCString()); }
    bool operator==(const char* other) const { return isEqual(other); }
    bool operator==(const std::string& other) const { return isEqual(other); }
    bool operator==(const LMString* other) const { return isEqual(other); }
    bool operator==(const LMString& other) const { return isEqual(other); }

    bool containsString(const char* part) const;
    bool containsString(const std::string& part) const { return containsString(part.c_str()); }
    bool containsString(const LMString* part) const { return part && containsString(part->getCString()); }

    // Splits "a,,b" into "a", "" and "b", or with `skipEmpty` into "a" and "b". An empty text has no parts.
    static std::vector<std::string> componentsSeparatedByStringV(const std::string& text, const std::string& separator,
                                                                 bool skipEmpty);
    std::vector<std::string> componentsSeparatedByStringV(const std::string& separator, bool skipEmpty) const {
        return componentsSeparatedByStringV(text, separator, skipEmpty);
    }

private:
    std::string text;
};

}  // namespace lumaro2d
