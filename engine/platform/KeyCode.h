#pragma once

namespace engine {

// The keys that the game listens to. Back is Android's back key and Escape.
enum class KeyCode { Other = 0, Back = 6, Return, Backspace };

}  // namespace engine
