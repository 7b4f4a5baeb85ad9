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

// A fixture that plays small levels, which the tests write, in the real scene: with touches, frame by frame.
class BoardTest : public PlayTest, protected Fingers {
protected:
    BoardTest();
    ~BoardTest() override;
    static void TearDownTestSuite();

    // Starts a level with pieces as in `makeCodes`. Without `refills` no new pieces come, so nothing is random.
    void begin(const Rows& pieces, bool refills = false);
    void beginWithCodes(const Rows& codes, bool refills = false, const std::string& layers = "", int moves = 20);

    void tap(const Cell& cell);
    void swap(const Cell& from, const Cell& to);
    std::string settle();                           // waits for the board to rest; returns why it doesn't, or ""

    // The board as text: an x where the piece from the start was cleared by something other than a match, else a dot.
    Rows getBlast() const;

    CandyLayer* getBoard() const;
    engine::Vec2 getCellPosition(const Cell& cell) const;

    static inline engine::Window::Mode mode = engine::Window::Mode::NoGraphics;
    Rows tiles;                                     // codes of the cells of the next levels; empty: plain ones
    TargetCollectType goal = kTargetLuggage;        // the goal of the next levels, which want 99 of it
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
