#pragma once

// Sizes and speeds of the board in design points and seconds. Each value is calculated for the screen at its first use
// and stays the same until the game ends.
class ConstantRes {
public:
    static float getTileSize();
    static float getGamePageMoveSpeed();                    // the scroll from page to page
    static float getGamePageMoveAcceleration();
    static float getElementStartMoveVelocity();             // this and the next four: how pieces fall
    static float getElementMaxMoveVelocity();
    static float getElementMoveStartGravity();
    static float getElementMoveMaxGravity();                // not used: the start gravity stays the same
    static float getElementMoveGravityAcceleration();       // not used: the start gravity stays the same
    static float getScrewGameTileSize();

    static void clearCachedConstant() {}                    // does nothing: the values hold until the game ends
};
