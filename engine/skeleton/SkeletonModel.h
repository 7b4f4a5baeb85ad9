#pragma once

#include <array>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/render/Blend.h"
#include "engine/skeleton/SkeletonAtlas.h"

namespace engine {

// How a bone stands on its parent. Angles are in degrees, counter-clockwise.
struct BonePose {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 shear;
};

struct SlotPose {
    Vec4 color{1, 1, 1, 1};
    int attachment = -1;                    // the number of an attachment's name; -1 shows nothing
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

// A place for one picture, which moves with a bone. Slots are drawn in the order of their list.
struct SkeletonSlot {
    std::string name;
    int bone = 0;
    Blend blend = Blend::Normal;
};

struct SkeletonAttachment {
    RefPtr<Texture> texture;
    std::array<Vec2, 4> corners, texCoords; // on the bone, in the texture; counter-clockwise from the bottom left one
    Vec4 color{1, 1, 1, 1};
};

// A skin: what it shows, by the numbers of the slot and of the attachment's name.
using SkeletonSkin = std::map<std::pair<int, int>, SkeletonAttachment>;

// A value at a time, and the way from there to the next key: a line, a step that keeps the value until then, or a curve
// from (0, 0) to (1, 1) with two control points.
struct SkeletonKey {
    enum class Way { Line, Step, Curve };
    float time = 0;
    Vec4 value;
    Way way = Way::Line;
    Vec4 controls;                          // x and y of the first, x and y of the second
};

// Keys of one kind for one bone or slot, in order of time.
struct SkeletonTrack {
    enum class Kind { Rotate, Translate, Scale, Color, Attachment };   // Attachment: the value's x is the name's number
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
    Pose setup;                             // the pose as drawn, without any clip
    std::map<std::string, SkeletonSkin> skins;          // by name; "default" fills in for what another lacks
    std::map<std::string, SkeletonClip> clips;
    std::map<std::pair<std::string, std::string>, float> mixes;    // seconds from clip to clip
};

}  // namespace engine
