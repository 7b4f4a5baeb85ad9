#pragma once

#include "level/model/elements/Bow.h"
#include "level/model/elements/LinkedLine.h"

// All bows of a layer that hang together with one of them.
class BowLineData : public LinkedLine<BowData> {
public:
    static BowLineData* create(BowData* bow, ElementsLayerData* layer) {
        auto* line = new BowLineData();
        line->init(bow, layer);
        return engine::finishCreate(line, true);
    }

    void setBowData(BowData* bow, ElementsLayerData* layer) { addPiece(bow, layer); }
};
