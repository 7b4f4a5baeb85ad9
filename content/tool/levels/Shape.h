#pragma once

#include <string>
#include <vector>

namespace content {

struct Cell {
    int row, col;

    auto operator<=>(const Cell&) const = default;
};

// The outline of a board: which of its cells exist.
class Shape {
public:
    Shape(std::string name, std::vector<std::string> rows);

    // Throws std::runtime_error that names a shape which is too large or not the same on both sides.
    static std::vector<Shape> readList(const std::string& file);

    const std::string& getName() const { return name; }
    int getRows() const { return static_cast<int>(rows.size()); }
    int getCols() const { return static_cast<int>(rows[0].size()); }
    bool has(Cell cell) const;
    std::vector<Cell> getCells() const;                     // row by row

    int getDepth(Cell cell) const;                          // 1 at the edge, more further in
    bool hasGaps() const;                                   // somewhere a cell stands below a hole
    Shape flipVertically() const;

private:
    std::string name;
    std::vector<std::string> rows;
};

}  // namespace content
