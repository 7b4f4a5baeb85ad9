#include "ui/animation/UISpineData.h"

#include "engine/platform/Files.h"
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
    const std::string prefix = UISpineRes::getFilePrefix(id);
    if (prefix.empty()) return false;
    skeletonData = SkeletonData::create(prefix + ".atlas", prefix + ending, px(1));
    return skeletonData || Files::exists(prefix + ".atlas");
}
