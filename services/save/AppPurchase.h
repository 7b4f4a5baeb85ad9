#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

namespace lumaro2d {
class LMDictionary;
}
class IAPTransaction;

// The orders of the store on this device, by their id: those that were paid, so that none counts twice, and among
// them those that still wait for their delivery.
class AppPurchase : public lumaro2d::LMCoding {
public:
    AppPurchase();
    ~AppPurchase() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isEmpty();

    bool isOnlyOnePurchase();
    bool isAlreadyRewarded(IAPTransaction* transaction);
    bool isAlreadyRewarded(const std::string& id);

    // Whether nothing of the order is left to be paid. Its products have an id each; older files hold only the first.
    bool isWholeOrderPurchased(const std::string& id);

    // A transaction without an id changes nothing.
    void addPurchased(IAPTransaction* transaction);
    void addPurchasedPart(IAPTransaction* transaction);     // says nothing about the rest of its order
    void addPending(IAPTransaction* transaction);
    void removePurchased(IAPTransaction* transaction);
    void removePending(IAPTransaction* transaction);
    void removePending(const std::string& id);

    // Delivered, but what it paid could not be saved yet: out of the list, and still in the file until it is removed.
    void hidePending(const std::string& id);

    lumaro2d::LMDictionary* getPendingTransactions() const;     // `IAPTransaction` by id; may be null
    int countPendingTransactions() const;

private:
    void add(engine::RefPtr<lumaro2d::LMDictionary>& list, IAPTransaction* transaction);

    engine::RefPtr<lumaro2d::LMDictionary> purchased;           // null until first needed
    engine::RefPtr<lumaro2d::LMDictionary> pending;
    engine::RefPtr<lumaro2d::LMDictionary> hidden;
};
