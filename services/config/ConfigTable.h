#pragma once

#include <type_traits>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"

// These store a configuration object in place of an older one. Callers hold plain pointers to such objects, so the
// older one is kept alive until the end of the frame.

template <class Key, class Cfg>
void storeConfig(engine::Map<Key, Cfg*>& table, std::type_identity_t<Key> key,
                 const std::type_identity_t<engine::RefPtr<Cfg>>& cfg) {
    engine::keepForThisFrame(table.at(key));
    table.set(key, cfg);
}

template <class Cfg>
void replaceConfig(engine::RefPtr<Cfg>& held, const std::type_identity_t<engine::RefPtr<Cfg>>& cfg) {
    engine::keepForThisFrame(held.get());
    held = cfg;
}
