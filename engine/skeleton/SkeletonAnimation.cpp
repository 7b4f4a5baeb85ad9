#include "engine/skeleton/SkeletonAnimation.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/Log.h"
#include "engine/render/Renderer.h"
#include "engine/skeleton/ClipQueue.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/SkeletonPose.h"

namespace engine {

namespace {
constexpr const char* kDefaultSkin = "default";

// Null, with a line in the log, when the skeleton has no such clip.
const SkeletonClip* findClip(const SkeletonModel& model, const std::string& name) {
    const auto found = model.clips.find(name);
    if (found != model.clips.end()) return &found->second;
    Log::writeOnce("Warning: a skeleton has no animation %s", name.c_str());
    return nullptr;
}

template <class T>
int findNamed(const std::vector<T>& list, const std::string& name) {
    const auto found = std::find_if(list.begin(), list.end(), [&](const T& one) { return one.name == name; });
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

const SkeletonAttachment* findAttachment(const SkeletonSkin* skin, int slot, int attachment) {
    if (!skin) return nullptr;
    const auto found = skin->find({slot, attachment});
    return found == skin->end() ? nullptr : &found->second;
}

Color4 toColor(const Vec4& color) {
    const auto toByte = [](float share) { return static_cast<uint8_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); };
    return {toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a)};
}
}  // namespace

struct SkeletonAnimation::State {
    RefPtr<SkeletonData> data;
    const SkeletonSkin* skin = nullptr;
    const SkeletonSkin* defaultSkin = nullptr;

    ClipQueue clips;
    int replacements = 0;                   // counts the calls of `play`
    float timeScale = 1;
    std::function<void(const std::string&)> completeListener;

    Pose pose;
    std::vector<glm::mat3x2> boneTransforms;    // for each bone, the transform to the node's own points

    // The clip and the time that `pose` has to show. When the clip has changed, the pose first blends from `mixedFrom`
    // to the new clip, for `mixSeconds`.
    int shownStart = 0;
    std::string shownName;
    const SkeletonClip* shownClip = nullptr;
    float shownTime = 0;
    bool isPosed = true;                    // whether `pose` already shows that time
    Pose mixedFrom;
    float mixSeconds = 0, mixElapsed = 0;
};

SkeletonAnimation::SkeletonAnimation() : state(std::make_unique<State>()) {}

SkeletonAnimation::~SkeletonAnimation() = default;

SkeletonAnimation* SkeletonAnimation::create(SkeletonData* data) {
    auto* animation = new SkeletonAnimation;
    return finishCreate(animation, animation->initWithData(data));
}

bool SkeletonAnimation::initWithData(SkeletonData* data) {
    if (!data || !Node::init()) return false;
    *state = {};
    state->data = data;
    setSkin(kDefaultSkin);
    state->defaultSkin = state->skin;
    state->pose = data->model->setup;
    state->boneTransforms = getBoneTransforms(*data->model, state->pose);
    setUpdateEnabled(true);
    return true;
}

float SkeletonAnimation::play(const std::string& animation, bool loop) {
    const SkeletonClip* clip = findClip(*state->data->model, animation);
    if (!clip) return -1;
    ++state->replacements;
    state->clips.play({animation, clip, loop});
    return clip->length;
}

void SkeletonAnimation::queue(const std::string& animation, bool loop, float delay) {
    const SkeletonClip* clip = findClip(*state->data->model, animation);
    if (clip) state->clips.queue({animation, clip, loop, delay});
}

const std::string& SkeletonAnimation::getPlaying() const { return state->clips.getPlaying().name; }

void SkeletonAnimation::setMix(const std::string& from, const std::string& to, float seconds) {
    state->data->model->mixes[{from, to}] = seconds;
}

void SkeletonAnimation::setSkin(const std::string& name) {
    const auto& skins = state->data->model->skins;
    const auto found = skins.find(name);
    if (found != skins.end()) state->skin = &found->second;
}

void SkeletonAnimation::setTimeScale(float factor) { state->timeScale = std::max(factor, 0.0f); }

void SkeletonAnimation::setCompleteListener(std::function<void(const std::string&)> listener) {
    state->completeListener = std::move(listener);
}

// Switches updates on again, since cleanup has ended them: a skeleton that is shown again goes on.
void SkeletonAnimation::onEnter() {
    Node::onEnter();
    setUpdateEnabled(true);
}

void SkeletonAnimation::update(float dt) { advance(dt); }

void SkeletonAnimation::advance(float dt) {
    const float seconds = std::max(dt, 0.0f) * state->timeScale;
    const std::vector<std::string> ended = state->clips.advance(seconds);
    updateShownClip(seconds);

    // A listener may release this node, or play another clip. Then further ends of the old clip aren't reported.
    const RefPtr<SkeletonAnimation> kept(this);
    const int replacements = state->replacements;
    for (const std::string& name : ended) {
        const auto listener = state->completeListener;
        if (listener) listener(name);
        if (state->replacements != replacements) return;
    }
}

void SkeletonAnimation::updateShownClip(float dt) const {
    const ClipQueue::Entry& playing = state->clips.getPlaying();
    if (!playing.clip) return;
    if (state->shownStart != state->clips.getStartCount()) {
        const auto& mixes = state->data->model->mixes;
        const auto mix = mixes.find({state->shownName, playing.name});
        if (mix != mixes.end()) {
            poseShownClip();                // the old clip, which may still blend with the one before
            state->mixedFrom = state->pose;
        }
        state->mixSeconds = mix == mixes.end() ? 0 : mix->second;
        state->mixElapsed = 0;
        state->shownStart = state->clips.getStartCount();
        state->shownName = playing.name;
    }
    state->shownClip = playing.clip;
    state->shownTime = state->clips.getTime();
    state->mixElapsed += dt;
    state->isPosed = false;
}

// Brings `pose` up to date. Called only when the node is drawn or asked for a bone or slot, since many skeletons play
// unseen. A clip that was started after the last `update` is shown already.
void SkeletonAnimation::updatePose() const {
    if (state->shownStart != state->clips.getStartCount()) updateShownClip(0);
    poseShownClip();
}

void SkeletonAnimation::poseShownClip() const {
    if (std::exchange(state->isPosed, true)) return;
    const SkeletonModel& model = *state->data->model;
    state->pose = poseSkeleton(model, *state->shownClip, state->shownTime);
    if (state->mixElapsed < state->mixSeconds) {
        state->pose = mixPoses(state->mixedFrom, state->pose, state->mixElapsed / state->mixSeconds);
    }
    state->boneTransforms = getBoneTransforms(model, state->pose);
}

std::optional<Bone> SkeletonAnimation::getBone(const std::string& name) const {
    const int index = findNamed(state->data->model->bones, name);
    if (index < 0) return std::nullopt;
    updatePose();
    const glm::mat3x2& transform = state->boneTransforms[index];
    const float rotation = glm::degrees(std::atan2(transform[0].y, transform[0].x));
    return Bone{transform[2], {glm::length(transform[0]), glm::length(transform[1])}, rotation};
}

std::optional<float> SkeletonAnimation::getSlotAlpha(const std::string& name) const {
    const int index = findNamed(state->data->model->slots, name);
    if (index < 0) return std::nullopt;
    updatePose();
    return state->pose.slots[index].color.a;
}

void SkeletonAnimation::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    updatePose();
    constexpr uint16_t kIndices[] = {0, 1, 2, 0, 2, 3};
    const Color3 color = getDisplayedColor();
    const Vec4 own = toVec4({color.r, color.g, color.b, getDisplayedOpacity()});
    const SkeletonModel& model = *state->data->model;
    for (size_t i = 0; i < model.slots.size(); ++i) {
        const SlotPose& pose = state->pose.slots[i];
        const int slot = static_cast<int>(i);
        const SkeletonAttachment* attachment = findAttachment(state->skin, slot, pose.attachment);
        if (!attachment) attachment = findAttachment(state->defaultSkin, slot, pose.attachment);
        if (!attachment || !attachment->texture || pose.color.a <= 0) continue;

        const Color4 shown = toColor(own * pose.color * attachment->color);
        std::array<Vertex, 4> vertices;
        const glm::mat3x2& bone = state->boneTransforms[model.slots[i].bone];
        for (size_t corner = 0; corner < vertices.size(); ++corner) {
            const Vec2 point = bone * Vec3(attachment->corners[corner], 1);
            vertices[corner] = {Vec2(transform * Vec4(point, 0, 1)), attachment->texCoords[corner], shown};
        }
        const Blend blend = getBlend() == Blend::Additive ? getBlend() : model.slots[i].blend;
        renderer->addTriangles(attachment->texture, getProgramState(), blend, vertices, kIndices);
    }
}

}  // namespace engine
