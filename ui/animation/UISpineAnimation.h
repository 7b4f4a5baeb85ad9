#pragma once

#include "engine/base/RefPtr.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "ui/animation/UISpineData.h"

// An animated figure on a screen: a skeleton that plays clips. Its files stay loaded as long as it exists.
class UISpineAnimation : public engine::SkeletonAnimation {
public:
    static UISpineAnimation* create(UISpineData* data);     // null without data
    static UISpineAnimation* createEmpty();                 // shows nothing and has no clips

    using engine::SkeletonAnimation::init;
    bool init(UISpineData* data);

    UISpineData* getSpineData() const { return spineData; }
    UISpineFileID getFileID() const;
    void setAnimation(UISpineAnimationID id, bool loop);

    // Plays the clip once and then removes the figure from its parent. Without such a clip it is removed at once.
    void playAndRemove(const std::string& clip);

private:
    engine::RefPtr<UISpineData> spineData;
};
