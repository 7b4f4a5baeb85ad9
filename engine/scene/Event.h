#pragma once

#include "engine/base/Ref.h"

namespace engine {

// Given to the touch and key callbacks of all layers. With it, a layer can keep a key from the layers behind it.
class Event : public Ref {
public:
    enum class Kind { Touch, Key };

    explicit Event(Kind kind) : kind(kind) {}
    Kind getKind() const { return kind; }

    // Only for keys: layers further back don't get the event.
    void stop() { stopped = true; }
    bool isStopped() const { return stopped; }

private:
    Kind kind;
    bool stopped = false;
};

}  // namespace engine
