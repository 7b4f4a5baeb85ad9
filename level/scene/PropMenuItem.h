#pragma once

#include <array>
#include <functional>
#include <string>

#include "services/config/GameTypes.h"
#include "ui/widgets/ScaleMenuItem.h"

namespace engine {
class SkeletonAnimation;
class Sprite;
}
namespace lumaro2d {
class LMLabelSpriteFrame;
}
class PropData;

// The button of a booster. It shows how many the player has, the time left while it is unlimited, or a lock before the
// level that unlocks it. Boosters 1 to 3 are chosen before a level and stay chosen; 4 to 6 are used during the level.
class PropMenuItem : public ScaleMenuItem {
public:
    using BoosterCallback = std::function<void(BoostID)>;

    static PropMenuItem* create(BoostID id, int level);     // `level` has no effect
    using ScaleMenuItem::init;
    bool init(BoostID id);

    // Called after a tap: when the booster is chosen, when the player has none left, or when it is still locked.
    BoosterCallback chooseCallback, buyCallback, lockedCallback;

    void reload();                                          // call it after anything has changed
    void chooseAction(engine::Ref* sender);                 // handles a tap
    void select();
    void unselect();
    void playReadyAni();                                    // plays while the booster is chosen
    void stopReadyAni();
    void setToGuide(bool on);                               // while on, the booster is free, even with none left

    virtual BoostID getBoostID() const { return boostID; }
    virtual void setBoostID(BoostID value) { boostID = value; }
    virtual bool getIsSelected() const { return isSelected; }
    virtual void setIsSelected(bool value) { isSelected = value; }

private:
    // What one state of the button shows.
    struct Look {
        engine::Sprite* plate = nullptr;
        engine::Sprite* icon = nullptr;
        engine::Sprite* glow = nullptr;
        engine::SkeletonAnimation* sparkle = nullptr;       // null without its files
    };

    PropData* getProp() const;
    bool isLocked() const;
    // Chosen before the level, not used in it.
    bool isChosenBefore() const { return boostID <= kBoostDoubleButterfly; }
    std::string getFolder() const;
    engine::Sprite* addBadge(const char* frame, const engine::Vec2& position, int z);
    void createLook(Look& look);
    void createBadges();
    void showNumber(int number);
    void showTime();
    void updateTime();
    void bounce();

    BoostID boostID = kBoostSpiralCandy;
    int userUnlockLevel = 1;                                // the player's level when the button was made
    bool isSelected = false;
    bool isGuide = false;
    std::array<Look, 2> looks;                              // at rest and pressed

    // Made once. The last three are null for boosters that are used in the level.
    engine::Sprite* numberBadge = nullptr;
    lumaro2d::LMLabelSpriteFrame* numberLabel = nullptr;
    engine::Sprite* freeBadge = nullptr;
    engine::Sprite* usedBadge = nullptr;
    engine::Sprite* timeBadge = nullptr;
    lumaro2d::LMLabelSpriteFrame* timeLabel = nullptr;
};
