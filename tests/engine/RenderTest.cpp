#include "engine/render/Renderer.h"

#include <array>
#include <random>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/Window.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
constexpr Color4 kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kClear{0, 0, 0, 0};
constexpr Color4 kBlackPixel{0, 0, 0, 255};
constexpr uint16_t kQuad[] = {0, 1, 2, 2, 1, 3};

std::array<Vertex, 4> makeQuad(const Rect& rect, const Color4& color = {}) {
    const Vec2 low = rect.origin, high = low + Vec2(rect.size.width, rect.size.height);
    return {{{low, {0, 1}, color}, {{high.x, low.y}, {1, 1}, color}, {{low.x, high.y}, {0, 0}, color}, {high, {1, 0}, color}}};
}

// The colours are those of the pixels, row by row from the top left.
Image* makeImage(int width, const std::vector<Color4>& colors) {
    std::vector<uint8_t> pixels;
    for (const Color4& color : colors) pixels.insert(pixels.end(), {color.r, color.g, color.b, color.a});
    return Image::create(width, static_cast<int>(colors.size()) / width, pixels);
}

// A window of 40 x 30 pixels, one for each point.
class Render : public testing::Test {
protected:
    Render() {
        Window::choose(Window::Mode::Offscreen, {40, 30});
        window = Window::create("test");
        if (window) window->setDesignSize({40, 30});
    }
    ~Render() override { AutoreleasePool::drain(); }

    void SetUp() override { ASSERT_TRUE(window); }

    void draw(const std::function<void(Renderer*)>& what) {
        visit = what;
        Renderer::drawFrame([](Renderer* renderer) { visit(renderer); });
        shown = window->capture();
    }

    static void addQuad(Renderer* renderer, const Rect& rect, const Color4& color, Texture* texture = nullptr,
                        Blend blend = Blend::Normal, ProgramState* state = nullptr) {
        renderer->addTriangles(texture, state, blend, makeQuad(rect, color), kQuad);
    }

    // (0, 0) is the bottom left pixel, as with points.
    Color4 getPixel(int x, int y) const {
        const uint8_t* pixel = &shown->getPixels()[((29 - y) * 40 + x) * 4];
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }

    static inline std::function<void(Renderer*)> visit;
    Window* window;
    RefPtr<Image> shown;
};

bool isNear(const Color4& color, const Color4& expected) {
    const Vec4 difference = glm::abs(toVec4(color) - toVec4(expected)) * 255.0f;
    return glm::max(glm::max(difference.r, difference.g), glm::max(difference.b, difference.a)) <= 2;
}
}  // namespace

namespace engine {
void PrintTo(const Color4& color, std::ostream* out) {
    *out << "(" << +color.r << ", " << +color.g << ", " << +color.b << ", " << +color.a << ")";
}
}  // namespace engine

TEST_F(Render, PicturesStandUprightAndLaterOnesInFront) {
    RefPtr<Texture> texture = Texture::create(makeImage(2, {kRed, kGreen, kBlue, {}}));
    draw([&](Renderer* renderer) {
        addQuad(renderer, {{0, 0}, {28, 28}}, {}, texture);
        addQuad(renderer, {{0, 0}, {5, 5}}, kGreen);
    });
    EXPECT_EQ(getPixel(1, 26), kRed);
    EXPECT_EQ(getPixel(26, 26), kGreen);
    EXPECT_EQ(getPixel(1, 6), kBlue);
    EXPECT_EQ(getPixel(26, 1), (Color4{}));
    EXPECT_EQ(getPixel(1, 1), kGreen);
    EXPECT_EQ(getPixel(30, 1), kBlackPixel);
}

TEST_F(Render, CommandsRunBetweenWhatWasQueuedBeforeAndAfterThem) {
    draw([&](Renderer* renderer) {
        addQuad(renderer, {{0, 0}, {40, 30}}, kRed);
        renderer->add([&] {
            window->setScissorEnabled(true);
            window->setScissor({{10, 10}, {10, 10}});
        });
        addQuad(renderer, {{0, 0}, {40, 30}}, kGreen);
        renderer->add([&] {
            window->setScissorEnabled(false);
            const auto quad = makeQuad({{0, 0}, {1, 1}}, kBlue);
            Mat4 larger;
            larger[0][0] = larger[1][1] = 10;
            Renderer::drawNow(nullptr, nullptr, Blend::Normal, quad, kQuad, larger);
        });
        addQuad(renderer, {{0, 0}, {2, 2}}, kRed);
    });
    EXPECT_EQ(getPixel(9, 12), kRed);
    EXPECT_EQ(getPixel(10, 12), kGreen);
    EXPECT_EQ(getPixel(19, 19), kGreen);
    EXPECT_EQ(getPixel(20, 19), kRed);
    EXPECT_EQ(getPixel(9, 9), kBlue);
    EXPECT_EQ(getPixel(1, 1), kRed);
}

TEST_F(Render, BlendsStraightAndPremultipliedPicturesAlike) {
    RefPtr<Texture> straight = Texture::create(makeImage(1, {{255, 0, 0, 128}}));
    RefPtr<Texture> premultiplied = Texture::createTarget(4, 4);
    Renderer::drawToTexture(premultiplied, [&](Renderer* renderer) {
        EXPECT_TRUE(Renderer::isDrawingToTexture());
        addQuad(renderer, {{0, 0}, {4, 4}}, {}, straight);
    });
    EXPECT_FALSE(Renderer::isDrawingToTexture());

    const Color4 behind{0, 100, 0, 255}, half{255, 255, 255, 128};
    draw([&](Renderer* renderer) {
        addQuad(renderer, {{0, 0}, {40, 30}}, behind);
        addQuad(renderer, {{0, 0}, {10, 10}}, half, straight);
        addQuad(renderer, {{10, 0}, {10, 10}}, half, premultiplied);
        addQuad(renderer, {{20, 0}, {10, 10}}, half, straight, Blend::Additive);
        addQuad(renderer, {{30, 0}, {10, 10}}, half, premultiplied, Blend::Additive);
    });
    EXPECT_PRED2(isNear, getPixel(5, 5), (Color4{64, 75, 0, 255}));
    EXPECT_PRED2(isNear, getPixel(15, 5), (Color4{64, 75, 0, 255}));
    EXPECT_PRED2(isNear, getPixel(25, 5), (Color4{64, 100, 0, 255}));
    EXPECT_PRED2(isNear, getPixel(35, 5), (Color4{64, 100, 0, 255}));
}

TEST_F(Render, MasksNestAndCutToTheirShape) {
    RefPtr<Texture> spot = Texture::create(makeImage(2, {{}, kClear, {}, kClear}));
    draw([&](Renderer* renderer) {
        renderer->beginMask(false, 1);
        addQuad(renderer, {{0, 0}, {20, 30}}, {});
        renderer->endMask();
        addQuad(renderer, {{0, 0}, {40, 30}}, kRed);

        renderer->beginMask(true, 1);
        addQuad(renderer, {{10, 0}, {30, 10}}, {});
        renderer->endMask();
        addQuad(renderer, {{0, 0}, {40, 20}}, kGreen);
        renderer->removeMask();

        addQuad(renderer, {{0, 28}, {40, 2}}, kBlue);
        renderer->removeMask();

        renderer->beginMask(false, 0.5f);
        addQuad(renderer, {{20, 20}, {20, 10}}, {}, spot);
        renderer->endMask();
        addQuad(renderer, {{0, 0}, {40, 30}}, {});
        renderer->removeMask();
        addQuad(renderer, {{39, 0}, {1, 1}}, kGreen);
    });
    EXPECT_EQ(getPixel(5, 25), kRed);
    EXPECT_EQ(getPixel(5, 5), kGreen);
    EXPECT_EQ(getPixel(15, 15), kGreen);
    EXPECT_EQ(getPixel(15, 5), kRed);
    EXPECT_EQ(getPixel(5, 29), kBlue);
    EXPECT_EQ(getPixel(25, 5), kBlackPixel);
    EXPECT_EQ(getPixel(22, 25), (Color4{}));
    EXPECT_EQ(getPixel(37, 25), kBlackPixel);
    EXPECT_EQ(getPixel(39, 0), kGreen);
}

TEST_F(Render, BatchedPicturesLookAsIfDrawnOneByOne) {
    RefPtr<Texture> red = Texture::create(makeImage(1, {kRed})), green = Texture::create(makeImage(1, {kGreen}));
    std::mt19937 random(5);
    std::vector<std::pair<Rect, Texture*>> pictures;
    for (int i = 0; i < 300; ++i) {
        const auto pick = [&](int count) { return static_cast<float>(random() % count); };
        pictures.push_back({{{pick(36), pick(26)}, {1 + pick(8), 1 + pick(8)}}, i % 3 == 0 ? nullptr : i % 3 == 1 ? red : green});
    }
    const Color4 seeThrough{255, 255, 255, 100};
    draw([&](Renderer* renderer) {
        for (const auto& [rect, texture] : pictures) addQuad(renderer, rect, seeThrough, texture);
    });
    const std::vector<uint8_t> together = shown->getPixels();
    draw([&](Renderer* renderer) {
        for (const auto& [rect, texture] : pictures) {
            addQuad(renderer, rect, seeThrough, texture);
            renderer->add([] {});                                               // splits the draw calls
        }
    });
    EXPECT_TRUE(together == shown->getPixels());
}

TEST_F(Render, DrawsMoreQuadsThanOneCallCanIndex) {
    draw([&](Renderer* renderer) {
        for (int i = 0; i < 20000; ++i) addQuad(renderer, {{0, 0}, {5, 5}}, kRed);
        addQuad(renderer, {{10, 10}, {5, 5}}, kGreen);
    });
    EXPECT_EQ(getPixel(2, 2), kRed);
    EXPECT_EQ(getPixel(12, 12), kGreen);
}

TEST_F(Render, PicturesAndProgramsOutliveALostContext) {
    const TestFolder folder;
    const std::string file = folder.getPath() + "green.png";
    ASSERT_TRUE(makeImage(1, {kGreen})->save(file));
    RefPtr<Texture> fromImage = Texture::create(makeImage(1, {kRed}));
    RefPtr<Texture> fromFile = TextureCache::load(file);
    RefPtr<Texture> filled = Texture::create(2, 1);
    const Color4 glyphs[] = {kBlue, {}};
    filled->update(1, 0, 2, 1, &glyphs[0].r);           // the second pixel lies outside the texture
    ASSERT_TRUE(fromFile);

    RefPtr<Program> program = Program::create(ProgramCache::kWorldVertexSource,
                                              "uniform vec3 u_tint; void main() { gl_FragColor = vec4(u_tint, 1.0); }");
    ASSERT_TRUE(program);
    RefPtr<ProgramState> state = ProgramState::create(program);
    state->set("u_tint", Vec3(1, 0, 1));

    const auto check = [&] {
        draw([&](Renderer* renderer) {
            addQuad(renderer, {{0, 0}, {10, 10}}, {}, fromImage);
            addQuad(renderer, {{10, 0}, {10, 10}}, {}, fromFile);
            addQuad(renderer, {{20, 0}, {10, 10}}, {}, filled);
            addQuad(renderer, {{30, 0}, {10, 10}}, {}, nullptr, Blend::Normal, state);
        });
        EXPECT_EQ(getPixel(5, 5), kRed);
        EXPECT_EQ(getPixel(15, 5), kGreen);
        EXPECT_EQ(getPixel(29, 5), kBlue);
        EXPECT_EQ(getPixel(35, 5), (Color4{255, 0, 255, 255}));
    };
    check();
    int reloads = 0;
    ProgramCache::setReloadHook([&] { ++reloads; });
    Renderer::renewContext();
    ProgramCache::setReloadHook(nullptr);
    EXPECT_EQ(reloads, 1);
    check();
}

TEST_F(Render, PicturesAreDecodedWhenTheFirstFrameShowsThem) {
    const TestFolder folder;
    std::vector<RefPtr<Texture>> textures;
    for (int i = 0; i < 40; ++i) {
        const std::string file = folder.getPath() + std::to_string(i) + ".png";
        ASSERT_TRUE(makeImage(1, std::vector<Color4>(500, {uint8_t(i), 0, 200, 255}))->save(file));
        textures.push_back(TextureCache::load(file));
        if (i % 2) TextureCache::remove(file);
    }
    draw([&](Renderer* renderer) {
        for (int i = 0; i < 40; ++i) addQuad(renderer, {{float(i), 0}, {1, 30}}, {}, textures[i]);
    });
    for (int i = 0; i < 40; ++i) EXPECT_EQ(getPixel(i, 5), (Color4{uint8_t(i), 0, 200, 255}));
}

TEST_F(Render, ADamagedPictureShowsNothing) {
    const TestFolder folder;
    const std::string whole = folder.getPath() + "whole.png";
    ASSERT_TRUE(makeImage(20, std::vector<Color4>(400, kRed))->save(whole));
    const std::string bytes = Files::readText(whole);
    LogLines log(LogLines::From::AllThreads);       // other threads decode pictures
    const RefPtr<Texture> texture = TextureCache::load(folder.write("cut.png", bytes.substr(0, bytes.size() / 2)));
    draw([&](Renderer* renderer) { addQuad(renderer, {{0, 0}, {40, 30}}, {}, texture); });
    EXPECT_EQ(getPixel(5, 5), kBlackPixel);
    EXPECT_EQ(log.take().size(), 1);
}

TEST_F(Render, TexturesLoadedInTheBackgroundArriveInALaterFrame) {
    const TestFolder folder;
    const std::string file = folder.getPath() + "red.png";
    ASSERT_TRUE(makeImage(1, {kRed})->save(file));
    for (const bool again : {false, true}) {
        SCOPED_TRACE(again);
        RefPtr<Texture> loaded;
        int calls = 0;
        const auto count = [&](Texture* texture) {
            if (texture) loaded = texture;
            ++calls;
        };
        TextureCache::loadAsync(file, count);
        TextureCache::loadAsync(folder.getPath() + "none.png", count);
        EXPECT_EQ(calls, 0);
        while (calls < 2) Director::step(0);
        ASSERT_TRUE(loaded);
        EXPECT_EQ(TextureCache::load(file), loaded);
    }
}

TEST_F(Render, ABrokenShaderGivesNoProgram) {
    std::string log;
    Log::setSink([&](const std::string& line) { log += line; });
    EXPECT_EQ(Program::create(ProgramCache::kWorldVertexSource, "void main() { nonsense }"), nullptr);
    Log::setSink(nullptr);
    EXPECT_NE(log.find("Error: a shader does not compile"), std::string::npos);
}
