#pragma once

#include <functional>

#include "engine/base/Vector.h"
#include "engine/scene/Layer.h"

class ScaleMenuItem;
class UISpineAnimation;

// The closed door before the treasure room. It opens when the player enters.
class TreasureDoorLayer : public engine::Layer {
public:
    static TreasureDoorLayer* create();
    TreasureDoorLayer();
    ~TreasureDoorLayer() override;
    bool init() override;

    std::function<void()> enterCallback;                    // called when the door stands open

    virtual void enterAction(engine::Ref* sender);
    virtual void playEnterAnimation();

private:
    UISpineAnimation* door = nullptr;                       // a child
    ScaleMenuItem* enterButton = nullptr;
    engine::Vector<engine::Node*> words;                    // texts and button; they fade when the door opens
};
