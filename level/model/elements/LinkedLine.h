#pragma once

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"

class ElementsLayerData;

// A piece with all pieces of its kind that are linked to it, directly or through others. Each is listed once.
template <class Piece>
class LinkedLine : public engine::Ref {
public:
    bool init(Piece* piece, ElementsLayerData* layer);          // false, and no pieces, when an argument is null

    bool isBelongThisLine(int row, int col) const;              // whether one of its pieces stands there

    // The piece at which the fewest missiles may aim at once. Null when all pieces allow more than five.
    Piece* getTargetForMissile() const;

    const engine::Vector<Piece*>& getPieces() const { return pieces; }

protected:
    // Adds a piece and all that its links lead to. Does nothing when the line has it already.
    void addPiece(Piece* piece, ElementsLayerData* layer);

private:
    engine::Vector<Piece*> pieces;
};
