#pragma once

#include <vector>

namespace lumaro2d {
class LMArray;
}

// Ids of buildings or rooms in the order in which the player reaches them.
class PlayOrder {
public:
    PlayOrder() = default;
    explicit PlayOrder(const lumaro2d::LMArray* ids);       // skips entries that aren't numbers

    const std::vector<int>& getAll() const { return ids; }
    int getCount() const { return static_cast<int>(ids.size()); }
    int getIndex(int id) const;                             // -1 when absent

    // 0 when there is none.
    int getFirst() const { return ids.empty() ? 0 : ids.front(); }
    int getLast() const { return ids.empty() ? 0 : ids.back(); }
    int getNext(int id) const;

private:
    std::vector<int> ids;
};
