#pragma once

#include <type_traits>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"

// Configuration is handed out as plain pointers. So an entry that a second read replaces lives on until the frame ends.

template <class Key, class Cfg>
void fileConfig(engine::Map<Key, Cfg*>& table, std::type_identity_t<Key> key,
                const std::type_identity_t<engine::RefPtr<Cfg>>& cfg) {
    engine::keepForThisFrame(table.at(key));
    table.set(key, cfg);
}

template <class Cfg>
void replaceConfig(engine::RefPtr<Cfg>& held, const std::type_identity_t<engine::RefPtr<Cfg>>& cfg) {
    engine::keepForThisFrame(held.get());
    held = cfg;
}
