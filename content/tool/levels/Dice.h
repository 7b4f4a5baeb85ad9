#pragma once

#include <cstdint>
#include <random>
#include <utility>
#include <vector>

namespace content {

// Random numbers that are the same on every machine, for a level that is the same in every build.
class Dice {
public:
    explicit Dice(uint32_t seed) : generator(seed) {}

    int below(int count) { return static_cast<int>(generator() % count); }
    int between(int low, int high) { return low + below(high - low + 1); }
    bool chance(int percent) { return below(100) < percent; }

    template <class T>
    const T& choose(const std::vector<T>& list) { return list[below(static_cast<int>(list.size()))]; }

    template <class T>
    void shuffle(std::vector<T>& list) {
        for (int i = static_cast<int>(list.size()); i > 1; --i) std::swap(list[i - 1], list[below(i)]);
    }

private:
    std::mt19937 generator;
};

}  // namespace content
