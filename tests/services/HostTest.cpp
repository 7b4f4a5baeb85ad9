#include "services/host/DesktopHost.h"

#include "engine/scene/Scheduler.h"
#include "framework/events/LMEventCenter.h"
#include "framework/platform/LMSystemAlert.h"
#include "services/ads/AdVideoCallback.h"
#include "tests/host/HostCalls.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

using Texts = std::vector<std::string>;

static Texts storeAnswers;

// Stand in for the game's store, which hears how a purchase ended.
extern "C" {
__attribute__((weak)) void Java_IAP_IAPManager_jniPurchaseCompleted(JNIEnv*, jclass, jstring product, jstring order,
                                                                    jboolean) {
    storeAnswers = {"paid", JavaBridge::toText(product), JavaBridge::toText(order)};
}
__attribute__((weak)) void Java_IAP_IAPManager_jniPurchaseFailed(JNIEnv*, jclass, jstring product, jint) {
    storeAnswers = {"refused", JavaBridge::toText(product)};
}
__attribute__((weak)) void Java_IAP_IAPManager_jniPurchasePending(JNIEnv*, jclass) { storeAnswers = {"pending"}; }
}

namespace {
class DesktopHostTest : public SaveTest {
protected:
    static void play(double seconds) {
        for (int i = 0; i < seconds * 10; ++i) Scheduler::step(0.1f);
    }

    Texts buy() {
        storeAnswers.clear();
        JavaBridge::call("IAP/IAPManager", "staticPurchaseProduct", "gems", true);
        EXPECT_EQ(Texts{}, storeAnswers);       // the player has to confirm first
        play(2);
        return storeAnswers;
    }

    DesktopHost host;
};
}  // namespace

// The Java host of a device hears the same ones.
TEST_F(DesktopHostTest, HearsEveryCall) {
    for (const HostCall& call : getHostCalls()) {
        call.run();
        EXPECT_EQ(Texts{call.heard}, host.takeCalls());
    }
}

TEST_F(DesktopHostTest, AVideoIsLoadedPlaysAndPays) {
    Texts events;
    Ref listener;
    for (const char* name : {kAdVideoCallbackEventDidCache, kAdVideoCallbackEventDidShow, kAdVideoCallbackEventCompleted,
                             kAdVideoCallbackEventDidDismiss}) {
        LMEventCenter::sharedInstance()->addListener(name, &listener, [&](LMEvent* event) {
            events.push_back(event->getName());
        });
    }
    AdManager::prepareAdVideo();
    EXPECT_FALSE(AdManager::showAdVideo(true));
    play(1.5);
    EXPECT_TRUE(AdManager::isAdVideoCached(true));

    EXPECT_TRUE(AdManager::showAdVideo(true));
    play(1);
    EXPECT_EQ((Texts{kAdVideoCallbackEventDidCache, kAdVideoCallbackEventDidShow}), events);
    play(1.5);
    EXPECT_EQ((Texts{kAdVideoCallbackEventDidCache, kAdVideoCallbackEventDidShow, kAdVideoCallbackEventCompleted,
                     kAdVideoCallbackEventDidDismiss}), events);
    LMEventCenter::sharedInstance()->removeListener(&listener);
}

TEST_F(DesktopHostTest, AnAlertIsAnswered) {
    bool agreed = false;
    auto* alert = LMSystemAlert::create("Title", "Text");
    alert->addButton("no", nullptr);
    alert->addButton("yes", [&](LMSystemAlert*, LMSystemAlertButton*) { agreed = true; });
    host.settings.alertButton = 1;
    alert->show();
    play(0.1);
    EXPECT_TRUE(agreed);
    EXPECT_EQ(Texts{"Host: Title: Text [no, yes]"}, log);
}

TEST_F(DesktopHostTest, RemoteConfigurationComesFromAFile) {
    host.settings.remoteConfig =
        folder.write("remote.json", R"({"rate_start_level": 7, "latest_client_version": "2.0"})");
    FirebaseConfig::updateConfig();
    EXPECT_EQ("", FirebaseConfig::getLatestVersionStr());
    play(1);
    EXPECT_EQ(7, FirebaseConfig::getUserRateStartLevel());
    EXPECT_EQ("2.0", FirebaseConfig::getLatestVersionStr());
}

TEST_F(DesktopHostTest, PurchasesEndAsTold) {
    const Texts paid = buy();
    ASSERT_EQ(3u, paid.size());
    EXPECT_EQ("gems", paid[1]);
    EXPECT_NE(paid[2], buy().at(2));            // each order has a number of its own

    host.settings.purchases = DesktopHost::Purchases::Refused;
    EXPECT_EQ((Texts{"refused", "gems"}), buy());
    host.settings.purchases = DesktopHost::Purchases::Pending;
    EXPECT_EQ(Texts{"pending"}, buy());
}
