#pragma once

namespace lumaro2d {

// The kind of file that holds the picture of a sprite sheet.
enum class LMTextureFormat : int { PvrCcz = 0, Png = 1, Webp = 2 };

}  // namespace lumaro2d

using lumaro2d::LMTextureFormat;
