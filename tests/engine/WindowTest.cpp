#include "engine/platform/Window.h"

#include <gtest/gtest.h>

#include "engine/platform/Image.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {
Window* openWindow(const Size& frame) {
    Window::choose(Window::Mode::NoGraphics, frame);
    return Window::create("test");
}

void expectNear(const Rect& rect, const Rect& expected) {
    EXPECT_NEAR(rect.origin.x, expected.origin.x, 0.01f);
    EXPECT_NEAR(rect.origin.y, expected.origin.y, 0.01f);
    EXPECT_NEAR(rect.size.width, expected.size.width, 0.01f);
    EXPECT_NEAR(rect.size.height, expected.size.height, 0.01f);
}

// Adds up the time of its frames and ends after the tenth.
class TenFrames : public Application {
public:
    bool onLaunch() override {
        openWindow({1280, 720});
        Scene* scene = Scene::create();
        scene->schedule("count", 0, [this](float dt) {
            seconds += dt;
            if (++frames == 10) Director::end();
        });
        Director::setScene(scene);
        return true;
    }

    int frames = 0;
    float seconds = 0;
};
}  // namespace

TEST(Window, IsAtFirst480PointsHighAndAsWideAsTheGameAllows) {
    const struct {
        Size frame, design;
    } cases[] = {
        {{1280, 720}, {853.33f, 480}},
        {{2400, 1080}, {1066.67f, 480}},
        {{2640, 1080}, {1152, 480}},
        {{1000, 1000}, {640, 480}},
    };
    for (const auto& one : cases) expectNear(openWindow(one.frame)->getVisibleRect(), {{0, 0}, one.design});
}

TEST(Window, ShowsTheWholeDesignSizeInTheMiddle) {
    Window* window = openWindow({1280, 720});
    window->setDesignSize({800, 600});
    EXPECT_FLOAT_EQ(window->getScaleX(), 1.2f);
    EXPECT_FLOAT_EQ(window->getScaleY(), 1.2f);
    expectNear(window->getViewport(), {{160, 0}, {960, 720}});
    expectNear({window->toWorld({160, 720}), {}}, {});
    expectNear({window->toWorld({1120, 0}), {}}, {{800, 600}, {}});

    window->setFrameSize({800, 1200});
    expectNear(window->getVisibleRect(), {{0, 0}, {800, 600}});
    expectNear(window->getViewport(), {{0, 300}, {800, 600}});
}

TEST(Window, RemembersItsScissorWithoutGraphics) {
    Window* window = openWindow({1280, 720});
    EXPECT_FALSE(window->isScissorEnabled());
    EXPECT_EQ(window->getScissor(), window->getVisibleRect());
    window->setScissorEnabled(true);
    window->setScissor({{10, 20}, {30, 40}});
    EXPECT_TRUE(window->isScissorEnabled());
    EXPECT_EQ(window->getScissor(), (Rect{{10, 20}, {30, 40}}));
    EXPECT_EQ(window->capture(), nullptr);
}

TEST(Window, StaysTheSameWhenItIsCreatedAgain) {
    Window* window = openWindow({1280, 720});
    window->setDesignSize({700, 480});
    EXPECT_EQ(Window::create("again"), window);
    EXPECT_EQ(window->getVisibleRect().size, (Size{700, 480}));
}

TEST(Application, RunsFramesOfOneIntervalUntilTheDirectorEnds) {
    TenFrames application;
    EXPECT_EQ(application.run(), 0);
    EXPECT_EQ(application.frames, 10);
    EXPECT_FLOAT_EQ(application.seconds, 10.0f / 60);
    EXPECT_EQ(Director::getScene(), nullptr);
}
