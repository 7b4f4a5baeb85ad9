#include <cmath>
#include <numbers>
#include <vector>

#include <GLES2/gl2.h>
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "bench/Driver.h"
#include "bench/Stage.h"
#include "engine/platform/Image.h"
#include "engine/render/Texture.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"

using namespace engine;

namespace {

// The pictures are small, so that the driver paints them quickly: that time is the same for the engine and for SDL.
constexpr int kSprites = 10000, kSheetSize = 64, kPictures = 16, kPictureSize = 4;

// Where a sprite stands after so many seconds; the same for both renderers.
struct Transform {
    float x, y, degrees;
};
Transform getTransform(int sprite, float time) {
    const float phase = time + static_cast<float>(sprite);
    return {320 + 300 * std::sin(phase * 0.7f), 240 + 200 * std::cos(phase * 1.1f), phase * 90};
}

std::vector<uint8_t> paintSheet() {
    std::vector<uint8_t> pixels;
    for (int i = 0; i < kSheetSize * kSheetSize * 4; ++i) {
        pixels.push_back(static_cast<uint8_t>(i % 4 == 3 ? 255 : i * 7));
    }
    return pixels;
}

SDL_Rect getPicture(int sprite) {
    return {sprite % 4 * kPictureSize, sprite % kPictures / 4 * kPictureSize, kPictureSize, kPictureSize};
}

Vector<SpriteFrame*> createFrames() {
    Texture* sheet = Texture::create(Image::create(kSheetSize, kSheetSize, paintSheet()));
    Vector<SpriteFrame*> frames;
    for (int i = 0; i < kPictures; ++i) {
        const SDL_Rect part = getPicture(i);
        frames.add(SpriteFrame::create(sheet, Rect{Vec2(part.x, part.y), {kPictureSize, kPictureSize}}));
    }
    return frames;
}

// Lets the allocator keep freed memory. Otherwise the driver gets new memory from the system in every frame until the
// allocator has adapted, and the benchmark that runs last seems twice as fast.
void keepMemory() {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, 64 << 20);
}

// 10,000 half-transparent sprites of one sheet, all moving and turning.
void drawSprites(benchmark::State& state) {
    keepMemory();
    const Stage stage(Window::Mode::Offscreen);
    const Vector<SpriteFrame*> frames = createFrames();
    std::vector<Sprite*> sprites;
    for (int i = 0; i < kSprites; ++i) {
        sprites.push_back(Sprite::create(frames.at(i % kPictures)));
        sprites.back()->setOpacity(128);
        stage->addChild(sprites.back());
    }
    float time = 0;
    const int before = countDrawCalls();
    for (auto _ : state) {
        time += 1.0f / 60;
        for (int i = 0; i < kSprites; ++i) {
            const Transform transform = getTransform(i, time);
            sprites[i]->setPosition({transform.x, transform.y});
            sprites[i]->setRotation(transform.degrees);
        }
        Director::step(1.0f / 60);
        glFinish();
    }
    state.counters["draw calls"] = benchmark::Counter(countDrawCalls() - before, benchmark::Counter::kAvgIterations);
}
BENCHMARK(drawSprites)->Unit(benchmark::kMillisecond);

// Draws the same quads with SDL's own renderer, through the same GL driver: `drawCopies` lets SDL rotate the pictures,
// `drawTriangles` passes finished triangles.
class SdlRenderer {
public:
    SdlRenderer() {
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        window = SDL_CreateWindow("bench", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
        if (!renderer) return;
        SDL_RenderSetScale(renderer, 1.5f, 1.5f);
        sheet = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, kSheetSize, kSheetSize);
        SDL_UpdateTexture(sheet, nullptr, paintSheet().data(), kSheetSize * 4);
        SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_BLEND);
        SDL_SetTextureAlphaMod(sheet, 128);
    }

    bool isReady() const { return sheet; }

    void drawCopies(float time) {
        SDL_RenderClear(renderer);
        for (int i = 0; i < kSprites; ++i) {
            const Transform transform = getTransform(i, time);
            const SDL_Rect picture = getPicture(i);
            const float x = transform.x - kPictureSize / 2, y = transform.y - kPictureSize / 2;
            const SDL_FRect target{x, y, kPictureSize, kPictureSize};
            SDL_RenderCopyExF(renderer, sheet, &picture, &target, transform.degrees, nullptr, SDL_FLIP_NONE);
        }
        finish();
    }

    void drawTriangles(float time) {
        vertices.clear();
        indices.clear();
        for (int i = 0; i < kSprites; ++i) addQuad(getTransform(i, time), getPicture(i));
        SDL_RenderClear(renderer);
        SDL_RenderGeometry(renderer, sheet, vertices.data(), static_cast<int>(vertices.size()), indices.data(),
                           static_cast<int>(indices.size()));
        finish();
    }

private:
    void finish() {
        SDL_RenderFlush(renderer);
        glFinish();
    }

    void addQuad(const Transform& transform, const SDL_Rect& picture) {
        const int first = static_cast<int>(vertices.size());
        const float angle = transform.degrees * std::numbers::pi_v<float> / 180;
        const float c = std::cos(angle) * kPictureSize / 2, s = std::sin(angle) * kPictureSize / 2;
        for (int corner = 0; corner < 4; ++corner) {
            const float right = corner % 2 ? 1 : -1, down = corner / 2 ? 1 : -1;
            vertices.push_back({{transform.x + right * c - down * s, transform.y + right * s + down * c},
                                {255, 255, 255, 128},
                                {static_cast<float>(picture.x + corner % 2 * kPictureSize) / kSheetSize,
                                 static_cast<float>(picture.y + corner / 2 * kPictureSize) / kSheetSize}});
        }
        for (const int corner : {0, 1, 2, 2, 1, 3}) indices.push_back(first + corner);
    }

    SDL_Window* window = nullptr;                           // stays open, as the engine's does
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* sheet = nullptr;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
};

void drawWithSdl(benchmark::State& state, void (SdlRenderer::*draw)(float)) {
    keepMemory();
    const Stage stage(Window::Mode::Offscreen);             // starts SDL as the engine does
    SDL_Window* const engineWindow = SDL_GL_GetCurrentWindow();
    const SDL_GLContext engineContext = SDL_GL_GetCurrentContext();

    static SdlRenderer& sdl = *new SdlRenderer;
    if (!sdl.isReady()) return state.SkipWithError(SDL_GetError());
    float time = 0;
    for (auto _ : state) (sdl.*draw)(time += 1.0f / 60);
    SDL_GL_MakeCurrent(engineWindow, engineContext);
}
BENCHMARK_CAPTURE(drawWithSdl, copies, &SdlRenderer::drawCopies)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(drawWithSdl, triangles, &SdlRenderer::drawTriangles)->Unit(benchmark::kMillisecond);

}  // namespace
