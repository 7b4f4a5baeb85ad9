#pragma once

#include <functional>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

class LMDate;

// A callback of `LMDateOnline`. It is called either when a server has told the time or when none of them has. Its
// target, the object that listens, is not kept alive.
class LMDateListener : public engine::Ref {
public:
    using SuccessCallback = std::function<void(LMDate*)>;
    using FailureCallback = std::function<void()>;

    static LMDateListener* create(engine::Ref* target, SuccessCallback callback);
    static LMDateListener* create(engine::Ref* target, FailureCallback callback);

    bool isSuccess() const { return success; }
    engine::Ref* getTarget() const { return target; }

    // Each does nothing on a listener of the other kind.
    void successCallback(LMDate* date);
    void failureCallback();

private:
    LMDateListener(engine::Ref* target, SuccessCallback onSuccess, FailureCallback onFailure, bool success);

    engine::Ref* target;
    bool success;
    SuccessCallback onSuccess;
    FailureCallback onFailure;
};

}  // namespace lumaro2d
