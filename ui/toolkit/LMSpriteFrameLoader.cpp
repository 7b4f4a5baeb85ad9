#include "ui/toolkit/LMSpriteFrameLoader.h"

#include <algorithm>

#include "engine/platform/Files.h"
#include "ui/toolkit/LMSpriteFrameManager.h"

namespace lumaro2d {

LMSpriteFrameLoader::~LMSpriteFrameLoader() {
    for (const std::string& name : names) LMSpriteFrameManager::unload(name);
}

void LMSpriteFrameLoader::load(const std::string& name) {
    load(name, engine::Files::exists(name + ".webp") ? LMTextureFormat::Webp : LMTextureFormat::PvrCcz);
}

void LMSpriteFrameLoader::load(const std::string& name, LMTextureFormat format) {
    if (isLoaded(name)) return;
    LMSpriteFrameManager::load(name, format);
    names.push_back(name);
}

void LMSpriteFrameLoader::unload(const std::string& name) {
    if (std::erase(names, name) > 0) LMSpriteFrameManager::unload(name);
}

bool LMSpriteFrameLoader::isLoaded(const std::string& name) const {
    return std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace lumaro2d
