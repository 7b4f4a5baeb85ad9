#pragma once

#include <functional>
#include <map>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class Sprite;
}
class Reward;
class RewardCfg;
class UISpineAnimation;

// The bonus box of a room, which opens when enough slots are bought. It flies in, opens and shows what is in it; then a
// tap or the back key closes it. Its owner pays and lets the icons fly to their counters.
class ShowBoxBonusLayer : public lumaro2d::LMLayerBase {
public:
    static ShowBoxBonusLayer* create(const engine::Vector<RewardCfg*>& rewards, bool big);
    ~ShowBoxBonusLayer() override;
    using lumaro2d::LMLayerBase::init;
    virtual bool init(const engine::Vector<RewardCfg*>& rewards, bool big);

    const engine::Vector<RewardCfg*>& getRewards() const { return rewards; }
    const engine::Vector<Reward*>& getShownRewards() const { return shownRewards; }     // `getRewards` as `Reward`s
    const std::map<Reward*, engine::RefPtr<engine::Sprite>>& getRewardIcons() const { return icons; }

    void dismiss();                                 // does nothing before everything has been seen
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

    std::function<void()> closedCallback;           // called when the player closes it; its owner pays then

private:
    void createBox(bool big);

    bool locked = true;
    engine::Vector<RewardCfg*> rewards;
    engine::Vector<Reward*> shownRewards;
    std::map<Reward*, engine::RefPtr<engine::Sprite>> icons;
    UISpineAnimation* box = nullptr;                // a child; null when its files are missing
};
