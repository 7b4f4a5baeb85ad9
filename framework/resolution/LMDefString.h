#pragma once

#include <string>

#include "framework/resolution/LMDefValue.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

// A text that depends on the device's definition (`LMDefinitionType`).
class LMDefString : public LMDefValue<LMDefString, engine::RefPtr<LMString>> {
public:
    using LMDefValue::create;
    static LMDefString* create(const std::string& text, LMDefinitionType definition) {
        return engine::finishCreate(new LMDefString(text, definition), true);
    }
    static std::string createStringValue(const std::string& text, LMDefinitionType definition) {
        return LMDefString(text, definition).getString()->getString();
    }

    LMDefString() = default;
    LMDefString(const std::string& text, LMDefinitionType definition) { setString(text, definition); }

    void setString(const std::string& text, LMDefinitionType definition) { add(LMString::create(text), definition); }

    // Never null.
    LMString* getString() const {
        LMString* text = chooseOrWarn("WARNING: LMDefString can't find string for this definition!");
        return text ? text : LMString::create("");
    }
};

}  // namespace lumaro2d
