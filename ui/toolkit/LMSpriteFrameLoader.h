#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "ui/toolkit/LMTextureFormat.h"

namespace lumaro2d {

// Loads the sprite sheets that a screen, dialog or button needs, and releases them when it is destroyed.
class LMSpriteFrameLoader : public engine::Ref {
public:
    LMSpriteFrameLoader() = default;
    ~LMSpriteFrameLoader() override;
    LMSpriteFrameLoader(const LMSpriteFrameLoader&) = delete;
    LMSpriteFrameLoader& operator=(const LMSpriteFrameLoader&) = delete;

    void load(const std::string& name);             // chooses the format by the files that exist
    void load(const std::string& name, LMTextureFormat format);
    void unload(const std::string& name);
    bool isLoaded(const std::string& name) const;

private:
    std::vector<std::string> names;                 // in the order of loading
};

}  // namespace lumaro2d
