#pragma once

#include "ui/topbar/CurrencyItem.h"

// The jewel counter.
class MainJewelItem : public CurrencyItem {
public:
    static constexpr const char* kEventJewelsChanged = "kEventJewelsChanged";

    static MainJewelItem* create(const Callback& callback, bool hidePlus);

    using CurrencyItem::init;
    virtual bool init(const Callback& callback, bool hidePlus);

    // Call this after a change of the player's jewels: it updates all jewel counters on screen.
    static void notifyJewelsChanged();
    void updateJewels() { refresh(); }
    void jewelsChanged(lumaro2d::LMEvent* event);

    void runReceiveAction();                        // lets the icon swell when a flying jewel arrives

    ShineSprite* getJewelIcon() const { return jewelIcon; }
    engine::Vec2 getWorldJewelIconPosition() const;

    void onEnter() override;

protected:
    int getTarget() const override;
    bool shouldRemindOfVideo() override;

private:
    ShineSprite* jewelIcon = nullptr;
};
