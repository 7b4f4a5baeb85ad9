#pragma once

#include "engine/base/Vector.h"
#include "store/dialogs/SellingAlertBase.h"

class AutoLocalizeSprite;
class EventCardBase;
class JewelStoreAll;
class JewelStoreCard;
class JewelStoreFeature;

// The store: jewels, packs, the piggy bank and the special offer. It fills the window. It opens with a few cards
// chosen for the player (`JewelStoreFeature`); one of them leads to the page with all cards (`JewelStoreAll`).
class JewelStoreAlert : public SellingAlertBase {
public:
    // Where it was opened. Analytics get the same numbers.
    enum class Source : int {
        MainScreen = 1,
        RefillOnMainScreen = 2,                     // the dialog for lives or battery, on a main screen
        Refill = 3,                                 // that dialog anywhere else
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
    float alertContainerScale() override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;
    void announceShow() override;
    void announceDismiss() override;
    void showDelivery(AlertBase* dialog) override;

private:
    void addFeature();
    void addBanner();
    void listenToVideos(const engine::Vector<JewelStoreCard*>& cards);
    // How far a part moves to make room for the banner: `px(whenShown)`, or 0 without a banner and in narrow windows.
    float getBannerOffset(float whenShown) const;
    engine::Vec2 fromTop(float x, float distance) const;        // the point `distance` below the upper edge

    Source source;

    // Children. Only one of the two pages, `feature` and `all`, is there; the other one is null.
    AutoLocalizeSprite* title = nullptr;
    ScaleMenuItem* backButton = nullptr;
    engine::Vec2 titlePlace, backPlace;
    JewelStoreFeature* feature = nullptr;
    JewelStoreAll* all = nullptr;
    engine::Node* banner = nullptr;                 // says that any purchase removes the ads; null once they are gone
};
