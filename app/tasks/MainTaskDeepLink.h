#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// Would pass on an event with which the game was opened, such as a link. There are none so far.
class MainTaskDeepLink : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskDeepLink(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskDeepLink, layer, std::move(completed)) {}
    void run() override;
};
