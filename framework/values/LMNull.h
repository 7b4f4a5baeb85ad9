#pragma once

#include "engine/base/RefPtr.h"

namespace lumaro2d {

// Stands for "nothing" inside a container, as the null of JSON does.
class LMNull : public engine::Ref {
public:
    static LMNull* create() { return engine::finishCreate(new LMNull(), true); }
};

}  // namespace lumaro2d
