#include "engine/skeleton/SkeletonReader.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <initializer_list>
#include <map>

#include <glm/trigonometric.hpp>

#include "engine/base/Log.h"
#include "engine/skeleton/JsonReading.h"

namespace engine {

namespace {
using Kind = SkeletonTrack::Kind;

bool getFlag(const Json& object, const char* name, bool fallback) {
    const Json& value = getMember(object, name);
    return value.IsBool() ? value.GetBool() : fallback;
}

// "rrggbbaa"
Vec4 getColor(const Json& object) {
    const std::string text = getText(object, "color", "ffffffff");
    if (text.size() != 8) return Vec4(1, 1, 1, 1);
    const unsigned long bits = std::strtoul(text.c_str(), nullptr, 16);
    return Vec4(bits >> 24 & 255, bits >> 16 & 255, bits >> 8 & 255, bits & 255) / 255.0f;
}

// The number of each name. Names are numbered in the order in which they were read.
using Numbers = std::map<std::string, int>;

// -1 when there is none.
int findNumber(const Numbers& numbers, const std::string& name) {
    const auto found = numbers.find(name);
    return found == numbers.end() ? -1 : found->second;
}

class Reader {
public:
    Reader(const SkeletonAtlas& atlas, float scale, SkeletonModel& model) : atlas(atlas), scale(scale), model(model) {}

    bool read(const Json& root) {
        for (const Json& bone : getArray(root, "bones")) readBone(bone);
        for (const Json& slot : getArray(root, "slots")) readSlot(slot);

        // Newer files list the skins, older ones have them by name.
        for (const Json& skin : getArray(root, "skins")) readSkin(getText(skin, "name"), getObject(skin, "attachments"));
        for (const auto& skin : getObject(root, "skins")) readSkin(toText(skin.name), toObject(skin.value));
        for (const auto& clip : getObject(root, "animations")) readClip(toText(clip.name), clip.value);
        return !model.bones.empty();
    }

private:
    void readBone(const Json& bone) {
        BonePose pose;
        pose.position = getVec2(bone, "x", "y") * scale;
        pose.rotation = getNumber(bone, "rotation");
        pose.scale = getVec2(bone, "scaleX", "scaleY", 1);
        pose.shear = getVec2(bone, "shearX", "shearY");
        const int parent = findNumber(bones, getText(bone, "parent"));
        bones.emplace(getText(bone, "name"), static_cast<int>(model.bones.size()));
        model.bones.push_back({getText(bone, "name"), parent, readInheritance(bone)});
        model.setup.bones.push_back(pose);
    }

    // What the bone inherits from its parent. Newer files have one word for that, older ones two flags.
    static SkeletonBone::Inherits readInheritance(const Json& bone) {
        using Inherits = SkeletonBone::Inherits;
        const std::string word = getText(bone, "transform");
        const bool rotation = getFlag(bone, "inheritRotation", !word.starts_with("noRotation"));
        const bool size = getFlag(bone, "inheritScale", !word.starts_with("noScale"));
        if (word == "onlyTranslation" || (!rotation && !size)) return Inherits::Position;
        return !rotation ? Inherits::NoRotation : !size ? Inherits::NoScale : Inherits::All;
    }

    void readSlot(const Json& slot) {
        const int bone = findNumber(bones, getText(slot, "bone"));
        if (bone < 0) return;
        slots.emplace(getText(slot, "name"), static_cast<int>(model.slots.size()));
        const Blend blend = getText(slot, "blend") == "additive" ? Blend::Additive : Blend::Normal;
        model.slots.push_back({getText(slot, "name"), bone, blend});
        model.setup.slots.push_back({getColor(slot), getAttachment(getMember(slot, "attachment"))});
    }

    // The number of an attachment's name; a new name gets the next number. So poses hold numbers and no texts.
    int getAttachment(const Json& name) {
        if (!name.IsString()) return -1;
        return attachments.emplace(toText(name), static_cast<int>(attachments.size())).first->second;
    }

    void readSkin(const std::string& name, Json::ConstObject json) {
        SkeletonSkin& skin = model.skins[name];
        for (const auto& slot : json) {
            const int slotNumber = findNumber(slots, toText(slot.name));
            if (slotNumber < 0) continue;
            for (const auto& attachment : toObject(slot.value)) {
                if (getText(attachment.value, "type", "region") != "region") continue;
                skin[{slotNumber, getAttachment(attachment.name)}] = readRegion(toText(attachment.name), attachment.value);
            }
        }
    }

    SkeletonAttachment readRegion(const std::string& key, const Json& json) {
        const std::string name = getText(json, "path", getText(json, "name", key));
        const auto found = atlas.regions.find(name);
        if (found == atlas.regions.end()) {
            Log::writeOnce("Warning: a skeleton's atlas has no picture %s", name.c_str());
            return {};
        }
        const AtlasRegion& region = found->second;
        const Vec2 size = getVec2(json, "width", "height") * getVec2(json, "scaleX", "scaleY", 1) * scale;
        const Vec2 middle = getVec2(json, "x", "y") * scale, low = region.low - 0.5f, high = region.high - 0.5f;
        SkeletonAttachment attachment{region.texture, getCorners(low, high), region.texCoords, getColor(json)};
        for (Vec2& corner : attachment.corners) {
            corner = middle + rotatedAbout(corner * size, {0, 0}, glm::radians(getNumber(json, "rotation")));
        }
        return attachment;
    }

    struct TrackName {
        const char* text;
        Kind kind;
    };

    void readClip(const std::string& name, const Json& json) {
        SkeletonClip& clip = model.clips[name];
        clip = {};
        const auto readAll = [&](const char* group, const Numbers& numbers, std::initializer_list<TrackName> names) {
            for (const auto& target : getObject(json, group)) {
                const int number = findNumber(numbers, toText(target.name));
                if (number < 0) continue;
                for (const TrackName& name : names) {
                    readTrack({name.kind, number, {}}, getArray(target.value, name.text), clip);
                }
            }
        };
        readAll("bones", bones, {{"rotate", Kind::Rotate}, {"translate", Kind::Translate}, {"scale", Kind::Scale}});
        readAll("slots", slots, {{"color", Kind::Color}, {"attachment", Kind::Attachment}});
        clip.length = findLastTime(json, 0);
    }

    void readTrack(SkeletonTrack track, Json::ConstArray keys, SkeletonClip& clip) {
        for (const Json& json : keys) {
            SkeletonKey key = readKey(json, track.kind);
            if (!track.keys.empty()) {
                const SkeletonKey& last = track.keys.back();
                key.time = std::max(key.time, last.time);
                const float turn = key.value.x - last.value.x;              // rotations take the shorter way
                if (track.kind == Kind::Rotate) key.value.x = last.value.x + std::remainder(turn, 360.0f);
            }
            track.keys.push_back(key);
        }
        if (!track.keys.empty()) clip.tracks.push_back(std::move(track));
    }

    SkeletonKey readKey(const Json& json, Kind kind) {
        SkeletonKey key;
        key.time = std::max(getNumber(json, "time"), 0.0f);
        switch (kind) {
            case Kind::Rotate: key.value.x = getNumber(json, "angle"); break;
            case Kind::Translate: key.value = Vec4(getVec2(json, "x", "y") * scale, 0, 0); break;
            case Kind::Scale: key.value = Vec4(getVec2(json, "x", "y", 1), 0, 0); break;
            case Kind::Color: key.value = getColor(json); break;
            case Kind::Attachment: key.value.x = getAttachment(getMember(json, "name")); break;
        }
        readCurve(json, key);
        return key;
    }

    // The member "curve" is "stepped", a list of four numbers, or the first number, with the other three in the
    // members "c2" to "c4".
    static void readCurve(const Json& json, SkeletonKey& key) {
        const Json& curve = getMember(json, "curve");
        if (curve.IsString()) {
            key.interpolation = SkeletonKey::Interpolation::Step;
        } else if (curve.IsArray() && curve.Size() == 4) {
            key.interpolation = SkeletonKey::Interpolation::Bezier;
            key.controls = {toNumber(curve[0], 0), toNumber(curve[1], 0), toNumber(curve[2], 1), toNumber(curve[3], 1)};
        } else if (curve.IsNumber()) {
            key.interpolation = SkeletonKey::Interpolation::Bezier;
            key.controls = {toNumber(curve, 0), getNumber(json, "c2"), getNumber(json, "c3", 1), getNumber(json, "c4", 1)};
        }
        key.controls.x = std::clamp(key.controls.x, 0.0f, 1.0f);
        key.controls.z = std::clamp(key.controls.z, 0.0f, 1.0f);
    }

    // A clip ends with its last key, even if that is of a kind that isn't read.
    static float findLastTime(const Json& json, int depth) {
        constexpr int kDeepest = 8;
        float last = 0;
        if (depth == kDeepest) return last;
        if (json.IsArray()) {
            for (const Json& key : json.GetArray()) last = std::max(last, findLastTime(key, depth + 1));
        } else if (json.IsObject()) {
            for (const auto& member : json.GetObject()) {
                const bool isTime = member.value.IsNumber() && member.name == "time";
                last = std::max(last, isTime ? toNumber(member.value, 0) : findLastTime(member.value, depth + 1));
            }
        }
        return last;
    }

    const SkeletonAtlas& atlas;
    const float scale;
    SkeletonModel& model;
    Numbers bones, slots, attachments;
};
}  // namespace

bool readSkeleton(std::string json, const SkeletonAtlas& atlas, float scale, SkeletonModel& model) {
    rapidjson::Document document;
    return parseJson(json, document) && Reader(atlas, scale, model).read(document);
}

}  // namespace engine
