#pragma once

// The variants of the race event. Save files and configurations hold the numbers.
enum RaceChallengeType : int {
    kRaceNone = 0,                  // no event is open
    kRaceAirship = 1,               // the first three win
    kRaceMotor = 2,                 // only the first wins, and a failed level leads back to the start
};
