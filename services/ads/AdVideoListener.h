#pragma once

#include "engine/base/Ref.h"

// Passes on a listener for rewarded videos without keeping it alive.
class AdVideoListener : public engine::Ref {
public:
    explicit AdVideoListener(engine::Ref* listener) : listener(listener) {}
    ~AdVideoListener() override { listener = nullptr; }

    engine::Ref* getListenerRef() const { return listener; }

private:
    engine::Ref* listener;
};
