#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// Hands on an event that came with the start of the game; there are none so far.
class MainTaskDeepLink : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskDeepLink(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskDeepLink, layer, std::move(completed)) {}
    void run() override;
};
