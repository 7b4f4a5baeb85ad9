#pragma once

// A direction on the board, whose rows grow downwards: up is the row before.
enum Direction : int {
    kDirectionNone = 0,
    kDirectionUp = 1,
    kDirectionDown = 2,
    kDirectionLeft = 3,
    kDirectionRight = 4,
};
