#pragma once

namespace engine {

// How a picture joins what stands behind it: over it by its alpha, or as light added to it.
enum class Blend { Normal, Additive };

}  // namespace engine
