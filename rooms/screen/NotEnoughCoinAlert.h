#pragma once

#include "ui/dialogs/AlertBase.h"

// The coins don't reach for the furniture: the next level pays some.
class NotEnoughCoinAlert : public AlertBase {
public:
    static NotEnoughCoinAlert* create() { return createAlert<NotEnoughCoinAlert>(); }
    NotEnoughCoinAlert();

protected:
    void build() override;

private:
    void playAction();
};
