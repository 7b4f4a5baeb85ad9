#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

// One picture of a style, and how it is shown in the room.
class SkinItemCfg : public engine::Ref {
public:
    static constexpr int kMajorItemID = 1;
    static constexpr int kDisplayPicture = 2;       // a file of its own; otherwise a frame of an item sheet

    // Played when its slot is furnished.
    enum FinishAni : int { kAniNone = 0, kAniJump, kAniScale, kAniDrop, kAniSwing, kAniGrow };

    explicit SkinItemCfg(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* getCfgDic() const;

    int getID() const { return id; }
    const engine::Vec2& getPosition() const { return position; }        // design points
    int getZOrder() const { return zOrder; }
    int getDisplayType() const { return displayType; }
    int getPackID() const { return packID; }                            // the number of its sheet; 0: the slot's id
    float getResScale() const { return resScale; }                      // the scale at which it was drawn

    // The item is hidden once the first of these slots is furnished, and until the second one is. 0: no such slot.
    int getShowBeforeSlotID() const { return showBeforeSlotID; }
    int getShowAfterSlotID() const { return showAfterSlotID; }

    int getShareSkinResID() const { return shareSkinResID; }            // 0, or the skin whose picture it uses
    FinishAni getFinishAniType() const { return finishAni; }
    float getFinishAniDelay() const { return finishAniDelay; }          // seconds
    bool getShareResWith720P() const { return shareResWith720P; }       // its picture is enlarged on larger screens

private:
    int id = 0;
    engine::Vec2 position{0, 0};
    int zOrder = 0;
    int displayType = 0;
    int packID = 0;
    float resScale = 1;
    int showBeforeSlotID = 0;
    int showAfterSlotID = 0;
    int shareSkinResID = 0;
    FinishAni finishAni = kAniNone;
    float finishAniDelay = 0;
    bool shareResWith720P = false;
};
