#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

namespace lumaro2d {
class LMLabelSpriteFrame;
}
class GameData;
class HeldReward;

// Shown after a won level: what it has paid, and a video that multiplies the jewels. Closing it lets the prizes fly to
// their counters and leaves the level.
class WinAlert : public AlertBase {
public:
    static WinAlert* create(GameData* data);                // null without data
    explicit WinAlert(GameData* data);
    ~WinAlert() override;

    float alertShadowOpacity() override { return 0.8f; }
    float alertContainerScale() override { return 1; }
    void refreshAfterVideo() override;
    void videoAdsDidCompletedCallback(engine::Ref* sender) override;
    void closeAction(engine::Ref* sender) override;

protected:
    void build() override;
    float playEntrance(Animation from) override;
    void announceShow() override;

private:
    struct Prize {
        engine::Sprite* icon = nullptr;                     // null when the level has paid none
        lumaro2d::LMLabelSpriteFrame* label = nullptr;
    };

    bool isTreasureLevel() const;
    Prize addPrize(const std::string& name, const char* light, int count, float x);
    void addMedal();
    void addWatchButton();
    void startChangeDoubleCoef();
    void stopChangeDoubleCoef();
    void updateDoubleCoef(float dt);
    void watchAction();
    void countUpJewels();
    void flyPrize(const Prize& prize, const std::string& frame, const engine::Vec2& world, HeldReward* held,
                  int forcedSounds);

    engine::RefPtr<GameData> gameData;
    engine::RefPtr<HeldReward> heldCoins, heldJewels;       // the counters rise when the prizes arrive
    bool canWatchVideo;
    int videoExtraJewels = 0;

    // Children
    UISpineAnimation* winLight = nullptr;
    ScaleMenuItem* continueItem = nullptr;
    Prize coins, jewels;
    ScaleMenuItem* watchItem = nullptr;                     // null when there is no video, or it has been watched
    AutoLocalizeLabel* doubleCoefLabel = nullptr;

    // The multiplier runs up and down until the player takes it.
    size_t doubleCoefIndex = 0;
    float doubleCoefTime = 0;                               // seconds since it changed
    int takenCoef = 1;
};
