#include "dialogs/ExitAlert.h"
#include "dialogs/GDPRAlert.h"
#include "services/save/AppInfo.h"
#include "tests/dialogs/SystemDialogs.h"

using namespace engine;
using namespace lumaro2d;

namespace {

TEST_F(SystemDialogs, QuitAsksOnceAndThenWaitsForTheEnd) {
    ExitAlert* alert = show(ExitAlert::create());
    alert->confirmCallback = [this] { note("quit"); };
    for (int i = 0; i < 2; ++i) tapAt(-366, -480);
    tapAt(366, -480);
    tapAt(1100, 0);
    pressBack();
    EXPECT_EQ(takeEvents(), Events{"quit"});
    EXPECT_TRUE(alert->isRunning());
}

TEST_F(SystemDialogs, ContinueLeavesTheGameAlone) {
    const std::function<void()> kWays[] = {[this] { tapAt(366, -480); }, [this] { tapAt(688, 415); },
                                           [this] { tapAt(1100, 0); }, pressBack};
    for (const auto& leave : kWays) {
        show(ExitAlert::create())->confirmCallback = [this] { note("quit"); };
        leave();
        EXPECT_EQ(scene->getChildrenCount(), 0);
    }
    EXPECT_EQ(takeEvents(), Events{});
}

TEST_F(SystemDialogs, OnlyOkAcceptsTheTerms) {
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "openInAppUrl",
                        [this](const std::string& page) { note(page.substr(page.rfind("/en/"))); });
    GDPRAlert* alert = show(GDPRAlert::create());
    tapAt(-390, -95);
    tapAt(390, -95);
    tapAt(1100, 0);
    pressBack();
    EXPECT_EQ(takeEvents(), (Events{"/en/terms", "/en/privacy"}));
    EXPECT_TRUE(alert->isRunning());
    EXPECT_FALSE(DataManager::sharedAppInfo()->isAcceptPrivacyConsent());

    tapAt(0, -375);
    EXPECT_EQ(scene->getChildrenCount(), 0);
    DataManager::reset();                                        // the next start
    EXPECT_TRUE(DataManager::sharedAppInfo()->isAcceptPrivacyConsent());
    EXPECT_NEAR(DataManager::sharedAppInfo()->getAcceptPrivacyDate(), Clock::now(), 5);
}

}  // namespace
