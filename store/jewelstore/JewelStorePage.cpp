#include "store/jewelstore/JewelStorePage.h"

#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "store/iap/IAPProduct.h"
#include "store/offers/SpecialOfferData.h"
#include "store/offers/screen/PiggyBankCard.h"
#include "store/offers/screen/SpecialOfferCard.h"
#include "store/piggybank/PiggyBankData.h"

using namespace engine;

JewelStorePage::JewelStorePage() = default;

JewelStorePage::~JewelStorePage() = default;

void JewelStorePage::cardAction(JewelStoreCard* card) {
    const auto callback = cardCallback;
    if (callback) callback(card);
}

void JewelStorePage::specialCardAction(EventCardBase* card) {
    const auto callback = specialCardCallback;
    if (callback) callback(card);
}

void JewelStorePage::addEventCards(Node* parent, float& x, const std::function<float(Node*)>& getHeight,
                                   bool onlyOpenBank) {
    const auto add = [&](EventCardBase* card, float lift) {
        if (!card) return;
        const float width = card->getContentSize().width;
        card->setPosition({x + width / 2, getHeight(card) + px(lift)});
        parent->addChild(card, 2);
        eventCards.add(card);
        x += width - px(5);
    };
    const auto buy = [this](EventCardBase* card) { specialCardAction(card); };
    const PiggyBankData* piggy = DataManager::currentUser()->getPiggyBankData();
    if (PiggyBankData::isUnlocked() && piggy->canPurchasePiggyBank() && (!onlyOpenBank || piggy->isOpen())) {
        add(PiggyBankCard::create(EventCardType::Store, piggy->getCurrentPiggyBankProduct(), buy), 0);
    }
    SpecialOfferData* offer = DataManager::currentUser()->getPayData()->getSpecialOfferData();
    if (offer->isActive()) add(SpecialOfferCard::create(EventCardType::Store, offer->getActiveProduct(), buy), 14);
}

JewelStoreCard* JewelStorePage::createCard(JewelStoreCard::Type type, int column) {
    JewelStoreCard* card = JewelStoreCard::create(type, [this](JewelStoreCard* pressed) { cardAction(pressed); });
    card->setCol(column);
    cards.add(card);
    return card;
}
