#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"

namespace engine {
class Menu;
class Sprite;
}
class AutoLocalizeLabel;
class RewardBubble;
class RoundEndProgress;
class ScaleMenuItem;
class UISpineAnimation;
enum RewardType : int;

// The room of the treasure challenge with the box that the player collects keys for.
class TreasureRoomLayer : public engine::Layer {
public:
    static constexpr int kBoxHitActionTag = 1001;

    static TreasureRoomLayer* create();
    TreasureRoomLayer();
    ~TreasureRoomLayer() override;
    bool init() override;

    std::function<void()> keyCollectedCallback;             // called when the progress shows all keys

    void initBox();                                         // creates the box again from the record
    void hideBox();
    void setBoxMenuEnabled(bool on);
    engine::Vec2 getBoxWorldPosition() const;               // also while there is no box

    void playBoxHitAni();                                   // plays when a key has flown in
    // Lets the box rise: with `rebuild` the next one, otherwise the present one.
    void playBoxRepairAni(const std::function<void()>& callback, bool rebuild);
    void updateBoxProgress(bool animated);
    void runUpdateProgressOnKeyCollected();

    void showBoxInfo();                                     // shows what the box pays
    void hideBoxInfo();
    static std::string getRewardIconFrameName(RewardType type);

private:
    UISpineAnimation* addLight(const char* clip, int z);
    UISpineAnimation* createBox();
    void createProgress();
    void boxAction();
    void playBoxIdleFloatAni();
    void didPlayRepairBoxAnim();

    engine::Vec2 boxPlace;                                  // where the box rests, in the container
    // Children.
    engine::Node* container = nullptr;
    engine::Menu* boxMenu = nullptr;
    engine::Node *backLight = nullptr, *frontLight = nullptr;
    engine::Sprite* progressPanel = nullptr;
    RoundEndProgress* progressBar = nullptr;
    AutoLocalizeLabel* progressLabel = nullptr;
    ScaleMenuItem* boxButton = nullptr;                     // null while there is no box
    engine::RefPtr<RewardBubble> tip;                       // null while it doesn't show
    float barWidth = 0;
    bool isRepairing = false;
};
