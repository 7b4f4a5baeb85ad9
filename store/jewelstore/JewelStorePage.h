#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Node.h"
#include "store/jewelstore/EventCardBase.h"
#include "store/jewelstore/JewelStoreCard.h"

// What both pages of the store have in common: the piggy bank and the special offer while they can be bought, cards that
// go to the store when they are pressed, and a wave in which all come and go.
class JewelStorePage : public engine::Node {
public:
    ~JewelStorePage() override;

    virtual void show() = 0;

    const engine::Vector<JewelStoreCard*>& getAllCards() const { return cards; }

    JewelStoreCard::Callback cardCallback;          // pressed cards; both are set by the store
    EventCardBase::BuyCallback specialCardCallback;

protected:
    JewelStorePage();

    void cardAction(JewelStoreCard* card);
    void specialCardAction(EventCardBase* card);

    // In the order of their columns. The cards belong to a parent that the page chooses.
    void addEventCards(engine::Node* parent, float& x, const std::function<float(engine::Node*)>& getHeight,
                       bool onlyOpenBank);
    JewelStoreCard* createCard(JewelStoreCard::Type type, int column);

    engine::Vector<JewelStoreCard*> cards;
    engine::Vector<EventCardBase*> eventCards;      // the piggy bank first
};
