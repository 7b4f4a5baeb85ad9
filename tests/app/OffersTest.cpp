#include <algorithm>
#include <functional>
#include <string>

#include "app/mainscreen/SpecialOfferButton.h"
#include "dialogs/SettingsAlert.h"
#include "engine/base/Random.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/AppPurchase.h"
#include "services/save/JewelData.h"
#include "services/save/ProfileData.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "store/offers/screen/SpecialOfferAlert.h"
#include "store/offers/screen/SpecialOfferCard.h"
#include "store/piggybank/screen/PiggyBankAlert.h"
#include "store/piggybank/screen/PiggyBankCollectAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "tests/app/MainStage.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class Offers : public MainStage {
protected:
    Offers() { IAPCallback::setDialogFactory(DeliveryDialog::create); }

    // Uses long frames, as the tests have much to wait for.
    static void play(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) Director::step(0.05f);
    }

    template <class T>
    static T* find(Node* below) {
        T* found = nullptr;
        NodeUtil::TraversalNode(below, [&](Node* node) {
            if (auto* match = dynamic_cast<T*>(node); match && match->isVisibleInTree()) found = match;
        });
        return found;
    }

    static std::string readTexts(Node* below) {
        std::string texts;
        NodeUtil::TraversalNode(below, [&](Node* node) {
            const auto* label = dynamic_cast<Label*>(node);
            if (label && label->isVisibleInTree()) texts += label->getString() + " ";
        });
        return texts;
    }

    static GameData* playLevel(int level) {
        return GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    }

    static void close(LMAlertBase* alert) {
        const RefPtr<LMAlertBase> kept(alert);
        for (int i = 0; i < 10 && kept->getParent(); ++i) {
            InputQueue::key(KeyCode::Back, false);
            play(0.5f);
        }
    }

    // Closes the dialogs that the main screen opens by itself until an `Alert` comes. Returns that, or null. With
    // `OutOfMovesAlert`, which never opens there, all dialogs are closed.
    template <class Alert>
    static RefPtr<Alert> findAmongPopUps(PlainScreen* screen) {
        for (int i = 0; i < 60 && screen->isInputBlocked(); ++i) {
            LMAlertBase* open = screen->findAlert();
            if (auto* wanted = dynamic_cast<Alert*>(open)) return RefPtr<Alert>(wanted);
            if (open) close(open);
            play(0.5f);
        }
        return nullptr;
    }

    static int countResults(const PlainScreen* screen) {
        const auto& children = screen->getChildren();
        return static_cast<int>(std::count_if(children.begin(), children.end(),
                                              [](Node* child) { return dynamic_cast<BuyResultAlert*>(child); }));
    }

    static SpecialOfferCard* openCardIn(PlainScreen* screen, LMAlertBase* dialog) {
        dialog->showInNode(screen);
        play(1.5f);
        return find<SpecialOfferCard>(dialog);
    }

    static SpecialOfferCard* runOutOfMoves(int level) {
        PlainScreen* screen = enter(kSourceButton);
        return openCardIn(screen, OutOfMovesAlert::create(playLevel(level)));
    }

    // Runs out of moves and watches the video that gives some. The video goes on until the test ends it.
    RefPtr<OutOfMovesAlert> startVideoForMoves() {
        offerVideos();
        JavaBridge::provide("Ads/AdManager", "staticShowAdVideo", [](bool, bool) { return true; });
        const RefPtr<OutOfMovesAlert> dialog(OutOfMovesAlert::create(playLevel(30)));
        dialog->showInNode(scene);
        play(1);
        find<VideoButton>(dialog)->onActivate();
        return dialog;
    }
};

// Running out of moves starts a special offer. For two days it is sold on the main screen, in the store, and where a
// level runs out of moves.
TEST_F(Offers, ASpecialOfferLastsTwoDays) {
    const struct {
        double hours;
        bool popsUp;                                // the dialog opens by itself, once a day
        const char* time;                           // null when the offer is over
    } kMoments[] = {{0.5, true, "1 d 23 h"}, {1, false, "1 d 22 h"}, {13, true, "1 d 10 h"}, {47.5, true, "29:5"},
                    {48.1, false, nullptr}};
    user()->setUnlockLevel(30);
    EXPECT_TRUE(runOutOfMoves(30));

    const double begin = user()->getPayData()->getSpecialOfferData()->getEndDate() - 2 * kDay;
    for (const auto& [hours, popsUp, time] : kMoments) {
        SCOPED_TRACE(hours);
        Clock::freeze(begin + hours * kHour);
        PlainScreen* screen = enter(kSourceWonLevel);
        const RefPtr<SpecialOfferAlert> alert = findAmongPopUps<SpecialOfferAlert>(screen);
        EXPECT_EQ(alert != nullptr, popsUp);
        if (alert) close(alert);
        findAmongPopUps<SpecialOfferAlert>(screen);

        Clock::freeze(begin + hours * kHour);
        play(1.1f);
        const auto expectSold = [time = time](Node* place) {
            const std::string texts = place ? readTexts(place) : "";
            EXPECT_EQ(place != nullptr, time != nullptr);
            EXPECT_NE(texts.find(time ? time : ""), std::string::npos) << texts;
        };
        expectSold(find<SpecialOfferButton>(screen));
        expectSold(openCardIn(screen, JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen)));
        expectSold(runOutOfMoves(31));
    }
}

// Won levels fill the piggy bank, and the main screen offers it. Whoever buys it gets all its jewels and a new head
// (an avatar) for the profile.
TEST_F(Offers, ThePiggyBankGoesThroughItsStages) {
    const struct {
        int head, frame;                            // 0: none
    } kPrizes[] = {{7, 0}, {8, 0}, {9, 102}};
    user()->setUnlockLevel(50);
    PiggyBankData* bank = user()->getPiggyBankData();
    findAmongPopUps<OutOfMovesAlert>(enter(kSourceStart));
    int stage = 0;
    for (const auto& [head, frame] : kPrizes) {
        SCOPED_TRACE(++stage);
        bank->checkOpen();
        EXPECT_EQ(bank->getPiggyStage(), stage);
        for (int level = 0; !bank->canPurchasePiggyBank(); ++level) {
            ASSERT_LT(level, 500);
            GameData* won = playLevel(50);
            won->setJewel(40);
            const int before = bank->getCollectedNum();
            const RefPtr<LMAlertBase> collecting(PiggyBankCollectAlert::create(won));
            EXPECT_EQ(bank->getCollectedNum(), before + 40 * bank->getCurrentPiggyRate());
            if (level > 0) continue;
            collecting->showInNode(Director::getScene());
            play(4);
            EXPECT_FALSE(collecting->getParent());  // it closes by itself
        }
        Clock::advance(kDay);
        PlainScreen* screen = enter(kSourceWonLevel);
        ASSERT_TRUE(findAmongPopUps<PiggyBankAlert>(screen));
        play(1);
        const int jewels = user()->getJewelData()->getJewelsReal(), saved = bank->getCollectedNum();
        IAPCallback::purchaseCompleted(
            IAPTransaction::create("order" + std::to_string(stage), bank->getCurrentPiggyBankProduct()));
        play(4);
        auto* opened = dynamic_cast<PiggyBankOpenAlert*>(screen->findAlert());
        ASSERT_TRUE(opened);
        tap({400, 240});                            // shows the new head
        play(1.5f);
        EXPECT_TRUE(opened->getParent());
        tap({400, 240});
        play(2);
        EXPECT_EQ(dynamic_cast<PiggyBankOpenAlert*>(screen->findAlert()), nullptr);

        EXPECT_EQ(user()->getJewelData()->getJewelsReal(), jewels + saved);
        EXPECT_EQ(user()->getJewelData()->getDisplayJewels(), jewels + saved);
        EXPECT_TRUE(user()->getProfileData()->isHeadUnlocked(head));
        EXPECT_TRUE(frame == 0 || user()->getProfileData()->isHeadFrameUnlocked(frame));
        EXPECT_EQ(bank->getCollectedNum(), 0);
        findAmongPopUps<OutOfMovesAlert>(screen);
        EXPECT_FALSE(screen->isInputBlocked());
    }
}

// The player may close the store shortly before or after the answer comes.
TEST_F(Offers, AFailedPurchaseIsToldOnceWhereverThePlayerIs) {
    user()->setUnlockLevel(50);
    PlainScreen* screen = enter(kSourceStart);
    findAmongPopUps<OutOfMovesAlert>(screen);
    const auto pressBack = [] { InputQueue::key(KeyCode::Back, false); };
    for (const float sinceClosing : {-0.05f, 0.05f, 0.2f, 1.0f}) {
        SCOPED_TRACE(sinceClosing);
        JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen)->showInNode(screen);
        play(1.5f);
        if (sinceClosing > 0) pressBack();
        play(std::max(sinceClosing, 0.0f));
        IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels), kIAPErrorUnknown);
        play(std::max(-sinceClosing, 0.0f));
        if (sinceClosing < 0) pressBack();
        play(1.5f);
        EXPECT_EQ(countResults(screen), 1);
        for (int i = 0; i < 3 && screen->findAlert(); ++i) close(screen->findAlert());
        EXPECT_FALSE(screen->isInputBlocked());
    }
}

// Dialogs, back keys, paid and failed purchases and new screens in any order.
TEST_F(Offers, EveryPurchaseIsToldWhateverHappensMeanwhile) {
    user()->setUnlockLevel(50);
    IAPManager* store = IAPManager::sharedInstance();
    const auto oneIn = [](int times) { return Random::between(1, times) == 1; };
    const std::function<LMAlertBase*()> kDialogs[] = {
        [] { return JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen); }, SpecialOfferAlert::create,
        [] { return BuyLivesAlert::create("BuildMainLayer"); }, SettingsAlert::create};
    int orders = 0;
    for (uint32_t seed = 1; seed <= 10; ++seed) {
        SCOPED_TRACE(seed);
        Random::seed(seed);
        openOffer();
        PlainScreen* screen = enter(kSourceButton);
        for (int step = 0; step < 400; ++step) {
            if (oneIn(20) && !screen->isInputBlocked()) kDialogs[Random::between(0, 3)]()->showInNode(screen);
            if (oneIn(15)) InputQueue::key(KeyCode::Back, false);
            if (oneIn(60)) IAPCallback::purchaseFailed(store->getProduct(kIAPProductFirstJewels), kIAPErrorUnknown);
            if (oneIn(60)) {
                IAPCallback::purchaseCompleted(IAPTransaction::create(std::to_string(++orders), kIAPProductFirstJewels));
            }
            if (oneIn(200)) screen = enter(kSourceButton);
            play(0.05f);
            ASSERT_LE(countResults(screen), 1);     // one at a time
        }
        findAmongPopUps<OutOfMovesAlert>(screen);
        EXPECT_EQ(DataManager::sharedAppPurchase()->countPendingTransactions(), 0);
        EXPECT_TRUE(store->getFailures().empty());
    }
    EXPECT_EQ(user()->getJewelData()->getJewelsReal(),
              orders * store->getProduct(kIAPProductFirstJewels)->getRewardDiamonds());
}

// If the dialog made way for the answer, the player would lose the moves that the video gives.
TEST_F(Offers, AnAnswerWaitsForTheVideoThatGivesMoves) {
    const RefPtr<OutOfMovesAlert> dialog = startVideoForMoves();
    IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels), kIAPErrorUnknown);
    play(1);
    AdVideoCallback::adVideoCompleted(AdVideoPlatform());
    play(1);
    EXPECT_TRUE(dialog->getIsVideoPlayOn());
}

// Some videos run so long that the buttons work again before the reward comes, and other dialogs may open. A video that is
// started there pays only there.
TEST_F(Offers, MovesThatAVideoGivesLateEndTheDialogToo) {
    const auto failPurchase = [](Node*) {
        IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels), kIAPErrorUnknown);
    };
    const auto openStore = [](Node* dialog) {       // by the price in jewels, which the player can't pay
        MenuItem* price = nullptr;
        NodeUtil::TraversalNode(dialog, [&](Node* node) {
            auto* item = dynamic_cast<MenuItem*>(node);
            if (item && readTexts(item).find("900") != std::string::npos) price = item;
        });
        ASSERT_TRUE(price);
        price->onActivate();
    };
    const struct {
        const char* name;
        std::function<void(Node*)> open;
        float seconds;                              // until the reward comes
        bool startsVideo;
    } kCases[] = {{"while a failure slides in", failPurchase, 0.4f, false}, {"behind a failure", failPurchase, 1, false},
                  {"behind the store", openStore, 1, false}, {"after a video in the store", openStore, 1, true}};
    for (const auto& late : kCases) {
        SCOPED_TRACE(late.name);
        const RefPtr<OutOfMovesAlert> dialog = startVideoForMoves();
        play(5.5f);
        late.open(dialog);
        play(late.seconds);
        if (late.startsVideo) AdVideoCallback::adVideoDidShow(AdVideoPlatform());
        AdVideoCallback::adVideoCompleted(AdVideoPlatform());
        play(1);
        InputQueue::key(KeyCode::Back, false);      // closes the other dialog
        play(2);
        EXPECT_EQ(dialog->getIsVideoPlayOn(), !late.startsVideo);
        EXPECT_EQ(dialog->getParent() != nullptr, late.startsVideo);
    }
}

// A new screen shows a purchase again unless the player has closed its dialog, even if the rewards still fly.
TEST_F(Offers, ANewScreenTellsOnlyOfUnseenPurchases) {
    user()->setUnlockLevel(50);
    PlainScreen* screen = enter(kSourceStart);
    findAmongPopUps<OutOfMovesAlert>(screen);
    for (const bool isSeen : {false, true}) {
        SCOPED_TRACE(isSeen);
        IAPCallback::purchaseCompleted(IAPTransaction::create(isSeen ? "seen" : "unseen", kIAPProductFirstJewels));
        play(1.5f);
        ASSERT_EQ(countResults(screen), 1);
        if (isSeen) InputQueue::key(KeyCode::Back, false);
        play(0.5f);
        screen = enter(kSourceButton);
        EXPECT_EQ(findAmongPopUps<BuyResultAlert>(screen) == nullptr, isSeen);
        findAmongPopUps<OutOfMovesAlert>(screen);
    }
}

// Products may be bought at short intervals, and the store may be opened from a main screen or from another dialog.
TEST_F(Offers, WhatWasBoughtTogetherIsShownOneAfterAnother) {
    user()->setUnlockLevel(50);
    PlainScreen* screen = enter(kSourceStart);
    findAmongPopUps<OutOfMovesAlert>(screen);
    int orders = 0;
    for (const bool fromLives : {false, true}) {
        SCOPED_TRACE(fromLives);
        const int before = user()->getJewelData()->getJewelsReal();
        const auto createStore = [] { return JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen); };
        if (fromLives) {
            BuyLivesAlert* lives = BuyLivesAlert::create("BuildMainLayer");
            lives->showInNode(screen);
            play(1);
            lives->pushAlert(createStore(), LMAlertBase::Animation::Pop, LMAlertBase::Animation::Pop);
        } else {
            createStore()->showInNode(screen);
        }
        play(1.5f);
        for (int i = 0; i < 3; ++i) {
            const std::string order = "quick" + std::to_string(++orders);
            IAPCallback::purchaseCompleted(IAPTransaction::create(order, kIAPProductFirstJewels));
            play(0.35f);
        }
        int results = 0;
        for (int i = 0; i < 20 && screen->findAlert(); ++i) {
            play(2.5f);
            EXPECT_LE(countResults(screen), 1);
            results += countResults(screen);
            InputQueue::key(KeyCode::Back, false);
            play(2);
        }
        EXPECT_EQ(results, 3);
        EXPECT_EQ(user()->getJewelData()->getJewelsReal() - before,
                  3 * IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels)->getRewardDiamonds());
    }
}

}  // namespace
