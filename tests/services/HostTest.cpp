#include "desktop/host/DesktopHost.h"

#include "engine/platform/DeviceInfo.h"
#include "engine/scene/Scheduler.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/date/LMDate.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/platform/LMSystemAlert.h"
#include "services/ads/AdVideoCallback.h"
#include "services/config/GameConstants.h"
#include "services/save/UserData.h"
#include "store/iap/IAPCallback.h"
#include "tests/framework/Device.h"
#include "tests/host/HostCalls.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

using Texts = std::vector<std::string>;

namespace {
class DesktopHostTest : public SaveTest {
protected:
    DesktopHostTest() { fillCatalogue(); }
    ~DesktopHostTest() override {
        LMEventCenter::sharedInstance()->removeListener(&listener);
        IAPManager::reset();
    }

    // Writes the names of these events down as they are posted.
    void listen(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            LMEventCenter::sharedInstance()->addListener(name, &listener, [this](LMEvent* event) {
                events.push_back(event->getName());
            });
        }
    }

    static void play(double seconds) {
        for (int i = 0; i < seconds * 10; ++i) Scheduler::step(0.1f);
    }

    DesktopHost host;
    Ref listener;
    Texts events;
};
}  // namespace

// `JavaHostTest.cpp` checks the same calls with a real Java machine.
TEST_F(DesktopHostTest, HearsEveryCall) {
    for (const HostCall& call : getHostCalls()) {
        call.run();
        EXPECT_EQ(Texts{call.heard}, host.takeCalls());
    }
}

TEST_F(DesktopHostTest, AVideoIsLoadedPlaysAndPays) {
    listen({kAdVideoCallbackEventDidCache, kAdVideoCallbackEventDidShow, kAdVideoCallbackEventCompleted,
            kAdVideoCallbackEventDidDismiss});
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
}

TEST_F(DesktopHostTest, TellsWhatEveryPhoneTells) {
    LMDateOnline::updateServerTime(5);
    FirebaseConfig::updateConfig();
    runFramesUntil([] { return !LMDateOnline::isUpdating(); });
    play(1);
    EXPECT_EQ(LMDateOnline::serverDate()->getSecondsSince1970(), Clock::now());
    user()->setUnlockLevel(kGameTotalLevelNum + 1);
    user()->getTreasureChallenge()->checkOpen();
    EXPECT_GT(user()->getTreasureChallenge()->getLeftTime(), 7 * kDay);

    const struct {
        const char* locale;
        LMLanguageType language;
    } places[] = {{"zh_TW.UTF-8", LMLanguageType::TraditionalChinese}, {"zh_CN.UTF-8", LMLanguageType::SimpleChinese}};
    for (const auto& [locale, language] : places) {
        setenv("LANG", locale, 1);
        EXPECT_EQ(LMLanguageManager::getLanguageFromEngineLanguage(DeviceInfo::getLanguage()), language) << locale;
    }
    unsetenv("LANG");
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
    listen({kIAPCallbackEventPurchaseCompleted, kIAPCallbackEventPurchaseFailed, kIAPCallbackEventPurchaseDeferred});
    using enum DesktopHost::Purchases;
    for (auto end : {Succeed, Succeed, Refused, Pending}) {
        host.settings.purchases = end;
        IAPManager::sharedInstance()->purchaseProduct(IAPManager::sharedInstance()->getProduct("gems"), nullptr);
        play(2);
    }
    EXPECT_EQ((Texts{kIAPCallbackEventPurchaseCompleted, kIAPCallbackEventPurchaseCompleted,
                     kIAPCallbackEventPurchaseFailed, kIAPCallbackEventPurchaseDeferred}), events);
}
