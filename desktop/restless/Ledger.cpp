#include "desktop/restless/Ledger.h"

#include <algorithm>
#include <sstream>

#include "desktop/fingers/Fingers.h"
#include "events/treasure/screen/TCBoxRewardLayer.h"
#include "framework/values/LMDictionary.h"
#include "race/screen/RaceRewardLayer.h"
#include "services/config/GameConstants.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProductCfg.h"

static std::string describe(int kind, int before, int after) {
    return Holdings::getName(kind) + " from " + std::to_string(before) + " to " + std::to_string(after);
}

// Orders

bool Ledger::isWaiting(const Diary::Order& order) const {
    const auto* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
    return pending && pending->at(order.id) && !DataManager::currentUser()->isOrderCredited(order.id);
}

Holdings Ledger::addOrders(Holdings holdings) {
    for (Diary::Order& order : diary.orders) {
        if (!order.id[0] || isWaiting(order)) {
            if (order.isDelivered) complain("order " + std::string(order.id) + " will be delivered again");
            continue;
        }
        if (std::exchange(order.isDelivered, true)) continue;
        const IAPProductCfg* product = IAPManager::sharedInstance()->getProductCfg(order.product);
        if (!product || product->isPiggyBank()) continue;       // that gives what it holds
        for (const Reward* reward : product->getRewards()) {
            const int kind = Holdings::getKind(*reward);
            if (kind >= 0) holdings[kind] += reward->getNum();
        }
    }
    return holdings;
}

// From run to run

// Only time and the life of a level that was left give lives meanwhile.
static bool hasRefilled(int before, int after, int maximum) { return after > before && after <= maximum; }

void Ledger::compareWithLastRun() {
    DataManager::currentUser()->getLivesData()->updateLives();
    DataManager::currentUser()->getScrewBatteryData()->updateBattery();
    const Holdings now = Holdings::read();
    const Holdings expected = addOrders(diary.holdings);
    if (diary.isKnown) {
        const UserData* user = DataManager::currentUser();
        for (int kind = 0; kind < Holdings::KindCount; ++kind) {
            const int before = expected[kind], after = now[kind];
            if (before == after || diary.wasKilledInFrame) continue;
            if (diary.wasClockSet && (kind == Holdings::Lives || kind == Holdings::Battery)) continue;
            const int fullLives = user->getLivesData()->getMaxNum(), fullBattery = user->getScrewBatteryData()->getMaxNum();
            if (kind == Holdings::Lives && hasRefilled(before, after, fullLives)) continue;
            if (kind == Holdings::Battery && hasRefilled(before, after, fullBattery)) continue;
            complain("the next start changed " + describe(kind, before, after));
        }
        const int jewels = now[Holdings::Jewels];
        if (diary.wasKilledInFrame && jewels != expected[Holdings::Jewels] &&
            jewels != diary.holdings[Holdings::Jewels] + diary.jewelsReported) {
            complain("a killed frame left " + describe(Holdings::Jewels, expected[Holdings::Jewels], jewels));
        }
    }
    accept();
}

void Ledger::accept() {
    addOrders({});                                  // what was delivered meanwhile is among it
    diary.holdings = Holdings::read();
    diary.isKnown = true;
    diary.jewelsReported = 0;
    diary.wasKilledInFrame = false;
    diary.wasClockSet = false;
}

// From frame to frame

void Ledger::hear(const std::string& hostCall) {
    std::istringstream words(hostCall);
    std::string name;
    words >> name;
    if (name == "paid") {
        std::string product, order;
        words >> product >> order;
        diary.addOrder(product, order);
    } else if (name == "watched") {
        ++watchedVideos;
    } else if (name.ends_with(".videoAdCompleted")) {
        if (--watchedVideos < 0) complain("a video paid twice, or without being watched");
    } else if (name.ends_with(".diamondChanged")) {
        std::string isConsumed;
        int spentOn = 0, gainedFrom = 0, jewels = 0;
        words >> isConsumed >> spentOn >> gainedFrom >> jewels;
        diary.jewelsReported += isConsumed == "true" ? -jewels : jewels;
    }
}

// Analytics hear nothing of the jewels in boxes of the treasure challenge and prizes of the race, also when one opens while
// the player leaves, nor of those that refill the battery.
static bool isKnown(int unreported, const Holdings& before, const Holdings& now) {
    if (unreported < 0) return unreported == -kScrewRefillBatteryPrice && now[Holdings::Battery] > before[Holdings::Battery];
    return unreported == 0 || !Fingers::getScene() || Fingers::find<TCBoxRewardLayer>()
        || Fingers::find<RaceRewardLayer>();
}

void Ledger::check() {
    if (!diary.isKnown) return;
    const Holdings now = Holdings::read(), before = diary.holdings;
    const Holdings paid = addOrders(before);
    for (int kind = 0; kind < Holdings::KindCount; ++kind) {
        if (now[kind] < paid[kind] && paid[kind] > before[kind]) {
            complain("a purchase gave " + describe(kind, before[kind], now[kind]) + ", not " + std::to_string(paid[kind]));
        }
        if (now[kind] < 0) complain("there are less than no " + Holdings::getName(kind));
    }
    const int unreported = now[Holdings::Jewels] - before[Holdings::Jewels] - diary.jewelsReported;
    if (!isKnown(unreported, before, now)) {
        complain("unreported: " + describe(Holdings::Jewels, before[Holdings::Jewels], now[Holdings::Jewels]) + ", not "
                 + std::to_string(diary.jewelsReported));
    }
    diary.holdings = now;
    diary.jewelsReported = 0;
}
