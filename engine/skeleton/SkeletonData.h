#pragma once

#include <memory>
#include <string>

#include "engine/base/Ref.h"

namespace engine {

struct SkeletonModel;

// What a skeleton's files hold: its pictures, bones, skins and clips. Whoever asks for files in use shares them; they
// leave memory, and their pictures the texture cache, with the last who holds them or shows a node of theirs.
class SkeletonData : public Ref {
public:
    ~SkeletonData() override;

    static SkeletonData* create(const std::string& atlasFile, const std::string& jsonFile, float scale);   // null: unreadable

    // For the layer itself: a figure from files of another kind.
    static SkeletonData* create(std::unique_ptr<SkeletonModel> model);

    float getLength(const std::string& animation) const;        // seconds; -1 when missing

private:
    friend class SkeletonAnimation;
    explicit SkeletonData(std::unique_ptr<SkeletonModel> model);

    std::unique_ptr<SkeletonModel> model;
};

}  // namespace engine
