#include "ui/toolkit/LMScrollMenu.h"

#include "tests/ui/ScrollStage.h"
#include "ui/toolkit/LMScrollLayer.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Two buttons, "low" and "high", in a list that shows only the low one.
class ScrollMenu : public ScrollStage {
protected:
    static constexpr Vec2 kLow{150, 150}, kHigh{150, 350};

    ScrollMenu() {
        list = LMScrollLayer::create({200, 200}, {200, 400});
        list->setPosition({100, 100});
        menu = LMScrollMenu::create();
        for (const char* name : {"low", "high"}) {
            MenuItem* item = MenuItem::create([this, name](Ref*) { note(name); });
            item->setContentSize({60, 60});
            item->setPosition((name == std::string("low") ? kLow : kHigh) - Vec2(100, 100));
            menu->addChild(item);
        }
        list->addChild(menu);
        scene->addChild(list);
        wait(kFrame);
    }

    RefPtr<LMScrollLayer> list;
    LMScrollMenu* menu = nullptr;
};
}  // namespace

TEST_F(ScrollMenu, AFingerThatMovesScrollsInsteadOfPressing) {
    swipe(kLow, kLow + Vec2(0, 4.9f), 0.1f);
    EXPECT_EQ(takeEvents(), Events{"low"});

    list->setContentOffset({0, -50}, false);
    const Vec2 button = kLow - Vec2(0, 50) + Vec2(0, 20);
    finger(Phase::Began, button);
    slide(button, button + Vec2(0, 5), 0.1f);
    slide(button + Vec2(0, 5), button, 0.1f);
    finger(Phase::Ended, button);
    EXPECT_EQ(takeEvents(), Events());

    list->setContentOffset({0, -50}, false);
    finger(Phase::Began, button);
    slide(button, button + Vec2(0, 30), 0.1f);
    EXPECT_NEAR(list->getContentOffset().y, -20, 0.01f);
    finger(Phase::Began, button + Vec2(0, 30), 1);  // a second finger doesn't bring the press back
    slide(button + Vec2(0, 30), button + Vec2(0, 32), 0.1f);
    finger(Phase::Ended, button + Vec2(0, 32));
    EXPECT_EQ(takeEvents(), Events());
}

TEST_F(ScrollMenu, AButtonOutOfViewCannotBePressed) {
    swipe(kHigh, kHigh, 0);
    EXPECT_EQ(takeEvents(), Events());
    list->setContentOffset({0, -200}, false);
    swipe(kHigh - Vec2(0, 200), kHigh - Vec2(0, 200), 0);
    EXPECT_EQ(takeEvents(), Events{"high"});

    list->setContentOffset({0, 0}, false);
    list->setClipToBounds(false);
    swipe(kHigh, kHigh, 0);
    EXPECT_EQ(takeEvents(), Events{"high"});
}

TEST_F(ScrollMenu, KeepsTheDistanceThatItIsGiven) {
    menu->setMoveToCancenl(20);
    swipe(kLow, kLow + Vec2(0, 19), 0.1f);
    EXPECT_EQ(takeEvents(), Events{"low"});
}
