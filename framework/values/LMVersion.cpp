#include "framework/values/LMVersion.h"

#include <algorithm>
#include <vector>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

LMVersion* LMVersion::create(const std::string& text) { return engine::finishCreate(new LMVersion(text), true); }

LMVersion* LMVersion::create(int code1, int code2, int code3, int code4) {
    return engine::finishCreate(new LMVersion(code1, code2, code3, code4), true);
}

void LMVersion::setVersion(const std::string& text) {
    const std::vector<std::string> parts = LMString::componentsSeparatedByStringV(text, ".", false);
    for (size_t i = 0; i < std::min(parts.size(), codes.size()); ++i) codes[i] = LMString::intValue(parts[i]);
}

LMVersion& LMVersion::operator=(const std::string& text) {
    setVersion(text);
    return *this;
}

LMVersion& LMVersion::operator=(const LMVersion* other) {
    codes = other ? other->codes : decltype(codes)();
    return *this;
}

void LMVersion::encodeWithCoder(LMCoder* coder) {
    for (size_t i = 0; i < codes.size(); ++i) coder->encodeIntForKey(codes[i], std::to_string(i + 1));
}

void LMVersion::initWithCoder(LMCoder* coder) {
    for (size_t i = 0; i < codes.size(); ++i) codes[i] = coder->decodeIntForKey(std::to_string(i + 1));
}

}  // namespace lumaro2d
