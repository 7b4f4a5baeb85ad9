#pragma once

#include "engine/base/Vector.h"
#include "store/dialogs/SellingAlertBase.h"

class AutoLocalizeSprite;
class EventCardBase;
class JewelStoreAll;
class JewelStoreCard;
class JewelStoreFeature;

// The store: jewels, packs, the piggy bank and the special offer, as large as the window. It opens with a choice for
// the player; one card leads to everything that there is.
class JewelStoreAlert : public SellingAlertBase {
public:
    // Where it was opened. Analytics get the same numbers.
    enum class Source : int {
        MainScreen = 1,
        RefillOnMainScreen = 2,                     // lives or battery
        Refill = 3,                                 // anywhere else
        OutOfMoves = 4,
        Booster = 5,
        FurnitureDelivery = 7,
    };

    static JewelStoreAlert* create(Source source);
    explicit JewelStoreAlert(Source source);

    void cardAction(JewelStoreCard* card);
    void specialCardAction(EventCardBase* card);
    void rewardWithAdVideoCompleted(JewelStoreCard* card);
    void showMore();                                // shows all cards; there is no way back
    void playJewelFlyAni(engine::Node* from);       // lets jewels fly to the jewel counter

    void closeAction(engine::Ref* sender) override;
    void didShow() override;
    float alertContainerScale() override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;
    void announceShow() override;
    void announceDismiss() override;
    bool handles(const IAPProductCfg& product) const override;
    void showDelivery(AlertBase* dialog) override;

private:
    void addFeature();
    void addBanner();
    void listenToVideos(const engine::Vector<JewelStoreCard*>& cards);
    float getShift(float whenShown) const;          // how far parts make way for the banner, in points
    engine::Vec2 fromTop(float x, float distance) const;        // a place so far below the window's upper edge

    Source source;

    // Children. One of the two pages, `feature` and `all`, is there.
    AutoLocalizeSprite* title = nullptr;
    ScaleMenuItem* backButton = nullptr;
    engine::Vec2 titlePlace, backPlace;
    JewelStoreFeature* feature = nullptr;
    JewelStoreAll* all = nullptr;
    engine::Node* banner = nullptr;                 // tells that a purchase removes the ads; null once they are removed
};
