#pragma once

#include <functional>

#include "engine/scene/Node.h"

class AutoLocalizeLabel;
class ScaleMenuItem;
class UISpineAnimation;

// The large magic hat with what it is worth. A tap shows all hats.
class HatSpriteItem : public engine::Node {
public:
    static HatSpriteItem* create(const engine::Size& size);
    using engine::Node::init;
    virtual bool init(const engine::Size& size);

    std::function<void()> detailCallback;

    void showHatIdle();
    void playHatUpgradeAnim();                              // changes to the hat of the present level
    ScaleMenuItem* getHatItem() const { return hatButton; }
    engine::Vec2 getHatPostion() const;                     // where the hat stands in this node

private:
    void detailAction();

    // Children.
    UISpineAnimation* hat = nullptr;
    ScaleMenuItem* hatButton = nullptr;
    AutoLocalizeLabel* jewelLabel = nullptr;
    int shownJewels = 0;
};
