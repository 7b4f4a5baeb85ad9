#pragma once

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"

class ElementsLayerData;

// The pieces of one kind that hang together through their links, each once, from the first one on.
template <class Piece>
class LinkedLine : public engine::Ref {
public:
    bool init(Piece* piece, ElementsLayerData* layer);          // false, and no pieces, when an argument is null

    bool isBelongThisLine(int row, int col) const;              // whether one of its pieces stands there

    // The piece that takes the fewest missiles, five at most; null when there is none.
    Piece* getTargetForMissile() const;

    const engine::Vector<Piece*>& getPieces() const { return pieces; }

protected:
    // Adds a piece and all that its links lead to. Does nothing when the line has it already.
    void addPiece(Piece* piece, ElementsLayerData* layer);

private:
    engine::Vector<Piece*> pieces;
};
