#pragma once

#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "tests/ui/PlayerStage.h"
#include "ui/dialogs/AlertBase.h"

using Animation = lumaro2d::LMAlertBase::Animation;

constexpr Animation kAnimations[] = {Animation::None, Animation::Pop, Animation::Top, Animation::Left,
                                     Animation::Right};

// A dialog with a background and one button. `Base` is the framework's `LMAlertBase` or the game's `AlertBase`.
template <class Base>
class TestDialog : public Base {
public:
    static TestDialog* create() { return engine::createRef<TestDialog>(); }

    TestDialog() { ++alive; }
    ~TestDialog() override { --alive; }

    bool init() override {
        if (!Base::init()) return false;
        engine::MenuItem* button = engine::MenuItem::create([this](engine::Ref*) {
            if (onButton) onButton();
        });
        button->setContentSize({100, 50});
        button->setPosition({200, 150});
        this->menu->addChild(button);
        return true;
    }

    engine::Node* getBGNode() override {
        engine::Node* background = engine::Node::create();
        background->setContentSize({400, 300});
        return background;
    }

    bool onKeyBackAction() override {
        ++backKeys;
        return Base::onKeyBackAction();
    }

    bool isUsable() const {
        return this->isRunning() && !this->isShowing && !this->isDismissing && this->menu->isEnabled();
    }

    using Base::containerNode;
    using Base::isDismissing;
    using Base::isShowing;
    using Base::menu;
    using Base::shadowLayer;

    std::function<void()> onButton;
    int backKeys = 0;
    static inline int alive = 0;
};
