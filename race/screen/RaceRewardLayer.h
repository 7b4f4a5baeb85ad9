#pragma once

#include <functional>
#include <map>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class Sprite;
}
class AutoLocalizeLabel;
class RaceRound;
class Reward;
class UISpineAnimation;

// Shows the prize of a won round, over the main screen. The first tap opens the chest, the second sends the rewards to
// their counters. The player already owns the prize when this layer is created.
class RaceRewardLayer : public lumaro2d::LMLayerBase {
public:
    static RaceRewardLayer* create(RaceRound* round);       // null without a round or without the player in it

    RaceRewardLayer();
    ~RaceRewardLayer() override;
    using lumaro2d::LMLayerBase::init;
    virtual bool init(RaceRound* round);

    void openBox();
    void dismiss();
    const engine::Vector<Reward*>& getRewards() const { return rewards; }
    const std::map<Reward*, engine::RefPtr<engine::Sprite>>& getRewardIcons() const { return icons; }

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

    std::function<void()> claimedCallback;          // called when the layer has faded out

private:
    void grant(RaceRound* round);
    void createChest(int ranking);
    void openBoxOrDismiss();

    bool busy = true;                               // arriving, opening or leaving: taps are ignored
    bool opened = false;
    bool leaving = false;
    engine::Vector<Reward*> rewards;
    std::map<Reward*, engine::RefPtr<engine::Sprite>> icons;
    UISpineAnimation* chest = nullptr;              // a child; null when its files are missing
    AutoLocalizeLabel* tapLabel = nullptr;          // a child
};
