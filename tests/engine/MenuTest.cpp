#include "engine/ui/Menu.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/scene/FadeTransition.h"
#include "engine/ui/SpriteMenuItem.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

constexpr Vec2 kLeft(50, 50), kRight(150, 50), kBeside(300, 50);

// A button of 100 x 100 points that notes when it is pressed, released and called.
class Button : public MenuItem {
public:
    Button(Stage* test, const std::string& name, const Vec2& position) : test(test) {
        init();
        setName(name);
        setContentSize({100, 100});
        setPosition(position);
        setCallback([test, name](Ref*) { test->note(name + " called"); });
    }
    void onPress() override {
        MenuItem::onPress();
        test->note("press " + getName());
    }
    void onRelease() override {
        MenuItem::onRelease();
        test->note("release " + getName());
    }

private:
    Stage* test;
};

class Menus : public Stage {
protected:
    Menus() {
        scene->addChild(menu = Menu::create());
        menu->addChild(left = finishCreate(new Button(this, "left", kLeft), true));
        menu->addChild(right = finishCreate(new Button(this, "right", kRight), true));
    }
    ~Menus() override { menu = nullptr; }

    RefPtr<Menu> menu;
    Button* left;
    Button* right;
};

TEST_F(Menus, ATapReleasesTheItemThenCallsItsCallback) {
    tap(kLeft);
    EXPECT_EQ(takeEvents(), (Events{"press left", "release left", "left called"}));
}

TEST_F(Menus, TheFingerMayWanderAndOnlyTheLastItemIsCalled) {
    press(kLeft);
    drag(kLeft + Vec2(5, 5));
    drag(kRight);
    drag(kBeside);
    drag(kLeft);
    EXPECT_EQ(takeEvents(), (Events{"press left", "release left", "press right", "release right", "press left"}));
    drag(kBeside);
    lift(kBeside);
    EXPECT_EQ(takeEvents(), Events{"release left"});
    press(kRight);
    touch(InputQueue::Phase::Cancelled, kRight);
    EXPECT_EQ(takeEvents(), (Events{"press right", "release right"}));
}

TEST_F(Menus, AnItemThatIsTakenAwayUnderTheFingerIsNotCalled) {
    press(kLeft);
    menu->removeAllChildren();
    lift(kLeft);
    EXPECT_EQ(takeEvents(), (Events{"press left", "release left"}));
}

TEST_F(Menus, ACallbackMayDestroyItemMenuAndScene) {
    Scene* old = scene;
    left->setCallback([this, text = std::string("a text that stands outside of the function object")](Ref*) {
        menu->removeAllChildren();
        menu->removeFromParent();
        menu = nullptr;
        Director::setScene(Scene::create());
        scene = nullptr;
        note(text);
    });
    tap(kLeft);
    EXPECT_EQ(takeEvents().size(), 3u);
    Director::step(0);
    EXPECT_NE(Director::getScene(), old);
}

TEST_F(Menus, OnlyTheFrontMostVisibleEnabledItemCanBeHit) {
    auto* front = finishCreate(new Button(this, "front", kLeft), true);
    menu->addChild(front);
    left->setZOrder(-1);
    const auto hit = [this](const Vec2& point) {
        tap(point);
        const Events heard = takeEvents();
        return heard.empty() ? "" : heard.back();
    };
    EXPECT_EQ(hit(kLeft), "front called");
    front->setEnabled(false);
    EXPECT_EQ(hit(kLeft), "left called");
    front->setEnabled(true);
    front->setVisible(false);
    EXPECT_EQ(hit(kLeft), "left called");

    scene->setVisible(false);
    EXPECT_EQ(hit(kLeft), "");
    scene->setVisible(true);
    menu->setEnabled(false);
    EXPECT_EQ(hit(kLeft), "");
}

TEST_F(Menus, ATouchBesideTheItemsPassesOn) {
    auto* behind = Menu::create();
    behind->addChild(finishCreate(new Button(this, "behind", kBeside), true));
    scene->addChild(behind, -1);
    tap(kBeside);
    EXPECT_EQ(takeEvents().back(), "behind called");
}

TEST_F(Menus, AMenuThatLostItsTouchReleasesTheItemAndWorksAgain) {
    const std::function<void()> losses[] = {
        [this] {
            menu->setEnabled(false);
            menu->setEnabled(true);
        },
        [this] {
            menu->detachFromParent();
            scene->addChild(menu);
        },
        [this] {
            Director::setScene(FadeTransition::create(0, scene));
            Director::step(0);
            Director::step(0);
        },
    };
    for (const auto& lose : losses) {
        press(kLeft);
        lose();
        EXPECT_EQ(takeEvents(), (Events{"press left", "release left"}));
        lift(kLeft);
        EXPECT_EQ(takeEvents(), Events{});
        tap(kLeft);
        EXPECT_EQ(takeEvents().size(), 3u);
    }
}

TEST_F(Menus, APictureItemShowsOnePictureForItsState) {
    Node* normal = Node::create();
    Node* selected = Node::create();
    Node* disabled = Node::create();
    normal->setContentSize({40, 30});
    normal->setAnchor({0.5f, 0.5f});
    auto* item = SpriteMenuItem::create(normal, selected, disabled, {});
    item->setPosition(kBeside);
    menu->addChild(item);
    const auto shows = [&](Node* expected) {
        for (Node* picture : {normal, selected, disabled}) {
            if (picture->isVisible() != (picture == expected)) return false;
        }
        return true;
    };
    EXPECT_EQ(item->getContentSize(), (Size{40, 30}));
    EXPECT_EQ(normal->toWorld({0, 0}), kBeside - Vec2(20, 15));
    EXPECT_TRUE(shows(normal));
    press(kBeside);
    EXPECT_TRUE(shows(selected));
    item->setEnabled(false);
    EXPECT_TRUE(shows(disabled));
    lift(kBeside);
    item->setEnabled(true);
    EXPECT_TRUE(shows(normal));

    item->setSelectedPicture(nullptr);
    press(kBeside);
    EXPECT_TRUE(normal->isVisible());
    EXPECT_EQ(item->getChildrenCount(), 2);
}

}  // namespace
