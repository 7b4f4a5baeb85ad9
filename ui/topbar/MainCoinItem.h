#pragma once

#include "ui/topbar/CurrencyItem.h"

// The coin counter.
class MainCoinItem : public CurrencyItem {
public:
    static constexpr const char* kEventCoinChanged = "kEventCoinChanged";

    static MainCoinItem* create(const Callback& callback);

    using CurrencyItem::init;
    virtual bool init(const Callback& callback);

    // For whoever changes the player's coins: every counter on screen follows.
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
