#include "engine/ui/MenuItem.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "race/screen/RaceChallengeAlertBase.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "tests/app/MainStage.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class LivesDialog : public MainStage {
protected:
    // Opens the dialog over a main screen, as the screen's queue of pop-ups does.
    BuyLivesAlert* open() {
        user()->setUnlockLevel(100);
        screen = enter(kSourceStart);
        play(1);
        while (LMAlertBase* other = screen->findAlert()) {
            other->dismiss();
            play(1);
        }
        BuyLivesAlert* lives = BuyLivesAlert::create("BuildMainLayer_AutoPop");
        lives->didDismissCallback = [this](LMAlertBase* gone) {
            if (!dynamic_cast<AlertBase*>(gone)->getIsPushBack()) note("gone");
        };
        lives->showInNode(screen);
        play(1);
        return lives;
    }

    PlainScreen* screen = nullptr;
};

TEST_F(LivesDialog, ReturnsAfterALevelThatWasNotStarted) {
    BuyLivesAlert* lives = open();
    lives->playAction(nullptr);
    play(1.5f);
    ASSERT_TRUE(dynamic_cast<BeginLevelAlert*>(screen->findAlert()));
    InputQueue::key(KeyCode::Back, false);
    play(1.5f);
    EXPECT_EQ(screen->findAlert(), lives);
    EXPECT_EQ(takeEvents(), Events{});
}

// The dialog doesn't return when the race opens instead of a level. Its callback must still be called, as the screen's
// queue waits for that.
TEST_F(LivesDialog, IsOverWhenTheRaceStartsInsteadOfALevel) {
    user()->setUnlockLevel(100);
    user()->getRaceChallenge()->checkOpen();
    BuyLivesAlert* lives = open();
    lives->playAction(nullptr);
    play(1.5f);
    auto* start = dynamic_cast<BeginLevelAlert*>(screen->findAlert());
    ASSERT_TRUE(start);
    MenuItem* button = nullptr;                     // the one with the airship or the motorcycle
    NodeUtil::TraversalNode(start, [&](Node* node) {
        const auto* racer = dynamic_cast<UISpineAnimation*>(node);
        const bool isRacer = racer && (racer->getFileID() == UISpineFileID::AirshipButtonAni ||
                                       racer->getFileID() == UISpineFileID::MotorButtonAni);
        if (isRacer) button = dynamic_cast<MenuItem*>(node->getParent());
    });
    ASSERT_TRUE(button);
    button->onActivate();
    play(1.5f);
    EXPECT_EQ(takeEvents(), Events{"gone"});
    EXPECT_TRUE(dynamic_cast<RaceChallengeAlertBase*>(screen->findAlert()));
}
}  // namespace
