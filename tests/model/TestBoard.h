#pragma once

#include <string>
#include <vector>

#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TilesLayerData.h"

// Boards of tests are rows of text.
using Rows = std::vector<std::string>;

inline lumaro2d::LMArray* makeTexts(const Rows& rows) {
    auto* texts = lumaro2d::LMArray::create();
    for (const std::string& row : rows) texts->add(lumaro2d::LMString::create(row));
    return texts;
}

// Turns rows with one character for each cell into the codes that levels have. A digit is a candy of that colour. R
// and C are special pieces that clear a row or column, B is a bomb, M a missile, S a same-colour piece. L is a locked
// and W a wrapped candy of colour 1, and t a tyre. Anything else is no piece.
inline Rows makeCodes(const Rows& rows) {
    const auto getCode = [](char sign) -> std::string {
        const size_t effect = std::string("RCBMS").find(sign);
        if (effect != std::string::npos) return "e" + std::to_string(effect + 1) + "02";
        switch (sign) {
            case 'L': return "l1101";
            case 'W': return "w1101";
            case 't': return "109";
            default: return sign >= '0' && sign <= '6' ? std::string(1, sign) + "01" : "00";
        }
    };
    Rows codes;
    for (const std::string& row : rows) {
        codes.emplace_back();
        for (char sign : row) codes.back() += getCode(sign) + ",";
    }
    return codes;
}

inline ElementsLayerData* makeLayer(ElementsLayerType type, const Rows& codes) {
    auto* dictionary = lumaro2d::LMDictionary::create();
    dictionary->set(lumaro2d::LMString::create(std::to_string(type)), ElementsLayerCfg::kCfgKeyElementsLayerType);
    dictionary->set(makeTexts(codes), ElementsLayerCfg::kCfgKeyElementsLayerElements);
    return ElementsLayerData::create(ElementsLayerCfg::create(dictionary));
}

inline TilesLayerData* makeTiles(const Rows& codes) {
    auto* dictionary = lumaro2d::LMDictionary::create();
    dictionary->set(makeTexts(codes), TilesLayerCfg::kCfgKeyTilesLayerTiles);
    return TilesLayerData::create(TilesLayerCfg::create(dictionary));
}
