#include <cstdlib>

#include <GLES2/gl2.h>

#include "engine/base/Random.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/text/TextInterface.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLanguageManager.h"
#include "level/model/data/GameData.h"
#include "services/ads/AdManager.h"
#include "services/save/DataManager.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProductCfg.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"
#include "tests/game/Screens.h"
#include "ui/labels/LanguageChange.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/TopInfoNode.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class ScreensTest : public GameTest {
protected:
    static constexpr int kDialogTag = 1000;
    static constexpr size_t kHeapTolerance = 500;   // bytes, for lists that grow

    static void fadeTo(Scene* scene, double seconds = 1) {
        Director::setScene(FadeTransition::create(0.5f, scene));
        wait(seconds);
    }

    static TestDialog* openDialog() {
        auto* dialog = TestDialog::create();
        dialog->showInNode(TestRoom::getCurrent());
        wait(1);
        return dialog;
    }

    // All visible texts, in the order of the tree.
    static std::string read(Node* node) {
        std::string texts;
        NodeUtil::TraversalNode(node, [&](Node* part) {
            const auto* text = dynamic_cast<TextInterface*>(part);
            if (text && part->isVisibleInTree()) texts += (texts.empty() ? "" : " | ") + text->getString();
        });
        return texts;
    }

    static void chooseLanguage(LMLanguageType language) {
        LMLanguageManager::sharedInstance()->setCurrentGameLanguage(language);
        LMEventCenter::sharedInstance()->postEvent(kNotificationChangeLanguage);
        wait(0.1);
    }

    static int countTextures() {
        int count = 0;
        for (int name = 1; name < 1000; ++name) count += glIsTexture(name);
        return count;
    }

    void visitRoomAndDialog() {
        fadeTo(TestRoom::createScene());
        openDialog()->dismiss();
        wait(1);
        fadeTo(Scene::create());
        host->takeCalls();
    }
};
}  // namespace

TEST_F(ScreensTest, ARewardArrivesWhereverThePlayerHasGone) {
    play([&] {
        start();
        fadeTo(TestRoom::createScene());
        const auto readJewels = [] { return read(TestRoom::getCurrent()->bar->getJewelItem()); };

        TestRoom::getCurrent()->flyJewels(50);
        wait(0.3);
        EXPECT_EQ(readJewels(), "0");
        EXPECT_EQ(Player::jewels(), 50);

        // The reward is still flying when the next room fades in.
        fadeTo(TestRoom::createScene());
        EXPECT_EQ(readJewels(), "50");
        TestRoom::getCurrent()->flyJewels(7);
        wait(0.5);
        EXPECT_EQ(readJewels(), "50");
        wait(0.7);
        EXPECT_EQ(readJewels(), "57");
    });
}

TEST_F(ScreensTest, FollowTheLanguageOverScenes) {
    play([&] {
        start();
        fadeTo(TestRoom::createScene());
        TestDialog* dialog = openDialog();
        EXPECT_EQ(read(dialog), "Clock | 0 | 0 | 5 | Full");

        // One dialog is open, one waits behind it.
        const RefPtr<TestDialog> next(TestDialog::create());
        dialog->pushAlert(next);
        wait(1);
        chooseLanguage(LMLanguageType::German);
        EXPECT_EQ(read(next), "Uhr | 0 | 0 | 5 | Voll");
        next->popAlert();
        wait(1);
        EXPECT_EQ(read(dialog), "Uhr | 0 | 0 | 5 | Voll");

        // The language changes while one scene fades into the other.
        fadeTo(TestRoom::createScene(), 0.2);
        chooseLanguage(LMLanguageType::French);
        wait(1);
        EXPECT_EQ(read(TestRoom::getCurrent()), "Horloge | 0 | 0 | 5 | Plein");
    });
}

TEST_F(ScreensTest, CloseEachOtherWhenThePurchaseIsThere) {
    play([&] {
        start();
        waitForServices();
        fadeTo(TestRoom::createScene());
        const auto closeAll = [](LMEvent*) {
            while (auto* open = dynamic_cast<LMAlertBase*>(TestRoom::getCurrent()->getChildByTag(kDialogTag))) {
                open->dismiss(LMAlertBase::Animation::None);
            }
        };
        auto* events = LMEventCenter::sharedInstance();
        for (int i = 0; i < 3; ++i) {
            TestDialog* dialog = openDialog();
            events->addListener(kIAPCallbackEventPurchaseCompleted, dialog, closeAll);
            dialog->didDismissCallback = [=](LMAlertBase* gone) { events->removeListener(gone); };
        }
        Player::buy(kIAPProductFirstJewels);
        EXPECT_EQ(TestDialog::alive, 0);
        EXPECT_EQ(Player::runMainScreenStartup(), 1);
    });
}

// Taps, back keys, dialogs, rewards, videos, purchases, languages and changes of scene, in any order and at any moment.
TEST_F(ScreensTest, SurviveEverythingAtOnce) {
    const auto open = [] { return dynamic_cast<TestDialog*>(TestRoom::getCurrent()->getChildByTag(kDialogTag)); };
    const auto any = [] { return LMAlertBase::Animation(Random::between(0, 4)); };
    const std::vector<std::function<void()>> events = {
        [&] { TestDialog::create()->showInNode(TestRoom::getCurrent(), any()); },
        [&] { if (open()) open()->pushAlert(TestDialog::create(), any(), any()); },
        [&] { if (open()) open()->popAlert(any(), any()); },
        [&] { if (open()) open()->dismiss(any()); },
        [] { Director::setScene(TestRoom::createScene()); },
        [] { Director::setScene(FadeTransition::create(0.5f, TestRoom::createScene())); },
        [] { TestRoom::getCurrent()->flyJewels(Random::between(1, 1000)); },
        [] { TestRoom::getCurrent()->bar->hide(true); },
        [] { TestRoom::getCurrent()->bar->show(); },
        [] { chooseLanguage(LMLanguageType(Random::between(1, 7))); },
        [] { if (!AdManager::showAdVideo(true)) AdManager::prepareAdVideo(); },
        [] { Player::buy(kIAPProductFirstJewels); },
        [] { if (GameData* play = Player::startLevel(Random::between(1, 700))) Player::leave(play); },
        [] { DataManager::saveDataManager(); },
        [] {
            InputQueue::key(KeyCode::Back, true);
            InputQueue::key(KeyCode::Back, false);
        },
        [] {
            const Vec2 point(Random::between(0, 853), Random::between(0, 480));
            InputQueue::touch(InputQueue::Phase::Began, 0, point);
            InputQueue::touch(InputQueue::Phase::Ended, 0, point);
        },
    };
    play([&] {
        start();
        waitForServices();
        fadeTo(TestRoom::createScene());
        for (int i = 0; i < 500; ++i) {
            if (TestRoom::getCurrent()) events[Random::between(0, int(events.size()) - 1)]();
            wait(Random::between(1, 12) / 64.0);
        }
        fadeTo(Scene::create());
        EXPECT_EQ(TestRoom::alive, 0);
        EXPECT_EQ(TestDialog::alive, 0);
    });
}

TEST_F(ScreensTest, LeaveNothingBehind) {
    if (!countsHeap()) GTEST_SKIP();
    play([&] {
        start();
        waitForServices();
        for (int i = 0; i < 2; ++i) visitRoomAndDialog();
        const size_t before = getHeapSize();
        for (int i = 0; i < 3; ++i) visitRoomAndDialog();
        EXPECT_EQ(TestRoom::alive, 0);
        EXPECT_EQ(TestDialog::alive, 0);
        EXPECT_NEAR(getHeapSize(), before, kHeapTolerance);
    });
}

TEST_F(ScreensTest, KeepNothingFromFrameToFrame) {
    if (!countsHeap()) GTEST_SKIP();
    play([&] {
        start();
        waitForServices();
        fadeTo(TestRoom::createScene());
        openDialog();
        wait(3);                            // some objects are made a little later, only once
        host->takeCalls();
        const size_t before = getHeapSize();
        wait(10);
        host->takeCalls();
        EXPECT_NEAR(getHeapSize(), before, kHeapTolerance);
    });
}

TEST_F(ScreensTest, TakeTheirPicturesAlong) {
    mode = Window::Mode::Offscreen;
    screen = {640, 360};
    playUntilKilled([&] {
        start();
        visitRoomAndDialog();
        const int kept = countTextures();           // textures of fonts stay
        fadeTo(TestRoom::createScene());
        openDialog();
        EXPECT_GE(countTextures(), kept + 5);
        fadeTo(Scene::create());
        EXPECT_EQ(countTextures(), kept);
    });
}
