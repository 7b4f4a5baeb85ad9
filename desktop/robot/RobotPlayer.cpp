#include "desktop/robot/RobotPlayer.h"

#include <algorithm>
#include <utility>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "board/sprites/MoveableSprite.h"
#include "desktop/robot/BoardCheck.h"
#include "engine/base/Random.h"
#include "engine/platform/InputQueue.h"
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

static constexpr float kLongestTurn = 60;           // seconds; a board that needs longer stands still

RobotPlayer::RobotPlayer(Manner manner) : manner(manner) {}

RobotPlayer::~RobotPlayer() = default;

RobotPlayer::Report RobotPlayer::play(int level, uint32_t seed, int limit) {
    Random::seed(seed);
    DataManager::currentUser()->setUnlockLevel(level);
    game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    if (limit > 0) game->setMoves(limit);
    if (manner == Manner::Playful) chooseBoosters();
    const RefPtr<GameLayer> layer(GameLayer::create(game));
    Scene* stage = Scene::create();
    stage->addChild(layer);
    Director::setScene(stage);
    step(0.1f);
    play(layer);

    layer->exitGame(true);
    Director::setScene(Scene::create());
    step(0.1f);
    return report;
}

RobotPlayer::Report RobotPlayer::play(GameLayer* running) {
    report = {};
    scene = running;
    game = running->getGameData();
    while (waitForTurn() && (getGuide() ? followGuide() : manner == Manner::Playful ? playAround() : move())) {}
    scene = nullptr;
    game = nullptr;
    return report;
}

bool RobotPlayer::complain(const std::string& what) {
    report.end = End::Trouble;
    report.trouble = what;
    return false;
}

// Fingers

float RobotPlayer::step() {
    const auto frame = static_cast<float>(Director::getFrameInterval());
    const bool wasShuffling = game && game->getGameStatus() == kGameReshuffling;
    Director::step(frame);
    if (game && !wasShuffling && game->getGameStatus() == kGameReshuffling) ++report.shuffles;
    return frame;
}

void RobotPlayer::step(float seconds) {
    for (float passed = 0; passed < seconds;) passed += step();
}

void RobotPlayer::tap(const Vec2& point) {
    InputQueue::touch(InputQueue::Phase::Began, 0, point);
    step(0.05f);
    InputQueue::touch(InputQueue::Phase::Ended, 0, point);
    step(0.05f);
}

void RobotPlayer::drag(const Vec2& from, const Vec2& to) {
    InputQueue::touch(InputQueue::Phase::Began, 0, from);
    step(0.05f);
    for (const float way : {0.2f, 0.6f, 1.0f}) {
        InputQueue::touch(InputQueue::Phase::Moved, 0, from + (to - from) * way);
        step(0.02f);
    }
    InputQueue::touch(InputQueue::Phase::Ended, 0, to);
    step(0.05f);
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

Vec2 RobotPlayer::getCellPlace(int row, int col) const { return getBoard()->toWorld(getBoard()->getTilePos(row, col)); }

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
    int restingFrames = 0;
    for (float waited = 0; waited < kLongestTurn;) {
        LMAlertBase* alert = getAlert();
        if (dynamic_cast<WinAlert*>(alert)) {
            report.end = End::Won;
            return false;
        }
        auto* offer = dynamic_cast<OutOfMovesAlert*>(alert);
        if (offer && manner == Manner::Playful && game->getPlayOnCount() == 0) {
            offer->setIsPlayOn(true);                       // the dialog is paid for, the level goes on
            offer->dismiss();
        } else if (offer || dynamic_cast<BeginLevelAlert*>(alert)) {
            report.end = End::Lost;
            return false;
        }
        const bool isBonus = manner == Manner::Playful && game->getGameStatus() == kGameLastBonus;
        if (isBonus && Random::between(1, 300) == 1) tap(getCellPlace(0, 0));       // skips it
        restingFrames = isReady() ? restingFrames + 1 : 0;
        if (restingFrames > 5 && !isBouncing()) {
            report.longestSettle = std::max(report.longestSettle, waited);
            const std::string fault = getGuide() ? "" : BoardCheck::findFault(*scene);     // a tutorial lets pieces sway
            return fault.empty() || complain(fault + " after " + std::to_string(report.moves) + " moves");
        }
        waited += step();
    }
    const CandyLayer* board = getBoard();
    const char* reason = board ? board->getBusyReason() : "there is no board";
    return complain("stands still after " + std::to_string(report.moves) + " moves: status " + std::to_string(game->getGameStatus())
                    + (game->getWillWin() ? ", will win" : "") + (game->getWillFail() ? ", will fail" : "")
                    + (game->getWillMoveTile() ? ", will move on" : "") + (scene->getIsGuideLock() ? ", the tutorial waits" : "")
                    + (reason ? std::string(", ") + reason : ""));
}

// Moves

bool RobotPlayer::followGuide() {
    GuideLayer* guide = getGuide();
    GuideStepCfg* step = guide->getCurrentStep();
    const int before = std::as_const(*guide).getCurrentStep();
    const auto getPlace = [this](const TilePos* cell) { return getCellPlace(cell->getRow(), cell->getCol()); };
    this->step(0.7f);                               // it is locked while it comes
    if (step->getGuideStepType() == kGuideSwap) {
        const auto& cells = step->getSwapCandyPos();
        if (cells.size() == 2) drag(getPlace(cells.at(0)), getPlace(cells.at(1)));
        else tap(getPlace(cells.at(0)));
        ++report.moves;
    } else if (step->getGuideStepType() == kGuideChooseBooster) {
        tap(guide->boosterWorldPos(step->getGuideBoostID()));
    } else if (step->getGuideStepType() == kGuideUseBooster) {
        tap(getPlace(step->getAllLightPosArray().at(0).at(0)));
    } else {
        tap({10, 10});
    }
    if (!waitForTurn()) return false;
    const GuideLayer* now = getGuide();
    if (!now || now->getCurrentStep() != before) return true;
    return complain("a tutorial doesn't go on after step " + std::to_string(before));
}

// As a middling player: often the best move there is, else any.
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
    const RefPtr<HintResult> hint(chooseMove());
    if (hint->isEmpty() || !hint->getStartPos()) {
        step(1);                                    // the board shuffles by itself
        return true;
    }
    const TilePos *from = hint->getStartPos(), *to = hint->getEndPos();
    const Cell start{from->getRow(), from->getCol()};
    return moveTo(start, to ? Cell{to->getRow(), to->getCol()} : start);
}

// The same cell twice is a tap.
bool RobotPlayer::moveTo(const Cell& from, const Cell& to) {
    const int before = game->getMoves();
    const Vec2 start = getCellPlace(from.row, from.col);
    if (from == to) tap(start);
    else drag(start, getCellPlace(to.row, to.col));
    step(0.4f);
    ++report.moves;
    if (game->getMoves() == before - 1 || game->getGameStatus() != kGamePlaying) return true;
    const auto name = [](const Cell& cell) { return std::to_string(cell.row) + "," + std::to_string(cell.col); };
    return complain("the move from " + name(from) + " to " + name(to) + " cost " + std::to_string(before - game->getMoves()));
}
