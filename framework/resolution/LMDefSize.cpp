#include "framework/resolution/LMDefSize.h"

#include "framework/resolution/LMDefDictionary.h"

using namespace engine;

namespace lumaro2d {

LMDefSize* LMDefSize::create(const LMDictionary* dictionary) { return finishCreate(new LMDefSize(dictionary), true); }

LMDefSize::LMDefSize(const LMDictionary* dictionary) {
    forEachDefinitionText(dictionary, [this](const std::string& text, LMDefinitionType definition) {
        add(parseSize(text), definition);
    });
}

}  // namespace lumaro2d
