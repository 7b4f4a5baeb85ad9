#pragma once

#include "engine/base/Vector.h"

// A list of pieces with unfinished work, such as a running clear. Each piece is listed once.
template <class T>
class WorkList {
public:
    void add(T* piece) {
        if (piece && !pieces.contains(piece)) pieces.add(piece);
    }
    void remove(T* piece) { pieces.remove(piece); }
    bool has(T* piece) const { return pieces.contains(piece); }
    bool empty() const { return pieces.empty(); }
    const engine::Vector<T*>& get() const { return pieces; }
    engine::Vector<T*> copy() const { return pieces; }      // for loops in which the list changes
    void clear() { pieces.clear(); }

private:
    engine::Vector<T*> pieces;
};
