#pragma once

#include "engine/base/Ref.h"

// Hands a listener around without keeping it alive.
class AdVideoListener : public engine::Ref {
public:
    explicit AdVideoListener(engine::Ref* listener) : listener(listener) {}
    ~AdVideoListener() override { listener = nullptr; }

    engine::Ref* getListenerRef() const { return listener; }

private:
    engine::Ref* listener;
};
