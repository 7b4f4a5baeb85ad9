#include "framework/platform/LMTextureHelper.h"

#include <utility>

#include "engine/platform/Files.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"

using namespace engine;

namespace lumaro2d {

LMTextureHelper* LMTextureHelper::sharedInstance() {
    static auto* shared = new LMTextureHelper;
    return shared;
}

Texture* LMTextureHelper::loadTexture(const std::string& path) {
    Texture* texture = TextureCache::load(path);
    if (!texture) return nullptr;
    keepForThisFrame(texture);
    TextureCache::remove(path);
    return texture;
}

void LMTextureHelper::loadTextureAsync(const std::string& path, Ref* target, std::function<void(Texture*)> callback) {
    const std::string file = Files::fullPath(path);
    if (file.empty()) {
        if (callback) callback(nullptr);
        return;
    }
    if (!loaders.contains(file)) loaders.set(file, RefPtr<LMTextureLoader>::adopt(new LMTextureLoader(file)));
    LMTextureLoader* loader = loaders.at(file);
    if (!loader->containsTarget(target)) loader->addCallback(target, std::move(callback));
    TextureCache::loadAsync(file, [this, file](Texture* texture) { didLoadTexture(file, texture); });
}

void LMTextureHelper::unbindLoadTextureAsync(const std::string& path, Ref* target) {
    if (LMTextureLoader* loader = loaders.at(Files::fullPath(path))) loader->removeCallback(target);
}

void LMTextureHelper::didLoadTexture(const std::string& file, Texture* texture) {
    const RefPtr<Texture> held = texture;
    TextureCache::remove(file);
    const RefPtr<LMTextureLoader> loader = loaders.at(file);
    if (!loader) return;
    loaders.remove(file);
    loader->callback(texture);
}

}  // namespace lumaro2d
