#pragma once

#include "ui/dialogs/AlertBase.h"

// Tells the player that the coins aren't enough for the furniture, and that the next level pays some.
class NotEnoughCoinAlert : public AlertBase {
public:
    static NotEnoughCoinAlert* create() { return createAlert<NotEnoughCoinAlert>(); }
    NotEnoughCoinAlert();

protected:
    void build() override;

private:
    void playAction();
};
