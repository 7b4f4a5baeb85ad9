#include "content/tool/levels/Shape.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>
#include <utility>

namespace content {

Shape::Shape(std::string name, std::vector<std::string> rows) : name(std::move(name)), rows(std::move(rows)) {}

std::vector<Shape> Shape::readList(const std::string& file) {
    std::vector<Shape> shapes;
    std::ifstream lines(file);
    std::string name;
    std::vector<std::string> rows;
    const auto finish = [&] {
        if (rows.empty()) return;
        bool fits = rows.size() <= 9 && rows[0].size() <= 11;
        for (const std::string& row : rows) {
            fits = fits && row.size() == rows[0].size() && std::equal(row.begin(), row.end(), row.rbegin());
        }
        if (!fits) throw std::runtime_error(file + ": " + name + " doesn't fit a board or differs on its sides");
        shapes.emplace_back(name, std::exchange(rows, {}));
    };
    for (std::string line; std::getline(lines, line);) {
        if (line.empty()) {
            finish();
        } else if (line.find_first_not_of("#.") == std::string::npos) {
            rows.push_back(line);
        } else {
            name = line;
        }
    }
    finish();
    if (shapes.empty()) throw std::runtime_error(file + " has no shapes");
    return shapes;
}

bool Shape::has(Cell cell) const {
    return cell.row >= 0 && cell.row < getRows() && cell.col >= 0 && cell.col < getCols()
           && rows[cell.row][cell.col] == '#';
}

std::vector<Cell> Shape::getCells() const {
    std::vector<Cell> cells;
    for (int row = 0; row < getRows(); ++row) {
        for (int col = 0; col < getCols(); ++col) {
            if (has({row, col})) cells.push_back({row, col});
        }
    }
    return cells;
}

int Shape::getDepth(Cell cell) const {
    int depth = 0;
    for (bool inside = true; inside; ++depth) {
        for (int row = -depth; row <= depth; ++row) {
            for (int col = -depth; col <= depth; ++col) inside = inside && has({cell.row + row, cell.col + col});
        }
    }
    return depth - 1;
}

bool Shape::hasGaps() const {
    for (const Cell cell : getCells()) {
        if (has({cell.row - 1, cell.col})) continue;
        for (int above = cell.row - 2; above >= 0; --above) {
            if (has({above, cell.col})) return true;
        }
    }
    return false;
}

Shape Shape::flipVertically() const { return {name, {rows.rbegin(), rows.rend()}}; }

}  // namespace content
