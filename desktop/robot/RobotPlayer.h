#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace engine {
class Node;
}
namespace lumaro2d {
class LMAlertBase;
}
class CandyLayer;
class GameData;
class GameLayer;
class GuideLayer;
class HintResult;

// Plays a level with its fingers, frame by frame, and complains when the game stands still, refuses a good move, or
// shows something other than what it holds.
class RobotPlayer {
public:
    enum class End { Won, Lost, Trouble };
    struct Report {
        End end = End::Trouble;
        int moves = 0;                              // that were made
        std::string trouble;                        // what was wrong
    };

    RobotPlayer();
    ~RobotPlayer();

    // The seed decides everything. A limit above 0 takes the place of the level's own.
    Report play(int level, uint32_t seed, int limit = 0);

    // Plays on in the running scene, until the dialog of its end stands there.
    Report play(GameLayer* running);

private:
    void step(float seconds);
    void tap(const engine::Vec2& point);
    void drag(const engine::Vec2& from, const engine::Vec2& to);
    lumaro2d::LMAlertBase* getAlert() const;
    GuideLayer* getGuide() const;
    CandyLayer* getBoard() const;
    bool isReady() const;                           // for the next move
    bool isBouncing() const;
    bool waitForTurn();                             // false: the level has ended, or it stands still
    bool followGuide();                             // one step of a tutorial
    bool move();
    HintResult* chooseMove() const;
    engine::Vec2 getCellPlace(int row, int col) const;
    std::string compare() const;                    // what is shown with what is held; empty when both agree
    bool complain(const std::string& what);         // gives false

    engine::RefPtr<GameData> game;
    engine::RefPtr<GameLayer> scene;
    Report report;
};
