#pragma once

#include <map>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"
#include "level/model/elements/ClearCause.h"
#include "level/model/elements/ClearElementTask.h"
#include "level/model/elements/EffectType.h"
#include "level/model/elements/ElementData.h"

// A piece that can be hit and cleared, with the data of its current clear: the cause, the delay, the piece that caused
// it, and what the piece turns into. Pieces that clear each other may retain each other, so the owner of a whole board
// calls `forgetClears` on all pieces before it releases them.
class ClearableElementData : public virtual ElementData {
public:
    // For each piece that caused a full-screen clear: the cells (`GameKey`) where that clear hit this piece.
    using KeysBySource = std::map<ClearableElementData*, std::vector<int>>;

    ClearableElementData() { setCanClear(true); }

    // Whether the full-screen clear of `source` has hit this piece already. The cell `key` (a `GameKey`) matters only
    // for containers (`TwoByTwoData`), which are hit once in each cell.
    virtual bool containLastClearByFullScreen(ClearableElementData* source, int key) const;

    virtual ClearCause getClearCause() const { return clearCause; }
    virtual void setClearCause(ClearCause value) { clearCause = value; }
    virtual float getClearDelay() const { return clearDelay; }              // seconds until the clear starts
    virtual void setClearDelay(float value) { clearDelay = value; }
    virtual float getCollectDelay() const { return collectDelay; }          // seconds until it flies to the goal panel
    virtual void setCollectDelay(float value) { collectDelay = value; }
    virtual int getClearByGroupID() const { return clearByGroupID; }        // id of the match that hits it; -1: none
    virtual void setClearByGroupID(int value) { clearByGroupID = value; }
    virtual int getComboWhenClear() const { return comboWhenClear; }
    virtual void setComboWhenClear(int value) { comboWhenClear = value; }
    virtual bool getClearToEffect() const { return clearToEffect; }         // it flies into a special piece
    virtual void setClearToEffect(bool value) { clearToEffect = value; }
    virtual engine::Vec2 getClearToPos() const { return clearToPos; }       // where the special piece is made
    virtual void setClearToPos(const engine::Vec2& value) { clearToPos = value; }
    virtual EffectType getWillEffectType() const { return willEffectType; }     // what it becomes after the clear
    virtual void setWillEffectType(EffectType value) { willEffectType = value; }

    // The piece whose clear caused the clear of this piece. It may be this piece itself.
    ClearableElementData* getClearByElementData() { return isClearedByItself ? this : clearByOther.get(); }
    void setClearByElementData(ClearableElementData* other);
    bool isSameClearGroupID(const ClearableElementData* other) const;       // false if it has no group

    engine::Vector<ClearElementTask*>& getClearTasks() { return clearTasks; }

    const std::vector<ClearableElementData*>& getLastClearByFullScreen() const { return sources; }     // oldest first
    const KeysBySource& getLastClearByFullScreenPos() const { return keysBySource; }
    void addLastClearByFullScreen(ClearableElementData* source, int key);

    // Copies the hits of a barrier to the piece that was under it, so that the same clears don't hit that piece again.
    void addLastClearByFullScreen(const std::vector<ClearableElementData*>& sources, const KeysBySource& keys);

    // Releases all references to other pieces.
    void forgetClears();

protected:
    // Whether the full-screen clear of `source` has hit this piece in the cell `key`. For containers.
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

    // A flag in place of a reference to itself, which would keep the piece alive for ever.
    bool isClearedByItself = false;
    engine::RefPtr<ClearableElementData> clearByOther;
    std::vector<ClearableElementData*> sources;
    engine::Vector<ClearableElementData*> otherSources;         // retains all `sources` but this piece
    KeysBySource keysBySource;
};
