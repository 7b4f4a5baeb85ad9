#include "engine/skeleton/ArmatureReader.h"

#include <algorithm>
#include <cmath>

#include <glm/trigonometric.hpp>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/skeleton/JsonReading.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"

namespace engine {

namespace {
constexpr float kFramesPerSecond = 60;

// In the file, lengths are pixels of the pictures and angles clockwise radians.
BonePose readPose(const Json& json) {
    BonePose pose;
    pose.position = getVec2(json, "x", "y") / Texture::getContentScale();
    pose.rotation = -glm::degrees(getNumber(json, "kX"));
    pose.scale = getVec2(json, "cX", "cY", 1);
    return pose;
}

SkeletonAttachment readDisplay(const Json& display) {
    SpriteFrame* frame = SpriteFrameCache::getFrame(getText(display, "name"));
    if (!frame) return {};
    const Rect rect = frame->getTrimmedRect();
    const Vec2 high = rect.origin + Vec2(rect.size.width, rect.size.height);
    const Vec2 middle = Vec2(frame->getOriginalSize().width, frame->getOriginalSize().height) / 2.0f;

    SkeletonAttachment attachment{frame->getTexture(), getCorners(rect.origin, high), {}, Vec4(1, 1, 1, 1)};
    const auto skins = getArray(display, "skin_data");
    const BonePose pose = skins.Empty() ? BonePose() : readPose(skins[0]);
    for (size_t i = 0; i < attachment.corners.size(); ++i) {
        Vec2& corner = attachment.corners[i];
        attachment.texCoords[i] = frame->getTexCoord(corner);
        corner = pose.position + rotatedAbout((corner - middle) * pose.scale, {0, 0}, glm::radians(pose.rotation));
    }
    return attachment;
}

// A bone carries one of its pictures at a time, chosen by number. In the file a parent comes before its children.
void readBone(const Json& json, SkeletonModel& model, std::map<std::string, int>& bones) {
    const int number = static_cast<int>(model.bones.size());
    const auto parent = bones.find(getText(json, "parent"));
    const std::string name = getText(json, "name");
    model.bones.push_back({name, parent == bones.end() ? -1 : parent->second});
    model.slots.push_back({name, number});
    model.setup.bones.push_back(readPose(json));
    const auto displays = getArray(json, "display_data");
    model.setup.slots.push_back({Vec4(1, 1, 1, 1), displays.Empty() ? -1 : 0});
    for (rapidjson::SizeType i = 0; i < displays.Size(); ++i) {
        model.skins["default"][{number, static_cast<int>(i)}] = readDisplay(displays[i]);
    }
    bones.emplace(name, number);
}

Vec4 readColor(const Json& frame) {
    const Json& color = getMember(frame, "color");
    return Vec4(getVec2(color, "r", "g", 255), getVec2(color, "b", "a", 255)) / 255.0f;
}

// Each frame holds all values of its bone, so it becomes a key in every track.
void readFrames(Json::ConstArray frames, int bone, float secondsPerFrame, SkeletonClip& clip) {
    using Kind = SkeletonTrack::Kind;
    std::array<SkeletonTrack, 5> tracks;
    constexpr Kind kKinds[] = {Kind::Translate, Kind::Rotate, Kind::Scale, Kind::Color, Kind::Attachment};
    for (size_t i = 0; i < tracks.size(); ++i) tracks[i] = {kKinds[i], bone, {}};

    float time = 0;
    for (const Json& frame : frames) {
        const BonePose pose = readPose(frame);
        const Vec4 values[] = {Vec4(pose.position, 0, 0), Vec4(pose.rotation, 0, 0, 0), Vec4(pose.scale, 0, 0),
                               readColor(frame), Vec4(getNumber(frame, "dI"), 0, 0, 0)};
        const Json& tween = getMember(frame, "tweenFrame");
        const auto interpolation = tween.IsBool() && !tween.GetBool() ? SkeletonKey::Interpolation::Step
                                                                      : SkeletonKey::Interpolation::Linear;
        time = std::max(time, getNumber(frame, "fi") * secondsPerFrame);
        for (size_t i = 0; i < tracks.size(); ++i) tracks[i].keys.push_back({time, values[i], interpolation, {}});
    }
    if (!frames.Empty()) clip.tracks.insert(clip.tracks.end(), tracks.begin(), tracks.end());
}

void readMovement(const Json& json, const std::map<std::string, int>& bones, SkeletonModel& model) {
    const float speed = getNumber(json, "sc", 1);
    const float secondsPerFrame = 1 / kFramesPerSecond / (speed > 0.01f ? speed : 1);
    SkeletonClip& clip = model.clips[getText(json, "name")];
    clip.length = std::max(getNumber(json, "dr"), 0.0f) * secondsPerFrame;
    for (const Json& bone : getArray(json, "mov_bone_data")) {
        const auto found = bones.find(getText(bone, "name"));
        if (found != bones.end()) readFrames(getArray(bone, "frame_data"), found->second, secondsPerFrame, clip);
    }
}
}  // namespace

std::map<std::string, std::unique_ptr<SkeletonModel>> readArmatures(const std::string& file) {
    std::map<std::string, std::unique_ptr<SkeletonModel>> armatures;
    rapidjson::Document document;
    std::string text = Files::readText(file);
    if (!parseJson(text, document)) {
        Log::writeOnce("Warning: can't read %s", file.c_str());
        return armatures;
    }
    const std::string folder = file.substr(0, file.rfind('/') + 1);
    for (const Json& sheet : getArray(document, "config_file_path")) SpriteFrameCache::addSheet(folder + toText(sheet));

    for (const Json& json : getArray(document, "armature_data")) {
        const std::string name = getText(json, "name");
        auto model = std::make_unique<SkeletonModel>();
        std::map<std::string, int> bones;
        for (const Json& bone : getArray(json, "bone_data")) readBone(bone, *model, bones);
        for (const Json& animation : getArray(document, "animation_data")) {
            if (getText(animation, "name") != name) continue;
            for (const Json& movement : getArray(animation, "mov_data")) readMovement(movement, bones, *model);
        }
        if (!model->bones.empty()) armatures[name] = std::move(model);
    }
    return armatures;
}

}  // namespace engine
