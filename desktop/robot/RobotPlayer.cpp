#include "desktop/robot/RobotPlayer.h"

#include <algorithm>
#include <utility>

#include "board/candylayer/CandyLayer.h"
#include "board/elements/CarSprite.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "board/sprites/MoveableSprite.h"
#include "engine/base/Random.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ElementData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"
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

RobotPlayer::RobotPlayer() = default;

RobotPlayer::~RobotPlayer() = default;

RobotPlayer::Report RobotPlayer::play(int level, uint32_t seed, int limit) {
    Random::seed(seed);
    DataManager::currentUser()->setUnlockLevel(level);
    game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    if (limit > 0) game->setMoves(limit);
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
    while (waitForTurn() && (getGuide() ? followGuide() : move())) {}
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

void RobotPlayer::step(float seconds) {
    const auto frame = static_cast<float>(Director::getFrameInterval());
    for (float passed = 0; passed < seconds; passed += frame) Director::step(frame);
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
    InputQueue::touch(InputQueue::Phase::Moved, 0, (from + to) / 2.0f);
    step(0.02f);
    InputQueue::touch(InputQueue::Phase::Moved, 0, to);
    step(0.02f);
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
    const auto frame = static_cast<float>(Director::getFrameInterval());
    for (float waited = 0; waited < kLongestTurn; waited += frame) {
        LMAlertBase* alert = getAlert();
        if (dynamic_cast<WinAlert*>(alert)) {
            report.end = End::Won;
            return false;
        }
        if (dynamic_cast<OutOfMovesAlert*>(alert) || dynamic_cast<BeginLevelAlert*>(alert)) {
            report.end = End::Lost;
            return false;
        }
        restingFrames = isReady() ? restingFrames + 1 : 0;
        if (restingFrames > 5 && !isBouncing()) {
            const std::string difference = getGuide() ? "" : compare();     // a tutorial lets pieces sway
            return difference.empty() || complain(difference);
        }
        Director::step(frame);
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
    const int before = game->getMoves();
    if (to) drag(getCellPlace(from->getRow(), from->getCol()), getCellPlace(to->getRow(), to->getCol()));
    else tap(getCellPlace(from->getRow(), from->getCol()));
    step(0.4f);
    ++report.moves;
    if (game->getMoves() == before - 1 || game->getGameStatus() != kGamePlaying) return true;
    const auto name = [](const TilePos* cell) {
        return cell ? std::to_string(cell->getRow()) + "," + std::to_string(cell->getCol()) : std::string("itself");
    };
    return complain("the move from " + name(from) + " to " + name(to) + " cost " + std::to_string(before - game->getMoves()));
}

// Every piece stands in the middle of its cells and knows the record that the model has there.
std::string RobotPlayer::compare() const {
    const GamePageLayer* page = scene->getPlayingPage();
    const TilesLayerData* tiles = page->getGamePageData()->getTilesLayerData();
    for (const auto& [type, layer] : page->getAllElementLayer()) {
        const auto describe = [&, kind = type](int key, const std::string& what) {
            const Vec2 cell = GameKey::getRowCol(key);
            return what + " in layer " + std::to_string(kind) + " at " + std::to_string(static_cast<int>(cell.x)) + ","
                 + std::to_string(static_cast<int>(cell.y)) + " after " + std::to_string(report.moves) + " moves";
        };
        for (const auto& [key, sprite] : layer->getAllElementSprite()) {
            const Vec2 cell = GameKey::getRowCol(key);
            const int row = static_cast<int>(cell.x), col = static_cast<int>(cell.y);
            if (!tiles->InCurArea(row, col)) continue;
            if (layer->getElementsLayerData()->getElementData(row, col) != sprite->getElementData()) {
                return describe(key, "another record of type " + std::to_string(sprite->getElementData()->getElementType()));
            }
            if (!sprite->getParent()) return describe(key, "a piece that isn't shown");
            if (type != kElementsLayerCandy) continue;
            const float away = glm::distance(sprite->getPosition(), layer->getTilePos(row, col));
            const float tile = glm::distance(layer->getTilePos(0, 0), layer->getTilePos(0, 1));
            if (away > tile * 0.9f || (away > 1 && away < tile * 0.5f)) {  // large pieces stand between cells, and may still shake
                return describe(key, "a piece of type " + std::to_string(sprite->getElementData()->getElementType()) + " off its cell");
            }
        }
        for (const auto& [key, element] : layer->getElementsLayerData()->getAllElementDataDic()) {
            if (tiles->InCurArea(element->getRow(), element->getCol()) && !layer->getAllElementSprite().contains(key)) {
                return describe(key, "no picture for type " + std::to_string(element->getElementType()));
            }
        }
    }
    return "";
}
