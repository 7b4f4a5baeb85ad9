#include "content/tool/SkeletonWriter.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>
#include <vector>

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace content {

namespace {
using Bone = Skeleton::Bone;
using Part = Skeleton::Part;
using Clip = Skeleton::Clip;

// A keyframe of a track, with its time in seconds and one or two values.
struct Key {
    double time = 0, first = 0, second = 0;
    bool soft = false;
};
using Keys = std::vector<Key>;                      // in the order of time

void sort(Keys& keys) {
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

double getValue(const Keys& keys, double time) {
    const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return next->first;
    const Key& last = *std::prev(next);
    if (next == keys.end()) return last.first;
    return std::lerp(last.first, next->first, (time - last.time) / (next->time - last.time));
}

Keys multiply(const std::vector<Keys>& factors) {
    if (factors.size() < 2) return factors.empty() ? Keys() : factors[0];
    Keys product;
    for (const Keys& keys : factors) product.insert(product.end(), keys.begin(), keys.end());
    sort(product);
    for (Key& key : product) {
        key.first = 1;
        for (const Keys& keys : factors) key.first *= getValue(keys, key.time);
    }
    return product;
}

// Computes the keyframes of every bone and part from the motions of a clip.
class ClipTracks {
public:
    ClipTracks(const std::vector<const Bone*>& bones, const Motions& motions, const Clip& clip)
        : bones(bones), motions(motions), clip(clip) {}

    // The keyframes of one track of a bone, from all motions of the clip that move it.
    Keys get(const Bone& bone, const std::string& track) const {
        Keys keys;
        for (const Skeleton::Move& move : clip.moves) {
            if (move.motion != "only" && matches(bone.name, move.parts)) add(keys, move, bone, track);
        }
        sort(keys);
        // Until its first motion begins, a bone has the values with which that motion begins.
        if (!keys.empty() && keys[0].time > 0) keys.insert(keys.begin(), {0, keys[0].first, keys[0].second});
        return keys;
    }

    Keys getPositions(const Bone& bone) const {
        Keys places = get(bone, "move");
        Keys away = get(bone, "away");
        if (!places.empty() && !away.empty()) throw std::runtime_error(bone.name + " can't move in two ways");
        for (const Key& key : away) places.push_back({key.time, key.first * bone.x, key.second * bone.y, key.soft});
        return places;
    }

    // The part's own alpha multiplied by that of all its parent bones.
    Keys getAlpha(const Part& part) const {
        std::vector<const Bone*> chain;
        for (const Bone* bone = &part; bone; bone = find(bone->parent)) chain.push_back(bone);
        for (const Skeleton::Move& move : clip.moves) {
            const auto isShown = [&](const Bone* bone) { return matches(bone->name, move.parts); };
            if (move.motion == "only" && std::none_of(chain.begin(), chain.end(), isShown)) return {Key()};
        }
        std::vector<Keys> alphas;
        for (const Bone* bone : chain) alphas.push_back(get(*bone, "alpha"));
        std::erase_if(alphas, [](const Keys& keys) { return keys.empty(); });
        return multiply(alphas);
    }

private:
    void add(Keys& keys, const Skeleton::Move& move, const Bone& bone, const std::string& track) const {
        const auto motion = motions.find(move.motion);
        if (motion == motions.end()) throw std::runtime_error("there is no motion " + move.motion);
        const auto found = motion->second.find(track);
        if (found == motion->second.end()) return;
        const double start = move.from + move.step * getIndexInMove(move, bone);
        const double length = (move.to - move.from) / move.times;
        for (int i = 0; i < move.times; ++i) {
            for (const MotionKey& key : found->second) {
                const double share = std::min(start + length * (i + key.at), 1.0);
                keys.push_back({clip.seconds * share, key.values.front(), key.values.back(), key.soft});
            }
        }
    }

    // The index of this bone among those that the move affects.
    int getIndexInMove(const Skeleton::Move& move, const Bone& bone) const {
        int index = 0;
        for (auto one = bones.begin(); *one != &bone; ++one) index += matches((*one)->name, move.parts);
        return index;
    }

    const Bone* find(const std::string& name) const {
        const auto found = std::find_if(bones.begin(), bones.end(), [&](const Bone* one) { return one->name == name; });
        return found == bones.end() ? nullptr : *found;
    }

    const std::vector<const Bone*>& bones;
    const Motions& motions;
    const Clip& clip;
};

class Writer {
public:
    Writer(const Skeleton& skeleton, const Motions& motions) : skeleton(skeleton), motions(motions) {
        for (const Bone& bone : skeleton.bones) bones.push_back(&bone);
        for (const Part& part : skeleton.parts) bones.push_back(&part);
    }

    std::string write() {
        json.StartObject();
        writeList("bones", [&] {
            writeObject([&] { writeText("name", kRoot); });
            for (const Bone* bone : bones) writeBone(*bone);
        });
        writeList("slots", [&] {
            for (const Part& part : skeleton.parts) writeSlot(part);
        });
        writeList("skins", [&] {
            std::vector<Part> shown;
            std::copy_if(skeleton.parts.begin(), skeleton.parts.end(), std::back_inserter(shown),
                         [](const Part& part) { return !part.hidden; });
            writeSkin("default", "", shown);
            for (const auto& [name, parts] : skeleton.skins) writeSkin(name, name + "/", parts);
        });
        writeObject("animations", [&] {
            for (const Clip& clip : skeleton.clips) writeObject(clip.name, [&] { writeClip(clip); });
        });
        json.EndObject();
        return text.GetString();
    }

private:
    static constexpr const char* kRoot = "root";

    template <class Write>
    void writeObject(Write write) {
        json.StartObject();
        write();
        json.EndObject();
    }

    template <class Write>
    void writeObject(const std::string& name, Write write) {
        json.Key(name.c_str());
        writeObject(write);
    }

    template <class Write>
    void writeList(const char* name, Write write) {
        json.Key(name);
        json.StartArray();
        write();
        json.EndArray();
    }

    void writeText(const char* name, const std::string& value) {
        json.Key(name);
        json.String(value.c_str());
    }

    void writeNumber(const char* name, double value) {
        json.Key(name);
        json.Double(std::round(value * 1000) / 1000);
    }

    void writeBone(const Bone& bone) {
        writeObject([&] {
            writeText("name", bone.name);
            writeText("parent", bone.parent);
            writeNumber("x", bone.x);
            writeNumber("y", bone.y);
        });
    }

    void writeSlot(const Part& part) {
        writeObject([&] {
            writeText("name", part.name);
            writeText("bone", part.name);
            writeText("attachment", part.name);
            if (part.shining) writeText("blend", "additive");
        });
    }

    void writeSkin(const std::string& name, const std::string& folder, const std::vector<Part>& parts) {
        writeObject([&] {
            writeText("name", name);
            writeObject("attachments", [&] {
                for (const Part& part : parts) {
                    writeObject(part.name, [&] {
                        writeObject(part.name, [&] {
                            writeText("path", folder + part.name);
                            writeNumber("width", part.width);
                            writeNumber("height", part.height);
                        });
                    });
                }
            });
        });
    }

    void writeClip(const Clip& clip) {
        const ClipTracks tracks(bones, motions, clip);
        writeObject("slots", [&] {
            for (const Part& part : skeleton.parts) {
                writeObject(part.name, [&] { writeTrack("color", tracks.getAlpha(part), &Writer::writeAlpha); });
            }
        });
        writeObject("bones", [&] {
            // The game takes the time of the last key for the length of the clip. The root, which never moves,
            // therefore gets a key at the end.
            writeObject(kRoot, [&] { writeTrack("rotate", {Key(), {clip.seconds}}, &Writer::writeAngle); });
            for (const Bone* bone : bones) {
                writeObject(bone->name, [&] {
                    writeTrack("rotate", tracks.get(*bone, "rotate"), &Writer::writeAngle);
                    writeTrack("translate", tracks.getPositions(*bone), &Writer::writePair);
                    writeTrack("scale", tracks.get(*bone, "scale"), &Writer::writePair);
                });
            }
        });
    }

    void writeTrack(const char* name, const Keys& keys, void (Writer::*writeValue)(const Key&)) {
        if (keys.empty()) return;
        writeList(name, [&] {
            for (const Key& key : keys) {
                writeObject([&] {
                    writeNumber("time", key.time);
                    (this->*writeValue)(key);
                    if (!key.soft) return;
                    writeList("curve", [&] { for (const double control : {0.4, 0.0, 0.6, 1.0}) json.Double(control); });
                });
            }
        });
    }

    void writeAngle(const Key& key) { writeNumber("angle", key.first); }

    void writePair(const Key& key) {
        writeNumber("x", key.first);
        writeNumber("y", key.second);
    }

    void writeAlpha(const Key& key) {
        char color[16];
        const int alpha = std::clamp(static_cast<int>(std::lround(key.first * 255)), 0, 255);
        std::snprintf(color, sizeof color, "ffffff%02x", alpha);
        writeText("color", color);
    }

    const Skeleton& skeleton;
    const Motions& motions;
    std::vector<const Bone*> bones;                 // including those of the parts
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> json{text};
};
}  // namespace

std::string writeSkeleton(const Skeleton& skeleton, const Motions& motions) {
    return Writer(skeleton, motions).write();
}

}  // namespace content
