#pragma once

#include <string>

#include "framework/resolution/LMResValue.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

// A text that differs by the aspect of the screen, an asset's name for example.
class LMResString : public LMResValue<LMResString, engine::RefPtr<LMString>> {
public:
    using LMResValue::create;
    static LMResString* create(const std::string& text, LMResolutionType type) {
        return engine::finishCreate(new LMResString(text, type), true);
    }
    static std::string createStringValue(const std::string& text, LMResolutionType type) {
        return LMResString(text, type).getString()->getString();
    }

    LMResString() = default;
    LMResString(const std::string& text, LMResolutionType type) { setString(text, type); }

    void setString(const std::string& text, LMResolutionType type) { add(LMString::create(text), type); }

    // Never null.
    LMString* getString() const {
        LMString* text = chooseOrWarn("WARNING: LMResString can't find string for this resolution!");
        return text ? text : LMString::create("");
    }
};

}  // namespace lumaro2d
