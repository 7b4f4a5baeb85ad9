#include <string>
#include <vector>

#include <benchmark/benchmark.h>

#include "bench/Stage.h"
#include "engine/text/Label.h"

using namespace engine;

namespace {

// 200 labels of two or three lines, each given a new text and asked for its size.
void layOutLabels(benchmark::State& state) {
    const Stage stage(Window::Mode::NoGraphics);
    std::vector<Label*> labels;
    for (int i = 0; i < 200; ++i) {
        Label* label = Label::create("", "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", 20);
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

}  // namespace
