#pragma once

#include "engine/base/Log.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {

// The base of layout values that are given for several screens or languages, of which the device needs one. It keeps
// only two of them: the one that fits exactly, and a fallback. `Kind` is the type that names the screen or language.
template <class Self, class Value, class Kind>
class LMFitValue : public engine::Ref {
public:
    static Self* create() { return engine::finishCreate(new Self(), true); }
    static Self* create(const Value& value, Kind kind) { return engine::finishCreate(new Self(value, kind), true); }

protected:
    LMFitValue() = default;

    void setExact(const Value& value) {
        exact = value;
        hasExact = true;
    }
    void setFallback(const Value& value) {
        fallback = value;
        hasFallback = true;
    }
    void forgetBoth() {
        exact = fallback = Value{};
        hasExact = hasFallback = false;
    }
    bool isFallbackSet() const { return hasFallback; }

    const Value& choose() const { return hasExact || !hasFallback ? exact : fallback; }
    const Value& chooseOrWarn(const char* warning) const {
        if (!hasExact && !hasFallback) engine::Log::write("%s", warning);
        return choose();
    }

private:
    Value exact{}, fallback{};
    bool hasExact = false, hasFallback = false;
};

}  // namespace lumaro2d
