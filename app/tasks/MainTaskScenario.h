#pragma once

#include "app/mainscreen/MainTaskBase.h"

class RoomData;
enum ScenarioID : int;

// A scene of the story that the room has reached: its opening, or one on the way to its end.
class MainTaskScenario : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);      // the same for both kinds
    using MainTaskBase::MainTaskBase;

    void run() override;
    void complete() override;
};
