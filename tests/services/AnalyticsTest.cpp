#include "services/analytics/TAManager.h"

#include <gtest/gtest.h>

#include "desktop/host/DesktopHost.h"
#include "engine/base/AutoreleasePool.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAEventPay.h"
#include "services/save/ABTestData.h"
#include "tests/host/HostCalls.h"

using namespace engine;

using Texts = std::vector<std::string>;

// What each event does send is listed in `getHostCalls`; `HostTest.cpp` and `JavaHostTest.cpp` check it.
TEST(Analytics, NothingIsSentWithoutAnEvent) {
    DesktopHost host;
    TAManager::levelEnd(nullptr, 0, 0);
    TAManager::pay(nullptr);
    TAManager::videoAdCompleted(nullptr);
    TAManager::diamondChanged(nullptr);
    TAManager::roomCompleted(nullptr);
    TAManager::raceBegin(nullptr);
    TAManager::raceEnd(nullptr);
    TAManager::levelEnd(makeLevelEvent(kTALevelNone), 0, 0);
    TAManager::abTestStart(kABTestDefault);
    TAManager::abTestStart(kABTestNone);
    TAManager::setUserPropertyInt("", 1);
    EXPECT_EQ(Texts{}, host.takeCalls());
    AutoreleasePool::drain();
}

TEST(Analytics, APurchaseKnowsItsProduct) {
    const auto cfg = RefPtr<IAPProductCfg>::adopt(new IAPProductCfg(makeProduct(IAPProductID(300), "lives")));
    auto* product = IAPProduct::create(cfg);
    EXPECT_TRUE(TAEventPay::create(product, kTAPayUnknown)->isSameProduct(product));
    EXPECT_FALSE(makePayEvent()->isSameProduct(product));
    EXPECT_FALSE(makePayEvent()->isSameProduct(nullptr));
    AutoreleasePool::drain();
}
