#pragma once

#include <functional>

#include "app/mainscreen/MainTypes.h"
#include "engine/base/Ref.h"

class MainLayerBase;

// Something that a main screen does by itself when the player arrives: a dialog, a flight of rewards, a story scene.
// It ends by `complete`, always: until then the screen's buttons and the back key are off.
class MainTaskBase : public engine::Ref {
public:
    using Completed = std::function<void(MainTaskBase*)>;

    MainTaskBase(MainTaskType type, MainLayerBase* layer, Completed completed);

    virtual void run() { complete(); }
    virtual void stop() { clear(); }                // the screen has gone before the end
    virtual bool isEmpty() { return false; }        // nothing to see: it follows without a pause
    virtual bool allowToPressLevelBegin() { return false; }
    virtual bool allowToPressDesignButton() { return false; }
    virtual bool isRewardTask() { return false; }   // joins the flights before it sooner than a dialog would
    virtual bool isExitClearAllTasks() { return exitClearsAll; }            // nothing else opens after it

    // Seconds from its end until the next one may begin.
    virtual float getDelayTimeForRewardTask() { return 0.8f; }
    virtual float getDelayTimeForNormalTask() { return 0; }

    virtual void complete();
    virtual void clear() {}                         // lets go of dialogs and of whoever would call back

    MainTaskType getType() const { return type; }

protected:
    MainLayerBase* layer;                           // null only in tests; outlives the task
    bool exitClearsAll = false;

private:
    MainTaskType type;
    Completed completed;
};
