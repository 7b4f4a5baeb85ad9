#include <vector>

#include <benchmark/benchmark.h>

#include "bench/Stage.h"
#include "engine/platform/Image.h"
#include "engine/render/Texture.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {

// A frame of 3000 sprites in 100 groups, of which so many move.
void drawTree(benchmark::State& state) {
    const Stage stage(Window::Mode::Offscreen);
    const RefPtr<Texture> texture = Texture::create(Image::create(1, 1, {255, 255, 255, 255}));
    std::vector<Node*> sprites;
    for (int group = 0; group < 100; ++group) {
        Node* parent = Node::create();
        parent->setPosition({static_cast<float>(group % 10 * 60), static_cast<float>(group / 10 * 40)});
        stage->addChild(parent);
        for (int i = 0; i < 29; ++i) {
            sprites.push_back(Sprite::create(texture));
            sprites.back()->setPosition({static_cast<float>(i), 10});
            parent->addChild(sprites.back());
        }
        sprites.push_back(parent);
    }
    float way = 0;
    for (auto _ : state) {
        way = way < 10 ? way + 0.1f : 0;
        for (int i = 0; i < state.range(0); ++i) sprites[i * (sprites.size() / state.range(0))]->setY(10 + way);
        Director::step(1.0f / 60);
    }
}
BENCHMARK(drawTree)->ArgName("moving")->Arg(0)->Arg(100)->Arg(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
