#pragma once

#include <functional>
#include <initializer_list>

#include "board/sprites/ElementSprite.h"

namespace engine {
class TimedAction;
class Action;
}
class ClearableElementData;

// A piece that can be hit. A hit takes a level of its lock; without a lock, a level of its wrapper; without both, the
// piece itself. `clear` begins a hit, `willClear` is called when the hit becomes visible after its delay, `didClear`
// when it is over. Each kind of piece puts its own `clear` together from the protected steps below.
class ClearableSprite : public virtual ElementSprite {
public:
    using Callback = std::function<void(ClearableSprite*)>;

    // Set by the layer that owns the piece. Called when a hit begins, when it becomes visible, and when it is over.
    Callback beginClearCallback, willClearCallback, didClearCallback;

    ClearableElementData* getClearableElementData() const;

    virtual void clear();
    virtual void additionalClear(float delay);              // one more hit while the previous one still runs
    virtual void clearCompletely();                         // takes all levels at once, if this kind of piece can
    virtual bool canClearNow();
    virtual void willClear();
    virtual void didClear();

    // The light on a piece that a same-colour piece is about to clear. With `withChange` the piece first turns into a
    // special piece.
    virtual void playClearBySameLight(bool withChange);
    virtual void playClearBySameLightDis();
    virtual void showClearBySameElementLight() {}
    virtual void hideClearBySameElementLight() {}

protected:
    static constexpr int kLockClearTag = 6161;              // of the action that breaks a lock

    // The steps. Delays are seconds.

    // Begins a hit: locks the piece, sets its status to "clearing", copies water and group from the cause of the hit,
    // and offers the piece to the goals. `beginClearWithoutWater` copies no water, for pieces that don't pass it on.
    void beginClear(float delay);
    void beginClearWithoutWater(float delay);
    void copyClearBy();                                     // copies water and group from the cause of the hit
    void copyClearGroup();                                  // copies only the group: the id of a match
    bool offerToGoals(float delay);                         // true when a goal has taken it

    // Plays an effect over the piece's middle. `sprite` is for effects whose clip depends on the piece.
    void playEffect(GameAnimation animation, ElementSprite* sprite = nullptr);

    // Waits for `delay`, calls `willClear` and then runs `steps`.
    engine::Action* runHit(float delay, std::initializer_list<engine::TimedAction*> steps = {});

    bool breakLock(float delay);                            // takes a level; false without a lock
    bool breakWrapper(float delay);                         // takes a level; false without a wrapper

    // Begins a hit that takes lock, wrapper and piece; false when the piece can't be hit now. Each lock level counts
    // for the goals. The piece itself flies to its goal `collectDelay` seconds later.
    bool beginCompleteClear(float collectDelay = 0);

    // One more hit while a lock breaks. It takes the lock's next level and returns false. When no level is left, it
    // clears the piece and returns true; the caller then lets the piece disappear.
    bool hitThroughLock(float delay);

    void runDisappear(float delay);                         // swells and shrinks away
    void runFlyIntoEffect(float delay);                     // flies into the special piece that a match makes
    void runRemoval(float delay);                           // flies into the special piece, or disappears
    engine::TimedAction* callWillClear();
    engine::TimedAction* callDidClear();
    engine::TimedAction* callRefresh();
    void notifyBeginClear();

    // Plays the clip and calls `next` at its end. When figure or clip is missing, `next` is called in the next frame:
    // a piece that waited for ever would block the level.
    void playThen(engine::SkeletonAnimation* figure, const std::string& clip, const std::function<void()>& next);
    void playLevelLoss(const std::string& clip);            // plays the clip, then ends the hit

    static engine::TimedAction* createJitter();             // makes a piece tremble while it is lit

    bool m_isLockCleared = false;                           // a lock level is gone, but still visible
    bool m_isWrapperCleared = false;                        // a wrapper level is gone, but still visible

private:
    engine::SkeletonAnimation* m_sameLightAnimation = nullptr;
};
