#pragma once

#include "engine/base/Geometry.h"
#include "framework/localisation/LMLanguageFitValue.h"

namespace lumaro2d {

// A position that differs by language.
class LMLanguageFitVec2 : public LMLanguageFitValue<LMLanguageFitVec2, engine::Vec2> {
public:
    using LMLanguageFitValue::create;
    static LMLanguageFitVec2* create(float x, float y, LMLanguageType language) {
        return create(engine::Vec2(x, y), language);
    }

    LMLanguageFitVec2() = default;
    LMLanguageFitVec2(float x, float y, LMLanguageType language) { add({x, y}, language); }
    LMLanguageFitVec2(const engine::Vec2& point, LMLanguageType language) { add(point, language); }

    void setVec2(float x, float y, LMLanguageType language) { add({x, y}, language); }
    void setVec2(const engine::Vec2& point, LMLanguageType language) { add(point, language); }
    void setPoint(float x, float y, LMLanguageType language) { add({x, y}, language); }
    void setPoint(const engine::Vec2& point, LMLanguageType language) { add(point, language); }

    engine::Vec2 getVec2() const { return choose(); }
    engine::Vec2 getPoint() const { return choose(); }
};

}  // namespace lumaro2d
