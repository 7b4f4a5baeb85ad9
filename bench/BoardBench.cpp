#include <algorithm>
#include <filesystem>
#include <string>
#include <vector>

#include <benchmark/benchmark.h>

#include "bench/ProcessorTime.h"
#include "board/candylayer/CandyLayer.h"
#include "desktop/host/DesktopHost.h"
#include "desktop/robot/RobotRun.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMDictionary.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"

// Aim: without the GL driver's share, a frame takes less than 2 ms of processor time on a desktop computer. Then a
// phone that is five times slower still shows 60 frames a second.

using namespace engine;

namespace {

constexpr float kFrame = 1 / 60.0f;

// A board of 9 x 11 cells: rockets, bombs and stripes among candies, statues, fireworks and pinatas. The last three
// are drawn as skeleton animations.
GameData* createFullBoard() {
    std::string tiles, pieces;
    for (int row = 0; row < 9; ++row) {
        tiles += row == 0 ? "\"" : "\",\"";
        pieces += row == 0 ? "\"" : "\",\"";
        for (int col = 0; col < 11; ++col) {
            static constexpr const char* kPieces[] = {"e402", "101", "e302", "322", "e402", "201", "326", "e102", "301", "324", "e302", "401", "e202"};
            tiles += row == 0 ? "1," : "3,";
            pieces += std::string(kPieces[(row * 11 + col) % 13]) + ",";
        }
    }
    const std::string level = R"({"a": 20, "k": {"a": {"7": {"a": "99", "b": "1", "c": "7"}}}, "l": {"1": {"a": 1, "c": 4, "j": 9,
        "k": 11, "l": 11, "m": 9, "h": {"d": [)" + tiles + R"("]}, "i": {"2": {"a": 2, "b": [)" + pieces + R"("]}},
        "n": {"0": {"a": "0", "b": "0", "c": "0", "d": {}}}, "o": {"1": 20, "2": 20, "3": 20, "4": 20, "5": 20}}}})";
    auto* cfg = LevelCfg::create(7, lumaro2d::LMJson::parseJson(level, false)->dictionaryValue());
    return GameData::create(LevelData::create(cfg, kLevelSceneMain), nullptr);
}

// Starts a chain reaction over the whole board. Returns the milliseconds of each frame until the board is at rest.
std::vector<double> playCascade() {
    Random::seed(1);
    const RefPtr<GameData> game(createFullBoard());
    const RefPtr<GameLayer> level(GameLayer::create(game));
    Scene* stage = Scene::create();
    stage->addChild(level);
    Director::setScene(stage);
    for (int i = 0; i < 600 && game->getGameStatus() != kGamePlaying; ++i) Director::step(kFrame);
    CandyLayer* board = level->getPlayingCandyLayer();
    for (int i = 0; i < 600 && board->getBusyReason(); ++i) Director::step(kFrame);
    board->doItemCrossHammer(4, 5);

    std::vector<double> frames;
    for (int i = 0; i < 3600 && (i < 60 || board->getBusyReason()); ++i) {
        const double start = getProcessorTime();
        Director::step(kFrame);
        Renderer renderer;
        Director::getScene()->visit(&renderer, Mat4(), 0);
        renderer.draw();
        frames.push_back(getProcessorTime() - start);
    }
    level->exitGame(true);
    Director::setScene(Scene::create());
    Director::step(kFrame);
    return frames;
}

// Plays the same chain reaction several times, and keeps the shortest time of each frame to leave out other programs'
// work.
void playFullBoard(benchmark::State& state) {
    Files::setAssetRoot(ASSETS_FOLDER);
    Window::choose(Window::Mode::NoGraphics, {1280, 720});
    Clock::freeze(1700049600);
    DesktopHost host;
    RobotRun game;
    if (!game.onLaunch()) return state.SkipWithError("the game doesn't start");
    Director::step(kFrame);

    std::vector<double> frames;
    for (auto _ : state) {
        const std::vector<double> now = playCascade();
        if (frames.empty()) frames = now;
        frames.resize(std::min(frames.size(), now.size()));
        std::transform(frames.begin(), frames.end(), now.begin(), frames.begin(), [](double a, double b) { return std::min(a, b); });
    }
    std::sort(frames.begin(), frames.end());
    state.counters["frames"] = static_cast<double>(frames.size());
    state.counters["median ms"] = frames[frames.size() / 2];
    state.counters["longest ms"] = frames.back();
    std::filesystem::remove_all(Files::getWritableFolder());
    Clock::unfreeze();
}
BENCHMARK(playFullBoard)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
