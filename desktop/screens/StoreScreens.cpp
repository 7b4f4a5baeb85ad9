#include "desktop/screens/ScreenList.h"
#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/PayData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/BuyPropAlert.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/dialogs/BuyScrewBatteryAlert.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "store/jewelstore/VideoRewardAlert.h"
#include "store/offers/SpecialOfferData.h"
#include "store/offers/screen/SpecialOfferAlert.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankAlert.h"
#include "store/piggybank/screen/PiggyBankCollectAlert.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// The dialog that refills lives or battery, after `levels` levels have used some. The player can also watch a video.
template <class Alert, class Record>
Alert* showUsed(Record* record, int levels, const char* source) {
    DataManager::currentUser()->setUnlockLevel(100);
    DataManager::sharedAppInfo()->setIsAdSuccessCached(true);
    record->refill(true);
    for (int i = 0; i < levels; ++i) record->use();
    return Alert::create(source);
}

BuyLivesAlert* showLives(int levels) {
    return showUsed<BuyLivesAlert>(DataManager::currentUser()->getLivesData(), levels, "BuildMainLayer");
}

std::function<Node*()> showResult(bool success, int product) {
    return [=] {
        return BuyResultAlert::create(success, IAPManager::sharedInstance()->getProduct(IAPProductID(product)), 1);
    };
}

// Loads an open piggy bank, as if from its file.
PiggyBankData* fillPiggyBank(int stage, int jewels) {
    LMCoder* coder = LMCoder::create();
    coder->encodeBoolForKey(true, PiggyBankData::kCoderKeyIsOpen);
    coder->encodeIntForKey(stage, PiggyBankData::kCoderKeyPiggyStage);
    coder->encodeIntForKey(jewels, PiggyBankData::kCoderKeyCollectedNum);
    DataManager::currentUser()->setUnlockLevel(100);
    PiggyBankData* piggy = DataManager::currentUser()->getPiggyBankData();
    piggy->initWithCoder(coder);
    piggy->dataChanged();                           // otherwise it wouldn't be saved
    return piggy;
}

std::function<Node*()> showPiggyBank(int stage, int jewels) {
    return [=] {
        fillPiggyBank(stage, jewels);
        return PiggyBankAlert::create();
    };
}

std::function<Node*()> showOpenedPig(int stage, int jewels) {
    return [=] {
        PiggyBankData* piggy = fillPiggyBank(stage, jewels);
        auto* paid = IAPTransaction::create("", piggy->getCurrentPiggyBankProduct());
        piggy->completePurchaseWithTransaction(paid);
        IAPCallback::rewardPiggyBank(paid);
        return PiggyBankOpenAlert::create(paid);
    };
}

void startOffer(IAPProductID product) {
    LMCoder* coder = LMCoder::create();
    coder->encodeDoubleForKey(Clock::now(), SpecialOfferData::kCoderKeyActiveBeginDate);
    coder->encodeDoubleForKey(Clock::now() + SpecialOfferData::kOfferDuration,
                              SpecialOfferData::kCoderKeyActiveEndDate);
    coder->encodeIntForKey(product, SpecialOfferData::kCoderKeyActiveProductID);
    DataManager::currentUser()->getPayData()->getSpecialOfferData()->initWithCoder(coder);
}

std::function<Node*()> showOffer(IAPProductID product) {
    return [=] {
        startOffer(product);
        return SpecialOfferAlert::create();
    };
}

std::function<Node*()> showOfferRewards(IAPProductID product) {
    return [=] { return SpecialOfferRewardsAlert::create(IAPTransaction::create("", product)); };
}

// From level 10 on this dialog starts an offer.
OutOfMovesAlert* runOutOfMoves(int level) {
    return OutOfMovesAlert::create(GameData::create(LevelData::create(level, kLevelSceneMain), nullptr));
}

JewelStoreAlert* showStore() { return JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen); }

JewelStoreAlert* showStoreWithEvents() {
    DataManager::sharedAppInfo()->setIsAdSuccessCached(true);
    fillPiggyBank(2, 4000);
    startOffer(kIAPProductOffer3);
    return showStore();
}

// The dialog after a level that earned ten jewels, with this many in the piggy bank.
std::function<Node*()> showCollecting(int jewels) {
    return [=] {
        fillPiggyBank(2, jewels);
        GameData* play = GameData::create(LevelData::create(1, kLevelSceneMain), nullptr);
        play->setJewel(10);
        return PiggyBankCollectAlert::create(play);
    };
}
}  // namespace

std::vector<ScreenEntry> getStoreScreens() {
    return {
        {"BuyLivesAlert", [] { return showLives(3); }},
        {"BuyLivesAlert:full", [] { return showLives(0); }},
        {"BuyLivesAlert:unlimited",
         [] {
             DataManager::currentUser()->getLivesData()->rewardUnlimited(4000, true);
             return BuyLivesAlert::create("BuildMainLayer");
         }},
        {"BuyScrewBatteryAlert",
         [] {
             return showUsed<BuyScrewBatteryAlert>(DataManager::currentUser()->getScrewBatteryData(), 6,
                                                   "CatClimberLayer");
         }},
        {"BuyPropAlert", [] { return BuyPropAlert::create(kBoostHammer, false, 1); }},
        {"BuyPropAlert:hard", [] { return BuyPropAlert::create(kBoostRainbowCandy, false, 2); }},
        {"BuyPropAlert:new", [] { return BuyPropAlert::create(kBoostGlove, true, 1); }},
        {"BuyResultAlert", showResult(true, 202)},
        {"BuyResultAlert:jewels", showResult(true, 103)},
        {"BuyResultAlert:unlimited", showResult(true, 300)},
        {"BuyResultAlert:failed", showResult(false, 401)},
        {"PiggyBankAlert", showPiggyBank(1, 1400)},
        {"PiggyBankAlert:few", showPiggyBank(2, 700)},
        {"PiggyBankAlert:full", showPiggyBank(3, 6000)},
        {"PiggyBankOpenAlert", showOpenedPig(1, 1400)},
        {"PiggyBankOpenAlert:full", showOpenedPig(3, 6000)},
        {"PiggyBankCollectAlert", showCollecting(1000)},
        {"PiggyBankCollectAlert:full", showCollecting(3990)},
        {"SpecialOfferAlert", showOffer(kIAPProductOffer2)},
        {"SpecialOfferAlert:large", showOffer(kIAPProductOffer7)},
        {"SpecialOfferRewardsAlert", showOfferRewards(kIAPProductOffer1)},
        {"SpecialOfferRewardsAlert:large", showOfferRewards(kIAPProductOffer7)},
        {"JewelStoreAlert", showStore},
        {"JewelStoreAlert:events", showStoreWithEvents},
        {"JewelStoreAlert:all",
         [] {
             JewelStoreAlert* store = showStoreWithEvents();
             store->showMore();
             return store;
         }},
        {"VideoRewardAlert", [] { return VideoRewardAlert::create(50); }},
        {"OutOfMovesAlert:pig",
         [] {
             fillPiggyBank(1, 1400);
             return runOutOfMoves(9);
         }},
        {"OutOfMovesAlert:offer",
         [] {
             startOffer(kIAPProductOffer2);
             return runOutOfMoves(100);
         }},
    };
}
