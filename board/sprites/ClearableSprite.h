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
    virtual void additionalClear(float delay);              // one more hit while a lock still breaks
    virtual void clearCompletely();                         // with all locks and wrappers
    virtual bool canClearNow();
    virtual void willClear();
    virtual void didClear();

    // The light of a same-colour piece that is about to take this one, or to change it first.
    virtual void playClearBySameLight(bool withChange);
    virtual void playClearBySameLightDis();
    virtual void showClearBySameElementLight() {}
    virtual void hideClearBySameElementLight() {}

protected:
    static constexpr int kLockClearTag = 6161;              // of the running action that breaks a lock

    // The steps. Delays are seconds.

    // Locks the piece for a hit that is going to clear it, takes over from whoever has caused it, and offers it to the
    // goals. The second is for pieces that water doesn't pass.
    void beginClear(float delay);
    void beginDryClear(float delay);
    void copyClearBy();                                     // whether the hit carries water, and its group
    void copyClearGroup();                                  // the group alone
    bool offerToGoals(float delay);                         // whether one took it

    // Over its middle. The sprite, if the effect looks at one, decides the clip.
    void playEffect(GameAnimation animation, ElementSprite* sprite = nullptr);

    // After the delay the hit shows itself; then the steps follow.
    engine::Action* runHit(float delay, std::initializer_list<engine::TimedAction*> steps = {});

    bool breakLock(float delay);                            // a level of it; false without a lock
    bool breakWrapper(float delay);                         // likewise

    // For hits that take everything: false leaves the piece alone. Each lock counts for the goals; the piece flies there
    // later by the delay.
    bool beginCompleteClear(float collectDelay = 0);

    // While a lock breaks, another hit takes its next level, or ends it and takes the piece: then this gives true, and
    // the kind goes on with its own way out.
    bool hitThroughLock(float delay);

    void runDisappear(float delay);                         // swells and shrinks away
    void runFlyIntoEffect(float delay);                     // into the special piece that a match makes
    void runWayOut(float delay);                            // one of the two
    engine::TimedAction* callWillClear();
    engine::TimedAction* callDidClear();
    engine::TimedAction* callRefresh();
    void notifyBeginClear();

    // Plays the clip and goes on at its end; at once, by an action, without figure or clip. A piece that waited for
    // a clip that never ends would stop the level.
    void playThen(engine::SkeletonAnimation* figure, const std::string& clip, const std::function<void()>& next);
    void playLevelLoss(const std::string& clip);            // of the picture; then the piece is ready again

    static engine::TimedAction* createJitter();             // under the light of a same-colour piece

    bool m_isLockCleared = false;                           // by the running hit, like the next
    bool m_isWrapperCleared = false;

private:
    engine::SkeletonAnimation* m_sameLightAnimation = nullptr;
};
