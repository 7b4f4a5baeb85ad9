#include "level/model/elements/ElementCode.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "engine/base/Log.h"

namespace {

bool isNumber(std::string_view text) {
    return std::all_of(text.begin(), text.end(), [](char letter) { return letter >= '0' && letter <= '9'; });
}

}  // namespace

ElementType ElementCode::getType() const {
    if (code.size() < 2) return kElementNone;
    const std::string_view digits = code.substr(code.size() - 2);
    return isNumber(digits) ? ElementType(toNumber(digits)) : kElementNone;
}

int ElementCode::getDigit(int place, int missing) const {
    const size_t fromEnd = place;
    return fromEnd > code.size() ? missing : toNumber(code.substr(code.size() - fromEnd, 1));
}

ElementColor ElementCode::getColor(int place, ElementColor missing) const {
    return ElementColor(limit(getDigit(place, missing), kElementColorNone, kElementColorPurple, kElementColorNone));
}

int ElementCode::getNumber(std::string_view marker, int width, int missing) const {
    const size_t found = code.find(marker);
    return found == std::string_view::npos ? missing : toNumber(code.substr(found + marker.size(), width));
}

CellList ElementCode::getCells() const {
    CellList cells;
    size_t start = 0;
    for (size_t end; (end = code.find('|', start)) != std::string_view::npos; start = end + 1) {
        const std::string_view cell = code.substr(start, end - start);
        if (cell.size() == 4 && isNumber(cell)) cells.append(toNumber(cell.substr(0, 2)), toNumber(cell.substr(2)));
    }
    return cells;
}

int ElementCode::toNumber(std::string_view text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

int ElementCode::limit(int number, int low, int high, int otherwise) {
    if (number >= low && number <= high) return number;
    engine::Log::writeOnce("Warning: a level has the number %d where %d to %d are possible", number, low, high);
    return otherwise;
}

std::string ElementCode::keepColors(std::string_view digits) {
    std::string colors(digits);
    std::erase_if(colors, [](char digit) { return digit < '0' || digit > '0' + kElementColorPurple; });
    return colors;
}

std::string ElementCode::writeTwoDigits(int number) {
    char text[16];
    std::snprintf(text, sizeof text, "%02d", number);
    return text;
}

std::string ElementCode::writeLevel(char marker, int level) {
    return level > 0 ? marker + std::to_string(level) : "";
}

std::string ElementCode::writeCells(const CellList& cells) {
    std::string code;
    for (TilePos* cell : cells) code += writeTwoDigits(cell->getRow()) + writeTwoDigits(cell->getCol()) + "|";
    return code;
}
