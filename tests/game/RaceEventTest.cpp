#include <algorithm>
#include <functional>
#include <map>
#include <vector>

#include "app/buttons/RaceChallengeButton.h"
#include "app/mainscreen/MainScene.h"
#include "engine/base/Clock.h"
#include "engine/text/TextInterface.h"
#include "framework/archive/LMCoder.h"
#include "level/scene/GameLayer.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "race/screen/RaceChallengeAlertBase.h"
#include "race/screen/RaceChallengeBox.h"
#include "race/screen/RaceChallengePlayer.h"
#include "race/screen/RaceRewardLayer.h"
#include "race/screen/RaceUnlockAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/game/EventTest.h"
#include "tests/game/Player.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// A player who follows a race event through its dialogs, and plays a level whenever one is due.
class RaceEventTest : public EventTest {
protected:
    static constexpr int kLevel = 100;

    static RaceChallenge* race() { return Player::data()->getRaceChallenge(); }
    static RaceRound* round() { return race()->getRaceRound(); }

    static std::string readBadge(RaceChallengePlayer* racer) {
        std::string badge;
        NodeUtil::TraversalNode(racer, [&badge](Node* part) {
            if (const auto* text = dynamic_cast<TextInterface*>(part)) badge = text->getString();
        });
        return badge;
    }

    // Expects that the dialog shows what the record says. Each racer stands at its level, which is also on its badge.
    // The chest of each place is on the lane of the racer who holds that place.
    static void expectAsRecorded(RaceChallengeAlertBase* dialog) {
        std::map<int, float> lanes;                             // height of each place's lane in the world
        NodeUtil::TraversalNode(dialog, [&](Node* node) {
            auto* racer = dynamic_cast<RaceChallengePlayer*>(node);
            if (!racer) return;
            const RacePlayer* record = racer->getRacePlayer();
            lanes[record->getRanking()] = getMiddle(racer).y;
            EXPECT_NEAR(racer->getPosition().x, dialog->getPlayerPositionX(record->getLevels()), 0.5f);
            EXPECT_EQ(readBadge(racer), std::to_string(record->getLevels()));
        });
        NodeUtil::TraversalNode(dialog, [&](Node* node) {
            const auto* box = dynamic_cast<RaceChallengeBox*>(node);
            if (!box) return;
            EXPECT_NEAR(getMiddle(box).y, lanes.at(box->getRanking()), 8) << "chest " << box->getRanking();
        });
    }

    static std::vector<float> getPositions(RaceChallengeAlertBase* dialog) {
        std::vector<float> positions;
        NodeUtil::TraversalNode(dialog, [&positions](Node* node) {
            if (dynamic_cast<RaceChallengePlayer*>(node)) positions.push_back(node->getPosition().x);
        });
        return positions;
    }

    // Waits until all racers have stood still for a while. Nothing may close the dialog before.
    static void watch(RaceChallengeAlertBase* dialog) {
        const RefPtr<RaceChallengeAlertBase> kept(dialog);
        const auto& racers = round()->getRacePlayers();
        const bool isLong = std::any_of(racers.begin(), racers.end(), [](const auto& entry) {
            const RacePlayer* racer = entry.second;
            return racer->getLevels() > racer->getLevelsDisplayAlert() + 1 && racer->getLevelsFailbackAlert() == 0;
        });
        pressBack();
        wait(0.3);
        if (isLong) pressBack();
        std::vector<float> positions;
        for (int still = 0; still < 4; still = positions == getPositions(dialog) ? still + 1 : 0) {
            positions = getPositions(dialog);
            wait(0.5);
        }
        ASSERT_TRUE(dialog->getParent()) << "it has closed too soon";
        expectAsRecorded(dialog);
    }

    // Taps the chest until it closes. Its prize was paid when the chest appeared.
    static void openChest() {
        const RefPtr<RaceRewardLayer> chest(find<RaceRewardLayer>());
        ++prizes[round()->getRoundID()];
        while (chest->getParent()) tapMiddle();
        wait(1);
    }

    // Presses the button that leads on in a dialog of the race.
    static void pressOn() {
        for (const char* words : {"Play", "Claim", "Race again", "Continue", "Start", "Finished"}) {
            if (MenuItem* button = findButton(words)) return tap(button);
        }
        wait(0.3);                                              // the dialog is still opening
    }

    // Goes through all dialogs of the race to the start dialog of the next level. False when the race is over.
    static bool goToLevel() {
        RaceChallengeAlertBase* watched = nullptr;
        for (int i = 0; i < 200; ++i) {
            if (find<BeginLevelAlert>()) return true;
            if (auto* dialog = find<RaceChallengeAlertBase>()) {
                if (dialog != watched) watch(dialog);
                watched = dialog;
                pressOn();
            } else if (find<RaceRewardLayer>()) {
                openChest();
            } else if (find<RaceUnlockAlert>()) {
                pressOn();
            } else if (!isFree()) {
                goOn();
            } else if (race()->isOpen()) {
                pressMainButton(kButtonRace);
            } else {
                return false;
            }
        }
        ADD_FAILURE() << "the race leads nowhere";
        return false;
    }

    // Wins this many levels, or loses one if it is 0. Then opens the main screen.
    static void playLevels(int won) {
        for (int i = 0; i < std::max(won, 1); ++i) {
            GameData* level = Player::startLevel(Player::data()->getUnlockLevel());
            ASSERT_TRUE(level);
            Player::move(level);
            if (won > 0) Player::win(level);
            else Player::lose(level);
            Clock::advance(60);
        }
        enter(MainScene::mainRoom(won > 0 ? kSourceWonLevel : kSourceLostLevel, nullptr));
    }

    // Loads an event that runs for an hour, as if from its file, with its first round begun.
    static void reopen(RaceChallengeType type, int levelsWon) {
        LMCoder* coder = LMCoder::create();
        coder->encodeIntForKey(type, RaceChallenge::kCoderKeyOpenType);
        coder->encodeDoubleForKey(Clock::now(), RaceChallenge::kCoderKeyBeginDate);
        coder->encodeDoubleForKey(Clock::now() + 3600, RaceChallenge::kCoderKeyEndDate);
        race()->initWithCoder(coder);
        race()->joinNextRace();
        for (int i = 0; i < levelsWon; ++i) round()->getRacePlayerYou()->doLevelEnded(false, round()->getLevels());
        RaceRound::checkPlayerRankings(round()->getRankingPlayers(), 1);
        race()->save(true);
    }

    // How often each round of the event has paid.
    static inline std::map<int, int> prizes;
};

TEST_F(RaceEventTest, LeadsFromTheInvitationToTheLastChest) {
    for (const RaceChallengeType type : {kRaceAirship, kRaceMotor}) {
        play([&] {
            begin(kLevel, false);
            Player::claimDailyBonus();
            enter(MainScene::mainRoom(kSourceStart, nullptr));
            for (int visit = 0; goToLevel(); ++visit) {
                EXPECT_EQ(race()->getRaceChallengeType(), type);
                playLevels(visit == 1 ? 0 : 3);
            }
            EXPECT_EQ(prizes, type == kRaceAirship ? (std::map<int, int>{{0, 1}, {1, 1}, {2, 1}})
                                                   : (std::map<int, int>{{0, 1}, {1, 1}}));
            expectFree("after the race");
            DataManager::saveDataManager();
        });
        now += 3 * kDay;                                        // the next event can open then
    }
}

// The race's button appears with the invitation, when the player has no place in a round yet. It must show the place
// as soon as the first round has begun.
TEST_F(RaceEventTest, ShowsThePlaceOnItsButtonFromTheFirstRoundOn) {
    play([&] {
        begin(kLevel, false);
        Player::claimDailyBonus();
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        while (!find<RaceChallengeAlertBase>()) {
            if (find<RaceUnlockAlert>()) pressOn();
            else goOn();
        }
        expectFree("after the invitation");
        const auto& parts = find<RaceChallengeButton>()->getChildren();
        EXPECT_TRUE(std::any_of(parts.begin(), parts.end(), [](const Node* part) {
            return part->isVisible() && dynamic_cast<const TextInterface*>(part);
        }));
    });
}

// In the second run the player goes on where the first was cut off.
TEST_F(RaceEventTest, PaysOnceWheneverTheGameIsKilled) {
    for (const double seconds : {0.0, 1.0}) {
        SCOPED_TRACE(seconds);
        playUntilKilled([&] {
            begin(kLevel, false);
            Player::claimDailyBonus();
            reopen(kRaceAirship, 3);
            int prize = 0;
            for (const Reward* reward : round()->getRewards(1)) {
                if (reward->getID() == kRewardJewels) prize += reward->getNum();
            }
            EXPECT_GT(prize, 0);
            note(std::to_string(Player::jewels() + prize));
            enter(MainScene::mainRoom(kSourceWonLevel, nullptr));
            while (!find<RaceChallengeAlertBase>()) goOn();
            wait(5);
            tap(findButton("Claim"));
            wait(seconds);
        });
        play([&] {
            begin(kLevel, false);
            enter(MainScene::mainRoom(kSourceStart, nullptr));
            expectFree("after the chest");
            EXPECT_EQ(std::to_string(Player::jewels()), readNote());
            EXPECT_FALSE(race()->hasRewardToClaim());
        });
    }
}

TEST_F(RaceEventTest, ALevelLeftByForceIsLost) {
    playUntilKilled([&] {
        begin(kLevel, false);
        Player::claimDailyBonus();
        reopen(kRaceMotor, 2);
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        ASSERT_TRUE(goToLevel());
        wait(1);
        tap(findButton("Play"));
        for (int i = 0; i < 20 && !find<GameLayer>(); ++i) wait(0.3);
        ASSERT_TRUE(find<GameLayer>());
        Player::move(find<GameLayer>()->getGameData());
    });
    play([&] {
        begin(kLevel, false);
        EXPECT_EQ(round()->getRacePlayerYou()->getLevels(), 0);
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        EXPECT_TRUE(goToLevel());                               // the racer has fallen back on the screen, too
    });
}

// The player has won three levels since the dialog was last open, lost the fourth and won another.
TEST_F(RaceEventTest, AScooterCountsTheLevelsToItsFallAndThenAnew) {
    play([&] {
        begin(kLevel, false);
        Player::claimDailyBonus();
        reopen(kRaceMotor, 3);
        RacePlayer* you = round()->getRacePlayerYou();
        for (const bool failed : {true, false}) you->doLevelEnded(failed, round()->getLevels());
        enter(MainScene::mainRoom(kSourceStart, nullptr));
        expectFree("before the race");
        pressMainButton(kButtonRace);
        RaceChallengePlayer* scooter = nullptr;
        NodeUtil::TraversalNode(find<RaceChallengeAlertBase>(), [&](Node* node) {
            auto* racer = dynamic_cast<RaceChallengePlayer*>(node);
            if (racer && racer->getRacePlayer() == you) scooter = racer;
        });
        ASSERT_TRUE(scooter);
        std::vector<std::string> counted;
        for (int i = 0; i < 100; ++i) {
            if (counted.empty() || counted.back() != readBadge(scooter)) counted.push_back(readBadge(scooter));
            wait(0.15);
        }
        EXPECT_EQ(counted, (std::vector<std::string>{"0", "1", "2", "3", "0", "1"}));
    });
}

TEST_F(RaceEventTest, EndsWhileItIsOpen) {
    const std::vector<std::pair<const char*, std::function<void()>>> moments = {
        {"on the way in", [] { pressMainButton(kButtonRace); }},
        {"at rest", [] {
             pressMainButton(kButtonRace);
             wait(6);
         }},
        {"before a level", [] { goToLevel(); }},
        {"in a level", [] { playLevels(1); }},
    };
    play([&] {
        begin(kLevel, false);
        Player::claimDailyBonus();
        for (const RaceChallengeType type : {kRaceAirship, kRaceMotor}) {
            for (const auto& [when, reach] : moments) {
                reopen(type, 1);
                enter(MainScene::mainRoom(kSourceStart, nullptr));
                expectFree(when);
                reach();
                Clock::advance(3600);
                for (int i = 0; i < 60 && race()->isOpen(); ++i) {
                    if (find<RaceChallengeAlertBase>() || find<RaceUnlockAlert>()) pressOn();
                    else if (!isFree()) goOn();
                    else pressMainButton(kButtonRace);
                }
                EXPECT_FALSE(race()->isOpen()) << when;
                expectFree(when);
            }
        }
    });
}
}  // namespace
