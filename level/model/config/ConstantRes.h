#pragma once

// Sizes and speeds of the board in design points and seconds. Each is worked out at its first use for the screen of
// that moment and holds until the game ends.
class ConstantRes {
public:
    static float getTileSize();
    static float getGamePageMoveSpeed();                    // the scroll from page to page
    static float getGamePageMoveAcceleration();
    static float getElementStartMoveVelocity();             // this and the next four: how pieces fall
    static float getElementMaxMoveVelocity();
    static float getElementMoveStartGravity();
    static float getElementMoveMaxGravity();
    static float getElementMoveGravityAcceleration();
    static float getScrewGameTileSize();

    static void clearCachedConstant() {}                    // does nothing: the values hold until the game ends
};
