#include <benchmark/benchmark.h>

#include "desktop/host/DesktopHost.h"
#include "desktop/screens/ScreenStage.h"
#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

// A frame of a screen that has come to rest, all code but the driver's.
void showScreen(benchmark::State& state, const char* page) {
    constexpr float kFrame = 1 / 60.0f;
    constexpr int kFramesToRest = 240;
    Files::setAssetRoot(ASSETS_FOLDER);
    Window::choose(Window::Mode::NoGraphics, {1280, 720});
    Clock::freeze(1700049600);
    DesktopHost host;
    ScreenStage stage(page, lumaro2d::LMLanguageType::English, 60);
    if (!stage.onLaunch()) return state.SkipWithError("the game doesn't start");
    for (int i = 0; i < kFramesToRest; ++i) Director::step(kFrame);

    for (auto _ : state) {
        Director::step(kFrame);
        Renderer renderer;
        Director::getScene()->visit(&renderer, Mat4(), 0);
        renderer.draw();
    }
    Director::setScene(Scene::create());
    Director::step(kFrame);
    Clock::unfreeze();
}
BENCHMARK_CAPTURE(showScreen, room, "BuildMainLayer")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, level, "GameLayer")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, treasure, "TreasureChallengeLayer")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, screwMap, "CatClimberLayer")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, roomChoice, "RoomSelectAlert")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, store, "JewelStoreAlert:all")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, race, "RaceChallengeMotorAlert")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(showScreen, wheel, "RouletteAlert")->Unit(benchmark::kMicrosecond);

}  // namespace
