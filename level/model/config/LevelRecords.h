#pragma once

#include <string>

#include "engine/base/Map.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"

// How all records of a level are read and written. Most numbers are written as text, boards as rows of codes. A list
// of records is a dictionary whose keys are the records' own numbers.

// The largest page: codes write a row with two digits, and `GameKey` has room for 65 columns.
inline constexpr int kMaxPageRows = 100;
inline constexpr int kMaxPageCols = 65;

// Limits the number to ±1,000,000, more than any level uses, so that calculating with a broken level can't overflow.
int readLevelNumber(const lumaro2d::LMDictionary* from, const char* key, int missing = 0);
int readLevelSize(const lumaro2d::LMDictionary* from, const char* key, int missing, int most);      // 0 to `most`
void writeLevelNumber(lumaro2d::LMDictionary* to, const char* key, int number);

// A later record replaces an earlier one with the same number. An entry that is no dictionary gives a default record.
template <class Number, class Cfg>
void readLevelRecords(const lumaro2d::LMDictionary* from, const char* key, engine::Map<Number, Cfg*>& records,
                      Number (Cfg::*getNumber)() const) {
    const auto* list = lumaro2d::LMDictionary::tryToGetDictionaryValue(from, key);
    if (!list) return;
    for (const auto& entry : *list) {
        Cfg* record = Cfg::create(dynamic_cast<lumaro2d::LMDictionary*>(entry.second));
        records.set((record->*getNumber)(), record);
    }
}

template <class Number, class Cfg>
lumaro2d::LMDictionary* writeLevelRecords(const engine::Map<Number, Cfg*>& records) {
    auto* list = lumaro2d::LMDictionary::create();
    for (const auto& [number, record] : records) list->set(record->createCfgDic(), std::to_string(number));
    return list;
}

// Calls `read(row, col, code)` for every code of a board.
template <class Read>
void readLevelCells(const lumaro2d::LMArray* rows, Read read) {
    if (!rows) return;
    for (int row = 0; row < rows->count() && row < kMaxPageRows; ++row) {
        const auto* text = dynamic_cast<lumaro2d::LMString*>(rows->at(row));
        if (!text) continue;
        const auto codes = text->componentsSeparatedByStringV(",", false);
        const int count = static_cast<int>(codes.size());
        for (int col = 0; col < count && col < kMaxPageCols; ++col) read(row, col, codes[col]);
    }
}

// Writes a board: `codeOf(row, col)` returns the code of each cell.
template <class CodeOf>
lumaro2d::LMArray* writeLevelCells(int rows, int cols, CodeOf codeOf) {
    auto* texts = lumaro2d::LMArray::create();
    for (int row = 0; row < rows; ++row) {
        std::string codes;
        for (int col = 0; col < cols; ++col) codes += (col > 0 ? "," : "") + codeOf(row, col);
        texts->add(lumaro2d::LMString::create(codes));
    }
    return texts;
}
