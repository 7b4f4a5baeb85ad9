#pragma once

#include "app/mainscreen/MainTaskBase.h"

// Creates tasks by their type.
class MainTaskFactory {
public:
    static bool checkTaskEnable(MainTaskType type, MainLayerBase* layer);   // whether it is due now
    static MainTaskBase* newTask(MainTaskType type, MainLayerBase* layer, const MainTaskBase::Completed& completed);
};
