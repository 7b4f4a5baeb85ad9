#include <string>

#include "app/mainscreen/MainScene.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/base/Random.h"
#include "engine/scene/Director.h"
#include "level/scene/GameLayer.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/save/UserData.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"

using namespace engine;

namespace {

// A new player. The test taps fixed points of the screen, and the robot plays the level.
class FirstDayTest : public GameTest {
protected:
    FirstDayTest() : GameTest(1 / 30.0, 0.5) {}

    template <class T>
    static T* tapUntil(const Vec2& point) {
        for (int i = 0; i < 60 && !find<T>(); ++i) tap(point);
        return find<T>();
    }
};

TEST_F(FirstDayTest, TheStoryLeadsToLevelsAndTheirPrizesBack) {
    play([&] {
        start();
        waitForServices();
        Random::seed(3);
        Director::setScene(MainScene::mainRoom(kSourceStart, nullptr));
        wait(3);
        const Size window = Director::getWindowSize();
        const Vec2 skip(window.width - 33, 465), playButton(window.width - 48, 55), middle(window.width / 2, 60);
        tap(skip);
        wait(1);
        tap(middle);
        IAPCallback::purchaseCompleted(IAPTransaction::create("early", kIAPProductFirstJewels));
        wait(1);
        EXPECT_FALSE(find<BuyResultAlert>());               // it doesn't interrupt the tutorial
        RobotPlayer robot;
        GameLayer* level = tapUntil<GameLayer>(playButton);
        ASSERT_TRUE(level);
        const RobotPlayer::Report report = robot.play(level);
        ASSERT_EQ(report.end, RobotPlayer::End::Won) << report.trouble;
        ASSERT_TRUE(tapUntil<BuildMainLayer>(middle));
        wait(2);
        EXPECT_EQ(Player::data()->getUnlockLevel(), 2);
        EXPECT_GT(Player::coins(), 0);
    });
}

}  // namespace
