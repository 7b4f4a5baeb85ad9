#include "ui/animation/UISpineData.h"

#include "engine/platform/Files.h"
#include "engine/render/TextureCache.h"
#include "framework/resolution/Px.h"

using namespace engine;

UISpineData* UISpineData::createJson(UISpineFileID id) {
    auto* data = new UISpineData;
    return finishCreate(data, data->initJson(id));
}

UISpineData* UISpineData::createBinary(UISpineFileID id) {
    auto* data = new UISpineData;
    return finishCreate(data, data->initBinary(id));
}

bool UISpineData::initJson(UISpineFileID id) { return init(id, ".json"); }

bool UISpineData::initBinary(UISpineFileID id) { return init(id, ".skel"); }

bool UISpineData::init(UISpineFileID id, const std::string& ending) {
    fileID = id;
    prefix = UISpineRes::getFilePrefix(id);
    if (prefix.empty()) return false;
    skeletonData = SkeletonData::create(prefix + ".atlas", prefix + ending, px(1));
    return skeletonData || Files::exists(prefix + ".atlas");
}

UISpineData::~UISpineData() { unloadTexture(); }

void UISpineData::unloadTexture() {
    if (!skeletonData) return;
    const std::string folder = prefix.substr(0, prefix.rfind('/') + 1);
    for (const std::string& page : skeletonData->getPageNames()) TextureCache::remove(folder + page);
}
