#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "level/model/elements/ElementMatchType.h"
#include "level/model/elements/ElementTypes.h"

class ElementCfg;
enum ObstacleTrait : int;

// One piece on the board during play: its cell, its state, what may be done to it, and its pictures. The rules of the
// board work with this interface; each kind of piece has a subclass that overrides what is different for it.
class ElementData : public engine::Ref {
public:
    explicit ElementData(ElementType type = kElementNone) : type(type) {}

    // Names of sprite frames, empty for none.
    virtual std::string getFrameName() const;
    virtual std::string getCollectFrameName() const;            // flies to the goal panel
    virtual std::string getShadowFrameName() const;
    virtual std::string getHintFrameName() const;

    virtual ElementMatchType getMatchType() const { return 0; }
    virtual bool elementMatched(ElementMatchType other) const;
    virtual bool elementMatched(const ElementData* other) const;

    // The goal that the piece counts for, and whether the next hit counts or only a later one.
    virtual TargetCollectType getGoal() const { return kTargetNone; }
    virtual bool countsNow() const { return true; }
    TargetCollectType getCollectType() const { return countsNow() ? getGoal() : kTargetNone; }
    // Whether a hit now counts for the goal. A locked piece only counts as a lock, a wrapped one not at all.
    bool isCountedFor(TargetCollectType goal) const;

    // What may be done now, with locks, wrappers and covers taken into account.
    virtual bool getCanClear() const;                           // a lock or a wrapper can be hit too
    virtual bool getCanMove() const;
    virtual bool getCanBeMatched() const;
    virtual bool getCanExchange() const;
    virtual bool getCanClearByNear() const { return canClearByNear; }
    virtual bool getCanClearByNearMatch() const;
    // Whether a match of that colour beside the piece hits it.
    virtual bool isHitByColor(ElementColor) const { return true; }

    // For missiles: the goal that a hit helps to reach, other reasons to aim at the piece, how many missiles may aim at
    // it at once, and how many more still may.
    virtual TargetCollectType getMissileGoal() const { return getGoal(); }
    bool hasTrait(ObstacleTrait trait) const;
    virtual int getMaxedTargeted() const;
    virtual int getCanTargetMissile() const;

    // Copies the fields that all pieces have. Subclasses have their own version, which also copies the other fields.
    // Null changes nothing.
    void initWithCfg(ElementCfg* cfg);

    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual ElementType getElementType() const { return type; }
    virtual void setElementType(ElementType value) { type = value; }
    virtual ElementType getElementTypeCfg() const { return typeCfg; }
    virtual void setElementTypeCfg(ElementType value) { typeCfg = value; }
    virtual ElementColor getElementColor() const { return color; }
    virtual void setElementColor(ElementColor value) { color = value; }
    virtual ElementColor getElementColorCfg() const { return colorCfg; }        // 0: the page chose a random colour
    virtual void setElementColorCfg(ElementColor value) { colorCfg = value; }
    virtual ElementStatus getElementStatus() const { return status; }
    virtual void setElementStatus(ElementStatus value) { status = value; }
    virtual bool getCanSpreadWater() const { return canSpreadWater; }           // clearing it brings water to its cell
    virtual void setCanSpreadWater(bool value) { canSpreadWater = value; }
    virtual int getLockLevel() const { return lockLevel; }
    virtual void setLockLevel(int value) { lockLevel = value; }
    virtual int getWrapperLevel() const { return wrapperLevel; }
    virtual void setWrapperLevel(int value) { wrapperLevel = value; }
    virtual bool getIsCovered() const { return isCovered; }                     // lies under a picnic cloth or louvers
    virtual void setIsCovered(bool value) { isCovered = value; }
    virtual bool getIsClouded() const { return isClouded; }
    virtual void setIsClouded(bool value) { isClouded = value; }
    virtual int getTargetedMissile() const { return targetedMissile; }          // missiles that fly at it
    virtual void setTargetedMissile(int value) { targetedMissile = value; }

    bool isLock() const { return lockLevel > 0; }

    // What this kind of piece allows when no lock, wrapper or cover is in the way.
    void setCanClear(bool value) { canClear = value; }
    void setCanMove(bool value) { canMove = value; }
    void setCanBeMatched(bool value) { canBeMatched = value; }
    void setCanExchange(bool value) { canExchange = value; }
    void setCanClearByNear(bool value) { canClearByNear = value; }
    void setCanClearByNearMatch(bool value) { canClearByNearMatch = value; }

    static std::string getColorName(ElementColor color);        // "Red"; empty for no colour

protected:
    // An autoreleased piece of a kind; without a configuration it has the defaults.
    template <class Data, class Cfg>
    static Data* createWithCfg(Cfg* cfg) {
        auto* created = new Data();
        created->initWithCfg(cfg);
        return engine::finishCreate(created, true);
    }

    // Neither moves nor is being cleared; a hit may just have taken a level off.
    bool isIdleOrHit() const { return status == kElementStatusIdle || status == kElementStatusHit; }

    // How many more hits a piece of this level can take.
    int getHitsLeft(int level) const { return level == 1 && !isIdleOrHit() ? 0 : level; }

    bool isClearable() const { return canClear; }               // ignores locks, wrappers and covers

private:
    bool canMove = false;
    bool canExchange = false;
    bool canClear = false;
    bool canBeMatched = false;
    bool canClearByNear = false;
    bool canClearByNearMatch = false;
    int row = 0;
    int col = 0;
    ElementType type;
    ElementType typeCfg = kElementNone;
    ElementColor color = kElementColorUnset;
    ElementColor colorCfg = kElementColorUnset;
    ElementStatus status = kElementStatusIdle;
    bool canSpreadWater = false;
    int lockLevel = 0;
    int wrapperLevel = 0;
    bool isCovered = false;
    bool isClouded = false;
    int targetedMissile = 0;
};
