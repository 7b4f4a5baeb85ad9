#include "engine/skeleton/SkeletonData.h"

#include "engine/base/Log.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "engine/skeleton/SkeletonReader.h"

namespace engine {

SkeletonData::SkeletonData(std::unique_ptr<SkeletonModel> model) : model(std::move(model)) {}

SkeletonData::~SkeletonData() = default;

SkeletonData* SkeletonData::create(const std::string& atlasFile, const std::string& jsonFile, float scale) {
    const SkeletonAtlas atlas = SkeletonAtlas::read(Files::readText(atlasFile), atlasFile.substr(0, atlasFile.rfind('/') + 1));
    const bool hasAtlas = !atlas.regions.empty();
    auto model = std::make_unique<SkeletonModel>();
    model->pageNames = atlas.pageNames;
    if (hasAtlas && readSkeleton(Files::readText(jsonFile), atlas, scale, *model)) return create(std::move(model));
    Log::writeOnce("Warning: can't read %s", (hasAtlas ? jsonFile : atlasFile).c_str());
    return nullptr;
}

SkeletonData* SkeletonData::create(std::unique_ptr<SkeletonModel> model) {
    return finishCreate(new SkeletonData(std::move(model)), true);
}

const std::vector<std::string>& SkeletonData::getPageNames() const { return model->pageNames; }

float SkeletonData::getLength(const std::string& animation) const {
    const auto found = model->clips.find(animation);
    return found == model->clips.end() ? -1 : found->second.length;
}

}  // namespace engine
