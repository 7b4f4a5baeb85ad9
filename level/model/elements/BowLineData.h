#pragma once

#include "level/model/elements/Bow.h"
#include "level/model/elements/LinkedLine.h"

// A bow with all bows of its layer that are linked to it, directly or through other bows.
class BowLineData : public LinkedLine<BowData> {
public:
    static BowLineData* create(BowData* bow, ElementsLayerData* layer) {
        auto* line = new BowLineData();
        line->init(bow, layer);
        return engine::finishCreate(line, true);
    }

    void setBowData(BowData* bow, ElementsLayerData* layer) { addPiece(bow, layer); }
};
