#include "engine/skeleton/SkeletonPose.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>
#include <glm/mat2x2.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

namespace {
// One coordinate of a Bézier curve from 0 to 1 with these two control points.
float getCurvePoint(float t, float first, float second) {
    const float rest = 1 - t;
    return 3 * rest * rest * t * first + 3 * rest * t * t * second + t * t * t;
}

// The progress from this key's value to the next one's when `share` of the time between them has passed, both 0 to 1.
float getProgress(const SkeletonKey& key, float share) {
    if (key.interpolation == SkeletonKey::Interpolation::Step) return 0;
    if (key.interpolation == SkeletonKey::Interpolation::Linear) return share;

    // Finds the point of the curve at this time by bisection. That works since the time only grows along the curve.
    float low = 0, high = 1;
    for (int i = 0; i < 16; ++i) {
        const float middle = (low + high) / 2;
        (getCurvePoint(middle, key.controls.x, key.controls.z) < share ? low : high) = middle;
    }
    return getCurvePoint(low, key.controls.y, key.controls.w);
}

// The last key up to this time. Null before the first key, where the clip doesn't change the value yet.
const SkeletonKey* findKey(const SkeletonTrack& track, float time) {
    const auto next = std::upper_bound(track.keys.begin(), track.keys.end(), time,
                                       [](float time, const SkeletonKey& key) { return time < key.time; });
    return next == track.keys.begin() ? nullptr : &*std::prev(next);
}

Vec4 getValue(const SkeletonTrack& track, const SkeletonKey& key, float time) {
    const SkeletonKey* next = &key + 1;
    if (&key == &track.keys.back() || track.kind == SkeletonTrack::Kind::Attachment) return key.value;
    return glm::mix(key.value, next->value, getProgress(key, (time - key.time) / (next->time - key.time)));
}

void apply(const SkeletonTrack& track, float time, Pose& pose) {
    const SkeletonKey* key = findKey(track, time);
    if (!key) return;
    using Kind = SkeletonTrack::Kind;
    const Vec4 value = getValue(track, *key, time);
    switch (track.kind) {
        case Kind::Rotate: pose.bones[track.target].rotation += value.x; break;
        case Kind::Translate: pose.bones[track.target].position += Vec2(value); break;
        case Kind::Scale: pose.bones[track.target].scale *= Vec2(value); break;
        case Kind::Color: pose.slots[track.target].color = value; break;
        case Kind::Attachment: pose.slots[track.target].attachment = static_cast<int>(value.x); break;
    }
}

glm::mat2 getAxes(const BonePose& pose) {
    const float x = glm::radians(pose.rotation + pose.shear.x), y = glm::radians(pose.rotation + 90 + pose.shear.y);
    return {Vec2(std::cos(x), std::sin(x)) * pose.scale.x, Vec2(std::cos(y), std::sin(y)) * pose.scale.y};
}

// What a bone takes over from its parent's axes.
glm::mat2 inherit(const glm::mat2& parent, SkeletonBone::Inherits inherits) {
    using Inherits = SkeletonBone::Inherits;
    const Vec2 along = normalizedOrZero(parent[0]);
    switch (inherits) {
        case Inherits::All: return parent;
        case Inherits::Position: return glm::mat2(1);
        case Inherits::NoRotation: return {Vec2(glm::length(parent[0]), 0), Vec2(0, glm::length(parent[1]))};
        case Inherits::NoScale: return {along, Vec2(-along.y, along.x)};
    }
    return parent;
}
}  // namespace

Pose poseSkeleton(const SkeletonModel& model, const SkeletonClip& clip, float time) {
    Pose pose = model.setup;
    for (const SkeletonTrack& track : clip.tracks) apply(track, time, pose);
    return pose;
}

Pose mixPoses(const Pose& from, const Pose& to, float share) {
    Pose pose = to;
    for (size_t i = 0; i < pose.bones.size(); ++i) {
        const BonePose& first = from.bones[i];
        BonePose& bone = pose.bones[i];
        bone.position = glm::mix(first.position, bone.position, share);
        bone.rotation = first.rotation + std::remainder(bone.rotation - first.rotation, 360.0f) * share;
        bone.scale = glm::mix(first.scale, bone.scale, share);
    }
    for (size_t i = 0; i < pose.slots.size(); ++i) {
        pose.slots[i].color = glm::mix(from.slots[i].color, pose.slots[i].color, share);
    }
    return pose;
}

std::vector<glm::mat3x2> getBoneTransforms(const SkeletonModel& model, const Pose& pose) {
    std::vector<glm::mat3x2> boneTransforms;
    boneTransforms.reserve(model.bones.size());
    for (size_t i = 0; i < model.bones.size(); ++i) {
        const SkeletonBone& bone = model.bones[i];
        const glm::mat2 own = getAxes(pose.bones[i]);
        if (bone.parent < 0) {
            boneTransforms.emplace_back(own[0], own[1], pose.bones[i].position);
            continue;
        }
        const glm::mat3x2& parent = boneTransforms[bone.parent];
        const glm::mat2 axes = inherit({parent[0], parent[1]}, bone.inherits) * own;
        boneTransforms.emplace_back(axes[0], axes[1], parent * Vec3(pose.bones[i].position, 1));
    }
    return boneTransforms;
}

}  // namespace engine
