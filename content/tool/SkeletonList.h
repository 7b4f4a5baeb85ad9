#pragma once

#include <map>
#include <string>
#include <vector>

namespace content {

// A skeleton as the lists in skeletons/ describe it.
struct Skeleton {
    struct Bone {
        std::string name, parent = "root";
        double x = 0, y = 0;                // position on its parent
    };

    // A picture with a bone and a slot of its name.
    struct Part : Bone {
        std::string layers;
        double width = 0, height = 0;
        bool hidden = false;                // shown by skins alone
        bool shining = false;               // adds its light to what is behind it
        bool soft = false;                  // has no sharp edges, so that a third of the resolution is enough
    };

    // Moves some parts, once or more often, between two shares of the clip. Each next part begins `step` later.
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
    std::vector<std::pair<std::string, std::vector<Part>>> skins;   // what other skins draw instead
    std::vector<Clip> clips;
};

// A moment of a motion, as a share of its length, with one or two numbers.
struct MotionKey {
    double at = 0;
    std::vector<double> values;
    bool soft = false;                      // starts and ends slowly on the way to the next key
};
using Motion = std::map<std::string, std::vector<MotionKey>>;       // by track: scale, rotate, move, away, alpha
using Motions = std::map<std::string, Motion>;

// Both throw std::runtime_error that names file and line.
std::vector<Skeleton> readSkeletonList(const std::string& file);
Motions readMotions(const std::string& file);

// "spark*" means every name that begins so; several are separated by commas.
bool matches(const std::string& name, const std::string& wanted);

}  // namespace content
