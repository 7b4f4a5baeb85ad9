#pragma once

#include <functional>

#include "app/mainscreen/MainTypes.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"

class MainLayerBase;
class MainTaskBase;

// The queue of tasks that a main screen runs by itself. It is built anew each time the player arrives. The tasks run
// one at a time, in a fixed order.
class MainTaskController : public engine::Ref {
public:
    explicit MainTaskController(MainLayerBase* layer);
    ~MainTaskController() override;

    void initTasks();                               // queues what is due now
    void runTasks(float delay);                     // starts the next task after so many seconds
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

    // A dialog has to wait until the rewards of earlier tasks have landed, even if short tasks ran in between.
    // `pendingDelay` is the wait that ends last, in seconds from the time `pendingSince`.
    float pendingDelay = 0;
    double pendingSince = 0;
};
