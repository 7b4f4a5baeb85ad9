#pragma once

#include <memory>
#include <string>

#include "engine/text/Font.h"

namespace engine {

// A font whose letters are pictures. A text file (".fnt") says where each letter is in the font's textures. Fonts of
// the same file share its content. With the last of them it is freed, and its textures leave `TextureCache`.
class BitmapFont : public Font {
public:
    static BitmapFont* create(const std::string& fntFile);      // null: missing or broken, or without its pictures

    void setSize(float points);                                 // by default the size that the letters were drawn in

    std::optional<GlyphMetrics> find(char32_t letter) override;
    float getKerning(char32_t left, char32_t right) override;
    float getAscent() const override;
    float getLineHeight() const override;
    GlyphPicture getPicture(char32_t letter) override;
    bool hasEffects() const override { return false; }

private:
    struct Letters;                                             // what the file says

    BitmapFont() = default;
    static std::shared_ptr<const Letters> open(const std::string& fntFile);

    std::shared_ptr<const Letters> letters;
    float scale = 1;                                            // points per pixel
};

}  // namespace engine
