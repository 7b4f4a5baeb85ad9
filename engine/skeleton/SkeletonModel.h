#pragma once

#include <array>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/render/Blend.h"
#include "engine/skeleton/SkeletonAtlas.h"

namespace engine {

// The transform of a bone relative to its parent. Angles are in degrees, counter-clockwise.
struct BonePose {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 shear;
};

struct SlotPose {
    Vec4 color{1, 1, 1, 1};
    int attachment = -1;                    // the number of the attachment that the slot shows; -1: none
};

// All bones and slots at one moment.
struct Pose {
    std::vector<BonePose> bones;
    std::vector<SlotPose> slots;
};

struct SkeletonBone {
    enum class Inherits { All, Position, NoRotation, NoScale };     // what it takes over from its parent
    std::string name;
    int parent = -1;                        // an earlier bone in the list; -1: none
    Inherits inherits = Inherits::All;
};

// A slot moves with a bone and shows one attachment (picture) at a time. Slots are drawn in the order of their list.
struct SkeletonSlot {
    std::string name;
    int bone = 0;
    Blend blend = Blend::Normal;
};

// A picture that a slot can show. Its number stands for its name in the file.
struct SkeletonAttachment {
    RefPtr<Texture> texture;
    std::array<Vec2, 4> corners, texCoords; // on the bone; in the texture. Both counter-clockwise from the bottom left
    Vec4 color{1, 1, 1, 1};
};

// The attachments of a skin, by the slot's index and the attachment's number.
using SkeletonSkin = std::map<std::pair<int, int>, SkeletonAttachment>;

// A value at a time, and how it changes until the next key: linearly (`Linear`), not before the next key (`Step`), or
// along a Bézier curve from (0, 0) to (1, 1) with two control points (`Bezier`).
struct SkeletonKey {
    enum class Interpolation { Linear, Step, Bezier };
    float time = 0;
    Vec4 value;
    Interpolation interpolation = Interpolation::Linear;
    Vec4 controls;                          // the two control points: x1, y1, x2, y2
};

// The keys of one kind for one bone or slot, in order of time. `target` is the index of the bone or slot.
struct SkeletonTrack {
    enum class Kind { Rotate, Translate, Scale, Color, Attachment };   // Attachment: its number is the value's x
    Kind kind = Kind::Rotate;
    int target = 0;
    std::vector<SkeletonKey> keys;
};

struct SkeletonClip {
    float length = 0;
    std::vector<SkeletonTrack> tracks;
};

struct SkeletonModel {
    Vector<Texture*> pages;                 // the textures of its own atlas
    std::vector<SkeletonBone> bones;
    std::vector<SkeletonSlot> slots;
    Pose setup;                             // the pose without any clip
    std::map<std::string, SkeletonSkin> skins;          // by name; "default" is used for what another skin lacks
    std::map<std::string, SkeletonClip> clips;
    std::map<std::pair<std::string, std::string>, float> mixes;    // seconds that two clips blend
};

}  // namespace engine
