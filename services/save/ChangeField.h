#pragma once

#include <type_traits>

#include "framework/archive/LMCoding.h"

// Sets a field of a save record. Marks the record as changed only when the value is a new one.
template <class T>
void changeField(lumaro2d::LMCoding* record, T& field, const std::type_identity_t<T>& value) {
    if (field == value) return;
    field = value;
    record->dataChanged();
}
