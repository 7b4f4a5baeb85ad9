#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "board/rules/Cell.h"
#include "desktop/fingers/Fingers.h"
#include "engine/base/RefPtr.h"
#include "level/model/elements/EffectType.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMAlertBase;
}
class CandyLayer;
class EffectSprite;
class GameData;
class GameLayer;
class GuideLayer;
class HintResult;
class LevelData;
class MoveableSprite;

// Plays a level by touching the screen, frame by frame. Reports trouble when the game is stuck, refuses a valid move,
// or shows other pieces than its model has.
class RobotPlayer : Fingers {
public:
    // An earnest robot plays to win, with the moves of `MoveChooser`. A playful one looks for faults: it makes any
    // move, uses boosters, combines special pieces, swaps pieces that don't match or while others still fall, and buys
    // more moves.
    enum class Manner { Earnest, Playful };
    enum class End { Won, Lost, Trouble };
    struct Report {
        End end = End::Trouble;
        int moves = 0;
        int shuffles = 0;
        float longestSettle = 0;                    // seconds, from a move to the next
        std::string trouble;                        // what was wrong
    };

    explicit RobotPlayer(Manner manner = Manner::Earnest);
    ~RobotPlayer();

    // The seed decides everything. A limit above 0 takes the place of the level's own.
    Report play(int level, uint32_t seed, int limit = 0);
    Report play(LevelData* level, uint32_t seed, int limit = 0);

    // Plays on in the running scene, until the level's last dialog is open.
    Report play(GameLayer* running);

private:
    lumaro2d::LMAlertBase* getAlert() const;
    GuideLayer* getGuide() const;
    CandyLayer* getBoard() const;
    bool isReady() const;                           // true when the board takes the next move
    bool isBouncing() const;
    bool waitForTurn();                             // false when the level has ended or stands still
    bool followGuide();                             // one step of a tutorial
    bool move();
    bool moveTo(const Cell& from, const Cell& to);
    HintResult* chooseMove() const;
    engine::Vec2 getCellPosition(int row, int col) const;
    bool reportTrouble(const std::string& what);    // always returns false

    // What only a playful robot does. When one of these isn't possible, it makes a usual move.
    void chooseBoosters();
    bool makePlayfulMove();
    bool combine(EffectType first, EffectType second);
    bool useHammer(BoostID booster);
    bool moveWithoutWaiting();
    bool swapAnyNeighbours();
    bool triggerSpecial();
    bool takeBooster(BoostID booster);              // false before the level that unlocks it
    template <class Piece>
    std::vector<Piece*> findPieces() const;         // those that a finger can move
    EffectSprite* findSpecial(EffectType type, const EffectSprite* except) const;
    bool areNeighbours(const MoveableSprite* a, const MoveableSprite* b) const;

    Manner manner;
    engine::RefPtr<GameData> game;
    engine::RefPtr<GameLayer> scene;
    Report report;
};
