#include "app/mainscreen/MainTaskBase.h"

#include <utility>

MainTaskBase::MainTaskBase(MainTaskType type, MainLayerBase* layer, Completed completed)
    : layer(layer), type(type), completed(std::move(completed)) {}

void MainTaskBase::complete() {
    clear();
    if (completed) completed(this);
}
