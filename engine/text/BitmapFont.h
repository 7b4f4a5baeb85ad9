#pragma once

#include <memory>
#include <string>

#include "engine/text/Font.h"

namespace engine {

// A font of drawn letters: a text file (".fnt") that tells where each stands in its pictures. Fonts of the same file
// share what was read. It leaves memory, and its pictures the texture cache, with the last of them.
class BitmapFont : public Font {
public:
    static BitmapFont* create(const std::string& fntFile);      // null: missing or broken, or without its pictures

    void setSize(float points);                                 // at first the size that it was drawn in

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
