#pragma once

#include "engine/base/RefPtr.h"

class PropData;

// A booster that the player chose before the level. It is paid for at the first move after it took effect, so leaving
// the level before costs nothing.
class Booster : public engine::Ref {
public:
    explicit Booster(PropData* prop);
    ~Booster() override;

    PropData* getProp() const { return prop; }                  // the player's record
    bool getIsConsumable() const { return isConsumable; }       // false when it is free or has been paid for
    void setIsConsumable(bool value) { isConsumable = value; }

    void used() { isUsed = true; }                              // it has taken effect
    bool doConsume();                                           // pays for it; false when there is nothing to pay now

private:
    engine::RefPtr<PropData> prop;
    bool isConsumable = true;
    bool isUsed = false;
};
