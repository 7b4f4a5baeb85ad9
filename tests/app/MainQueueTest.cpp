#include "app/mainscreen/MainTaskBase.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/mainscreen/MainTaskFactory.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "race/RaceRound.h"
#include "services/save/AppPurchase.h"
#include "services/save/LivesData.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPTransaction.h"
#include "tests/app/MainStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class MainQueue : public MainStage {
protected:
    // Closes a dialog with the back key, or directly if the key doesn't close it.
    static void close(LMAlertBase* alert) {
        const RefPtr<LMAlertBase> kept(alert);
        InputQueue::key(KeyCode::Back, false);
        play(1);
        if (kept->getParent()) kept->dismiss();
        play(1);
    }

    // Closes all dialogs, and taps the screen when prizes wait for a tap.
    void closeAll(PlainScreen* screen) {
        for (int i = 0; i < 60 && screen->isInputBlocked(); ++i) {
            if (LMAlertBase* alert = screen->findAlert()) close(alert);
            else tap({426, 240});
            play(0.5f);
        }
    }

    // Expects that all buttons and the back key answer.
    static void expectFree(PlainScreen* screen, const std::string& when) {
        EXPECT_FALSE(screen->isInputBlocked()) << when;
        InputQueue::key(KeyCode::Back, false);
        play(0.6f);
        ASSERT_TRUE(screen->findAlert()) << when;   // the question whether to leave the game
        close(screen->findAlert());
        EXPECT_FALSE(screen->findAlert()) << when;
    }

    void fillPiggyBank() {
        user()->getPiggyBankData()->checkOpen();
        user()->getPiggyBankData()->collectJewel(20);
    }

    void winRace() {
        RaceChallenge* race = user()->getRaceChallenge();
        race->checkOpen();
        race->joinNextRace();
        for (int i = 0; i < 40 && race->getRaceRound(); ++i) race->getRaceRound()->levelEnded(false, true);
    }

    static void buy(IAPProductID product) {
        static int orders = 0;
        IAPCallback::purchaseCompleted(IAPTransaction::create("order" + std::to_string(++orders), product));
    }
};

TEST_F(MainQueue, ANewPlayerHasNothingToWaitFor) { expectFree(enter(kSourceStart), "at the start"); }

// A main screen shows its pop-ups and animations one after another, as tasks of a queue. Whatever the state of the
// game, each task must end exactly once, or the queue would stop.
TEST_F(MainQueue, EveryTaskEnds) {
    user()->setUnlockLevel(100);
    openOffer();
    offerVideos();
    fillPiggyBank();
    winRace();
    PlainScreen* screen = enter(kSourceWonLevel);
    closeAll(screen);
    for (int type = 0; type <= kTaskRaceChallengeUnlock; ++type) {
        int ends = 0;
        const RefPtr<MainTaskBase> task(
            MainTaskFactory::newTask(MainTaskType(type), screen, [&](MainTaskBase*) { ++ends; }));
        ASSERT_TRUE(task);
        task->run();
        for (int i = 0; i < 20 && ends == 0; ++i) {
            if (LMAlertBase* alert = screen->findAlert()) close(alert);
            else play(0.5f);
        }
        EXPECT_EQ(ends, 1) << type;
    }
    EXPECT_FALSE(MainTaskFactory::newTask(MainTaskType(27), screen, {}));
    EXPECT_FALSE(MainTaskFactory::checkTaskEnable(MainTaskType(27), screen));
}

TEST_F(MainQueue, DialogsWaitForWhatFlies) {
    user()->setUnlockLevel(100);
    fillPiggyBank();                                // a new piggy bank opens its dialog
    PlainScreen* screen = enter(kSourceWonLevel);
    play(1.6f);
    EXPECT_TRUE(screen->isInputBlocked());
    EXPECT_FALSE(screen->findAlert());
    play(0.5f);
    EXPECT_TRUE(screen->findAlert());
    EXPECT_EQ(screen->getTaskController()->getRunningTask()->getType(), kTaskPiggyBankAlert);
}

// The pause between two dialogs also ends when the device's clock is set back.
TEST_F(MainQueue, GoesOnWhenTheClockIsSetBack) {
    user()->setUnlockLevel(100);
    openOffer();
    offerVideos();
    fillPiggyBank();
    PlainScreen* screen = enter(kSourceWonLevel);
    for (int i = 0; i < 60 && screen->isInputBlocked(); ++i) {
        if (LMAlertBase* alert = screen->findAlert()) close(alert);
        Clock::freeze(Clock::now() - 3600);
        play(0.5f);
    }
    expectFree(screen, "an hour earlier each time");
}

TEST_F(MainQueue, EndsWhateverHappensTogether) {
    for (uint32_t seed = 1; seed <= 12; ++seed) {
        Random::seed(seed);
        const auto maybe = [](const auto& action) { if (Random::between(0, 1)) action(); };
        user()->setUnlockLevel(Random::between(1, 5) == 1 ? 741 : Random::between(1, 200));
        maybe([&] { openOffer(); });
        maybe([&] { offerVideos(); });
        maybe([&] { fillPiggyBank(); });
        maybe([&] { winRace(); });
        maybe([&] { announceVersion("1." + std::to_string(seed + 3) + ".0"); });
        maybe([&] { for (int i = 0; i < 5; ++i) user()->getLivesData()->use(); });
        maybe([&] { buy(kIAPProductFirstJewels); });
        maybe([&] { buy(kIAPProductFirstPack); });

        PlainScreen* screen = enter(MainSource(Random::between(0, 5)));
        maybe([&] {                                 // the player leaves halfway
            play(static_cast<float>(Random::between(0, 30)) / 10);
            screen = enter(kSourceButton);
        });
        maybe([&] { buy(kIAPProductLastJewels); });
        play(0.5f);                                 // the purchase is shown by then
        closeAll(screen);
        expectFree(screen, "seed " + std::to_string(seed));
        Clock::advance(Random::between(0, 5) * kDay);
    }
}
}  // namespace
