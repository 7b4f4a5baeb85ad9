#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/skeleton/SkeletonModel.h"

namespace engine {

// Which clip of a skeleton plays, how far it is and what comes after it.
class ClipQueue {
public:
    struct Entry {
        std::string name;
        const SkeletonClip* clip = nullptr;
        bool loop = false;
        float delay = 0;                    // seconds after the previous clip began; 0: after its end, or a loop's present round
    };

    void play(const Entry& entry);          // replaces everything
    void queue(const Entry& entry);

    // Moves on and returns the names of the clips that ended, a loop once for each round.
    std::vector<std::string> advance(float seconds);

    // Has no clip until the first one begins. A clip that has ended stays.
    const Entry& getPlaying() const { return playing; }
    float getTime() const;                  // seconds from the clip's beginning
    int getStarts() const { return starts; }

private:
    void begin(const Entry& entry);
    double countRounds() const;
    double getNextStart() const;
    void reportRounds(std::vector<std::string>& ended);

    Entry playing;
    std::deque<Entry> waiting;
    double elapsed = 0;                     // seconds since the clip began; without one, since the first was queued
    double reported = 0;                    // how many rounds were reported as ended
    int starts = 0;
};

}  // namespace engine
