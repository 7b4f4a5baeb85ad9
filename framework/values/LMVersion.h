#pragma once

#include <array>
#include <compare>
#include <cstddef>
#include <string>

#include "framework/archive/LMCoding.h"

namespace lumaro2d {

// A version number of four parts, such as 1.3.0.2. Comparisons take a version, a pointer (null: 0.0.0.0) or a text.
class LMVersion : public LMCoding {
public:
    static LMVersion* create(const std::string& text);
    static LMVersion* create(int code1, int code2, int code3, int code4);

    LMVersion() = default;
    LMVersion(std::nullptr_t) {}
    LMVersion(const std::string& text) { setVersion(text); }
    LMVersion(const char* text) { setVersion(text); }
    LMVersion(const LMVersion* other) { *this = other; }
    LMVersion(const LMVersion& other) : LMVersion(&other) {}
    LMVersion(int code1, int code2, int code3, int code4) : codes{code1, code2, code3, code4} {}

    // Parts that the text doesn't have keep their value.
    void setVersion(const std::string& text);
    LMVersion& operator=(const std::string& text);
    LMVersion& operator=(const char* text) { return *this = std::string(text); }
    LMVersion& operator=(const LMVersion& other) { return *this = &other; }
    LMVersion& operator=(const LMVersion* other);

    int getVersionCode1() const { return codes[0]; }
    int getVersionCode2() const { return codes[1]; }
    int getVersionCode3() const { return codes[2]; }
    int getVersionCode4() const { return codes[3]; }
    void setVersionCode1(int code) { codes[0] = code; }
    void setVersionCode2(int code) { codes[1] = code; }
    void setVersionCode3(int code) { codes[2] = code; }
    void setVersionCode4(int code) { codes[3] = code; }

    bool isEqual(const LMVersion& other) const { return codes == other.codes; }
    bool isHigherThan(const LMVersion& other) const { return codes > other.codes; }
    bool isSmallerThan(const LMVersion& other) const { return codes < other.codes; }

    friend bool operator==(const LMVersion& a, const LMVersion& b) { return a.codes == b.codes; }
    friend std::strong_ordering operator<=>(const LMVersion& a, const LMVersion& b) {
        if (a == b) return std::strong_ordering::equal;
        return a.codes < b.codes ? std::strong_ordering::less : std::strong_ordering::greater;
    }

    void encodeWithCoder(LMCoder* coder) override;
    void initWithCoder(LMCoder* coder) override;

private:
    std::array<int, 4> codes = {};
};

}  // namespace lumaro2d
