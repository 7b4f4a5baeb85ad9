#include <set>

#include "engine/base/Utf8.h"
#include "engine/render/Texture.h"
#include "engine/text/BitmapFont.h"
#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/AppInfo.h"
#include "services/save/AppPurchase.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PayData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/VideoData.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/BuyPropAlert.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/dialogs/BuyScrewBatteryAlert.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/dialogs/DiscountLabel.h"
#include "store/dialogs/PriceTag.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/android/IAPManager_Android.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "store/jewelstore/JewelStoreCard.h"
#include "store/offers/SpecialOfferData.h"
#include "store/offers/screen/SpecialOfferAlert.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "tests/ui/PlayerStage.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/CommonUtil.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {

constexpr int kInPiggyBank = 1700;

class PurchaseDialogs : public PlayerStage {
protected:
    PurchaseDialogs() {
        Texture::setContentScale(2.25f);
        DataConfig::shareInstance()->decrypt();
        IAPManager::reset();
        IAPCallback::setDialogFactory(DeliveryDialog::create);
        startEvents();
    }

    ~PurchaseDialogs() override {
        scene->removeAllChildren();
        IAPCallback::setDialogFactory({});
        IAPManager::reset();
        Texture::setContentScale(1);
    }

    // Uses long frames, as the tests open many dialogs.
    static void play(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) Director::step(0.05f);
    }

    // Gives the player a piggy bank and a special offer that can be bought.
    void startEvents() {
        user()->setUnlockLevel(100);
        DataManager::sharedAppInfo()->setIsAdSuccessCached(true);
        LMCoder* piggy = LMCoder::create();
        piggy->encodeBoolForKey(true, PiggyBankData::kCoderKeyIsOpen);
        piggy->encodeIntForKey(kInPiggyBank, PiggyBankData::kCoderKeyCollectedNum);
        user()->getPiggyBankData()->initWithCoder(piggy);
        LMCoder* offer = LMCoder::create();
        offer->encodeDoubleForKey(Clock::now(), SpecialOfferData::kCoderKeyActiveBeginDate);
        offer->encodeDoubleForKey(Clock::now() + 3600, SpecialOfferData::kCoderKeyActiveEndDate);
        offer->encodeIntForKey(kIAPProductOffer1, SpecialOfferData::kCoderKeyActiveProductID);
        user()->getPayData()->getSpecialOfferData()->initWithCoder(offer);
    }

    static IAPProduct* getProduct(int id) { return IAPManager::sharedInstance()->getProduct(IAPProductID(id)); }

    void pay(int product, int quantity = 1) {
        const std::string order = "order" + std::to_string(++orders);
        IAPManager_Android::purchaseCompleted(getProduct(product)->getProductIdentifier(), order, quantity, false);
    }

    template <class Alert>
    Alert* find() const {
        for (Node* child : scene->getChildren()) {
            if (auto* alert = dynamic_cast<Alert*>(child)) return alert;
        }
        return nullptr;
    }

    // Closes all dialogs with the back key. Returns how many are still open.
    int closeAll() {
        for (int i = 0; i < 8 && find<LMAlertBase>(); ++i) {
            InputQueue::key(KeyCode::Back, false);
            play(3);
        }
        return scene->getChildrenCount();
    }

    static int countPending() {
        const LMDictionary* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
        return pending ? pending->size() : 0;
    }

    template <class Button>
    Button* findButton() const {
        Button* found = nullptr;
        NodeUtil::TraversalNode(scene, [&](Node* node) {
            auto* button = dynamic_cast<Button*>(node);
            if (button && button->isVisibleInTree()) found = button;
        });
        return found;
    }

    JewelStoreCard* findVideoCard() const {
        JewelStoreCard* card = nullptr;
        NodeUtil::TraversalNode(scene, [&](Node* node) {
            auto* found = dynamic_cast<JewelStoreCard*>(node);
            if (found && found->getType() == JewelStoreCard::Type::Video) card = found;
        });
        return card;
    }

    // Presses a video's button and reports the end of the video twice. The second report must pay nothing, also when
    // the first one has opened a dialog that offers another video.
    void watchVideo(const std::function<void()>& press) {
        videoCached = true;
        JavaBridge::provide("Ads/AdManager", "staticShowAdVideo", [](bool, bool) { return true; });
        play(1.1f);
        press();
        play(0.5f);
        AdVideoCallback::adVideoCompleted(AdVideoPlatform());
        AdVideoCallback::adVideoCompleted(AdVideoPlatform());
        AdVideoCallback::adVideoDidDismiss(AdVideoPlatform());
        play(1);
    }

    bool areMenusEnabled() const {
        bool enabled = true;
        NodeUtil::TraversalNode(scene, [&](Node* node) {
            const auto* menu = dynamic_cast<Menu*>(node);
            if (menu && !menu->isEnabled()) enabled = false;
        });
        return enabled;
    }

    std::string describeWealth() const {
        return std::to_string(getJewels()) + " " + std::to_string(user()->getLivesData()->getLivesReal()) + " " +
               std::to_string(user()->getScrewBatteryData()->getBatteryReal());
    }

    int getJewels() const { return user()->getJewelData()->getJewelsReal(); }

private:
    int orders = 0;
};

AlertBase* openStore() { return JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen); }

AlertBase* openAllCards() {
    JewelStoreAlert* store = JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen);
    store->showMore();
    return store;
}

AlertBase* openLives() { return BuyLivesAlert::create("BuildMainLayer"); }
AlertBase* openBattery() { return BuyScrewBatteryAlert::create("CatClimberLayer"); }
AlertBase* openBooster() { return BuyPropAlert::create(kBoostHammer, false, 1); }
AlertBase* openPiggyBank() { return PiggyBankAlert::create(); }
AlertBase* openOffer() { return SpecialOfferAlert::create(); }

struct Purchase {
    AlertBase* (*open)();
    int product;
};

constexpr Purchase kPurchases[] = {
    {openStore, 100},     {openStore, 202},     {openStore, 401},   {openStore, 501},   {openLives, 300},
    {openLives, 103},     {openLives, 401},     {openBattery, 300}, {openBooster, 101}, {openBooster, 501},
    {openPiggyBank, 401}, {openOffer, 501},
};

// Expects that the player got exactly what was paid for and sees a dialog that shows it. Then closes everything and
// expects that the counters show the real numbers.
#define EXPECT_DELIVERED(product, jewelsBefore)                                                              \
    do {                                                                                                     \
        const IAPProductCfg* cfg = getProduct(product)->getProductCfg();                                     \
        const int paid = cfg->isPiggyBank() ? kInPiggyBank : cfg->getRewardJewels();                         \
        EXPECT_EQ(getJewels() - (jewelsBefore), paid);                                                       \
        EXPECT_EQ(user()->getLivesData()->isInUnlimitedReal(), cfg->getUnlimitedLife() > 0);                 \
        EXPECT_EQ(countPending(), 0);                                                                        \
        EXPECT_TRUE(cfg->isPiggyBank()     ? find<PiggyBankOpenAlert>() != nullptr                           \
                    : cfg->isSpecialOffer() ? find<SpecialOfferRewardsAlert>() != nullptr                    \
                                            : find<BuyResultAlert>() != nullptr);                            \
        EXPECT_EQ(closeAll(), 0);                                                                            \
        EXPECT_EQ(user()->getJewelData()->getDisplayJewels(), getJewels());                                  \
        EXPECT_EQ(user()->getLivesData()->isDisplayInUnlimited(), user()->getLivesData()->isInUnlimitedReal()); \
    } while (false)

TEST_F(PurchaseDialogs, DeliverWhatIsPaidInFrontOfThem) {
    int number = 0;
    for (const Purchase& purchase : kPurchases) {
        SCOPED_TRACE(number);
        user()->getLivesData()->initWithCoder(LMCoder::create());
        startEvents();
        const int before = getJewels();
        purchase.open()->showInNode(scene);
        play(++number % 3 == 0 ? 0.1f : 1.2f);      // some dialogs are still opening
        pay(purchase.product);
        play(3);
        EXPECT_DELIVERED(purchase.product, before);
    }
}

TEST_F(PurchaseDialogs, APiggyBankShowsAllThatItsOrderPays) {
    openPiggyBank()->showInNode(scene);
    play(1.2f);
    pay(401, 2);
    play(3);
    std::set<std::string> numbers;
    NodeUtil::TraversalNode(find<PiggyBankOpenAlert>(), [&](Node* node) {
        if (const auto* digits = dynamic_cast<LMLabelSpriteFrame*>(node)) numbers.insert(digits->getString());
    });
    EXPECT_EQ(getJewels(), 2 * kInPiggyBank);
    EXPECT_TRUE(numbers.contains(std::to_string(2 * kInPiggyBank)));
    EXPECT_EQ(closeAll(), 0);
}

TEST_F(PurchaseDialogs, TellOfAFailureOnceAndComeBack) {
    for (const Purchase& purchase : {kPurchases[0], kPurchases[3], kPurchases[4], kPurchases[10], kPurchases[11]}) {
        SCOPED_TRACE(purchase.product);
        purchase.open()->showInNode(scene);
        play(1.2f);
        IAPCallback::purchaseFailed(getProduct(purchase.product), kIAPErrorUserCancel);
        play(1);
        EXPECT_EQ(find<BuyResultAlert>(), nullptr);
        IAPCallback::purchaseFailed(getProduct(purchase.product), kIAPErrorUnknown);
        play(1);
        ASSERT_NE(find<BuyResultAlert>(), nullptr);
        EXPECT_EQ(scene->getChildrenCount(), 1);
        InputQueue::key(KeyCode::Back, false);
        play(2);
        EXPECT_EQ(find<BuyResultAlert>(), nullptr);
        EXPECT_EQ(scene->getChildrenCount(), 1);
        EXPECT_EQ(closeAll(), 0);
    }
    EXPECT_EQ(getJewels(), 0);
}

// Else they would offer it again, and the player could pay twice.
TEST_F(PurchaseDialogs, DeliverWhatIsPaidWhileAFailureIsTold) {
    for (const Purchase& purchase : kPurchases) {
        SCOPED_TRACE(purchase.product);
        user()->getLivesData()->initWithCoder(LMCoder::create());
        startEvents();
        const int before = getJewels();
        purchase.open()->showInNode(scene);
        play(1.2f);
        IAPCallback::purchaseFailed(getProduct(purchase.product), kIAPErrorItemAlreadyOwned);
        play(1);
        pay(purchase.product);
        play(1);
        InputQueue::key(KeyCode::Back, false);
        play(2);
        EXPECT_DELIVERED(purchase.product, before);
    }
}

TEST_F(PurchaseDialogs, ShowWhatWasPaidBeforeARestartOneAfterAnother) {
    for (AlertBase* (*const open)() : {openStore, openBooster}) {
        const int before = getJewels();
        pay(100);
        pay(103);
        DataManager::saveAppData();
        DataManager::saveUserData();
        DataManager::reset();
        open()->showInNode(scene);
        for (int left : {1, 0}) {
            play(2.5f);
            EXPECT_NE(find<BuyResultAlert>(), nullptr);
            EXPECT_EQ(countPending(), left);
            InputQueue::key(KeyCode::Back, false);
            play(1.5f);
        }
        play(2);
        EXPECT_EQ(getJewels() - before, getProduct(100)->getRewardDiamonds() + getProduct(103)->getRewardDiamonds());
        EXPECT_EQ(closeAll(), 0);
    }
}

// The store was opened from a dialog, as jewels were missing there. After the purchase that dialog returns.
TEST_F(PurchaseDialogs, TheStoreClosesWithTheResultOfWhatWasMissing) {
    AlertBase* lives = openLives();
    lives->showInNode(scene);
    play(1);
    lives->pushAlert(openStore(), LMAlertBase::Animation::Pop, LMAlertBase::Animation::Pop);
    play(2);
    pay(100);
    play(2);
    InputQueue::key(KeyCode::Back, false);
    play(3.5f);
    EXPECT_EQ(scene->getChildrenCount(), 1);
    EXPECT_EQ(find<BuyLivesAlert>(), lives);
    EXPECT_EQ(closeAll(), 0);
}

TEST_F(PurchaseDialogs, TheStoresVideoPaysOnceAndOnceMoreWhenItIsDoubled) {
    VideoData* videos = user()->getVideoData();
    const int before = getJewels(), left = videos->getTodayWatchVideoForJewelsRemainTimes();
    JewelStoreAlert* store = JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen);
    store->showInNode(scene);
    play(1);
    store->showMore();
    play(1);
    JewelStoreCard* card = findVideoCard();
    ASSERT_NE(card, nullptr);
    watchVideo([&] {
        card->buttonAction(nullptr);
        card->buttonAction(nullptr);                // nothing that an impatient player presses costs the reward
        store->onKeyBackAction();
    });
    EXPECT_EQ(getJewels(), before + kRewardCountForVideoJewels);
    ASSERT_NE(findButton<VideoButton>(), nullptr);
    watchVideo([&] {
        pay(100);                                   // its result has to wait, or the video's reward is lost
        findButton<VideoButton>()->onActivate();
    });
    EXPECT_EQ(getJewels(), before + 2 * kRewardCountForVideoJewels);
    EXPECT_EQ(findButton<VideoButton>(), nullptr);
    EXPECT_EQ(videos->getTodayWatchVideoForJewelsRemainTimes(), left - 1);

    InputQueue::key(KeyCode::Back, false);
    play(2);
    EXPECT_TRUE(find<BuyResultAlert>());
    EXPECT_EQ(getJewels(), before + 2 * kRewardCountForVideoJewels + getProduct(100)->getRewardDiamonds());
    EXPECT_EQ(closeAll(), 0);
}

TEST_F(PurchaseDialogs, TheStoreLeavesWithoutFreeJewelsMissingOnTheCounter) {
    MainJewelItem* counter = MainJewelItem::create(nullptr, true);
    scene->addChild(counter);
    JewelStoreAlert* store = JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen);
    store->showInNode(scene);
    play(1);
    store->showMore();
    play(1);
    watchVideo([&] { findVideoCard()->buttonAction(nullptr); });
    store->onKeyBackAction();                       // also closes the dialog in which nobody has pressed "Collect"
    play(2);
    EXPECT_EQ(find<LMAlertBase>(), nullptr);
    std::string shown;
    NodeUtil::TraversalNode(counter, [&](Node* node) {
        if (const auto* digits = dynamic_cast<LMLabelSpriteFrame*>(node)) shown = digits->getString();
    });
    EXPECT_EQ(shown, CommonUtil::getCoinNumString(getJewels()));
}

TEST_F(PurchaseDialogs, VideosGiveLivesUntilTodaysAreUsedUp) {
    LivesData* lives = user()->getLivesData();
    for (int i = 0; i < 5; ++i) lives->use();
    openLives()->showInNode(scene);
    for (int life = 1; life <= 3; ++life) {
        watchVideo([&] { findButton<VideoButton>()->onActivate(); });
        EXPECT_EQ(lives->getLivesReal(), life);
    }
    user()->getVideoData()->setTodayWatchVideoForLivesTimes(100);
    play(1.1f);
    EXPECT_FALSE(findButton<VideoButton>()->isEnabled());

    Clock::advance(24 * 3600);
    lives->updateLives();
    lives->use();
    play(1.1f);
    ASSERT_NE(findButton<VideoButton>(), nullptr);
    EXPECT_TRUE(findButton<VideoButton>()->isEnabled());
    EXPECT_EQ(closeAll(), 0);
}

// However a video fails, nothing is paid and the button can be pressed again.
TEST_F(PurchaseDialogs, AVideoThatFailsLeavesTheButtonsAlive) {
    videoCached = true;
    bool starts = true;
    JavaBridge::provide("Ads/AdManager", "staticShowAdVideo", [&starts](bool, bool) { return starts; });
    const std::function<void()> kEnds[] = {[] { AdVideoCallback::adVideoDidShowFailed(AdVideoPlatform()); },
                                           [] { AdVideoCallback::adVideoDidDismiss(AdVideoPlatform()); },
                                           [] { play(5); }};        // the end is never reported
    LivesData* lives = user()->getLivesData();
    for (int i = 0; i < 5; ++i) lives->use();
    user()->getScrewBatteryData()->use();
    const std::string before = describeWealth();
    const auto pressVideo = [this] {
        if (JewelStoreCard* card = findVideoCard()) return card->buttonAction(nullptr);
        findButton<VideoButton>()->onActivate();
    };
    for (AlertBase* (*const open)() : {openLives, openBattery, openAllCards}) {
        open()->showInNode(scene);
        play(2);
        starts = false;
        pressVideo();
        EXPECT_TRUE(areMenusEnabled());
        starts = true;
        for (const auto& end : kEnds) {
            pressVideo();
            EXPECT_FALSE(areMenusEnabled());
            end();
            play(0.3f);
            EXPECT_TRUE(areMenusEnabled());
        }
        EXPECT_EQ(describeWealth(), before);
        EXPECT_EQ(closeAll(), 0);
    }
}

TEST_F(PurchaseDialogs, ChineseBadgesPromiseNoMoreThanTheDiscount) {
    useLanguage(LMLanguageType::SimpleChinese);
    for (const auto& [percent, tenths] : {std::pair{30, "7"}, {25, "7.5"}, {67, "3.3"}}) {
        const auto* badge = DiscountLabel::create(percent, {60, 30}, {60, -30}, {60, 0}, {}, 200);
        const auto* number = dynamic_cast<Label*>(badge->getChildren().at(0));
        EXPECT_EQ(number ? number->getString() : "", tenths);
    }
}

// Prices arrive while a dialog is open.
TEST_F(PurchaseDialogs, ThePricesOfEveryCountryFitTheirButtons) {
    constexpr const char* kPrices[] = {"1.299,00 kr", "Rp 149.000,00", "₩25,000", "R$ 1.999,90", "1\u00a0299,00\u00a0₽",
                                       "CHF 1’299.50", "12\u202f999,99\u00a0€", "1.299.000 ₫", "4 999 Kč", "₹1,29,900.00",
                                       "৳1,299.00", "4 900 ֏", "20,000៛", "1\u00a0299\u00a0Lekë", "199,99\u00a0КМ"};
    std::set<char32_t> letters;
    for (AlertBase* (*const open)() : {openStore, openAllCards, openLives, openBattery, openPiggyBank, openOffer}) {
        open()->showInNode(scene);
        play(1.5f);
        for (const std::string price : kPrices) {
            for (const IAPProductCfg* cfg : IAPManager::sharedInstance()->getAllProductCfgs()) {
                getProduct(cfg->getID())->setLocalizedPrice(price);
            }
            IAPCallback::updateAllPricesCompleted();
            play(0.2f);
            int shown = 0;
            NodeUtil::TraversalNode(scene, [&](Node* node) {
                auto* label = dynamic_cast<Label*>(node);
                if (!label || label->getString() != getProduct(100)->getPrice()) return;
                Node* button = label;
                while (button && !dynamic_cast<MenuItem*>(button)) button = button->getParent();
                ASSERT_TRUE(button);
                const Size text = label->getContentSize(), size = button->getContentSize();
                EXPECT_GE(button->toLocal(label->toWorld({0, 0})).x, 0) << price;
                EXPECT_LE(button->toLocal(label->toWorld({text.width, 0})).x, size.width) << price;
                ++shown;
            });
            EXPECT_GT(shown, 0) << price;
            std::u32string text;
            Utf8::decode(price, text);
            letters.insert(text.begin(), text.end());
        }
        EXPECT_EQ(closeAll(), 0);
    }
    for (const char* name : {"StorePriceFont", "StorePriceGrayFont", "PiggyStorePriceFont", "DeletePriceFont"}) {
        BitmapFont* font = BitmapFont::create(std::string("BMFont/") + name + ".fnt");
        ASSERT_TRUE(font) << name;
        for (const char32_t letter : letters) EXPECT_TRUE(font->find(letter)) << name << " " << int(letter);
    }
}

// Stores write prices with the digits of the phone's language, but the game's fonts have only Latin and Arabic ones.
TEST_F(PurchaseDialogs, PricesHaveDigitsThatCanBeRead) {
    const std::pair<const char*, const char*> kPrices[] = {
        {"৳১,২৯৯.০০", "৳1,299.00"}, {"₹१,२९९.००", "₹1,299.00"}, {"၁၂,၉၀၀ K", "12,900 K"},
        {"۱٬۲۹۹", "1٬299"},         {"١٬٢٩٩ ج", "١٬٢٩٩ ج"}};
    for (const auto& [price, shown] : kPrices) {
        getProduct(100)->setLocalizedPrice(price);
        const auto* label = dynamic_cast<Label*>(PriceTag::create(getProduct(100), 500)->getChildren().at(0));
        EXPECT_EQ(label ? label->getString() : "", shown);
    }
}

}  // namespace
