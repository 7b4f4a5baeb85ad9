#include <benchmark/benchmark.h>

#include "bench/Stage.h"
#include "engine/actions/Actions.h"

using namespace engine;

namespace {

// A frame with 500 nodes, each of which runs an endless sequence of eased moves.
void stepActions(benchmark::State& state) {
    const Stage stage(Window::Mode::NoGraphics);
    for (int i = 0; i < 500; ++i) {
        Node* node = Node::create();
        stage->addChild(node);
        node->run(Forever::create(Sequence::create({
            Ease::create(MoveBy::create(1, {100, 0}), Easing::sineInOut), Delay::create(0.1f),
            Ease::create(MoveBy::create(1, {-100, 0}), Easing::sineInOut)})));
    }
    for (auto _ : state) Director::step(1.0f / 60);
}
BENCHMARK(stepActions)->Unit(benchmark::kMicrosecond);

}  // namespace
