#pragma once

namespace engine {

// How a picture is drawn over what is behind it: Normal covers it by its alpha, Additive adds its colours like light.
enum class Blend { Normal, Additive };

}  // namespace engine
