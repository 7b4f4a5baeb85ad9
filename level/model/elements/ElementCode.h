#pragma once

#include <string>
#include <string_view>

#include "level/model/elements/CellList.h"
#include "level/model/elements/ElementTypes.h"

// Reads the short codes by which levels write pieces and tiles. A field stands at a fixed place before the end or
// behind a marker; cells stand in front. A missing field gives the default, one that is no number gives 0.
// The text must outlive this object.
class ElementCode {
public:
    explicit ElementCode(std::string_view code) : code(code) {}

    ElementType getType() const;                                        // the last two digits, else kElementNone

    // `place` counts from the end: 1 is the last character.
    int getDigit(int place, int missing) const;
    ElementColor getColor(int place, ElementColor missing) const;       // 0 for a colour that doesn't exist

    // The number of `width` characters behind the first marker, wherever it stands.
    int getNumber(std::string_view marker, int width, int missing) const;

    // Every "RRCC|", a cell's row and column; other parts are skipped.
    CellList getCells() const;

    static int toNumber(std::string_view text);                         // decimal, perhaps with a minus

    // Returns `number` when it lies in `low` to `high`. Otherwise logs a line and returns `otherwise`.
    static int limit(int number, int low, int high, int otherwise);

    static std::string keepColors(std::string_view digits);             // drops all but the digits 0 to 6

    // Parts from which codes are put together.
    static std::string writeTwoDigits(int number);
    static std::string writeLevel(char marker, int level);              // empty for a level of 0 or less
    static std::string writeCells(const CellList& cells);

private:
    std::string_view code;
};
