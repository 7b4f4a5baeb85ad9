#pragma once

#include <map>
#include <string>
#include <vector>

namespace content {

// An animated figure as the lists in skeletons/ describe it: pictures that hang on bones, and clips that move the
// bones.
struct Skeleton {
    struct Bone {
        std::string name, parent = "root";
        double x = 0, y = 0;                // position on its parent
    };

    // A picture. The figure also has a bone and a slot (an entry in the drawing order) with the part's name.
    struct Part : Bone {
        std::string layers;
        double width = 0, height = 0;
        bool hidden = false;                // missing in the default skin; only other skins show it
        bool shining = false;               // drawn with additive blending
        bool soft = false;                  // has no sharp edges, so that a third of the resolution is enough
    };

    // Plays a motion with some parts, `times` times between `from` and `to`. Each part begins `step` later than the one
    // before. `from`, `to` and `step` are shares of the clip's length.
    struct Move {
        std::string motion, parts = "*";
        int times = 1;
        double from = 0, to = 1, step = 0;
    };

    struct Clip {
        std::string name;
        double seconds = 0;
        std::vector<Move> moves;
    };

    std::string name, format = "png";
    std::vector<Bone> bones;
    std::vector<Part> parts;
    std::vector<std::pair<std::string, std::vector<Part>>> skins;   // parts that other skins draw in a different way
    std::vector<Clip> clips;
};

// A keyframe of a motion: `at` is a share of the motion's length, `values` are one or two numbers.
struct MotionKey {
    double at = 0;
    std::vector<double> values;
    bool soft = false;                      // eases in and out on the way to the next key
};
using Motion = std::map<std::string, std::vector<MotionKey>>;       // by track, see skeletons/motions.txt
using Motions = std::map<std::string, Motion>;

// Both throw std::runtime_error that names file and line.
std::vector<Skeleton> readSkeletonList(const std::string& file);
Motions readMotions(const std::string& file);

// Whether `wanted`, names separated by commas, lists the name. "spark*" is every name that begins with "spark".
bool matches(const std::string& name, const std::string& wanted);

}  // namespace content
