#pragma once

#include <string>
#include <vector>

#include "board/rules/Cell.h"
#include "desktop/fingers/Fingers.h"
#include "engine/platform/Window.h"
#include "tests/model/PlayTest.h"

class CandyLayer;
class ElementData;
class GameLayer;

// A small level of a test's own, played through its scene with fingers, frame by frame.
class BoardTest : public PlayTest, protected Fingers {
protected:
    BoardTest();
    ~BoardTest() override;
    static void TearDownTestSuite();

    // Starts a level with pieces as in `makeCodes`. Without `refills` what happens depends on these alone.
    void begin(const Rows& pieces, bool refills = false);
    void beginWithCodes(const Rows& codes, bool refills = false, const std::string& layers = "", int moves = 20);

    void tap(const Cell& cell);
    void swap(const Cell& from, const Cell& to);
    std::string settle();                           // empty, or what the board is still busy with after a long while

    // The cells that were cleared, but not by a match: x for a cell whose first piece went so, a dot for any other.
    Rows getBlast() const;

    CandyLayer* getBoard() const;
    engine::Vec2 getPlace(const Cell& cell) const;

    static inline engine::Window::Mode mode = engine::Window::Mode::NoGraphics;
    Rows tiles;                                     // codes of the cells of the next levels; empty: plain ones
    TargetCollectType goal = kTargetLuggage;        // the goal of the next levels, which is out of reach
    int areaRows = 0;                               // rows of an area, with two areas on each of two pages; 0: a single area
    engine::RefPtr<GameLayer> scene;
    engine::RefPtr<GameData> game;

private:
    void watch();

    struct Piece {
        Cell cell;
        engine::RefPtr<ElementData> data;
        bool isBlasted = false;
    };
    std::vector<Piece> pieces;
    Cell size;
};
