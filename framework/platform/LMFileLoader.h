#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/base/Vector.h"

namespace lumaro2d {

// The callbacks that wait for one picture file, in the order they were added. `Result` is the image or texture.
template <class Result>
class LMFileLoader : public engine::Ref {
public:
    using Function = std::function<void(Result*)>;

    // A waiting callback. It keeps its target, which asked for the file, alive until it was called or removed.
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
    bool containsTarget(const engine::Ref* target) const { return target && find(target); }
    void removeCallback(const engine::Ref* target) {
        if (target) callbacks.removeAt(callbacks.indexOf(find(target)));
    }

    // Calls all waiting callbacks, with null when loading has failed. A callback must retain a result that it keeps.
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
