#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Map.h"
#include "framework/values/LMDictionary.h"

// Helpers that read and write the configuration of rooms and story. A record holds its own "ID". Lists and positions
// are texts such as "1,4".

// Creates a record from a dictionary and puts it into `records` under its id. Another kind of value is skipped.
template <class Cfg>
void addRoomRecord(engine::Ref* value, engine::Map<int, Cfg*>& records) {
    auto* dictionary = dynamic_cast<lumaro2d::LMDictionary*>(value);
    if (!dictionary) return;
    const auto record = engine::RefPtr<Cfg>::adopt(new Cfg(dictionary));
    records.set(record->getID(), record);
}

template <class Cfg>
void readRoomRecords(const lumaro2d::LMDictionary* from, const char* key, engine::Map<int, Cfg*>& records) {
    const auto* list = lumaro2d::LMDictionary::tryToGetDictionaryValue(from, key);
    if (!list) return;
    for (const auto& entry : *list) addRoomRecord(entry.second, records);
}

// Writes nothing for an empty list.
template <class Cfg>
void writeRoomRecords(lumaro2d::LMDictionary* to, const char* key, const engine::Map<int, Cfg*>& records) {
    if (records.empty()) return;
    auto* list = lumaro2d::LMDictionary::create();
    for (const auto& [id, record] : records) list->set(record->getCfgDic(), std::to_string(id));
    to->set(list, key);
}

void writeNumber(lumaro2d::LMDictionary* to, const char* key, int number);

// The text is a list like "1,4". An empty part is 0; a missing or empty text gives no number.
std::vector<int> readNumberList(const lumaro2d::LMDictionary* from, const char* key);
void writeNumberList(lumaro2d::LMDictionary* to, const char* key, const std::vector<int>& numbers);

// The text is "x,y", as drawn for a window 1620 high; the result is in design points of the device. A missing or empty
// part is 0.
engine::Vec2 readRoomPosition(const lumaro2d::LMDictionary* from, const char* key);
void writeRoomPosition(lumaro2d::LMDictionary* to, const char* key, const engine::Vec2& position);
