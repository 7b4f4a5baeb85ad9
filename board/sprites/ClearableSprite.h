#pragma once

#include <functional>
#include <initializer_list>

#include "board/sprites/ElementSprite.h"

namespace engine {
class TimedAction;
class Action;
}
class ClearableElementData;

// A piece that can be hit. A hit takes a level of its lock, else of its wrapper, else the piece itself; each begins after
// the record's delay, shows itself, and ends. What a hit means for a kind stands in its own `clear`, which is put
// together from the steps below in the kind's own order.
class ClearableSprite : public virtual ElementSprite {
public:
    using Callback = std::function<void(ClearableSprite*)>;

    // The layer that owns the piece hears of every hit that was taken: at once, when it shows, and at its end.
    Callback beginClearCallback, willClearCallback, didClearCallback;

    ClearableElementData* getClearableElementData() const;

    virtual void clear();
    virtual void additionalClear(float delay);              // one more hit while the last one still runs
    virtual void clearCompletely();                         // takes all locks and wrappers, too
    virtual bool canClearNow();
    virtual void willClear();
    virtual void didClear();

    // The light of a same-colour piece that is about to take this one, or to change it first.
    virtual void playClearBySameLight(bool withChange);
    virtual void playClearBySameLightDis();
    virtual void showClearBySameElementLight() {}
    virtual void hideClearBySameElementLight() {}

protected:
    static constexpr int kLockClearTag = 6161;              // the running action that breaks a lock

    // The steps. Delays are seconds.

    // Locks the piece for a hit that is going to clear it, copies water and group from what has caused the hit, and
    // offers the piece to the goals. The second one is for pieces that water doesn't pass.
    void beginClear(float delay);
    void beginDryClear(float delay);
    void copyClearBy();                                     // copies water and group from what has caused the hit
    void copyClearGroup();                                  // copies the group alone
    bool offerToGoals(float delay);                         // true when one took it

    // Plays the effect over the piece's middle. Some effects choose their clip by the sprite.
    void playEffect(GameAnimation animation, ElementSprite* sprite = nullptr);

    // After the delay the hit shows itself; then the steps follow.
    engine::Action* runHit(float delay, std::initializer_list<engine::TimedAction*> steps = {});

    bool breakLock(float delay);                            // takes a level; false without a lock
    bool breakWrapper(float delay);                         // takes a level; false without a wrapper

    // Begins a hit that takes everything; false when the piece can't be hit now. Each lock counts for the goals. The
    // piece itself flies there later by `collectDelay`.
    bool beginCompleteClear(float collectDelay = 0);

    // Another hit while a lock breaks. It takes the lock's next level. When there is none it takes the piece itself and
    // returns true, and the kind goes on with its own way out.
    bool hitThroughLock(float delay);

    void runDisappear(float delay);                         // swells and shrinks away
    void runFlyIntoEffect(float delay);                     // flies into the special piece that a match makes
    void runWayOut(float delay);                            // flies into the special piece, or disappears
    engine::TimedAction* callWillClear();
    engine::TimedAction* callDidClear();
    engine::TimedAction* callRefresh();
    void notifyBeginClear();

    // Plays the clip and calls `next` at its end. Without figure or clip an action calls it at once: a piece that
    // waited for a clip that never ends would stop the level.
    void playThen(engine::SkeletonAnimation* figure, const std::string& clip, const std::function<void()>& next);
    void playLevelLoss(const std::string& clip);            // plays the clip; then the piece is ready again

    static engine::TimedAction* createJitter();             // trembles under the light of a same-colour piece

    bool m_isLockCleared = false;                           // a hit on the lock is yet to show
    bool m_isWrapperCleared = false;                        // a hit on the wrapper is yet to show

private:
    engine::SkeletonAnimation* m_sameLightAnimation = nullptr;
};
