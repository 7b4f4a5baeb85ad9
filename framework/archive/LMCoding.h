#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {

class LMCoder;

// The base of every save record. A record stores its fields in a coder, reads them back from one, and knows whether it
// has unsaved changes: it calls `dataChanged` after each change, and `coderCompleted` is called after it was saved. A
// record that contains other records overrides `isCoderNeed` and `coderCompleted` to include them.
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
