#include <functional>
#include <vector>

#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainScene.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/JavaBridge.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/date/LMDateOnline.h"
#include "level/scene/GameLayer.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "services/ads/AdVideoCallback.h"
#include "services/config/GameConstants.h"
#include "services/save/UserData.h"
#include "tests/game/EventTest.h"
#include "tests/game/Player.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Does random things while dialogs of the events are open: touches, videos that end late, twice or never, jumps of the
// clock. Whatever the dialogs show then, the player must be able to leave them.
class EventStormTest : public EventTest {
protected:
    static Vec2 anywhere() { return {Random::between(0, 853), Random::between(0, 480)}; }

    static void doAnything() {
        static const std::vector<std::pair<int, std::function<void()>>> actions = {
            {40, [] { tap(anywhere()); }},
            {20, [] { InputQueue::touch(InputQueue::Phase(Random::between(0, 3)), Random::between(0, 1), anywhere()); }},
            {10, [] { tapMiddle(); }},
            {10, [] { pressBack(); }},
            {8, [] { AdVideoCallback::adVideoCompleted(AdVideoPlatform(0)); }},
            {4, [] { AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(0)); }},
            {2, [] { AdVideoCallback::adVideoDidShowFailed(AdVideoPlatform(0)); }},
            {2, [] { LMDateOnline::updateServerTime(20); }},
            {2, [] { Clock::advance(Random::between(1, 90000)); }},
            {1, [] { Player::data()->getTreasureChallenge()->rewardMedal(7); }},
            {1, [] {
                 RaceRound* round = Player::data()->getRaceChallenge()->getRaceRound();
                 if (round) round->levelEnded(Random::between(0, 1), true);
             }},
        };
        int choice = Random::between(1, 100);
        for (const auto& [share, action] : actions) {
            choice -= share;
            if (choice <= 0) return action();
        }
    }
};

// The storm begins in the treasure room, from which all events can be reached.
TEST_F(EventStormTest, EveryDialogCanBeClosed) {
    constexpr MainButtonTag kEvents[] = {kButtonMagicHat, kButtonDailyBonus, kButtonRoulette, kButtonRace};
    constexpr int kStorms = 16, kInOneRun = 4;
    for (int first = 1; first <= kStorms; first += kInOneRun) {
        playUntilKilled([&] {
            begin(kGameTotalLevelNum + 1);
            bool hasLeft = false;                                   // the exit dialog was confirmed
            JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "exitGame", [&hasLeft] { hasLeft = true; });
            for (int seed = first; seed < first + kInOneRun; ++seed) {
                const std::string when = "seed " + std::to_string(seed);
                Random::seed(seed);
                Player::data()->getTreasureChallenge()->checkOpen();
                enter(MainScene::treasureRoom(kSourceStart, false));
                if (Random::between(0, 1)) expectFree(when + ", before");
                if (find<MainLayerBase>()) pressMainButton(kEvents[seed % 4]);
                for (int i = 0; i < 50; ++i) {
                    doAnything();
                    wait(Random::between(0, 8) / 10.0);
                }
                if (hasLeft) return;
                for (int i = 0; i < 60 && !isFree() && !find<GameLayer>(); ++i) goOn();
                if (!find<GameLayer>()) expectFree(when);       // a level may have begun
            }
        });
    }
}
}  // namespace
