#include "tests/board/BoardTest.h"

#include <memory>

#include "app/startup/AppDelegate.h"
#include "app/startup/SplashLayer.h"
#include "board/candylayer/CandyLayer.h"
#include "desktop/host/DesktopHost.h"
#include "engine/base/Clock.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/scene/GameLayer.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"

using namespace engine;

namespace {
constexpr float kFrame = 1 / 60.0f;

class Launch : public AppDelegate {
protected:
    Scene* createFirstScene() override {
        SplashLayer::loadData();
        return Scene::create();
    }
};

std::unique_ptr<DesktopHost> host;
std::unique_ptr<Launch> launch;
}  // namespace

BoardTest::BoardTest() {
    afterFrame = [this] { watch(); };
    if (launch) return;
    Window::choose(mode, {1280, 720});
    Clock::freeze(1700049600);
    host = std::make_unique<DesktopHost>();
    launch = std::make_unique<Launch>();
    launch->onLaunch();
    Director::step(kFrame);
}

BoardTest::~BoardTest() {
    afterFrame = nullptr;
    if (scene) scene->exitGame(true);
    Director::setScene(Scene::create());
    Director::step(kFrame);
    pieces.clear();
    scene = nullptr;
    game = nullptr;
}

void BoardTest::TearDownTestSuite() {
    Director::end();
    launch.reset();
    host.reset();
    DataManager::reset();
    DataConfig::reset();
    Clock::unfreeze();
}

void BoardTest::begin(const Rows& rows, bool refills) { beginWithCodes(makeCodes(rows), refills); }

void BoardTest::beginWithCodes(const Rows& codes, bool refills, const std::string& layers, int moves) {
    size = {static_cast<int>(codes.size()), static_cast<int>(std::count(codes[0].begin(), codes[0].end(), ','))};
    Rows cells = tiles;
    for (int row = 0; tiles.empty() && row < size.row; ++row) {
        cells.emplace_back();
        for (int col = 0; col < size.col; ++col) cells.back() += row == 0 && refills ? "1," : "3,";
    }
    const std::string rows = std::to_string(size.row), cols = std::to_string(size.col), wanted = std::to_string(goal);
    const std::string shown = std::to_string(areaRows > 0 ? areaRows : size.row);
    const std::string nextArea = areaRows > 0 ? R"(, "1": {"a": 1, "b": )" + shown + "}" : "";
    const std::string page = R"("j": )" + rows + R"(, "k": )" + cols + R"(, "l": )" + cols + R"(, "m": )" + shown + R"(,
        "h": {"d": )" + toJson(cells) + R"(}, "i": {"2": {"a": 2, "b": )" + toJson(codes) + "}" + (layers.empty() ? "" : ", ") + layers + R"(},
        "n": {"0": {"a": "0", "b": "0", "c": "0", "d": {}})" + nextArea + R"(},
        "o": {"1": 20, "2": 20, "3": 20, "4": 20, "5": 20, "6": 20}})";
    const std::string nextPage = areaRows > 0 ? R"(, "2": {"a": 2, "c": 3, )" + page : "";
    game = play(parse(R"({"a": )" + std::to_string(moves) + R"(, "k": {"a": {")" + wanted + R"(": {"a": "99", "b": "1", "c": ")"
                      + wanted + R"("}}}, "l": {"1": {"a": 1, "b": 2, "c": 4, )" + page + nextPage + "}}"));
    scene = GameLayer::create(game);
    Scene* stage = Scene::create();
    stage->addChild(scene);
    Director::setScene(stage);
    for (int i = 0; i < 600 && game->getGameStatus() != kGamePlaying; ++i) Director::step(kFrame);
    settle();
    pieces.clear();
    for (int row = 0; row < size.row; ++row) {
        for (int col = 0; col < size.col; ++col) {
            if (ElementData* data = getBoard()->getElementsLayerData()->getElementData(row, col)) pieces.push_back({{row, col}, data});
        }
    }
}

// Time

void BoardTest::watch() {
    for (Piece& piece : pieces) {
        const auto* data = dynamic_cast<const ClearableElementData*>(piece.data.get());
        if (!data || data->getClearCause() == kClearMatch) continue;
        const ElementStatus status = data->getElementStatus();
        piece.isBlasted = piece.isBlasted || status == kElementStatusClearing || status == kElementStatusCleared;
    }
}

std::string BoardTest::settle() {
    constexpr float kLongest = 30;
    int restingFrames = 0;
    for (float passed = 0; passed < kLongest; passed += kFrame) {
        restingFrames = getBoard()->getBusyReason() || game->getGameStatus() != kGamePlaying ? 0 : restingFrames + 1;
        if (restingFrames > 30) return "";
        wait(kFrame);
    }
    const char* reason = getBoard()->getBusyReason();
    return reason ? reason : "status " + std::to_string(game->getGameStatus());
}

// Fingers

CandyLayer* BoardTest::getBoard() const { return scene->getPlayingCandyLayer(); }

Vec2 BoardTest::getCellPosition(const Cell& cell) const {
    return getBoard()->toWorld(getBoard()->getTilePos(cell.row, cell.col));
}

void BoardTest::tap(const Cell& cell) { Fingers::tap(getCellPosition(cell)); }

void BoardTest::swap(const Cell& from, const Cell& to) { drag(getCellPosition(from), getCellPosition(to)); }

Rows BoardTest::getBlast() const {
    Rows rows(static_cast<size_t>(size.row), std::string(static_cast<size_t>(size.col), '.'));
    for (const Piece& piece : pieces) {
        if (piece.isBlasted) rows[static_cast<size_t>(piece.cell.row)][static_cast<size_t>(piece.cell.col)] = 'x';
    }
    return rows;
}
