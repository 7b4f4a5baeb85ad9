#pragma once

#include <map>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"
#include "level/model/elements/ClearCause.h"
#include "level/model/elements/ClearElementTask.h"
#include "level/model/elements/EffectType.h"
#include "level/model/elements/ElementData.h"

// A piece that can be hit and cleared, with all about its current clear: why, when, by whom, and what comes after.
// Pieces that clear each other may hold each other; whoever drops a whole board calls `forgetClears` on its pieces.
class ClearableElementData : public virtual ElementData {
public:
    // For each full-screen clear, the cells (`GameKey`) where it hit.
    using KeysBySource = std::map<ClearableElementData*, std::vector<int>>;

    ClearableElementData() { setCanClear(true); }

    // Whether that full-screen clear has hit the piece already. Only a piece of several cells looks at the key: it is
    // hit once in each of them.
    virtual bool containLastClearByFullScreen(ClearableElementData* source, int key) const;

    virtual ClearCause getClearCause() const { return clearCause; }
    virtual void setClearCause(ClearCause value) { clearCause = value; }
    virtual float getClearDelay() const { return clearDelay; }              // seconds until the clear starts
    virtual void setClearDelay(float value) { clearDelay = value; }
    virtual float getCollectDelay() const { return collectDelay; }          // seconds until it flies to the goal panel
    virtual void setCollectDelay(float value) { collectDelay = value; }
    virtual int getClearByGroupID() const { return clearByGroupID; }        // -1: none
    virtual void setClearByGroupID(int value) { clearByGroupID = value; }
    virtual int getComboWhenClear() const { return comboWhenClear; }
    virtual void setComboWhenClear(int value) { comboWhenClear = value; }
    virtual bool getClearToEffect() const { return clearToEffect; }         // it flies into a special piece
    virtual void setClearToEffect(bool value) { clearToEffect = value; }
    virtual engine::Vec2 getClearToPos() const { return clearToPos; }       // where that piece is made
    virtual void setClearToPos(const engine::Vec2& value) { clearToPos = value; }
    virtual EffectType getWillEffectType() const { return willEffectType; }     // what it becomes after the clear
    virtual void setWillEffectType(EffectType value) { willEffectType = value; }

    // The piece whose clear caused this one; may be the piece itself.
    ClearableElementData* getClearByElementData() { return isClearedByItself ? this : clearByOther.get(); }
    void setClearByElementData(ClearableElementData* other);
    bool isSameClearGroupID(const ClearableElementData* other) const;       // false without groups

    engine::Vector<ClearElementTask*>& getClearTasks() { return clearTasks; }

    const std::vector<ClearableElementData*>& getLastClearByFullScreen() const { return sources; }     // oldest first
    const KeysBySource& getLastClearByFullScreenPos() const { return keysBySource; }
    void addLastClearByFullScreen(ClearableElementData* source, int key);

    // Takes over the hits of the piece that left this one in its cell.
    void addLastClearByFullScreen(const std::vector<ClearableElementData*>& sources, const KeysBySource& keys);

    // Lets go of every other piece.
    void forgetClears();

protected:
    // For pieces of several cells.
    bool wasHitByFullScreenAt(ClearableElementData* source, int key) const;

private:
    ClearCause clearCause = kClearMatch;
    float clearDelay = 0;
    float collectDelay = 0;
    int clearByGroupID = -1;
    int comboWhenClear = 0;
    bool clearToEffect = false;
    engine::Vec2 clearToPos{0, 0};
    EffectType willEffectType = kEffectNone;
    engine::Vector<ClearElementTask*> clearTasks;

    // A piece never holds itself: it would stay for ever.
    bool isClearedByItself = false;
    engine::RefPtr<ClearableElementData> clearByOther;
    std::vector<ClearableElementData*> sources;
    engine::Vector<ClearableElementData*> otherSources;         // keeps them alive
    KeysBySource keysBySource;
};
