#include "level/model/elements/PinataCandy.h"

PinataCandyData* PinataCandyData::create(int row, int col) { return engine::createRef<PinataCandyData>(row, col); }

bool PinataCandyData::init(int row, int col) {
    setRow(row);
    setCol(col);
    return true;
}
