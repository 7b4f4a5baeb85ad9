#include "ui/widgets/ScaleMenuItem.h"

#include "engine/ui/Menu.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/widgets/SimpleTextButton.h"

using namespace engine;

namespace {
constexpr Vec2 kOnButton(100, 100), kAside(300, 300);

class Buttons : public ToolkitStage {
protected:
    ScaleMenuItem* addButton(bool idle = false, float originScale = 1) {
        Node* picture = Node::create();
        picture->setContentSize({80, 40});
        ScaleMenuItem* button = ScaleMenuItem::create(picture, nullptr, [this](Ref*) { note("tap"); }, idle);
        button->setOriginScale(originScale);
        button->setPosition(kOnButton);
        Menu* menu = Menu::create();
        menu->addChild(button);
        scene->addChild(menu);
        return button;
    }

    static void wait(float seconds) {
        for (float passed = 0; passed < seconds - 0.001f; passed += 0.05f) Director::step(0.05f);
    }
};
}  // namespace

TEST_F(Buttons, AButtonShrinksUnderTheFingerAndSpringsBack) {
    ScaleMenuItem* button = addButton(false, 0.5f);
    press(kOnButton);
    wait(0.2f);
    EXPECT_FLOAT_EQ(button->getScale(), 0.44f);
    drag(kAside);
    wait(0.15f);
    EXPECT_FLOAT_EQ(button->getScale(), 0.55f);
    wait(0.15f);
    EXPECT_FLOAT_EQ(button->getScale(), 0.5f);
    lift(kAside);
    EXPECT_EQ(takeEvents(), Events());

    tap(kOnButton);
    EXPECT_FLOAT_EQ(button->getScale(), 0.5f);
    EXPECT_EQ(takeEvents(), Events{"tap"});
}

TEST_F(Buttons, ADisabledButtonDoesNothing) {
    ScaleMenuItem* button = addButton(true);
    press(kOnButton);
    wait(0.2f);
    button->setEnabled(false);
    EXPECT_EQ(button->getScale(), 1);
    lift(kOnButton);
    tap(kOnButton);
    button->runIdleAction();
    wait(1);
    EXPECT_EQ(button->getScale(), 1);
    EXPECT_EQ(takeEvents(), Events());
}

TEST_F(Buttons, AnIdleButtonBreathesAroundItsSize) {
    ScaleMenuItem* button = addButton(true, 0.9f);
    float smallest = 9, largest = 0;
    const auto watch = [&] {
        smallest = 9, largest = 0;
        for (int i = 0; i < 60; ++i) {
            wait(0.05f);
            smallest = std::min(smallest, button->getScale());
            largest = std::max(largest, button->getScale());
        }
    };
    wait(1.5f);
    watch();
    EXPECT_NEAR(largest, 0.945f, 0.001f);
    EXPECT_NEAR(smallest, 0.855f, 0.001f);
    press(kOnButton);
    wait(1.7f);
    watch();
    EXPECT_NEAR(largest, 0.756f, 0.001f);
    EXPECT_NEAR(smallest, 0.684f, 0.001f);
    button->stopIdleAction();
    wait(0.5f);
    EXPECT_FLOAT_EQ(button->getScale(), 0.9f);
}

TEST_F(Buttons, AReminderWobblesOnce) {
    ScaleMenuItem* button = addButton();
    button->runRemindAction();
    wait(1.05f);                                        // the first frame takes no time
    button->runRemindAction();
    wait(1.2f);
    EXPECT_FLOAT_EQ(button->getScaleX(), 0.85f);
    EXPECT_FLOAT_EQ(button->getScaleY(), 1.15f);
    wait(0.85f);
    EXPECT_FLOAT_EQ(button->getScaleX(), 1);
    wait(4);
    EXPECT_FLOAT_EQ(button->getScaleX(), 1);
    EXPECT_FALSE(button->findAction(102));

    press(kOnButton);
    button->runRemindAction();
    EXPECT_FALSE(button->findAction(102));
}
