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
        float delay = 0;                    // since the clip before it began; 0: when that ends, a loop its round
    };

    void play(const Entry& entry);          // replaces everything
    void queue(const Entry& entry);

    // Gives the clips that came to an end, a loop once for each round.
    std::vector<std::string> advance(float seconds);

    // Without a clip until the first one begins. One that has ended stays.
    const Entry& getPlaying() const { return playing; }
    float getTime() const;                  // in the clip
    int getStarts() const { return starts; }

private:
    void begin(const Entry& entry);
    double countRounds() const;
    double getNextStart() const;
    void reportRounds(std::vector<std::string>& ended);

    Entry playing;
    std::deque<Entry> waiting;
    double elapsed = 0;                     // since the clip began; without one, since the first was queued
    double reported = 0;                    // rounds
    int starts = 0;
};

}  // namespace engine
