#pragma once

#include <functional>
#include <string>

#include "engine/base/Map.h"
#include "framework/platform/LMFileLoader.h"

namespace engine {
class Texture;
}

namespace lumaro2d {

// Loads textures that don't stay in the engine's cache: they are freed when the callers release them.
class LMTextureHelper {
public:
    class LMTextureLoader : public LMFileLoader<engine::Texture> {
    public:
        using LMFileLoader::LMFileLoader;
    };

    static LMTextureHelper* sharedInstance();
    virtual ~LMTextureHelper() = default;

    engine::Texture* loadTexture(const std::string& path);  // null when it can't be loaded

    // As `LMImageHelper::loadImageAsync`.
    void loadTextureAsync(const std::string& path, engine::Ref* target, std::function<void(engine::Texture*)> callback);
    void unbindLoadTextureAsync(const std::string& path, engine::Ref* target);

private:
    LMTextureHelper() = default;

    void didLoadTexture(const std::string& file, engine::Texture* texture);

    engine::Map<std::string, LMTextureLoader*> loaders;     // by full path
};

}  // namespace lumaro2d
