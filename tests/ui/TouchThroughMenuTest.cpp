#include "ui/toolkit/LMMenu.h"

#include "tests/ui/ToolkitStage.h"

using namespace engine;

namespace {

class Below : public Layer {
public:
    bool onTouchBegan(Touch*, Event*) override { return ++touches > 0; }
    int touches = 0;
};

using TouchThroughMenu = ToolkitStage;

TEST_F(TouchThroughMenu, LetsGoWhenTheFingerMovesUpOrDown) {
    Below* below = createRef<Below>();
    below->setTouchEnabled(true);
    scene->addChild(below);
    LMMenu* menu = LMMenu::create();
    MenuItem* item = MenuItem::create([this](Ref*) { note("tapped"); });
    item->setContentSize({200, 100});
    item->setPosition({200, 100});
    menu->addChild(item);
    scene->addChild(menu);

    const struct { const char* how; Vec2 offset; bool taps; } kMoves[] = {
        {"a tap", {0, 0}, true},     {"a little up", {0, 4.9f}, true}, {"up", {0, 5}, false},
        {"down", {0, -20}, false},   {"sideways", {60, 0}, true},
    };
    int touches = 0;
    for (const auto& each : kMoves) {
        press({200, 100});
        EXPECT_TRUE(item->isPressed()) << each.how;
        drag(Vec2(200, 100) + each.offset);
        EXPECT_EQ(item->isPressed(), each.taps) << each.how;
        drag({200, 100});                           // back on the button
        EXPECT_EQ(item->isPressed(), each.taps) << each.how;
        lift({200, 100});
        EXPECT_EQ(takeEvents(), each.taps ? Events{"tapped"} : Events{}) << each.how;
        EXPECT_EQ(below->touches, ++touches) << each.how;
    }
}

}  // namespace
