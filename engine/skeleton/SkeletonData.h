#pragma once

#include <memory>
#include <string>

#include "engine/base/Ref.h"

namespace engine {

struct SkeletonModel;

// The content of a skeleton's files: its pictures, bones, skins and clips. Nodes with the same files and scale share
// it. When the last node or other owner releases it, it is freed, and its textures leave `TextureCache`.
class SkeletonData : public Ref {
public:
    ~SkeletonData() override;

    static SkeletonData* create(const std::string& atlasFile, const std::string& jsonFile, float scale);   // null: unreadable

    // For a model that doesn't come from skeleton files, such as an armature's or an empty one.
    static SkeletonData* create(std::unique_ptr<SkeletonModel> model);

    float getLength(const std::string& animation) const;        // seconds; -1 when missing

private:
    friend class SkeletonAnimation;
    explicit SkeletonData(std::unique_ptr<SkeletonModel> model);

    std::unique_ptr<SkeletonModel> model;
};

}  // namespace engine
