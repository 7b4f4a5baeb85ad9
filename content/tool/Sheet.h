#pragma once

#include <string>
#include <vector>

#include "content/tool/Drawing.h"
#include "content/tool/Picture.h"

namespace content {

// A name that stands for several: "digit_{0-9,m}" for "digit_0" … "digit_9" and "digit_m". In "{a:1,b:2}" each item has
// a name and a value. "{colors}" has the names of the six colours, with the drawings of their candies as values, and
// "{rewards}" the numbers of all rewards with their drawings. A text without braces has a single item.
struct Pattern {
    struct Item {
        std::string name, value;
    };

    explicit Pattern(const std::string& text);

    // The text with the item's name in place of its braces.
    std::string name(const Item& item) const;

    // Another text with the item's value in place of every "$".
    std::string use(const std::string& text, const Item& item) const;

    std::string text, braces;
    std::vector<Item> items;
};

// Pictures in one texture, without their transparent borders. The same pictures always give the same sheet.
class Sheet {
public:
    explicit Sheet(std::vector<Picture> pictures);

    Picture draw() const;

    std::vector<Picture> pictures;
    std::vector<Box> contents;              // the part of each picture that can be seen
    std::vector<Box> places;                // where that part stands in the texture
    int width = 1, height = 1;
};

}  // namespace content
