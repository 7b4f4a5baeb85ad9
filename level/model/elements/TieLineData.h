#pragma once

#include "level/model/elements/Tie.h"
#include "level/model/elements/LinkedLine.h"

// A whole string of lights: one light (`TieData`) with all that are linked to it, directly or through others.
class TieLineData : public LinkedLine<TieData> {
public:
    static TieLineData* create(TieData* tie, ElementsLayerData* layer) {
        auto* line = new TieLineData();
        line->init(tie, layer);
        return engine::finishCreate(line, true);
    }

    void setTieData(TieData* tie, ElementsLayerData* layer) { addPiece(tie, layer); }
};
