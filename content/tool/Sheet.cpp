#include "content/tool/Sheet.h"

#include <algorithm>
#include <numeric>
#include <sstream>

namespace content {

namespace {
constexpr int kSheetWidth = 2048, kGap = 2;
constexpr const char* kColors = "Red:candy_1,Yellow:candy_2,Blue:candy_3,Orange:candy_4,Green:candy_5,Purple:candy_6";

// What the player can win, by the numbers of `RewardType`, so that it looks the same wherever it is shown.
const std::vector<Pattern::Item>& getRewards() {
    static const std::string missiles = "missile(color=#43b7f5)@0,0,w*0.76,h*0.76 missile@w*0.21,h*0.21,w*0.79,h*0.79";
    static const std::string unlimited = " infinity@w*0.36,h*0.42,w*0.6,h*0.6";
    static const std::vector<Pattern::Item> rewards{
        {"1", "heart"}, {"2", "jewel"}, {"3", "coin"}, {"21", "bomb"}, {"22", "rainbow"}, {"23", missiles},
        {"41", "hammer"}, {"42", "arrows hammer(color=#8e5ad6)@w*0.12,h*0.09,w*0.8,h*0.8"},
        {"43", "swap(color=#5cc946)@0,0,w,h*0.76 hand(color=#ffffff)@w*0.26,h*0.26,w*0.73,h*0.73"},
        {"61", "heart" + unlimited}, {"62", "bomb" + unlimited}, {"63", "rainbow" + unlimited}, {"64", missiles + unlimited},
        {"101", "picture_frame(color=#ee3b4e)"}, {"102", "picture_frame(color=#2fb8c8)"}, {"201", "medal"},
        {"301", "hat(color=#8e5ad6)"}, {"302", "crown"}, {"303", "star"},
        {"401", "battery"}, {"402", "battery" + unlimited}, {"501", "screw"}, {"502", "hammer"}, {"503", "glove"}, {"504", "clock"}};
    return rewards;
}

std::string replaceAll(std::string text, const std::string& what, const std::string& by) {
    for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += by.size()) text.replace(at, what.size(), by);
    return text;
}
}  // namespace

Pattern::Pattern(const std::string& text) : text(text) {
    const size_t open = text.find('{'), close = text.find('}');
    if (open == std::string::npos || close == std::string::npos) {
        items = {{}};
        return;
    }
    braces = text.substr(open, close - open + 1);
    if (braces == "{rewards}") {
        items = getRewards();
        return;
    }
    std::stringstream list(braces == "{colors}" ? kColors : text.substr(open + 1, close - open - 1));
    for (std::string item; std::getline(list, item, ',');) {
        const size_t colon = item.find(':'), dash = item.find('-', 1);
        if (colon != std::string::npos) {
            items.push_back({item.substr(0, colon), item.substr(colon + 1)});
        } else if (dash == std::string::npos) {
            items.push_back({item, item});
        } else {
            const int last = std::stoi(item.substr(dash + 1));
            for (int i = std::stoi(item.substr(0, dash)); i <= last; ++i) items.push_back({std::to_string(i), std::to_string(i)});
        }
    }
}

std::string Pattern::name(const Item& item) const { return braces.empty() ? text : replaceAll(text, braces, item.name); }

std::string Pattern::use(const std::string& other, const Item& item) const {
    return braces.empty() ? other : replaceAll(other, "$", item.value);
}

Sheet::Sheet(std::vector<Picture> all) : pictures(std::move(all)), places(pictures.size()) {
    int limit = kSheetWidth;
    for (const Picture& picture : pictures) {
        contents.push_back(findContent(picture));
        limit = std::max(limit, contents.back().width + 2 * kGap);
    }
    std::vector<size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) { return contents[a].height > contents[b].height; });

    int x = kGap, y = kGap, row = 0;
    for (const size_t i : order) {
        const Box& part = contents[i];
        if (x + part.width + kGap > limit) x = kGap, y += row + kGap, row = 0;
        places[i] = {x, y, part.width, part.height};
        x += part.width + kGap;
        row = std::max(row, part.height);
        width = std::max(width, x);
        height = std::max(height, y + row + kGap);
    }
}

Picture Sheet::draw() const {
    Picture texture(width, height);
    for (size_t i = 0; i < pictures.size(); ++i) copyInto(texture, places[i].x, places[i].y, pictures[i], contents[i]);
    return texture;
}

}  // namespace content
