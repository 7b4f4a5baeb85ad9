#pragma once

namespace lumaro2d {

// The game's languages, numbered as they are stored in the player's settings.
enum class LMLanguageType : int {
    None,                                                   // not chosen: the device's language
    English, SimpleChinese, TraditionalChinese, French, Italian, German, Spanish, Dutch, Russian, Korean, Japanese,
    Hungarian, Portuguese, Arabic, Norwegian, Polish, Turkish, Ukrainian, Romanian, Bulgarian, Thai, Vietnamese,
    Indonesian, Hindi
};

}  // namespace lumaro2d
