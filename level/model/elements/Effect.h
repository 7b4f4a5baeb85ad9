#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A special piece in a level: "l1e302" is a bomb (3) with a lock.
class EffectCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual EffectType getEffectType() const { return effectType; }
    virtual void setEffectType(EffectType value) { effectType = value; }

private:
    EffectType effectType = kEffectRow;
};

// A stripe, bomb, missile or same-colour piece. It matches nothing. Stripes and bombs don't set off a same-colour
// piece.
class EffectData : public MoveableElementData, public ClearableElementData {
public:
    static EffectData* create(EffectCfg* cfg) { return createWithCfg<EffectData>(cfg); }
    EffectData() : ElementData(kElementEffect) {}
    void initWithCfg(EffectCfg* cfg);

    std::string getFrameName() const override { return getFrameName(effectType); }
    static std::string getFrameName(EffectType type);
    int getMaxedTargeted() const override;

    virtual EffectType getEffectType() const { return effectType; }
    void setEffectType(EffectType type);    // also decides whether it can be cleared

private:
    EffectType effectType = kEffectNone;
};
