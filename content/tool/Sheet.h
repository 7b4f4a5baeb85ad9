#pragma once

#include <string>
#include <vector>

#include "content/tool/Drawing.h"
#include "content/tool/Picture.h"

namespace content {

// "digit_{0-9,m}" stands for "digit_0" … "digit_9", "digit_m"; a text without braces for itself alone.
struct Pattern {
    explicit Pattern(const std::string& text);

    // The text with its braces, or every "$" of another one, replaced by an item.
    std::string name(const std::string& item) const;
    std::string use(const std::string& text, const std::string& item) const;

    std::string text, braces;
    std::vector<std::string> items;
};

// Pictures in one texture, without their transparent borders. The same pictures always give the same sheet.
class Sheet {
public:
    explicit Sheet(std::vector<Picture> pictures);

    Picture draw() const;

    std::vector<Picture> pictures;
    std::vector<Box> contents;              // what is left of each picture
    std::vector<Box> places;                // where that stands in the texture
    int width = 1, height = 1;
};

}  // namespace content
