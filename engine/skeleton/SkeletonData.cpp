#include "engine/skeleton/SkeletonData.h"

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/skeleton/SkeletonReader.h"

namespace engine {

SkeletonData::SkeletonData() : model(std::make_unique<SkeletonModel>()) {}

SkeletonData::~SkeletonData() = default;

SkeletonData* SkeletonData::create(const std::string& atlasFile, const std::string& jsonFile, float scale) {
    const SkeletonAtlas atlas = SkeletonAtlas::read(Files::readText(atlasFile), atlasFile.substr(0, atlasFile.rfind('/') + 1));
    auto* data = new SkeletonData;
    data->model->pageNames = atlas.pageNames;
    const bool hasAtlas = !atlas.regions.empty();
    const bool complete = hasAtlas && readSkeleton(Files::readText(jsonFile), atlas, scale, *data->model);
    if (!complete) Log::writeOnce("Warning: can't read %s", (hasAtlas ? jsonFile : atlasFile).c_str());
    return finishCreate(data, complete);
}

const std::vector<std::string>& SkeletonData::getPageNames() const { return model->pageNames; }

float SkeletonData::getLength(const std::string& animation) const {
    const auto found = model->clips.find(animation);
    return found == model->clips.end() ? -1 : found->second.length;
}

}  // namespace engine
