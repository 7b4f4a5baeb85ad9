#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

namespace lumaro2d {
class LMClipLayer;
}
class AutoLocalizeSprite;
class RoomData;

// Shows a picture of the finished room, while the player still furnishes it or to celebrate its completion. A brush
// runs over the window and paints the picture; on the way out it wipes the picture away.
class DesignAlert : public AlertBase {
public:
    static DesignAlert* create(RoomData* room, bool complete);     // `complete` adds a celebration; null without a room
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
    // Children.
    UISpineAnimation* brush = nullptr;
    lumaro2d::LMClipLayer* clip = nullptr;
    engine::Sprite* captionBackground = nullptr;
    AutoLocalizeSprite* caption = nullptr;
};
