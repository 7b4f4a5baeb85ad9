#include <vector>

#include <benchmark/benchmark.h>

#include "bench/Stage.h"
#include "engine/platform/Image.h"
#include "engine/render/Renderer.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {

// A frame with 3000 sprites in groups of 30, `state.range(0)` of which move, without the GL driver's share.
void visitTree(benchmark::State& state) {
    const Stage stage(Window::Mode::NoGraphics);
    const RefPtr<Texture> texture = Texture::create(Image::create(1, 1, {255, 255, 255, 255}));
    std::vector<Node*> sprites;
    Node* group = nullptr;
    for (int i = 0; i < 3000; ++i) {
        if (i % 30 == 0) stage->addChild(group = Node::create());
        sprites.push_back(Sprite::create(texture));
        sprites.back()->setPosition({static_cast<float>(i % 600), static_cast<float>(i % 400)});
        group->addChild(sprites.back());
    }
    Renderer renderer;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < state.range(0); ++i) sprites[i]->setX(static_cast<float>((frame + i) % 600));
        stage->visit(&renderer, Mat4(), 0);
        renderer.draw();
    }
}
BENCHMARK(visitTree)->ArgName("moving")->Arg(0)->Arg(100)->Arg(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
