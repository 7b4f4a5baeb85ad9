#pragma once

#include <string>
#include <string_view>

#include "level/model/elements/CellList.h"
#include "level/model/elements/ElementTypes.h"

// Reads the short codes that levels use for pieces and tiles. A field is found by its distance from the end, or by the
// marker in front of it: "l1326" has the type 26, the colour 3 and, behind the marker "l", the lock level 1. Cells come
// first, as in "0102|321". A missing field gives the default, a field that is no number gives 0. The text must outlive
// this object.
class ElementCode {
public:
    explicit ElementCode(std::string_view code) : code(code) {}

    ElementType getType() const;                                        // the last two digits, else kElementNone

    // `place` counts from the end: 1 is the last character.
    int getDigit(int place, int missing) const;
    ElementColor getColor(int place, ElementColor missing) const;       // 0 for a colour that doesn't exist

    // The number in the `width` characters behind the first marker, wherever it stands.
    int getNumber(std::string_view marker, int width, int missing) const;

    // All cells, each written as "RRCC|": two digits for the row and two for the column. Other parts are skipped.
    CellList getCells() const;

    static int toNumber(std::string_view text);                         // decimal, perhaps with a minus

    // Returns `number` when it lies in `low` to `high`. Otherwise logs a line and returns `otherwise`.
    static int limit(int number, int low, int high, int otherwise);

    static std::string keepColors(std::string_view digits);             // drops all but the digits 0 to 6

    // These write the parts of a code.
    static std::string writeTwoDigits(int number);
    static std::string writeLevel(char marker, int level);              // empty for a level of 0 or less
    static std::string writeCells(const CellList& cells);

private:
    std::string_view code;
};
