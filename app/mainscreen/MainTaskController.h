#pragma once

#include <functional>

#include "app/mainscreen/MainTypes.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"

class MainLayerBase;
class MainTaskBase;

// The queue of what opens by itself on a main screen. It is built anew each time the player arrives; its tasks run one
// at a time, in a fixed order.
class MainTaskController : public engine::Ref {
public:
    explicit MainTaskController(MainLayerBase* layer);
    ~MainTaskController() override;

    void initTasks();                               // queues what is due now
    void runTasks(float delay);
    void onTaskCompleted(MainTaskBase* task);       // ignored unless the task is the running one

    bool isCompletedAllTasks() const { return !running && waiting.empty(); }
    MainTaskBase* getRunningTask() const { return running; }
    bool hasWaitingTask(MainTaskType type) const;

    std::function<void()> allDoneCallback;

private:
    float getNextDelay(MainTaskBase* finished);

    MainLayerBase* layer;
    engine::RefPtr<MainTaskBase> running;
    engine::Vector<MainTaskBase*> waiting;

    // A dialog waits until flights that began before it have ended, however many short tasks ran in between.
    float pendingDelay = 0;
    double pendingSince = 0;
};
