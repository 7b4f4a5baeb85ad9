#include "level/model/elements/ClearElementTask.h"

#include "level/model/elements/ClearableElementData.h"

ClearElementTask::ClearElementTask() = default;
ClearElementTask::~ClearElementTask() = default;

ClearableElementData* ClearElementTask::getClearByElementData() const { return clearBy; }
void ClearElementTask::setClearByElementData(ClearableElementData* other) { clearBy = other; }
