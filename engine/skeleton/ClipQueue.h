#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// The clip (animation) that a skeleton plays, the time in it, and the clips that wait to be played after it.
class ClipQueue {
public:
    struct Entry {
        std::string name;
        const SkeletonClip* clip = nullptr;
        bool loop = false;
        // Seconds from the start of the previous clip. 0: begins when the previous clip ends; if that one loops, when
        // its current round ends.
        float delay = 0;
    };

    void play(const Entry& entry);          // replaces everything
    void queue(const Entry& entry);

    // Moves on and returns the names of the clips that ended, a loop once for each round.
    std::vector<std::string> advance(float seconds);

    // The clip that plays, or the last one when it has ended. `clip` is null before the first one begins.
    const Entry& getPlaying() const { return playing; }
    float getTime() const;                  // the position in the clip, in seconds

    int getStartCount() const { return startCount; }

private:
    void begin(const Entry& entry);
    double countRounds() const;
    double getNextStart() const;
    void reportRounds(std::vector<std::string>& ended);

    Entry playing;
    std::deque<Entry> waiting;
    double elapsed = 0;                     // seconds since the clip began; without one, since the first was queued
    double reported = 0;                    // how many rounds were reported as ended
    int startCount = 0;
};

}  // namespace engine
