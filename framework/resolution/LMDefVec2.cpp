#include "framework/resolution/LMDefVec2.h"

#include "framework/resolution/LMDefDictionary.h"

using namespace engine;

namespace lumaro2d {

LMDefVec2* LMDefVec2::create(const LMDictionary* dictionary) { return finishCreate(new LMDefVec2(dictionary), true); }

LMDefVec2::LMDefVec2(const LMDictionary* dictionary) {
    forEachDefinitionText(dictionary, [this](const std::string& text, LMDefinitionType definition) {
        add(parseVec2(text), definition);
    });
}

}  // namespace lumaro2d
