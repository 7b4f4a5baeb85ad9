#pragma once

#include "framework/resolution/LMDefValue.h"

namespace lumaro2d {

// A size that is given in the pixels of one or more definitions and read in design points.
class LMDefSize : public LMDefValue<LMDefSize, engine::Size> {
public:
    using LMDefValue::create;
    static LMDefSize* create(const LMDictionary* dictionary);
    static engine::Size createSizeValue(const engine::Size& size, LMDefinitionType definition) {
        return LMDefSize(size, definition).getSize();
    }

    LMDefSize() = default;
    LMDefSize(const engine::Size& size, LMDefinitionType definition) { add(size, definition); }

    // Takes the texts "{width,height}" under the keys "D480P", "D720P", "D1080P" and "D1620P".
    explicit LMDefSize(const LMDictionary* dictionary);

    void setSize(const engine::Size& size, LMDefinitionType definition) { add(size, definition); }
    engine::Size getSize() const { return chooseOrWarn("WARNING: LMDefSize can't find size for this definition!"); }
};

}  // namespace lumaro2d
