#include "framework/resolution/LMResolution.h"

#include "engine/base/RefPtr.h"
#include "framework/resolution/LMResolutionManager.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr int kAspects = 7;

struct WidthGroup {
    LMDefinitionType definition;
    float width;
    float heights[kAspects];
};

// In pixels. Some heights are not exact: 854 stands for 480 x 16 / 9, which is 853.3.
constexpr WidthGroup kWidthGroups[] = {
    {LMDefinitionType::D480P, 480, {640, 720, 800, 854, 960, 1039, 1152}},
    {LMDefinitionType::D720P, 720, {960, 1080, 1200, 1280, 1440, 1558, 1728}},
    {LMDefinitionType::D1080P, 1080, {1440, 1620, 1800, 1920, 2160, 2338, 2592}},
    {LMDefinitionType::D1620P, 1620, {2160, 2430, 2700, 2880, 3240, 3506, 3888}},
};

bool isKnown(LMResolutionType type) { return type >= 0 && type < 400 && type % 100 >= 1 && type % 100 <= kAspects; }

const WidthGroup& getWidthGroup(LMResolutionType type) { return kWidthGroups[isKnown(type) ? type / 100 : 0]; }
}  // namespace

LMResolution* LMResolution::create(LMResolutionType type) { return finishCreate(new LMResolution(type), true); }

float LMResolution::getPortraitWidth(LMResolutionType type) { return getWidthGroup(type).width; }

float LMResolution::getPortraitHeight(LMResolutionType type) {
    return getWidthGroup(type).heights[LMResolutionManager::getFitResolutionType(type) - 1];
}

float LMResolution::getPortraitWidth(LMDefinitionType definition) {
    for (const WidthGroup& group : kWidthGroups) if (group.definition == definition) return group.width;
    return kWidthGroups[0].width;
}

LMDefinitionType LMResolution::getDefinition(LMResolutionType type) {
    return isKnown(type) ? getWidthGroup(type).definition : LMDefinitionType::None;
}

std::vector<LMResolutionType> LMResolution::getResolutions(LMDefinitionType definition) {
    std::vector<LMResolutionType> types;
    for (int group = 0; group < static_cast<int>(std::size(kWidthGroups)); ++group) {
        if (kWidthGroups[group].definition != definition) continue;
        for (int aspect = 1; aspect <= kAspects; ++aspect) types.push_back(group * 100 + aspect);
    }
    return types;
}

Size LMResolution::getSize(LMResolutionType type, bool portrait) {
    const float width = getPortraitWidth(type), height = getPortraitHeight(type);
    return portrait || !LMResolutionManager::isLandscapeOrientation() ? Size{width, height} : Size{height, width};
}

std::string LMResolution::getDescription(LMResolutionType type) {
    return std::to_string(static_cast<int>(getPortraitWidth(type))) + "x"
         + std::to_string(static_cast<int>(getPortraitHeight(type)));
}

LMResolution& LMResolution::operator=(const LMResolution* other) {
    if (other) type = other->type;
    return *this;
}

LMResolution& LMResolution::operator=(LMResolutionType value) {
    type = value;
    return *this;
}

}  // namespace lumaro2d
