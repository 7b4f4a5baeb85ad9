#include "level/model/elements/LinkedLine.h"

#include <algorithm>
#include <vector>

#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/Bow.h"
#include "level/model/elements/Tie.h"

template <class Piece>
bool LinkedLine<Piece>::init(Piece* piece, ElementsLayerData* layer) {
    if (!piece || !layer) return false;
    addPiece(piece, layer);
    return true;
}

template <class Piece>
bool LinkedLine<Piece>::isBelongThisLine(int row, int col) const {
    return std::any_of(pieces.begin(), pieces.end(), [&](Piece* piece) {
        return piece->getRow() == row && piece->getCol() == col;
    });
}

template <class Piece>
Piece* LinkedLine<Piece>::getTargetForMissile() const {
    Piece* target = nullptr;
    int fewest = 6;
    for (Piece* piece : pieces) {
        if (piece->getMaxedTargeted() >= fewest) continue;
        fewest = piece->getMaxedTargeted();
        target = piece;
    }
    return target;
}

// Depth first: everything that one link leads to comes before the next link.
template <class Piece>
void LinkedLine<Piece>::addPiece(Piece* first, ElementsLayerData* layer) {
    if (!layer) return;
    std::vector<Piece*> found{first};
    while (!found.empty()) {
        Piece* piece = found.back();
        found.pop_back();
        if (!piece || pieces.contains(piece)) continue;

        pieces.add(piece);
        const CellList& links = piece->getAllLinkedPos();
        for (int i = links.size() - 1; i >= 0; --i) {
            found.push_back(dynamic_cast<Piece*>(layer->getElementData(links.at(i)->getRow(), links.at(i)->getCol())));
        }
    }
}

template class LinkedLine<TieData>;
template class LinkedLine<BowData>;
