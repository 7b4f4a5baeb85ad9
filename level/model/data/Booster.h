#pragma once

#include "engine/base/RefPtr.h"

class PropData;

// A booster that the player chose before the level. It is taken from the player's stock only at the first move after it
// took effect, so leaving the level before that costs nothing.
class Booster : public engine::Ref {
public:
    explicit Booster(PropData* prop);
    ~Booster() override;

    PropData* getProp() const { return prop; }                  // the player's stock of this booster
    bool getIsConsumable() const { return isConsumable; }       // false when it is free or was already taken
    void setIsConsumable(bool value) { isConsumable = value; }

    void used() { isUsed = true; }                              // call it when the booster has taken effect
    bool doConsume();                                           // takes it from the stock; false if not due

private:
    engine::RefPtr<PropData> prop;
    bool isConsumable = true;
    bool isUsed = false;
};
