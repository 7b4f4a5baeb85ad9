#include "engine/base/Random.h"

#include <utility>

namespace engine {

std::mt19937& Random::getGenerator() {
    static std::mt19937 generator{std::random_device{}()};
    return generator;
}

void Random::seed(uint32_t seed) { getGenerator().seed(seed); }

int Random::between(int low, int high) {
    if (low == high) return low;
    if (low > high) std::swap(low, high);
    return std::uniform_int_distribution<int>(low, high)(getGenerator());
}

}  // namespace engine
