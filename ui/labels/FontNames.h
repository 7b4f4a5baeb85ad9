#pragma once

// The game's fonts. Languages without one of their own use the first.
inline constexpr const char* kDefaultFontName = "Font/PoetsenOne-Regular.ttf";
inline constexpr const char* kFontNameZH = "Font/SourceHanSansCN-Regular.ttf";
inline constexpr const char* kFontNameZHT = "Font/GenJyuuGothicX-Bold.ttf";
inline constexpr const char* kFontNameKo = "Font/SourceHanSansKR-Bold.otf";
inline constexpr const char* kFontNameJa = "Font/GenJyuuGothicX-Bold.ttf";
inline constexpr const char* kFontNameTh = "Font/Itim-Regular.otf";
inline constexpr const char* kFontNameVi = "Font/GenJyuuGothicX-Bold.ttf";
inline constexpr const char* kFontNameUK = "Font/GenJyuuGothicX-Bold.ttf";
