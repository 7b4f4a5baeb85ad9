#include "desktop/restless/Ledger.h"

#include <algorithm>
#include <filesystem>
#include <sstream>
#include <utility>

#include "desktop/fingers/Fingers.h"
#include "desktop/restless/Counters.h"
#include "desktop/restless/VideoPromise.h"
#include "engine/platform/Files.h"
#include "events/treasure/screen/TCBoxRewardLayer.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "race/screen/RaceRewardLayer.h"
#include "services/config/GameConstants.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/LivesData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProductCfg.h"

using namespace lumaro2d;

static std::string describe(int kind, int before, int after) {
    return Holdings::getName(kind) + " from " + std::to_string(before) + " to " + std::to_string(after);
}

static std::string describeChanges(const Holdings& before, const Holdings& after) {
    std::string changes;
    for (int kind = 0; kind < Holdings::KindCount; ++kind) {
        if (after[kind] != before[kind]) changes += " " + describe(kind, before[kind], after[kind]) + ",";
    }
    return changes;
}

// Orders

bool Ledger::isWaiting(const Diary::Order& order) const {
    const auto* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
    return pending && pending->at(order.id) && !DataManager::currentUser()->isOrderCredited(order.id);
}

Holdings Ledger::addOrders(Holdings holdings) {
    for (Diary::Order& order : diary.orders) {
        if (!order.id[0] || isWaiting(order)) {
            if (order.isDelivered) reportTrouble("order " + std::string(order.id) + " will be delivered again");
            continue;
        }
        if (std::exchange(order.isDelivered, true)) continue;
        const IAPProductCfg* product = IAPManager::sharedInstance()->getProductCfg(order.product);
        if (!product || product->isPiggyBank()) continue;       // the bank pays what it holds, not its product's rewards
        for (const Reward* reward : product->getRewards()) {
            const int kind = Holdings::getKind(*reward);
            if (kind >= 0) holdings[kind] += reward->getNum();
        }
    }
    return holdings;
}

// Checks at the start of a run

// Between two runs lives and battery may grow, but only until they are full.
static bool hasRefilled(int before, int after, int maximum) { return after > before && after <= maximum; }

// Gives a file that can't be read. There must be none: the game replaces each file as a whole.
static std::string findBrokenFile() {
    for (const auto& file : std::filesystem::directory_iterator(engine::Files::getWritableFolder())) {
        const std::string path = file.path();
        if (!path.ends_with(".bin") || path == FileConfig::getUserNameFilePath()) continue;
        bool isObject = false, isArray = false;
        LMKeyedArchiver::unarchiveDictionaryWithFile(path, kGameEncryptKey, &isObject);
        LMKeyedArchiver::unarchiveArrayWithFile(path, kGameEncryptKey, &isArray);
        if (!isObject && !isArray) return path;
    }
    return {};
}

// Whether the game was killed in a frame with a purchase and only half of the purchase was saved: the price is paid and
// the goods are missing, or the reverse. `before` and `latest` are what the player owned before that frame and when the
// game was killed. Lives and battery don't count, since they also refill with time.
static bool isHalfOfExchange(const Holdings& before, const Holdings& latest, const Holdings& now) {
    bool hasPaid = false, hasNotPaid = false, hasGained = false, hasNotGained = false;
    for (int kind = 0; kind < Holdings::KindCount; ++kind) {
        if (kind == Holdings::Lives || kind == Holdings::Battery) continue;
        if (latest[kind] < before[kind]) (now[kind] < before[kind] ? hasPaid : hasNotPaid) = true;
        if (latest[kind] > before[kind]) (now[kind] > before[kind] ? hasGained : hasNotGained) = true;
    }
    return (hasPaid && hasNotGained) || (hasGained && hasNotPaid);
}

void Ledger::compareWithLastRun() {
    const std::string broken = findBrokenFile();
    if (!broken.empty()) reportTrouble("The last run left broken " + broken);
    DataManager::currentUser()->getLivesData()->updateLives();
    DataManager::currentUser()->getScrewBatteryData()->updateBattery();
    const Holdings now = Holdings::read();
    const Holdings expected = addOrders(diary.holdings);
    const UserData* user = DataManager::currentUser();
    const int fullLives = user->getLivesData()->getMaxNum(), fullBattery = user->getScrewBatteryData()->getMaxNum();
    for (int kind = 0; kind < Holdings::KindCount && diary.isKnown; ++kind) {
        const int before = expected[kind], after = now[kind];
        const int latest = diary.wasKilledInFrame ? diary.atDeath[kind] : before;       // the last frame may have been saved
        if (after >= std::min(before, latest) && after <= std::max(before, latest)) continue;
        if (diary.wasClockSet && (kind == Holdings::Lives || kind == Holdings::Battery)) continue;
        if (kind == Holdings::Lives && hasRefilled(before, after, fullLives)) continue;
        // A level that was left before the first move gives its life back. `Holdings` count that life only while lives
        // aren't full.
        if (kind == Holdings::Lives && after == fullLives && user->getLivesData()->canLivesReturn()) continue;
        if (kind == Holdings::Battery && hasRefilled(before, after, fullBattery)) continue;
        // A treasure challenge that had just begun may be unsaved, and begins again.
        if ((kind == Holdings::Keys || kind == Holdings::Medals) && before == 0) continue;
        reportTrouble("the next start changed " + describe(kind, before, after) + ", or " + std::to_string(latest));
    }
    if (diary.isKnown && diary.wasKilledInFrame && expected == diary.holdings
        && isHalfOfExchange(expected, diary.atDeath, now)) {
        reportTrouble("the next start kept only a part of what happened:" + describeChanges(expected, diary.atDeath)
                      + "; left:" + describeChanges(expected, now));
    }
    acceptHoldings();
}

void Ledger::acceptHoldings() {
    addOrders({});                                  // marks orders as delivered: the records have their rewards
    diary.holdings = Holdings::read();
    diary.isKnown = true;
    diary.jewelsReported = 0;
    diary.wasKilledInFrame = false;
    diary.wasClockSet = false;
}

// Checks after each frame

void Ledger::onHostCall(const std::string& hostCall) {
    std::istringstream words(hostCall);
    std::string name;
    words >> name;
    if (name == "paid") {
        std::string product, order;
        words >> product >> order;
        diary.addOrder(product, order);
    } else if (name.ends_with(".staticShowAdVideo")) {
        promise = VideoPromise::find();
        videoStart = diary.played;
        diary.logAction("a video for " + std::string(promise ? promise->dialog : "something else"));
    } else if (name == "watched") {
        diary.logAction("the video was watched");
        ++watchedVideos;
        beforePromise = Holdings::read();
        promiseEnd = promise ? diary.played + promise->seconds : 0;
    } else if (name.ends_with(".videoAdCompleted")) {
        int scene = 0;
        words >> scene;
        if (--watchedVideos < 0) reportTrouble("a video paid twice, or without being watched");
        if (promise && promise->scene != scene) {
            reportTrouble(promise->dialog + (" had its video paid by " + std::to_string(scene)));
        }
    } else if (name.ends_with(".diamondChanged")) {
        std::string isConsumed;
        int spentOn = 0, gainedFrom = 0, jewels = 0;
        words >> isConsumed >> spentOn >> gainedFrom >> jewels;
        diary.jewelsReported += isConsumed == "true" ? -jewels : jewels;
    }
}

// Whether it is right that analytics heard nothing of these gained or spent jewels. The game doesn't report jewels from
// boxes of the treasure challenge and from prizes of the race, also while the player leaves those screens, and jewels
// that refill the battery.
static bool isKnown(int unreported, const Holdings& before, const Holdings& now) {
    if (unreported < 0) return unreported == -kScrewRefillBatteryPrice && now[Holdings::Battery] > before[Holdings::Battery];
    return unreported == 0 || !Fingers::getScene() || Fingers::find<TCBoxRewardLayer>()
        || Fingers::find<RaceRewardLayer>();
}

bool Ledger::expectsVideo() const { return diary.played < videoStart + 5; }

void Ledger::checkVideo(const Holdings& now) {
    if (promiseEnd == 0) return;
    if (promise->isKept(beforePromise, now)) promiseEnd = 0;
    else if (diary.played > promiseEnd) {
        reportTrouble("a video didn't pay what was promised by " + std::string(promise->dialog) + ", but:"
                      + describeChanges(beforePromise, now));
    }
}

// Numbers may roll and rewards fly for some seconds after a change.
void Ledger::checkCounters(const Holdings& now) {
    constexpr double kRest = 6, kPause = 3;
    if (now != diary.holdings) nextCheckTime = diary.played + kRest;
    if (diary.played < nextCheckTime) return;
    nextCheckTime = diary.played + kPause;
    const std::string wrong = Counters::findWrong(), before = std::exchange(suspicion, wrong);
    if (!wrong.empty() && wrong == before) reportTrouble(wrong);
}

void Ledger::check() {
    if (!diary.isKnown) return;
    const Holdings now = Holdings::read(), before = diary.holdings;
    const Holdings paid = addOrders(before);
    for (int kind = 0; kind < Holdings::KindCount; ++kind) {
        if (now[kind] < paid[kind] && paid[kind] > before[kind]) {
            reportTrouble("a purchase gave " + describe(kind, before[kind], now[kind]) + ", not "
                          + std::to_string(paid[kind]));
        }
        beforePromise[kind] += paid[kind] - before[kind];
        if (now[kind] < 0) reportTrouble("there are less than no " + Holdings::getName(kind));
    }
    const int fromPiggy = before[Holdings::PiggyJewels] - now[Holdings::PiggyJewels];
    if (fromPiggy > 0) {
        const int gained = now[Holdings::Jewels] - before[Holdings::Jewels];
        if (gained < fromPiggy) {
            reportTrouble("the piggy bank held " + std::to_string(fromPiggy) + ", but gave " + std::to_string(gained));
        }
        beforePromise[Holdings::Jewels] += fromPiggy;      // these aren't from the video that may pay in the same frame
    }
    const int unreported = now[Holdings::Jewels] - before[Holdings::Jewels] - diary.jewelsReported;
    if (!isKnown(unreported, before, now)) {
        reportTrouble("unreported: " + describe(Holdings::Jewels, before[Holdings::Jewels], now[Holdings::Jewels])
                      + ", not " + std::to_string(diary.jewelsReported));
    }
    checkVideo(now);
    checkCounters(now);
    diary.holdings = now;
    diary.jewelsReported = 0;
}
