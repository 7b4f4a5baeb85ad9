#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Node.h"
#include "store/jewelstore/EventCardBase.h"
#include "store/jewelstore/JewelStoreCard.h"

// What both pages of the store have in common: the cards of the piggy bank and the special offer, while these can be
// bought, and callbacks that tell the store which card was pressed.
class JewelStorePage : public engine::Node {
public:
    ~JewelStorePage() override;

    virtual void show() = 0;

    const engine::Vector<JewelStoreCard*>& getAllCards() const { return cards; }

    // Set by the store, and called with the card that was pressed.
    JewelStoreCard::Callback cardCallback;
    EventCardBase::BuyCallback specialCardCallback;

protected:
    JewelStorePage();

    void cardAction(JewelStoreCard* card);
    void specialCardAction(EventCardBase* card);

    // Adds the cards of the piggy bank and the special offer to `parent`, side by side from `x` on, and moves `x` to
    // their right end. `onlyOpenBank` leaves out a piggy bank that collects no jewels at present.
    void addEventCards(engine::Node* parent, float& x, const std::function<float(engine::Node*)>& getHeight,
                       bool onlyOpenBank);
    JewelStoreCard* createCard(JewelStoreCard::Type type, int column);

    engine::Vector<JewelStoreCard*> cards;
    engine::Vector<EventCardBase*> eventCards;      // the piggy bank, then the special offer, if on sale
};
