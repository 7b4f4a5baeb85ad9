#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

namespace lumaro2d {
class LMClipLayer;
}
class AutoLocalizeSprite;
class RoomData;

// Shows how a room will look one day, or how it looks now that it is complete. A brush runs over the window and leaves
// the picture behind it; on the way out it wipes the picture away.
class DesignAlert : public AlertBase {
public:
    static DesignAlert* create(RoomData* room, bool complete);      // `complete` adds a celebration; null without a room
    DesignAlert(RoomData* room, bool complete);
    ~DesignAlert() override;

    void updateForClipSize(float dt);

protected:
    float alertContainerScale() override { return 1; }             // the picture fills the window
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

private:
    void runBrush(float from, float to);
    void celebrate();

    engine::RefPtr<RoomData> room;
    bool complete;
    UISpineAnimation* brush = nullptr;              // a child, like the next ones
    lumaro2d::LMClipLayer* clip = nullptr;
    engine::Sprite* captionBackground = nullptr;
    AutoLocalizeSprite* caption = nullptr;
};
