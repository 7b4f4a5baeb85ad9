#pragma once

#include "ui/topbar/CurrencyItem.h"

// The coin counter.
class MainCoinItem : public CurrencyItem {
public:
    static constexpr const char* kEventCoinChanged = "kEventCoinChanged";

    static MainCoinItem* create(const Callback& callback);

    using CurrencyItem::init;
    virtual bool init(const Callback& callback);

    // Call this after a change of the player's coins: it updates all coin counters on screen.
    static void notifyCoinChanged();
    void updateCoin() { refresh(); }
    void coinChanged(lumaro2d::LMEvent* event);

    void runBuildAction();                          // nudges the icon when coins are spent on furniture

    engine::Sprite* getCoinIcon() const { return coinIcon; }
    engine::Vec2 getWorldCoinIconPosition() const;
    engine::Vec2 getWorldCoinNumberPosition() const;

    void onEnter() override;

protected:
    int getTarget() const override;

private:
    engine::Sprite* coinIcon = nullptr;
};
