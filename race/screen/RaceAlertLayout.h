#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "race/screen/RaceChallengeBox.h"
#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"

// The pictures, texts and positions in which the two race dialogs differ. Lengths are for `px`, from the container's
// bottom left corner; those that end in `FromMiddle` are offsets from the middle of its width.
struct RaceAlertLayout {
    std::string folder;                             // of the dialog's pictures in the sprite sheet
    std::string frontBackdrop, backBackdrop;        // picture files; empty for none
    float backdropY;
    float neededHalfWidth;                          // a dialog that doesn't fit into the window is shrunk

    float startFromMiddle, finishFromMiddle, finishedFromMiddle;
    engine::Vec2 closeButton, helpButton;
    engine::Vec2 clock, time;
    TextLook timeLook;

    std::string titleKey;                           // the number of the round is appended
    TextSizes titleSizes;
    TextLook titleLook;
    float titleY;

    std::string racingKey;                          // "{0}" in the text is the number of levels
    TextSizes racingSizes;
    float hintWidth, hintSpacing, hintY;

    std::string marker;                             // picture of the sign at each end of the lanes
    engine::Vec2 startMarker, finishMarker;
    float markerTextSize;
    engine::Vec2 markerText;                        // position of the number of levels in the sign; x = 0 centres it
    TextLook markerLook;

    bool rowsFromMiddle;                            // `rows` are offsets from the middle of the container's height
    std::vector<float> rows;                        // the y positions of the five lanes
    float frameFromMiddle;
    float boxFromMiddle;
    std::vector<RaceChallengeBox::BoxType> boxes;   // one chest for each place that wins

    engine::Vec2 girl, machine;
    float buttonTextRise;
};
