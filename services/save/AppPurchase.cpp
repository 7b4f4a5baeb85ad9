#include "services/save/AppPurchase.h"

#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "store/iap/IAPTransaction.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kPartOfOrder = 0;              // a quantity that marks an id as only one part of its order

AppPurchase::AppPurchase() = default;
AppPurchase::~AppPurchase() = default;

static bool isEmptyList(LMDictionary* transactions) { return !transactions || transactions->empty(); }

// The id that a transaction is filed under. Empty for one that can't be filed.
static std::string idOf(IAPTransaction* transaction) {
    auto* id = transaction ? transaction->getTransactionID() : nullptr;
    return id ? id->getString() : "";
}

void AppPurchase::encodeWithCoder(LMCoder* coder) {
    if (!isEmptyList(purchased)) coder->encodeDictionaryForKey(purchased, "1");
    auto* undelivered = LMDictionary::create();
    for (LMDictionary* list : {pending.get(), hidden.get()}) {
        if (!list) continue;
        for (const auto& entry : *list) undelivered->set(entry.second, entry.first);
    }
    if (!undelivered->empty()) coder->encodeDictionaryForKey(undelivered, "2");
}

static RefPtr<LMDictionary> decodeTransactions(LMDictionary* coders) {
    if (isEmptyList(coders)) return nullptr;
    auto* transactions = LMDictionary::create();
    for (const auto& entry : *coders) {
        auto* coder = dynamic_cast<LMCoder*>(entry.second);
        if (!coder) continue;
        const auto transaction = RefPtr<IAPTransaction>::adopt(new IAPTransaction());
        transaction->initWithCoder(coder);
        transactions->set(transaction, entry.first);
    }
    return transactions;
}

void AppPurchase::initWithCoder(LMCoder* coder) {
    purchased = decodeTransactions(coder->decodeDictionaryForKey("1"));
    pending = decodeTransactions(coder->decodeDictionaryForKey("2"));
    if (!purchased) return;
    for (const auto& entry : *purchased) dynamic_cast<IAPTransaction*>(entry.second)->setIsPending(false);
}

bool AppPurchase::isEmpty() { return isEmptyList(purchased) && isEmptyList(pending) && isEmptyList(hidden); }
bool AppPurchase::isOnlyOnePurchase() { return purchased && purchased->count() == 1; }
bool AppPurchase::isAlreadyRewarded(IAPTransaction* transaction) { return isAlreadyRewarded(idOf(transaction)); }

bool AppPurchase::isAlreadyRewarded(const std::string& id) {
    return !id.empty() && purchased && purchased->contains(id);
}

bool AppPurchase::isWholeOrderPurchased(const std::string& id) {
    const auto* first = dynamic_cast<IAPTransaction*>(purchased ? purchased->at(id) : nullptr);
    return first && first->getQuantity() != kPartOfOrder;
}

void AppPurchase::add(RefPtr<LMDictionary>& list, IAPTransaction* transaction) {
    const std::string id = idOf(transaction);
    if (id.empty()) return;
    if (!list) list = LMDictionary::create();
    list->set(transaction, id);
    dataChanged();
}

void AppPurchase::addPurchased(IAPTransaction* transaction) { add(purchased, transaction); }
void AppPurchase::addPending(IAPTransaction* transaction) { add(pending, transaction); }

void AppPurchase::addPurchasedPart(IAPTransaction* transaction) {
    if (!transaction) return;
    // A copy, since other code still uses the paid transaction.
    auto* part = IAPTransaction::create(idOf(transaction), transaction->getProductID());
    part->setQuantity(kPartOfOrder);
    addPurchased(part);
}

void AppPurchase::removePurchased(IAPTransaction* transaction) {
    const std::string id = idOf(transaction);
    if (id.empty() || !purchased) return;
    purchased->remove(id);
    dataChanged();
}

void AppPurchase::removePending(IAPTransaction* transaction) {
    const std::string id = idOf(transaction);
    if (!id.empty() && !isEmptyList(pending)) removePending(id);
}

void AppPurchase::removePending(const std::string& id) {
    if (!pending) return;
    pending->remove(id);
    if (hidden) hidden->remove(id);
    dataChanged();
}

void AppPurchase::keepPendingOnlyInFile(const std::string& id) {
    const auto* transaction = dynamic_cast<IAPTransaction*>(pending ? pending->at(id) : nullptr);
    if (!transaction) return;
    // A copy, since other code still uses the delivered transaction.
    auto* saved = IAPTransaction::create(id, transaction->getProductID());
    saved->setQuantity(transaction->getQuantity());
    saved->setIsPending(true);
    if (!hidden) hidden = LMDictionary::create();
    hidden->set(saved, id);
    pending->remove(id);
}

LMDictionary* AppPurchase::getPendingTransactions() const { return pending; }
int AppPurchase::countPendingTransactions() const { return pending ? pending->size() : 0; }
