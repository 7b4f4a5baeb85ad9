#include "services/analytics/android/TAManager_Android.h"

#include "engine/platform/JavaBridge.h"
#include "framework/platform/LMDeviceHelper.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAEventPay.h"
#include "services/analytics/TAEventRace.h"
#include "services/analytics/TAEventRoom.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/save/ABTestData.h"

using namespace engine;
using namespace lumaro2d;

template <class... Args>
static void send(const char* method, const Args&... args) {
    JavaBridge::call("Analysis/ThinkingAnalytics/TAManager", method, args...);
}

void TAManager_Android::appLaunch(bool firstLaunch, LMLanguageType language, int unlockLevel, int jewels) {
    send("appLaunch", firstLaunch, int(language), unlockLevel, jewels);
}

void TAManager_Android::levelEnd(TAEventLevel* event, int jewels, int unlockLevel) {
    if (!event) return;
    const auto sendPlay = [=](const char* method, auto... first) {
        send(method, first..., event->getLevelID(), event->getPlayOnNum(), int(event->getPlayOnFree()),
             event->getPlayOnDisplay(), event->getPlayOnFreeDisplay(), event->getUsedDiamonds(),
             int(event->getEndStatus()), event->getShuffle(), jewels, unlockLevel);
    };
    if (event->getLevelType() == kTALevelMain) sendPlay("levelEnd", int(kTALevelMain));
    if (event->getLevelType() == kTALevelTreasure) sendPlay("tcLevelEnd", event->getTCJoinNum(), event->getTCRound());
}

void TAManager_Android::pay(TAEventPay* event) {
    if (!event) return;
    const int quantity = event->getQuantity();
    send("pay", event->getProductID(), event->isFirstPurchase(), event->getPrice() * float(quantity),
         event->getUnlockLevel(), int(event->getLevelType()), event->getLevelID(), int(event->getPayScene()),
         event->getDiamondsBefore(), event->getRewardDiamonds() * quantity);
}

void TAManager_Android::videoAdCompleted(TAEventVideoAd* event) {
    if (!event) return;
    send("videoAdCompleted", int(event->getVideoScene()), event->getTodayCompleted(), int(event->getLevelType()));
}

void TAManager_Android::diamondChanged(TAEventDiamonds* event) {
    if (!event) return;
    send("diamondChanged", event->getIsConsumed(), int(event->getConsumeScene()), int(event->getBonusScene()),
         event->getDiamonds());
}

void TAManager_Android::roomCompleted(TAEventRoom* event) {
    if (event) send("roomCompleted", int(event->getBuildingType()), event->getBuildingID(), event->getRoomID());
}

void TAManager_Android::raceBegin(TAEventRace* event) {
    if (event) send("raceBegin", int(event->getRaceType()), int(event->getRaceStatus()), event->getRoundID());
}

void TAManager_Android::raceEnd(TAEventRace* event) {
    if (!event) return;
    send("raceEnd", int(event->getRaceType()), int(event->getRaceStatus()), event->getRoundID(), event->getRanking());
}

void TAManager_Android::abTestStart(ABTestTag tag) {
    if (tag != kABTestDefault && tag != kABTestNone) send("abTestStart", int(tag));
}

void TAManager_Android::setUserPropertyInt(const std::string& key, int value) {
    if (!key.empty()) send("setUserPropertyInt", key, value);
}

extern "C" JNIEXPORT jint JNICALL Java_Analysis_ThinkingAnalytics_TAConstant_jniGetChannel(JNIEnv*, jclass) {
    return LMDeviceHelper::getMarket();
}
