#pragma once

#include "engine/base/Geometry.h"
#include "framework/localisation/LMLanguageFitValue.h"

namespace lumaro2d {

// A rectangle that differs by language.
class LMLanguageFitRect : public LMLanguageFitValue<LMLanguageFitRect, engine::Rect> {
public:
    LMLanguageFitRect() = default;
    LMLanguageFitRect(const engine::Rect& rect, LMLanguageType language) { add(rect, language); }

    void setRect(const engine::Rect& rect, LMLanguageType language) { add(rect, language); }
    engine::Rect getRect() const { return choose(); }
};

}  // namespace lumaro2d
