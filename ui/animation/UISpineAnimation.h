#pragma once

#include "engine/base/RefPtr.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "ui/animation/UISpineData.h"

// A figure on a screen. It keeps its files loaded while it lives.
class UISpineAnimation : public engine::SkeletonAnimation {
public:
    static UISpineAnimation* create(UISpineData* data);     // null without data
    static UISpineAnimation* createEmpty();                 // shows nothing and has no clips

    using engine::SkeletonAnimation::init;
    bool init(UISpineData* data);

    UISpineData* getSpineData() const { return spineData; }
    UISpineFileID getFileID() const;
    void setAnimation(UISpineAnimationID id, bool loop);

    // Plays the clip once, then leaves its parent. If there is no such clip, it leaves at once.
    void playAndLeave(const std::string& clip);

private:
    engine::RefPtr<UISpineData> spineData;
};
