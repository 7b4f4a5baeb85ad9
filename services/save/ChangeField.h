#pragma once

#include <type_traits>

#include "framework/archive/LMCoding.h"

// What nearly every setter of a record does: only a new value marks the record as changed.
template <class T>
void changeField(lumaro2d::LMCoding* record, T& field, const std::type_identity_t<T>& value) {
    if (field == value) return;
    field = value;
    record->dataChanged();
}
