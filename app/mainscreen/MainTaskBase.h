#pragma once

#include <functional>

#include "app/mainscreen/MainTypes.h"
#include "engine/base/Ref.h"

class MainLayerBase;

// Something that a main screen does by itself when the player arrives: a dialog, a flight of rewards, a story scene.
// Every task has to end with `complete`: until then the screen's buttons open no dialog and the back key is off.
class MainTaskBase : public engine::Ref {
public:
    using Completed = std::function<void(MainTaskBase*)>;

    MainTaskBase(MainTaskType type, MainLayerBase* layer, Completed completed);

    virtual void run() { complete(); }
    virtual void stop() { clear(); }                // called if the screen closes before the task has ended
    virtual bool isEmpty() { return false; }        // shows nothing, so it begins without a pause
    virtual bool allowToPressLevelBegin() { return false; }
    virtual bool allowToPressDesignButton() { return false; }
    virtual bool isRewardTask() { return false; }   // lets rewards fly, which changes the delay before it
    virtual bool isExitClearAllTasks() { return exitClearsAll; }            // its end removes all waiting tasks

    // Seconds after this task until the next one may start: the first if the next one `isRewardTask`, else the second.
    virtual float getDelayTimeForRewardTask() { return 0.8f; }
    virtual float getDelayTimeForNormalTask() { return 0; }

    virtual void complete();
    virtual void clear() {}                         // drops the dialogs and callbacks that it waits for

    MainTaskType getType() const { return type; }

protected:
    MainLayerBase* layer;                           // never null in the game; outlives the task
    bool exitClearsAll = false;

private:
    MainTaskType type;
    Completed completed;
};
