#pragma once

#include "app/mainscreen/MainTaskBase.h"

// Knows the class of each kind of task.
class MainTaskFactory {
public:
    static bool checkTaskEnable(MainTaskType type, MainLayerBase* layer);   // whether it is due now
    static MainTaskBase* newTask(MainTaskType type, MainLayerBase* layer, const MainTaskBase::Completed& completed);
};
