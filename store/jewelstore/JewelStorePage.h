#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Node.h"
#include "store/jewelstore/EventCardBase.h"
#include "store/jewelstore/JewelStoreCard.h"

// What both pages of the store have in common: the piggy bank and the special offer while they can be bought, cards that
// tell the store when they are pressed, and a wave in which all come and go.
class JewelStorePage : public engine::Node {
public:
    ~JewelStorePage() override;

    virtual void show() = 0;

    const engine::Vector<JewelStoreCard*>& getAllCards() const { return cards; }

    JewelStoreCard::Callback cardCallback;          // called with a pressed card; the store sets this and the next
    EventCardBase::BuyCallback specialCardCallback;

protected:
    JewelStorePage();

    void cardAction(JewelStoreCard* card);
    void specialCardAction(EventCardBase* card);

    // Adds the piggy bank and the special offer to `parent`, side by side from `x` on, and moves `x` behind them.
    void addEventCards(engine::Node* parent, float& x, const std::function<float(engine::Node*)>& getHeight,
                       bool onlyOpenBank);
    JewelStoreCard* createCard(JewelStoreCard::Type type, int column);

    engine::Vector<JewelStoreCard*> cards;
    engine::Vector<EventCardBase*> eventCards;      // the piggy bank first
};
