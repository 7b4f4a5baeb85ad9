#pragma once

// The numbers of pieces, colours, layers and goals. Level files contain them, so they must never change.

// The kind of a piece: the last two digits of its code.
enum ElementType : int {
    kElementNone = 0,
    kElementCandy = 1,
    kElementEffect = 2,             // a special piece
    kElementLuggage = 3,
    kElementPerfume = 4,
    kElementFlower = 5,
    kElementPhonograph = 6,
    kElementDoll = 7,
    kElementRingBox = 8,            // also the barrier, a frozen cover over another piece
    kElementTyre = 9,
    kElementCar = 10,               // also the garage at the end of its road
    kElementChampagne = 11,
    kElementChampagneBox = 12,
    kElementTie = 13,               // drawn as a string of lights
    kElementWater = 14,
    kElementDuck = 15,
    kElementLipstickBox = 16,
    kElementLouvers = 17,
    kElementButter = 18,
    kElementPicnic = 19,
    kElementBoard = 20,             // a wall between two cells
    kElementCrystal = 21,           // drawn as a washing machine
    kElementStatue = 22,
    kElementFridge = 23,
    kElementPinata = 24,
    kElementPinataCandy = 25,       // made during play only
    kElementFirework = 26,
    kElementBow = 27,
    kElementJackBox = 28,
    kElementPaint = 29,
    kElementNestle = 30,
    kElementGasCan = 31,
    kElementCloud = 32,
};

enum ElementColor : int {
    kElementColorUnset = -1,        // made during play and not coloured yet
    kElementColorNone = 0,          // in a level: a random colour of the page
    kElementColorRed = 1,
    kElementColorYellow = 2,
    kElementColorBlue = 3,
    kElementColorOrange = 4,
    kElementColorGreen = 5,
    kElementColorPurple = 6,
};

// The layers of a page; each holds at most one piece a cell.
enum ElementsLayerType : int {
    kElementsLayerNone = 0,
    kElementsLayerWater = 1,        // water, flowers, butter
    kElementsLayerCandy = 2,        // whatever has no other layer
    kElementsLayerPerfume = 3,
    kElementsLayerLouvers = 4,
    kElementsLayerPicnic = 5,
    kElementsLayerSideBoard = 6,    // walls between a cell and the next column
    kElementsLayerBottomBoard = 7,  // walls between a cell and the next row
    kElementsLayerCloud = 8,
};

enum ElementStatus : int {
    kElementStatusIdle = 0,
    kElementStatusMoving = 1,       // falls or follows a path
    kElementStatusSwapping = 2,
    kElementStatusSwapped = 3,      // waits for the test whether it matches
    kElementStatusStopped = 4,      // the fall stopped and may go on
    kElementStatusMatched = 5,      // waits to be cleared
    kElementStatusClearing = 6,
    kElementStatusCleared = 7,
    kElementStatusHit = 8,          // lost a level, a lock or a wrapper, and stays
    kElementStatusToEffect = 9,     // a candy that turns into a special piece
    kElementStatusConveying = 11,
};

// What a goal counts; 1 to 6 are candies of that colour.
enum TargetCollectType : int {
    kTargetNone = 0,
    kTargetLuggage = 7,
    kTargetLock = 8,                // a locked piece counts for this goal, not for its own
    kTargetPerfume = 9,
    kTargetPhonograph = 10,
    kTargetDoll = 11,
    kTargetRing = 12,
    kTargetTyre = 13,
    kTargetCar = 14,
    kTargetChampagneBox = 15,
    kTargetTie = 16,
    kTargetDuck = 17,
    kTargetBarrier = 18,
    kTargetLipstick = 19,
    kTargetStatue = 20,
    kTargetCarpet = 21,
    kTargetFridge = 22,
    kTargetBoard = 23,
    kTargetPinataCandy = 24,
    kTargetLouvers = 25,
    kTargetFirework = 26,
    kTargetBow = 27,
    kTargetPaint = 28,
    kTargetNestBird = 29,
    kTargetGasCan = 30,
    kTargetCloud = 31,
};
