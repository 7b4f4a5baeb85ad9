#pragma once

#include <array>
#include <functional>
#include <utility>

#include "engine/actions/Call.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {

// An action that calls a function with the given objects, which it keeps alive.
template <class... Objects>
class LMCallWith : public engine::Call {
public:
    using Callback = std::function<void(Objects*...)>;

    static LMCallWith* create(const Callback& callback, Objects*... objects) {
        auto* action = new LMCallWith;
        return engine::finishCreate(action, action->initWithFunction(callback, objects...));
    }

    virtual bool initWithFunction(const Callback& function, Objects*... given) {
        callback = function;
        objects = {given...};
        return true;
    }

    LMCallWith* clone() const override {
        return callWithObjects([this](Objects*... each) { return create(callback, each...); });
    }

protected:
    void execute() override {
        if (callback) callWithObjects(callback);
    }

private:
    template <class Function>
    auto callWithObjects(const Function& function) const {
        return std::apply([&function](const auto&... each) { return function(each.get()...); }, objects);
    }

    Callback callback;                              // may be empty
    std::array<engine::RefPtr<engine::Ref>, sizeof...(Objects)> objects;
};

using LMCallFuncO = LMCallWith<engine::Ref>;
using LMCallFuncO2 = LMCallWith<engine::Ref, engine::Ref>;
using LMCallFuncO3 = LMCallWith<engine::Ref, engine::Ref, engine::Ref>;

}  // namespace lumaro2d

using lumaro2d::LMCallFuncO;
using lumaro2d::LMCallFuncO2;
using lumaro2d::LMCallFuncO3;
