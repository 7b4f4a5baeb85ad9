#pragma once

#include <memory>
#include <string>

#include "engine/base/Ref.h"

namespace engine {

struct SkeletonModel;

// What a skeleton's files hold: its pictures, bones, skins and clips. Files in use are shared and not read again. They
// leave memory, and their pictures the texture cache, with the last node or other owner that holds them.
class SkeletonData : public Ref {
public:
    ~SkeletonData() override;

    static SkeletonData* create(const std::string& atlasFile, const std::string& jsonFile, float scale);   // null: unreadable

    // A figure whose model was made elsewhere, such as an armature's or an empty one.
    static SkeletonData* create(std::unique_ptr<SkeletonModel> model);

    float getLength(const std::string& animation) const;        // seconds; -1 when missing

private:
    friend class SkeletonAnimation;
    explicit SkeletonData(std::unique_ptr<SkeletonModel> model);

    std::unique_ptr<SkeletonModel> model;
};

}  // namespace engine
