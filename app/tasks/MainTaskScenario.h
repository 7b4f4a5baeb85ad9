#pragma once

#include "app/mainscreen/MainTaskBase.h"

class RoomData;
enum ScenarioID : int;

// Plays the story scene that is due in the room: its opening, or one that follows some of the furniture.
class MainTaskScenario : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);      // the same for both kinds
    using MainTaskBase::MainTaskBase;

    void run() override;
    void complete() override;
};
