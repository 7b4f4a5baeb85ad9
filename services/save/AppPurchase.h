#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

namespace lumaro2d {
class LMDictionary;
}
class IAPTransaction;

// The paid orders of the store on this device, by their id. All of them are kept, so that none is accepted twice. A
// second list has those that are pending: the player hasn't received what was bought yet.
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

    // Whether the order with this id was recorded with all its products. Each product has an id of its own; the
    // first one's is that of the order. Files of older versions have only the first one's.
    bool isWholeOrderPurchased(const std::string& id);

    // A transaction without an id changes nothing.
    void addPurchased(IAPTransaction* transaction);
    void addPurchasedPart(IAPTransaction* transaction);     // only this product, not the rest of its order
    void addPending(IAPTransaction* transaction);
    void removePurchased(IAPTransaction* transaction);
    void removePending(IAPTransaction* transaction);
    void removePending(const std::string& id);

    // For an order that was delivered, but whose rewards could not be saved yet: takes it from the list of pending
    // ones, but keeps it in the file until `removePending`.
    void keepPendingOnlyInFile(const std::string& id);

    lumaro2d::LMDictionary* getPendingTransactions() const;     // `IAPTransaction` by id; may be null
    int countPendingTransactions() const;

private:
    void add(engine::RefPtr<lumaro2d::LMDictionary>& list, IAPTransaction* transaction);

    engine::RefPtr<lumaro2d::LMDictionary> purchased;           // null until first needed
    engine::RefPtr<lumaro2d::LMDictionary> pending;
    engine::RefPtr<lumaro2d::LMDictionary> hidden;
};
