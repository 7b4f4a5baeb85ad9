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
class TCBoxData;
class UISpineAnimation;

// An opened treasure box: its rewards burst out and wait for a tap. The player has them before anything shows.
class TCBoxRewardLayer : public lumaro2d::LMLayerBase {
public:
    static TCBoxRewardLayer* create(TCBoxData* box);        // null without a box
    TCBoxRewardLayer();
    ~TCBoxRewardLayer() override;
    using lumaro2d::LMLayerBase::init;
    virtual bool init(TCBoxData* box);

    std::function<void()> collectCallback;                  // called when the player closes the layer

    const engine::Vector<Reward*>& getRewards() const { return rewards; }
    const std::map<Reward*, engine::Sprite*>& getRewardIcons() const { return icons; }      // children
    void moveBoxFrom(const engine::Vec2& worldPosition);
    void dismiss();

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

private:
    void grant();
    void show(int skin);

    engine::RefPtr<TCBoxData> box;
    engine::Vector<Reward*> rewards;
    std::map<Reward*, engine::Sprite*> icons;
    UISpineAnimation* chest = nullptr;
    bool isBusy = true;
};
