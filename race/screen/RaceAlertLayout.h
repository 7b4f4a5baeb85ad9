#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "race/screen/RaceChallengeBox.h"
#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"

// What tells the two race dialogs apart. Lengths are as screens are drawn (see `px`), from the container's bottom left
// corner; those that end in `FromMiddle` count from half its width.
struct RaceAlertLayout {
    std::string folder;                             // the folder of its pictures in the race's sheet
    std::string frontBackdrop, backBackdrop;        // files; the second may be empty
    float backdropY;
    float narrowest;                                // half the width that the dialog needs; narrower windows shrink it

    float startFromMiddle, finishFromMiddle, finishedFromMiddle;
    engine::Vec2 closeButton, helpButton;
    engine::Vec2 clock, time;
    TextLook timeLook;

    std::string titleKey;                           // the number of the round follows
    TextSizes titleSizes;
    TextLook titleLook;
    float titleY;

    std::string racingKey;                          // "{0}" is the number of levels
    TextSizes racingSizes;
    float hintWidth, hintSpacing, hintY;

    std::string marker;                             // the sign at both ends of the lanes, with the level on it
    engine::Vec2 startMarker, finishMarker;
    float markerTextSize;
    engine::Vec2 markerText;                        // where the level stands in the sign; x 0: in its middle
    TextLook markerLook;

    bool rowsFromMiddle;                            // the heights below count from half the container's height
    std::vector<float> rows;                        // the heights of the five lanes
    float frameFromMiddle;
    float boxFromMiddle;
    std::vector<RaceChallengeBox::BoxType> boxes;   // one for each place that wins

    engine::Vec2 girl, machine;
    float buttonTextRise;
};
