#pragma once

#include "ui/widgets/ReddotMenuItem.h"

class MainItemTime;

// Opens the special offer and counts down to its end.
class SpecialOfferButton : public ReddotMenuItem {
public:
    static SpecialOfferButton* create(const Callback& callback);

    using ReddotMenuItem::init;
    bool init(const Callback& callback);

    void updateTime(float dt);                      // once a second, until the offer has ended
    void updateLeftTime() { startUpdateTime(); }
    void startUpdateTime();
    void stopUpdateTime();

private:
    MainItemTime* countdown = nullptr;              // a child
};
