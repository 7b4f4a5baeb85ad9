#pragma once

#include <vector>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

class GameData;
class IAPTransaction;
class SpecialOfferData;
enum IAPProductID : int;

// The highest payment of the player, which decides what the jewel store features, and the special offers.
class PayData : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyMaxPaidUSDPrice = "a";
    static constexpr const char* kCoderKeySpecialOffer = "b";

    PayData();
    ~PayData() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isCoderNeed() override;
    void coderCompleted() override;
    bool isDefaultValue();

    bool isPaid() const;
    void completeTransaction(IAPTransaction* transaction);     // records a delivered purchase
    void setNewMaxPaid(float amount);                           // US dollars; a smaller amount changes nothing
    void reset();

    std::vector<IAPProductID> getStorePackFeatured();
    std::vector<IAPProductID> getStoreJewelFeatured();

    void checkActiveOffer(GameData* play);                      // after a level: may start a special offer
    SpecialOfferData* getSpecialOfferData() const;

private:
    float maxPaid = 0;                                          // US dollars, unit price times quantity
    engine::RefPtr<SpecialOfferData> specialOffer;
};
