#pragma once

#include "engine/base/Geometry.h"
#include "framework/localisation/LMLanguageFitValue.h"

namespace lumaro2d {

// A size that differs by language.
class LMLanguageFitSize : public LMLanguageFitValue<LMLanguageFitSize, engine::Size> {
public:
    LMLanguageFitSize() = default;
    LMLanguageFitSize(const engine::Size& size, LMLanguageType language) { add(size, language); }

    void setSize(const engine::Size& size, LMLanguageType language) { add(size, language); }
    engine::Size getSize() const { return choose(); }
};

}  // namespace lumaro2d
