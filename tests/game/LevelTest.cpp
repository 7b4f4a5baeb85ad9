#include <algorithm>
#include <filesystem>
#include <functional>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/GameController.h"
#include "board/sprites/EffectSprite.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/JavaBridge.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "engine/text/Label.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "framework/archive/LMCoder.h"
#include "framework/resolution/Px.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/LevelData.h"
#include "level/model/config/TilePos.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/PropMenuItem.h"
#include "level/scene/UnlockTips.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "level/scene/dialogs/BeginTargetAlert.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "level/scene/dialogs/PauseLayer.h"
#include "level/scene/dialogs/WinAlert.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/ads/AdVideoCallback.h"
#include "services/config/GuideStepCfg.h"
#include "services/save/AppSettings.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/toolkit/LMAlertBase.h"

using namespace engine;

namespace {

// Plays levels as a player does: by touches, from one dialog to the next.
class LevelTest : public GameTest {
protected:
    static constexpr int kPlainLevel = 30;                  // has no tutorial

    LevelTest() : GameTest(1 / 30.0) {}

    void begin(int level = kPlainLevel) {
        start();
        waitForServices();
        Random::seed(3);
        Player::data()->setUnlockLevel(level);
        for (int id = kBoostSpiralCandy; id <= kBoostGlove; ++id) Player::data()->getPropData(BoostID(id))->unlock();
    }

    // Waits until the board takes a move.
    static bool waitForBoard(GameLayer* level) {
        const GameData* game = level->getGameData();
        int restingFrames = 0;
        for (int i = 0; i < 60 * 30 && restingFrames < 20; ++i) {   // pieces that have just landed take no touch
            wait(Director::getFrameInterval());
            const CandyLayer* board = level->getPlayingCandyLayer();
            const bool rests = game->getGameStatus() == kGamePlaying && board && !board->getBusyReason();
            restingFrames = rests ? restingFrames + 1 : 0;
        }
        return restingFrames >= 20;
    }

    // Makes a move. False when the board takes none.
    static bool makeMove(GameLayer* level) {
        if (!waitForBoard(level)) return false;
        const std::vector<Vec2> places = findMove(level);
        const int before = level->getGameData()->getMoves();
        if (places.empty()) return false;
        if (places.size() > 1) drag(places[0], places[1]);
        else tap(places[0]);
        wait(0.4);
        return level->getGameData()->getMoves() < before;
    }

    static BeginLevelAlert* showStartDialog() {
        Director::setScene(Scene::create());
        wait(0.1);
        auto* level = LevelData::create(Player::data()->getUnlockLevel(), kLevelSceneMain);
        BeginLevelAlert* dialog = BeginLevelAlert::create(level, false);
        dialog->showInNode(Director::getScene());
        wait(1);
        return dialog;
    }

    static GameLayer* enterLevel() {
        if (!find<BeginLevelAlert>()) showStartDialog();
        if (!tapButton("Play")) return nullptr;
        GameLayer* level = waitFor<GameLayer>();
        return level && waitForBoard(level) ? level : nullptr;
    }

    // Opens the start dialog from the room, past the dialogs that open by themselves.
    static BeginLevelAlert* openNextLevel() {
        for (int i = 0; i < 20 && !find<BeginLevelAlert>(); ++i) {
            if (find<lumaro2d::LMAlertBase>()) pressBack();
            else tap({Director::getWindowSize().width - 48, 55});
            wait(1);
        }
        return find<BeginLevelAlert>();
    }

    // Makes the last move, long before the goals are reached.
    static OutOfMovesAlert* runOutOfMoves(GameLayer* level) {
        level->getGameData()->setMoves(1);
        makeMove(level);
        OutOfMovesAlert* dialog = waitFor<OutOfMovesAlert>();
        wait(1);
        return dialog;
    }

    static GameLayer* openLevel(GameData* game) {
        GameLayer* level = GameLayer::create(game);
        Scene* scene = Scene::create();
        scene->addChild(level);
        Director::setScene(scene);
        wait(0.1);
        return level;
    }

    static void leaveLevel(GameLayer* level) {
        level->exitGame(true);
        Director::setScene(Scene::create());
        wait(0.1);
    }

    // Joins the race, with one level won already.
    static void enterMotorRace() {
        auto* saved = lumaro2d::LMCoder::create();
        saved->encodeIntForKey(kRaceMotor, RaceChallenge::kCoderKeyOpenType);
        saved->encodeDoubleForKey(Clock::now(), RaceChallenge::kCoderKeyBeginDate);
        saved->encodeDoubleForKey(Clock::now() + kDay, RaceChallenge::kCoderKeyEndDate);
        RaceChallenge* race = Player::data()->getRaceChallenge();
        race->initWithCoder(saved);
        race->joinNextRace();
        race->getRaceRound()->levelEnded(false, true);
        race->save(true);
    }

    // Reaches the goals by the next move, and waits for the last bonus.
    static void completeGoals(GameLayer* level) {
        EXPECT_TRUE(makeMove(level));
        level->getGameData()->setWillWin(true);
        for (int i = 0; i < 300 && level->getGameData()->getGameStatus() != kGameLastBonus; ++i) wait(0.1);
        wait(1);
    }

    static int getStock(BoostID id) { return Player::data()->getPropData(id)->getNumber(); }

    static PropMenuItem* findBooster(BoostID id) {
        PropMenuItem* found = nullptr;
        NodeUtil::TraversalNode(Director::getScene(), [&](Node* node) {
            auto* button = dynamic_cast<PropMenuItem*>(node);
            if (button && button->getBoostID() == id) found = button;
        });
        return found;
    }
};

TEST_F(LevelTest, LeadsFromItsDialogToTheNextLevel) {
    play([&] {
        begin();
        showStartDialog();
        for (const BoostID id : {kBoostSpiralCandy, kBoostDoubleButterfly, kBoostRainbowCandy, kBoostRainbowCandy}) {
            tap(findBooster(id));                  // a second tap deselects the booster
        }
        for (int number = kPlainLevel; number < kPlainLevel + 2; ++number) {
            SCOPED_TRACE("level " + std::to_string(number));
            GameLayer* level = enterLevel();
            ASSERT_TRUE(level);
            level->getGameData()->setMoves(99);     // enough for the robot to win
            RobotPlayer robot;
            const int coins = Player::coins(), jewels = Player::jewels();
            const RobotPlayer::Report report = robot.play(level);
            ASSERT_EQ(report.end, RobotPlayer::End::Won) << report.trouble;
            EXPECT_GT(Player::coins(), coins);
            EXPECT_EQ(Player::data()->getCoinData()->getDisplayCoins(), coins);     // the coins still have to fly
            wait(2);
            tap({10, 10});
            wait(1.5);
            EXPECT_EQ(Player::data()->getCoinData()->getDisplayCoins(), Player::coins());
            EXPECT_GT(Player::jewels(), jewels);
            ASSERT_TRUE(waitFor<BuildMainLayer>());
            wait(3);
            EXPECT_EQ(Player::data()->getUnlockLevel(), number + 1);
            ASSERT_TRUE(openNextLevel());
        }
        EXPECT_EQ(getStock(kBoostSpiralCandy), 2);
        EXPECT_EQ(getStock(kBoostRainbowCandy), 3);
        EXPECT_EQ(getStock(kBoostDoubleButterfly), 2);
    });
}

// Whenever the level is out of moves the player accepts another offer. Each case says what that changes: the jewels,
// and the moves that the player then has.
TEST_F(LevelTest, GoesOnAfterEachOffer) {
    play([&] {
        begin(101);
        GameLayer* level = enterLevel();
        ASSERT_TRUE(level);
        const GameData* game = level->getGameData();
        PiggyBankData* pig = Player::data()->getPiggyBankData();
        Player::data()->getJewelData()->reward(900 + 1200 + 600, true);
        const auto watchVideo = [] {
            tap(find<VideoButton>());
            return true;
        };
        const auto buyJewels = [] {
            if (!tapButton("1500") || !waitFor<JewelStoreAlert>() || !tapButton("$1.99")) return false;
            if (!waitFor<BuyResultAlert>()) return false;
            for (int i = 0; i < 10 && !findButton("1500"); ++i) {
                pressBack();
                wait(2);
            }
            return tapButton("1500");
        };
        const auto buyOffer = [] { return tapButton("$0.99") && waitFor<SpecialOfferRewardsAlert>(); };
        const auto openPig = [pig] {
            return tapButton(pig->getCurrentPiggyBankProduct()->getPrice()) && waitFor<PiggyBankOpenAlert>();
        };
        const struct {
            const char* name;
            std::function<bool()> accept;
            int jewels, moves;
        } offers[] = {
            {"a video", watchVideo, 0, 3},
            {"jewels", [] { return tapButton("900"); }, -900, 5},
            {"more jewels", [] { return tapButton("1200"); }, -1200, 10},
            {"jewels from the store", buyJewels, 1000 - 1500, 15},
            {"the special offer", buyOffer, 1500, 5},
            {"the piggy bank", openPig, 2000, 5},
        };
        for (const auto& offer : offers) {
            SCOPED_TRACE(offer.name);
            if (offer.name == std::string("the piggy bank")) {
                pig->checkOpen();
                pig->collectJewel(1000);
            }
            ASSERT_TRUE(runOutOfMoves(level));
            const int before = Player::jewels();
            ASSERT_TRUE(offer.accept());
            for (int i = 0; i < 20 && find<lumaro2d::LMAlertBase>(); ++i) {
                wait(1);
                if (!find<OutOfMovesAlert>()) tap({5, 5});
            }
            wait(2);
            EXPECT_EQ(game->getMoves(), offer.moves);
            EXPECT_EQ(Player::jewels() - before, offer.jewels);
        }
        EXPECT_TRUE(makeMove(level));
    });
}

// The reward of a long video may come while the dialog that offered it makes way for another one.
TEST_F(LevelTest, WaitsForEveryDialogBeforeItGoesOn) {
    play([&] {
        begin(101);
        GameLayer* level = enterLevel();
        ASSERT_TRUE(level && runOutOfMoves(level));
        JavaBridge::provide("Ads/AdManager", "staticShowAdVideo", [](bool, bool) { return true; });
        tap(find<VideoButton>());
        wait(5.5);
        IAPCallback::purchaseFailed(IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels), kIAPErrorUnknown);
        wait(0.4);
        AdVideoCallback::adVideoCompleted(AdVideoPlatform());
        wait(1);
        EXPECT_TRUE(find<BuyResultAlert>());
        EXPECT_EQ(level->getGameData()->getMoves(), 0);
        pressBack();
        wait(3);
        EXPECT_FALSE(find<lumaro2d::LMAlertBase>());
        EXPECT_EQ(level->getGameData()->getMoves(), OutOfMovesAlert::kVideoMoves);
    });
}

// However a level is lost, it costs one life and stays lost. The next try uses the pictures that are already loaded.
TEST_F(LevelTest, IsTriedAgainAfterEachLoss) {
    play([&] {
        begin(101);
        const auto giveUp = [](GameLayer* level) {
            runOutOfMoves(level);
            pressBack();
        };
        const auto quitWhilePiecesFall = [](GameLayer* level) {
            makeMove(level);
            EXPECT_TRUE(level->getPlayingCandyLayer()->getBusyReason());
            pressBack();
            EXPECT_TRUE(tapButton("Quit") && waitFor<BeginLevelAlert>());
            level->getGameData()->setWillWin(true);         // what still falls would complete the goals
        };
        const auto findNoMove = [](GameLayer*) { GameController::sharedInstance()->failedCauseNoMatch(); };
        const struct {
            const char* name;
            std::function<void(GameLayer*)> lose;
        } losses[] = {{"gives up", giveUp}, {"quits", quitWhilePiecesFall}, {"no possible move", findNoMove}};

        GameLayer* level = enterLevel();
        int lives = Player::lives();
        for (const auto& loss : losses) {
            SCOPED_TRACE(loss.name);
            ASSERT_TRUE(level);
            loss.lose(level);
            ASSERT_TRUE(waitFor<BeginLevelAlert>());
            wait(10);
            EXPECT_EQ(level->getGameData()->getGameStatus(), kGameFailed);
            ASSERT_FALSE(find<WinAlert>());
            EXPECT_EQ(Player::lives(), lives);

            const RefPtr<SpriteFrame> picture(SpriteFrameCache::getFrame("GameLayerUI/btn_setting1.png"));
            ASSERT_TRUE(tapButton("Play"));
            wait(5);
            level = waitFor<GameLayer>();
            ASSERT_TRUE(level && waitForBoard(level));
            EXPECT_EQ(SpriteFrameCache::getFrame("GameLayerUI/btn_setting1.png"), picture);
            EXPECT_EQ(Player::lives(), --lives);
        }
    });
}

// A tutorial accepts only the touches that it points at. When it is over the level goes on.
TEST_F(LevelTest, TeachesStepByStep) {
    play([&] {
        begin();
        for (const int number : {1, 23}) {
            SCOPED_TRACE("level " + std::to_string(number));
            Player::data()->setUnlockLevel(number);
            const RefPtr<GameData> game(GameData::create(LevelData::create(number, kLevelSceneMain), nullptr));
            const RefPtr<GameLayer> level(openLevel(game));
            GuideLayer* guide = waitFor<GuideLayer>();
            ASSERT_TRUE(guide);
            wait(1);
            const int moves = game->getMoves();
            tap(findBooster(kBoostCrossHammer));
            for (const int row : {1, 5}) {
                drag(guide->cellWorldPos(GameKey::getKey(row, 1)), guide->cellWorldPos(GameKey::getKey(row, 2)));
            }
            EXPECT_EQ(std::as_const(*guide).getCurrentStep(), 0);
            EXPECT_EQ(game->getMoves(), moves);
            EXPECT_FALSE(find<lumaro2d::LMAlertBase>());

            game->setMoves(4);
            const RobotPlayer::Report report = RobotPlayer().play(level);
            EXPECT_NE(report.end, RobotPlayer::End::Trouble) << report.trouble;
            EXPECT_GE(report.moves, 3);
            EXPECT_FALSE(find<GuideLayer>());
            leaveLevel(level);
        }
    });
}

// The finger is beyond the second cell before the game hears that it has moved.
TEST_F(LevelTest, ATutorialTakesAQuickSwipe) {
    play([&] {
        begin(1);
        GameLayer* level = openLevel(GameData::create(LevelData::create(1, kLevelSceneMain), nullptr));
        GuideLayer* guide = waitFor<GuideLayer>();
        ASSERT_TRUE(guide);
        wait(1);
        const int moves = level->getGameData()->getMoves();
        const auto& cells = guide->getCurrentStep()->getSwapCandyPos();
        ASSERT_EQ(cells.size(), 2);
        const auto getPosition = [&](const TilePos* cell) {
            return guide->cellWorldPos(GameKey::getKey(cell->getRow(), cell->getCol()));
        };
        const Vec2 from = getPosition(cells.at(0)), to = getPosition(cells.at(1));
        InputQueue::touch(InputQueue::Phase::Began, 0, from);
        wait(0.05);
        InputQueue::touch(InputQueue::Phase::Moved, 0, to + (to - from));
        InputQueue::touch(InputQueue::Phase::Ended, 0, to + (to - from));
        wait(0.5);
        EXPECT_EQ(level->getGameData()->getMoves(), moves - 1);
        leaveLevel(level);
    });
}

// The game is killed in the middle of a level. Each case says what the player has at the next start. The first move
// costs the life, the chosen booster and the levels won in the race. A win counts only if it was paid.
TEST_F(LevelTest, IsPaidOnceWhenTheProcessWasKilled) {
    const struct {
        const char* name;
        std::function<void(GameLayer*)> play;
        const char* left;
    } moments[] = {
        {"before the first move", [](GameLayer*) {}, "level 101, 5 lives, 3 bombs, race 1"},
        {"after it", [](GameLayer* level) { makeMove(level); }, "level 101, 4 lives, 2 bombs, race 0"},
        {"in the last bonus", completeGoals, "level 101, 4 lives, 2 bombs, race 0"},
        {"with the prizes on the screen", [](GameLayer* level) {
             completeGoals(level);
             EXPECT_TRUE(waitFor<WinAlert>());
         }, "level 102, 5 lives, 2 bombs, race 2"},
    };
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.name);
        std::filesystem::remove_all(files.getPath());
        std::filesystem::create_directories(files.getPath());
        playUntilKilled([&] {
            start();
            Random::seed(3);
            Player::data()->setUnlockLevel(101);
            Player::data()->getPropData(kBoostSpiralCandy)->unlock();
            enterMotorRace();
            showStartDialog();
            tap(findBooster(kBoostSpiralCandy));
            GameLayer* level = enterLevel();
            ASSERT_TRUE(level);
            moment.play(level);
        });
        playUntilKilled([&] {
            start();
            Player::runMainScreenStartup();
            std::ostringstream left;
            left << "level " << Player::data()->getUnlockLevel() << ", " << Player::lives() << " lives, "
                 << getStock(kBoostSpiralCandy) << " bombs, race "
                 << Player::data()->getRaceChallenge()->getRaceRound()->getRacePlayerYou()->getLevels();
            EXPECT_EQ(left.str(), moment.left);
            EXPECT_EQ(Player::coins() > 0, Player::data()->getUnlockLevel() > 101);
        });
    }
}

// A booster is used up only when it did something. It costs no move.
TEST_F(LevelTest, CountsBoostersThatDidSomething) {
    play([&] {
        begin(101);
        GameLayer* level = enterLevel();
        ASSERT_TRUE(level);
        const auto tapPiece = [level](size_t number) { tap(findMove(level).at(number)); };
        const auto tapPieces = [tapPiece] {
            tapPiece(0);
            wait(0.5);
            tapPiece(1);
        };
        const struct {
            const char* name;
            BoostID booster;
            std::function<void()> use;
            int used;
        } uses[] = {
            {"taken back", kBoostHammer, [] { tap(findBooster(kBoostHammer)); }, 0},
            {"dropped beside the board", kBoostHammer, [] { tap({5, 5}); }, 0},
            {"hammer", kBoostHammer, [=] { tapPiece(0); }, 1},
            {"cross hammer", kBoostCrossHammer, [=] { tapPiece(0); }, 1},
            {"glove, taken back from a piece", kBoostGlove, [=] {
                 tapPiece(0);
                 tap(findBooster(kBoostGlove));
             }, 0},
            {"glove", kBoostGlove, tapPieces, 1},
        };
        for (const auto& use : uses) {
            SCOPED_TRACE(use.name);
            ASSERT_TRUE(waitForBoard(level));
            const int before = getStock(use.booster), moves = level->getGameData()->getMoves();
            tap(findBooster(use.booster));
            wait(0.5);
            use.use();
            wait(1);
            EXPECT_EQ(before - getStock(use.booster), use.used);
            EXPECT_EQ(level->getGameData()->getMoves(), moves);
        }
        ASSERT_TRUE(waitForBoard(level));
        while (Player::data()->getPropData(kBoostHammer)->use()) {}
        const int price = Player::data()->getPropData(kBoostHammer)->getPrice();
        Player::data()->getJewelData()->reward(price, true);
        tap(findBooster(kBoostHammer));
        ASSERT_TRUE(tapButton(std::to_string(price)));
        wait(3);
        EXPECT_EQ(getStock(kBoostHammer), 3);
        EXPECT_EQ(Player::jewels(), 0);
    });
}

// The player takes an unlimited booster and one from a video into the level. Neither reduces the stock.
TEST_F(LevelTest, BeginsWithGifts) {
    play([&] {
        begin(101);
        Player::data()->getPropData(kBoostRainbowCandy)->rewardUnlimited(600);
        showStartDialog();                                  // loads a video
        wait(2);
        showStartDialog();
        ASSERT_TRUE(tapButton("Play", 2));         // the one with the video
        GameLayer* level = waitFor<GameLayer>();
        ASSERT_TRUE(level);
        EXPECT_NE(level->getGameData()->getEffectFromPreVideo(), kEffectNone);
        for (int i = 0; i < 3; ++i) EXPECT_TRUE(makeMove(level));
        EXPECT_TRUE(level->getGameData()->getSelecterBooster(kBoostRainbowCandy));
        EXPECT_EQ(getStock(kBoostRainbowCandy), 3);
    });
}

// The booster becomes unlimited while it is chosen, as by a purchase.
TEST_F(LevelTest, AnUnlimitedBoosterShowsItsClockInsteadOfItsNumber) {
    play([&] {
        begin(101);
        showStartDialog();
        PropMenuItem* booster = findBooster(kBoostRainbowCandy);
        const auto shows = [booster](const std::string& badge) {
            const SpriteFrame* frame = SpriteFrameCache::getFrame("PropMenuItem/Alert/" + badge);
            const auto& parts = booster->getChildren();
            return std::any_of(parts.begin(), parts.end(), [frame](Node* part) {
                const auto* sprite = dynamic_cast<Sprite*>(part);
                return sprite && sprite->isVisible() && sprite->getSpriteFrame() == frame;
            });
        };
        EXPECT_TRUE(shows("propnum_bg.png"));
        tap(booster);
        Player::data()->getPropData(kBoostRainbowCandy)->rewardUnlimited(600);
        tap(booster);
        EXPECT_TRUE(shows("unlimitedtime_bg.png"));
        EXPECT_FALSE(shows("propnum_bg.png"));
    });
}

TEST_F(LevelTest, PausesAndAnswersTheBackKeyInEachPhase) {
    play([&] {
        begin(101);
        showStartDialog();
        ASSERT_TRUE(tapButton("Play") && waitFor<BeginTargetAlert>());
        GameLayer* level = find<GameLayer>();
        pressBack();
        wait(1.5);
        EXPECT_FALSE(find<BeginTargetAlert>());

        // Taps the menu's switches. A swipe on the board then only folds the menu.
        ASSERT_TRUE(waitForBoard(level));
        const int moves = level->getGameData()->getMoves();
        const AppSettings* settings = DataManager::sharedAppSettings();
        const Vec2 gear = PauseLayer::getSettingItemLocation(), next = px(150, 0);
        tap(gear);
        wait(1);
        for (int i = 0; i < 2; ++i) {
            EXPECT_EQ(settings->getIsEffectSoundOn(), i == 0);
            EXPECT_EQ(settings->getIsBackgroundSoundOn(), i == 0);
            tap(gear - next);
            tap(gear - next * 2.0f);
        }
        const std::vector<Vec2> move = findMove(level);
        drag(move.at(0), move.at(1));
        wait(1);
        EXPECT_FALSE(find<PauseLayer>()->getIsShow());
        EXPECT_EQ(level->getGameData()->getMoves(), moves);

        const auto askAndStay = [](const char* question) {
            pressBack();
            wait(1);
            EXPECT_TRUE(findButton(question));
            pressBack();
            wait(1);
            EXPECT_FALSE(find<lumaro2d::LMAlertBase>());
        };
        askAndStay("Quit");
        tap(findBooster(kBoostHammer));            // the back key also asks while a booster is selected
        askAndStay("Quit");
        tap({5, 5});
        EXPECT_TRUE(makeMove(level));
        askAndStay("Quit");                                 // it also asks while pieces fall

        completeGoals(level);
        pressBack();
        tap(gear);
        wait(1);
        EXPECT_FALSE(find<lumaro2d::LMAlertBase>());
        EXPECT_FALSE(find<PauseLayer>()->getIsShow());
        ASSERT_TRUE(waitFor<WinAlert>());
        wait(2);
        pressBack();
        ASSERT_TRUE(waitFor<BuildMainLayer>());
    });
}

// A tap skips the last bonus. What it would still have brought is paid: a jewel for each move and each special piece.
TEST_F(LevelTest, SkipsTheLastBonus) {
    play([&] {
        begin();
        GameLayer* level = enterLevel();
        ASSERT_TRUE(level);
        const RefPtr<GameData> game(level->getGameData());
        const int before = Player::jewels();
        completeGoals(level);
        int expected = GameData::kHardLevelRewardJewel + game->getMoves();
        for (const auto& entry : level->getPlayingCandyLayer()->getAllElementSprite()) {
            expected += dynamic_cast<EffectSprite*>(entry.second) != nullptr;
        }
        tap({5, 5});
        EXPECT_FALSE(game->getIsLastBonusSkipped());        // a tap skips only once the hint shows
        for (int i = 0; i < 60 && !game->getIsLastBonusSkipped(); ++i) tap({5, 5});
        ASSERT_TRUE(game->getIsLastBonusSkipped() && find<WinAlert>());
        EXPECT_EQ(game->getJewel(), expected);
        wait(10);
        tap({5, 5});
        ASSERT_TRUE(waitFor<BuildMainLayer>());
        EXPECT_EQ(Player::jewels() - before, expected);
        EXPECT_EQ(Player::data()->getUnlockLevel(), kPlainLevel + 1);
    });
}

// A tap on a locked booster tells the level that unlocks it. The booster is neither selected nor sold.
TEST_F(LevelTest, TellsWhenLockedBoostersCome) {
    play([&] {
        begin(7);
        showStartDialog();
        const auto tapLocked = [](BoostID id, const std::string& words) {
            tap(findBooster(id));
            wait(0.5);
            bool isTold = false;
            NodeUtil::TraversalNode(find<UnlockTips>(), [&](Node* node) {
                const auto* label = dynamic_cast<Label*>(node);
                isTold = isTold || (label && label->getString().find(words) != std::string::npos);
            });
            return isTold;
        };
        EXPECT_TRUE(tapLocked(kBoostSpiralCandy, "9"));
        EXPECT_FALSE(findBooster(kBoostSpiralCandy)->getIsSelected());
        GameLayer* level = enterLevel();
        ASSERT_TRUE(level);
        EXPECT_TRUE(tapLocked(kBoostHammer, "11"));
        EXPECT_FALSE(find<lumaro2d::LMAlertBase>());
        EXPECT_TRUE(makeMove(level));              // the locked hammer was not selected
        EXPECT_FALSE(find<UnlockTips>());
        EXPECT_EQ(getStock(kBoostHammer), 3);
    });
}

// A treasure level that is left before the first move costs nothing. A won one brings a key and a medal.
TEST_F(LevelTest, LeadsBackToTheTreasures) {
    play([&] {
        begin(101);
        TreasureChallenge* hunt = Player::data()->getTreasureChallenge();
        hunt->checkOpen();
        for (const bool isPlayed : {false, true}) {
            Director::setScene(Scene::create());
            wait(0.1);
            BeginLevelAlert::create(hunt->getLevel(), false)->showInNode(Director::getScene());
            GameLayer* level = enterLevel();
            ASSERT_TRUE(level);
            if (isPlayed) {
                completeGoals(level);
                ASSERT_TRUE(waitFor<WinAlert>());
                wait(2);
                tap({5, 5});
            } else {
                tap(PauseLayer::getSettingItemLocation());
                wait(1);
                tap(PauseLayer::getSettingItemLocation() - px(450, 0));
            }
            ASSERT_TRUE(waitFor<TreasureChallengeLayer>());
            wait(1);
            EXPECT_EQ(Player::lives(), 5);
            EXPECT_EQ(hunt->getRound(), isPlayed ? 2 : 1);
            EXPECT_EQ(hunt->getKeyNum(), isPlayed);
            EXPECT_EQ(hunt->getMedalNum(), isPlayed);
            EXPECT_EQ(Player::data()->getUnlockLevel(), 101);
        }
    });
}

TEST_F(LevelTest, GivesItsMemoryBack) {
    if (!countsHeap()) GTEST_SKIP();
    play([&] {
        begin(101);
        constexpr size_t kTolerance = 16000;                // bytes; a level needs forty times as much
        size_t second = 0;
        for (int i = 1; i <= 5; ++i) {
            Random::seed(3);
            GameLayer* level = openLevel(GameData::create(LevelData::create(101, kLevelSceneMain), nullptr));
            EXPECT_TRUE(makeMove(level));
            leaveLevel(level);
            if (i == 2) second = getHeapSize();
        }
        EXPECT_LT(getHeapSize(), second + kTolerance);
    });
}

}  // namespace
