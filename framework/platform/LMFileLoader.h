#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/base/Vector.h"

namespace lumaro2d {

// All who wait for one picture file, in the order in which they asked. `Result` is what they receive.
template <class Result>
class LMFileLoader : public engine::Ref {
public:
    using Function = std::function<void(Result*)>;

    // One who waits. Its target is kept alive until it was called or removed.
    struct LMCallback : engine::Ref {
        LMCallback(engine::Ref* target, Function function) : target(target), function(std::move(function)) {}

        engine::RefPtr<engine::Ref> target;
        Function function;
    };

    explicit LMFileLoader(const std::string& file) : file(file) {}

    const std::string& getFile() const { return file; }     // full path

    void addCallback(engine::Ref* target, Function function) {
        callbacks.add(engine::RefPtr<LMCallback>::adopt(new LMCallback(target, std::move(function))));
    }
    bool containsTarget(const engine::Ref* target) const { return target && find(target); }     // false for null
    void removeCallback(const engine::Ref* target) {
        if (target) callbacks.removeAt(callbacks.indexOf(find(target)));
    }

    // Hands the result to all who wait; null when it could not be loaded. Whoever keeps the result retains it.
    void callback(Result* result) {
        for (LMCallback* callback : engine::Vector<LMCallback*>(callbacks)) {
            if (callback->function) callback->function(result);
        }
    }

private:
    LMCallback* find(const engine::Ref* target) const {
        for (LMCallback* callback : callbacks) if (callback->target == target) return callback;
        return nullptr;
    }

    std::string file;
    engine::Vector<LMCallback*> callbacks;
};

}  // namespace lumaro2d
