#pragma once

#include <functional>
#include <ostream>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Image.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"

// A scene on an off-screen window of 120 x 80 pixels, one for each design point, whose colours can be read back.
class SmallScreen : public testing::Test {
protected:
    SmallScreen() {
        engine::Window::choose(engine::Window::Mode::Offscreen, {120, 80});
        if (engine::Window* window = engine::Window::create("test")) window->setDesignSize({120, 80});
        engine::Director::setScene(scene = engine::Scene::create());
        engine::Director::step(0);
    }
    ~SmallScreen() override {
        engine::Director::setScene(engine::Scene::create());
        engine::Director::step(0);
    }

    void SetUp() override { ASSERT_TRUE(engine::Window::getCurrent()); }

    void step(float dt = 0) {
        engine::Director::step(dt);
        shown = engine::Window::getCurrent()->capture();
    }

    // What the last step drew at a design point.
    engine::Color3 at(int x, int y) const {
        const uint8_t* pixel = &shown->getPixels()[((79 - y) * 120 + x) * 4];
        return {pixel[0], pixel[1], pixel[2]};
    }

    // Makes a picture from a function that gives the colour of each pixel. (0, 0) is the top left one.
    static engine::Image* paint(int width, int height, const std::function<engine::Color4(int x, int y)>& color) {
        std::vector<uint8_t> pixels;
        for (int i = 0; i < width * height; ++i) {
            const engine::Color4 pixel = color(i % width, i / width);
            pixels.insert(pixels.end(), {pixel.r, pixel.g, pixel.b, pixel.a});
        }
        return engine::Image::create(width, height, pixels);
    }

    engine::RefPtr<engine::Scene> scene;
    engine::RefPtr<engine::Image> shown;
};

namespace engine {
inline void PrintTo(const Color3& color, std::ostream* out) {
    *out << "(" << +color.r << ", " << +color.g << ", " << +color.b << ")";
}
}  // namespace engine
