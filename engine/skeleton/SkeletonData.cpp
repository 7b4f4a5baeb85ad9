#include "engine/skeleton/SkeletonData.h"

#include <map>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "engine/render/TextureCache.h"
#include "engine/skeleton/SkeletonReader.h"

namespace engine {

namespace {
using Source = std::tuple<std::string, std::string, float>;    // the files' full paths and the scale

// The data in use that came from files. The map owns none of it.
std::map<Source, SkeletonData*>& loaded() {
    static auto& shared = *new std::map<Source, SkeletonData*>;
    return shared;
}
}  // namespace

SkeletonData::SkeletonData(std::unique_ptr<SkeletonModel> model) : model(std::move(model)) {}

SkeletonData::~SkeletonData() {
    std::erase_if(loaded(), [this](const auto& entry) { return entry.second == this; });
    for (const Texture* page : model->pages) TextureCache::remove(page->getPath());
}

SkeletonData* SkeletonData::create(const std::string& atlasFile, const std::string& jsonFile, float scale) {
    const Source source(Files::fullPath(atlasFile), Files::fullPath(jsonFile), scale);
    const auto inUse = loaded().find(source);
    if (inUse != loaded().end()) return keepForThisFrame(inUse->second);

    const SkeletonAtlas atlas = SkeletonAtlas::read(Files::readText(atlasFile), atlasFile.substr(0, atlasFile.rfind('/') + 1));
    const bool hasAtlas = !atlas.regions.empty();
    SkeletonData* data = create(std::make_unique<SkeletonModel>());
    data->model->pages = atlas.pages;
    if (hasAtlas && readSkeleton(Files::readText(jsonFile), atlas, scale, *data->model)) return loaded()[source] = data;
    Log::writeOnce("Warning: can't read %s", (hasAtlas ? jsonFile : atlasFile).c_str());
    return nullptr;
}

SkeletonData* SkeletonData::create(std::unique_ptr<SkeletonModel> model) {
    return finishCreate(new SkeletonData(std::move(model)), true);
}

float SkeletonData::getLength(const std::string& animation) const {
    const auto found = model->clips.find(animation);
    return found == model->clips.end() ? -1 : found->second.length;
}

}  // namespace engine
