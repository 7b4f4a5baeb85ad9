#pragma once

#include "engine/base/Vector.h"
#include "level/model/elements/EffectType.h"

class ClearableElementData;
class ElementData;

// One match: the pieces that it clears, and the special piece that it creates.
class GroupMatchingElements : public engine::Ref {
public:
    static GroupMatchingElements* create();
    GroupMatchingElements();
    ~GroupMatchingElements() override;

    void addNormalElements(ElementData* element);               // cleared by the match
    void addExplodeElements(ElementData* element);              // cleared by an explosion
    const engine::Vector<ElementData*>& getAllNormalElementData() const { return normals; }
    const engine::Vector<ElementData*>& getAllExplodeElementData() const { return exploding; }
    int normalCount() const { return normals.size(); }
    int explodeCount() const { return exploding.size(); }
    int count() const { return normalCount() + explodeCount(); }

    // Null when the index is out of range.
    ElementData* getNormalElementData(int index) const { return normals.at(index); }
    ElementData* getExpolodeElementData(int index) const { return exploding.at(index); }
    ElementData* getElementData(int index) const;               // the normal ones first, then those of an explosion

    void setElementWillClearStatus();                           // marks the pieces: no other match includes them
    GroupMatchingElements* sort() { return this; }

    virtual int getUUID() const { return uuid; }                // unique in the whole run of the game
    virtual void setUUID(int value) { uuid = value; }
    virtual bool getIsNeedWaiting() const { return isNeedWaiting; }     // a piece was still moving when it was added
    virtual void setIsNeedWaiting(bool value) { isNeedWaiting = value; }
    virtual EffectType getWillSetCandyEffect() const { return effect; }
    virtual void setWillSetCandyEffect(EffectType value) { effect = value; }
    // The candy that becomes the special piece; null for none.
    virtual ClearableElementData* getWillSetCandyEffectData() const { return effectCandy; }
    virtual void setWillSetCandyEffectData(ClearableElementData* value) { effectCandy = value; }

private:
    engine::Vector<ElementData*> normals;
    engine::Vector<ElementData*> exploding;
    int uuid;
    bool isNeedWaiting = false;
    EffectType effect = kEffectNone;
    ClearableElementData* effectCandy = nullptr;                // borrowed, one of the pieces
};
