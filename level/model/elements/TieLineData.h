#pragma once

#include "level/model/elements/Tie.h"
#include "level/model/elements/LinkedLine.h"

// All ties of a layer that hang together with one of them.
class TieLineData : public LinkedLine<TieData> {
public:
    static TieLineData* create(TieData* tie, ElementsLayerData* layer) {
        auto* line = new TieLineData();
        line->init(tie, layer);
        return engine::finishCreate(line, true);
    }

    void setTieData(TieData* tie, ElementsLayerData* layer) { addPiece(tie, layer); }
};
