#include "ui/animation/UISpineAnimation.h"

using namespace engine;

UISpineAnimation* UISpineAnimation::create(UISpineData* data) { return createRef<UISpineAnimation>(data); }

bool UISpineAnimation::init(UISpineData* data) {
    spineData = data;
    return data && initWithData(data->getSkeletonData());
}

UISpineFileID UISpineAnimation::getFileID() const { return spineData ? spineData->getFileID() : UISpineFileID::None; }

void UISpineAnimation::setAnimation(UISpineAnimationID id, bool loop) { play(UISpineRes::getAnimationName(id), loop); }
