#include <string>
#include <vector>

#include <benchmark/benchmark.h>

#include "bench/Driver.h"
#include "bench/Stage.h"
#include "engine/platform/Image.h"
#include "engine/render/Texture.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"

using namespace engine;

namespace {

constexpr const char* kFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";

// 200 labels of two or three lines, each given a new text and asked for its size.
void layOutLabels(benchmark::State& state) {
    const Stage stage(Window::Mode::NoGraphics);
    std::vector<Label*> labels;
    for (int i = 0; i < 200; ++i) {
        Label* label = Label::create("", kFont, 20);
        if (!label) return state.SkipWithError("no font");
        label->setMaxLineWidth(200);
        stage->addChild(label);
        labels.push_back(label);
    }
    int number = 0;
    for (auto _ : state) {
        for (Label* label : labels) {
            label->setString("Swap two pieces to match three of a kind: " + std::to_string(++number));
            benchmark::DoNotOptimize(label->getContentSize());
        }
        AutoreleasePool::drain();
    }
}
BENCHMARK(layOutLabels)->Unit(benchmark::kMicrosecond);

// A list of prices: 100 labels with outline and shadow, each on a plate of its own.
void drawLabels(benchmark::State& state) {
    const Stage stage(Window::Mode::Offscreen);
    const RefPtr<Texture> plate = Texture::create(Image::create(1, 1, {90, 60, 30, 255}));
    for (int i = 0; i < 100; ++i) {
        Sprite* sprite = Sprite::create(plate);
        sprite->setScaleX(60);
        sprite->setScaleY(30);
        sprite->setPosition({40.0f + i % 10 * 62, 40.0f + i / 10 * 40});
        stage->addChild(sprite);
        Label* label = Label::create("1,250", kFont, 16);
        if (!label) return state.SkipWithError("no font");
        label->setOutline({0, 0, 0, 255}, 2);
        label->setShadow({0, 0, 0, 128}, {0, -2});
        label->setPosition(sprite->getPosition());
        stage->addChild(label);
    }
    const int before = countDrawCalls();
    for (auto _ : state) Director::step(1.0f / 60);
    state.counters["draw calls"] = benchmark::Counter(countDrawCalls() - before, benchmark::Counter::kAvgIterations);
}
BENCHMARK(drawLabels)->Unit(benchmark::kMicrosecond);

}  // namespace
