#include "desktop/robot/RobotPlayer.h"

#include <algorithm>
#include <utility>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "board/sprites/MoveableSprite.h"
#include "desktop/robot/BoardCheck.h"
#include "desktop/robot/MoveChooser.h"
#include "engine/base/Random.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "level/scene/dialogs/WinAlert.h"
#include "services/config/GuideStepCfg.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/toolkit/LMAlertBase.h"

using namespace engine;
using lumaro2d::LMAlertBase;

static constexpr double kLongestTurn = 60;           // seconds; a board that needs longer stands still

RobotPlayer::RobotPlayer(Manner manner) : manner(manner) {}

RobotPlayer::~RobotPlayer() = default;

RobotPlayer::Report RobotPlayer::play(int level, uint32_t seed, int limit) {
    return play(LevelData::create(level, kLevelSceneMain), seed, limit);
}

RobotPlayer::Report RobotPlayer::play(LevelData* level, uint32_t seed, int limit) {
    Random::seed(seed);
    DataManager::currentUser()->setUnlockLevel(level->getLevelID());
    game = GameData::create(level, nullptr);
    if (limit > 0) game->setMoves(limit);
    if (manner == Manner::Playful) chooseBoosters();
    const RefPtr<GameLayer> layer(GameLayer::create(game));
    Scene* stage = Scene::create();
    stage->addChild(layer);
    Director::setScene(stage);
    wait(0.1);
    play(layer);

    layer->exitGame(false);                         // keeps the pictures, which the next game often needs
    Director::setScene(Scene::create());
    wait(0.1);
    return report;
}

RobotPlayer::Report RobotPlayer::play(GameLayer* running) {
    report = {};
    scene = running;
    game = running->getGameData();
    while (waitForTurn() && (getGuide() ? followGuide() : manner == Manner::Playful ? makePlayfulMove() : move())) {}
    scene = nullptr;
    game = nullptr;
    return report;
}

bool RobotPlayer::reportTrouble(const std::string& what) {
    report.end = End::Trouble;
    report.trouble = what;
    return false;
}

// What stands on the screen

LMAlertBase* RobotPlayer::getAlert() const {
    for (Node* child : scene->getChildren()) {
        if (auto* alert = dynamic_cast<LMAlertBase*>(child)) return alert;
    }
    return nullptr;
}

GuideLayer* RobotPlayer::getGuide() const {
    for (Node* child : scene->getChildren()) {
        if (auto* guide = dynamic_cast<GuideLayer*>(child)) return guide;
    }
    return nullptr;
}

CandyLayer* RobotPlayer::getBoard() const { return scene->getPlayingCandyLayer(); }

Vec2 RobotPlayer::getCellPosition(int row, int col) const {
    return getBoard()->toWorld(getBoard()->getTilePos(row, col));
}

bool RobotPlayer::isReady() const {
    const CandyLayer* board = getBoard();
    return game->getGameStatus() == kGamePlaying && !game->getWillWin() && !game->getWillFail() && !game->getWillMoveTile()
        && !scene->getIsGuideLock() && board && !board->getBusyReason() && !getAlert();
}

// Pieces that have just landed take no touch.
bool RobotPlayer::isBouncing() const {
    const auto& sprites = getBoard()->getAllElementSprite();
    return std::any_of(sprites.begin(), sprites.end(), [](const auto& entry) {
        const auto* piece = dynamic_cast<const MoveableSprite*>(entry.second);
        return piece && piece->getIsBoundingWithCheckAction();
    });
}

bool RobotPlayer::waitForTurn() {
    const double frame = Director::getFrameInterval();
    int restingFrames = 0;
    bool isShuffling = false;
    for (double waited = 0; waited < kLongestTurn; waited += frame) {
        LMAlertBase* alert = getAlert();
        if (dynamic_cast<WinAlert*>(alert)) {
            report.end = End::Won;
            return false;
        }
        auto* offer = dynamic_cast<OutOfMovesAlert*>(alert);
        if (offer && manner == Manner::Playful && game->getPlayOnCount() == 0) {
            offer->setIsPlayOn(true);                       // as if it were paid for: the level goes on
            offer->dismiss();
        } else if (offer || dynamic_cast<BeginLevelAlert*>(alert)) {
            report.end = End::Lost;
            return false;
        }
        const bool isBonus = game->getGameStatus() == kGameLastBonus;
        const auto skips = [this] {
            return manner == Manner::Playful ? Random::between(1, 300) == 1 : !game->getIsLastBonusSkipped();
        };
        if (isBonus && skips()) tap(getCellPosition(0, 0));
        restingFrames = isReady() ? restingFrames + 1 : 0;
        if (restingFrames > 5 && !isBouncing()) {
            report.longestSettle = std::max(report.longestSettle, static_cast<float>(waited));
            const std::string fault = getGuide() ? "" : BoardCheck::findFault(*scene);     // a tutorial moves pieces
            return fault.empty() || reportTrouble(fault + " after " + std::to_string(report.moves) + " moves");
        }
        wait(frame);
        const bool wasShuffling = std::exchange(isShuffling, game->getGameStatus() == kGameReshuffling);
        if (isShuffling && !wasShuffling) ++report.shuffles;
    }
    const CandyLayer* board = getBoard();
    const char* reason = board ? board->getBusyReason() : "there is no board";
    return reportTrouble("stands still after " + std::to_string(report.moves) + " moves: status "
                         + std::to_string(game->getGameStatus())
                         + (game->getWillWin() ? ", will win" : "") + (game->getWillFail() ? ", will fail" : "")
                         + (game->getWillMoveTile() ? ", will move on" : "")
                         + (scene->getIsGuideLock() ? ", the tutorial waits" : "")
                         + (reason ? std::string(", ") + reason : ""));
}

// Moves

bool RobotPlayer::followGuide() {
    const RefPtr<GuideLayer> guide(getGuide());
    const bool isSwap = guide->getCurrentStep()->getGuideStepType() == kGuideSwap;
    const int before = std::as_const(*guide.get()).getCurrentStep();
    wait(0.7);                                      // a tutorial takes no touch while it comes
    if (isSwap) ++report.moves;
    follow(guide);
    if (!waitForTurn()) return false;
    const GuideLayer* now = getGuide();
    if (!now || now->getCurrentStep() != before) return true;
    return reportTrouble("a tutorial doesn't go on after step " + std::to_string(before));
}

// Half of the time any match, otherwise the move that the game itself would hint at.
HintResult* RobotPlayer::chooseMove() const {
    ElementsLayerData* candies = getBoard()->getElementsLayerData();
    TilesLayerData* tiles = game->getCurrentGamePageData()->getTilesLayerData();
    if (Random::between(0, 1) == 0) {
        HintResult* any = CandyMatchingUtil::getHintElementDatas(candies, tiles, kHintAnyMatch);
        if (!any->isEmpty()) return any;
    }
    return CandyMatchingUtil::getHintElementDatas(game, candies, tiles);
}

bool RobotPlayer::move() {
    if (manner == Manner::Earnest) {
        const std::optional<MoveChooser::Move> chosen = MoveChooser(*game.get()).choose();
        if (chosen) return moveTo(chosen->from, chosen->to);
    }
    const RefPtr<HintResult> hint(chooseMove());
    if (hint->isEmpty() || !hint->getStartPos()) {
        wait(1);                                    // the board shuffles by itself
        return true;
    }
    const TilePos *from = hint->getStartPos(), *to = hint->getEndPos();
    const Cell start{from->getRow(), from->getCol()};
    return moveTo(start, to ? Cell{to->getRow(), to->getCol()} : start);
}

// Taps when both cells are the same.
bool RobotPlayer::moveTo(const Cell& from, const Cell& to) {
    const int before = game->getMoves();
    const Vec2 start = getCellPosition(from.row, from.col);
    if (from == to) tap(start);
    else drag(start, getCellPosition(to.row, to.col));
    wait(0.4);
    ++report.moves;
    if (game->getMoves() == before - 1 || game->getGameStatus() != kGamePlaying) return true;
    const auto name = [](const Cell& cell) { return std::to_string(cell.row) + "," + std::to_string(cell.col); };
    return reportTrouble("the move from " + name(from) + " to " + name(to) + " cost "
                         + std::to_string(before - game->getMoves()));
}
