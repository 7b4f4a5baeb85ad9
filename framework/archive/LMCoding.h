#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {

class LMCoder;

// The base of every save record: it stores its fields in a coder, reads them back, and knows whether it must be saved.
// A record calls `dataChanged` after each change; whoever saved it successfully calls `coderCompleted`. A record that
// holds others overrides `isCoderNeed` and `coderCompleted` to speak for them too.
class LMCoding : public engine::Ref {
public:
    virtual void dataChanged() { changed = true; }

    // A field that holds its default may be left out: `initWithCoder` reads every field with that default.
    virtual void encodeWithCoder(LMCoder* coder) = 0;
    virtual void initWithCoder(LMCoder* coder) = 0;

    virtual bool isCoderNeed() { return changed; }
    virtual void coderCompleted() { changed = false; }

private:
    bool changed = false;
};

}  // namespace lumaro2d
