#include "level/model/data/MissileMission.h"

#include "level/model/data/TileData.h"
#include "level/model/elements/ElementData.h"

MissileMission::MissileMission() = default;
MissileMission::~MissileMission() = default;

MissileMission* MissileMission::create() { return engine::finishCreate(new MissileMission(), true); }

void MissileMission::setTargetTileData(TileData* value) { tile = value; }
void MissileMission::setTargetElementData(ElementData* value) { element = value; }
