#include "framework/date/LMDateListener.h"

#include <utility>

using namespace engine;

namespace lumaro2d {

LMDateListener* LMDateListener::create(Ref* target, SuccessCallback callback) {
    return finishCreate(new LMDateListener(target, std::move(callback), nullptr, true), true);
}

LMDateListener* LMDateListener::create(Ref* target, FailureCallback callback) {
    return finishCreate(new LMDateListener(target, nullptr, std::move(callback), false), true);
}

LMDateListener::LMDateListener(Ref* target, SuccessCallback onSuccess, FailureCallback onFailure, bool success)
    : target(target), success(success), onSuccess(std::move(onSuccess)), onFailure(std::move(onFailure)) {}

void LMDateListener::successCallback(LMDate* date) { if (onSuccess) onSuccess(date); }

void LMDateListener::failureCallback() { if (onFailure) onFailure(); }

}  // namespace lumaro2d
