#pragma once

#include "framework/resolution/LMResValue.h"

namespace lumaro2d {

// A size of a layout, converted to design points like an `LMResNumber`.
class LMResSize : public LMResValue<LMResSize, engine::Size> {
public:
    static engine::Size createSizeValue(const engine::Size& size, LMResolutionType type) {
        return LMResSize(size, type).getSize();
    }

    LMResSize() = default;
    LMResSize(const engine::Size& size, LMResolutionType type) { add(size, type); }

    void setSize(const engine::Size& size, LMResolutionType type) { add(size, type); }
    engine::Size getSize() const { return chooseOrWarn("WARNING: LMResSize can't find size for this resolution!"); }
};

}  // namespace lumaro2d
