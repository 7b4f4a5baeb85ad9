#include "desktop/screens/ScreenList.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/BuyPropAlert.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/dialogs/BuyScrewBatteryAlert.h"
#include "store/iap/IAPManager.h"

using namespace engine;

namespace {
// After so many levels.
template <class Alert, class Record>
Alert* showUsed(Record* record, int levels, const char* source) {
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
}  // namespace

std::vector<ScreenEntry> getStoreScreens() {
    return {
        {"BuyLivesAlert", [] { return showLives(3); }},
        {"BuyLivesAlert:full", [] { return showLives(0); }},
        {"BuyLivesAlert:unlimited", [] {
             DataManager::currentUser()->getLivesData()->rewardUnlimited(4000, true);
             return BuyLivesAlert::create("BuildMainLayer");
         }},
        {"BuyScrewBatteryAlert", [] {
             return showUsed<BuyScrewBatteryAlert>(DataManager::currentUser()->getScrewBatteryData(), 6, "CatClimberLayer");
         }},
        {"BuyPropAlert", [] { return BuyPropAlert::create(kBoostHammer, false, 1); }},
        {"BuyPropAlert:hard", [] { return BuyPropAlert::create(kBoostRainbowCandy, false, 2); }},
        {"BuyPropAlert:new", [] { return BuyPropAlert::create(kBoostGlove, true, 1); }},
        {"BuyResultAlert", showResult(true, 202)},
        {"BuyResultAlert:jewels", showResult(true, 103)},
        {"BuyResultAlert:unlimited", showResult(true, 300)},
        {"BuyResultAlert:failed", showResult(false, 401)},
    };
}
