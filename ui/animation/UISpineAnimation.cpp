#include "ui/animation/UISpineAnimation.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/SkeletonModel.h"

using namespace engine;

UISpineAnimation* UISpineAnimation::create(UISpineData* data) { return createRef<UISpineAnimation>(data); }

UISpineAnimation* UISpineAnimation::createEmpty() {
    auto* animation = new UISpineAnimation;
    return finishCreate(animation, animation->initWithData(SkeletonData::create(std::make_unique<SkeletonModel>())));
}

bool UISpineAnimation::init(UISpineData* data) {
    spineData = data;
    return data && initWithData(data->getSkeletonData());
}

UISpineFileID UISpineAnimation::getFileID() const { return spineData ? spineData->getFileID() : UISpineFileID::None; }

void UISpineAnimation::setAnimation(UISpineAnimationID id, bool loop) { play(UISpineRes::getAnimationName(id), loop); }

void UISpineAnimation::playAndRemove(const std::string& clip) {
    const float seconds = std::max(play(clip, false), 0.0f);
    run(Sequence::create({Delay::create(seconds), RemoveSelf::create()}));
}
