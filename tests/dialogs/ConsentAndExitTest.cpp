#include "dialogs/ExitAlert.h"
#include "dialogs/GDPRAlert.h"
#include "engine/render/Texture.h"
#include "services/save/AppInfo.h"
#include "tests/ui/PlayerStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {

class SystemDialogs : public PlayerStage {
protected:
    SystemDialogs() { Texture::setContentScale(2.25f); }
    ~SystemDialogs() override { Texture::setContentScale(1); }

    template <class Alert>
    Alert* show() {
        Alert* alert = Alert::create();
        alert->showInNode(scene);
        play(0.6f);
        return alert;
    }

    // A finger, from the middle of the window, in the units that screens are drawn in.
    void tapAt(float x, float y) {
        const Size window = Director::getWindowSize();
        tap(Vec2(window.width, window.height) / 2.0f + Vec2(x, y) / 3.375f);
        play(0.5f);
    }

    static void pressBack() {
        InputQueue::key(KeyCode::Back, false);
        play(0.5f);
    }
};

TEST_F(SystemDialogs, QuitAsksOnceAndThenWaitsForTheEnd) {
    ExitAlert* alert = show<ExitAlert>();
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
        show<ExitAlert>()->confirmCallback = [this] { note("quit"); };
        leave();
        EXPECT_EQ(scene->getChildrenCount(), 0);
    }
    EXPECT_EQ(takeEvents(), Events{});
}

TEST_F(SystemDialogs, OnlyOkAcceptsTheTerms) {
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "openInAppUrl",
                        [this](const std::string& page) { note(page.substr(page.rfind("/en/"))); });
    GDPRAlert* alert = show<GDPRAlert>();
    tapAt(-390, -160);
    tapAt(390, -160);
    tapAt(1100, 0);
    pressBack();
    EXPECT_EQ(takeEvents(), (Events{"/en/terms", "/en/privacy"}));
    EXPECT_TRUE(alert->isRunning());
    EXPECT_FALSE(DataManager::sharedAppInfo()->isAcceptPrivacyConsent());

    tapAt(0, -440);
    EXPECT_EQ(scene->getChildrenCount(), 0);
    DataManager::reset();                                        // the next start
    EXPECT_TRUE(DataManager::sharedAppInfo()->isAcceptPrivacyConsent());
    EXPECT_NEAR(DataManager::sharedAppInfo()->getAcceptPrivacyDate(), Clock::now(), 5);
}

}  // namespace
