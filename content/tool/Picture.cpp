#include "content/tool/Picture.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>

#include <SDL_image.h>
#include <webp/encode.h>
#include <zlib.h>

namespace content {

namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

void put(std::string& bytes, uint64_t value, int size) {
    for (int shift = 0; shift < size * 8; shift += 8) bytes += static_cast<char>(value >> shift);
}

// The content of a ".pvr.ccz" file: a PVR texture of version 3, compressed by zlib. Its pixels are premultiplied RGBA
// 8888, as `AppDelegate` has the engine expect.
std::string packTexture(const Picture& picture) {
    std::string file;
    put(file, 0x03525650, 4);
    put(file, 2, 4);                                        // premultiplied
    put(file, 0x0808080861626772, 8);                       // "rgba", 8 bits each
    put(file, 0, 4);
    put(file, 0, 4);
    put(file, picture.height, 4);
    put(file, picture.width, 4);
    for (int i = 0; i < 4; ++i) put(file, 1, 4);            // depth, surfaces, faces, mipmaps
    put(file, 0, 4);
    const size_t start = file.size();
    file.append(reinterpret_cast<const char*>(picture.pixels.data()), picture.pixels.size());
    auto* pixel = reinterpret_cast<uint8_t*>(file.data()) + start;
    for (size_t i = 0; i < picture.pixels.size(); i += 4, pixel += 4) {
        for (int channel = 0; channel < 3; ++channel) pixel[channel] = (pixel[channel] * pixel[3] + 127) / 255;
    }

    uLongf size = compressBound(file.size());
    std::string packed(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(file.data()), file.size(), 4);
    packed.resize(size);
    return packed;
}

// Keeps the colours of transparent pixels: scaling mixes them into the visible edge.
std::string packWebp(const Picture& picture, bool lossy) {
    WebPConfig config;
    WebPPicture source;
    WebPMemoryWriter writer;
    if (!WebPConfigInit(&config) || !WebPPictureInit(&source)) throw std::runtime_error("libwebp is of another version");
    WebPMemoryWriterInit(&writer);
    config.lossless = !lossy;
    config.exact = 1;
    config.method = 2;                                      // higher ones take long and save little
    source.use_argb = 1;
    source.width = picture.width;
    source.height = picture.height;
    source.writer = WebPMemoryWrite;
    source.custom_ptr = &writer;
    const bool packed = WebPPictureImportRGBA(&source, picture.pixels.data(), picture.width * 4) && WebPEncode(&config, &source);
    std::string file(reinterpret_cast<const char*>(writer.mem), writer.size);
    WebPPictureFree(&source);
    WebPMemoryWriterClear(&writer);
    if (!packed) throw std::runtime_error("the picture can't be packed: error " + std::to_string(source.error_code));
    return file;
}
}  // namespace

Picture renderSvg(const std::string& svg) {
    SDL_RWops* source = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    const Surface drawn(IMG_LoadSizedSVG_RW(source, 0, 0), SDL_FreeSurface);
    SDL_RWclose(source);
    if (!drawn) throw std::runtime_error(std::string("the drawing can't be rendered: ") + SDL_GetError());
    const Surface surface(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    Picture picture(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y) {
        std::memcpy(&picture.pixels[static_cast<size_t>(y) * surface->w * 4],
                    static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch, surface->w * 4);
    }
    return picture;
}

void roundCorners(Picture& picture, double radius) {
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const double right = std::max(radius - x - 0.5, x + 0.5 - (picture.width - radius));
            const double down = std::max(radius - y - 0.5, y + 0.5 - (picture.height - radius));
            if (right <= 0 || down <= 0) continue;
            uint8_t& alpha = picture.pixels[(static_cast<size_t>(y) * picture.width + x) * 4 + 3];
            alpha = static_cast<uint8_t>(alpha * std::clamp(radius - std::hypot(right, down) + 0.5, 0.0, 1.0));
        }
    }
}

void drawWithCrayons(Picture& picture) {
    const Picture original = picture;
    const auto get = [&](int x, int y, int channel) -> double {
        const bool isInside = x >= 0 && y >= 0 && x < original.width && y < original.height;
        return isInside ? original.pixels[(static_cast<size_t>(y) * original.width + x) * 4 + channel] : 255;
    };
    uint8_t* pixel = picture.pixels.data();
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x, pixel += 4) {
            // Lines waver by up to three pixels, as if drawn by hand.
            const double fromX = x + 1.3 * std::sin(y / 17.0 + 2 * std::sin(x / 61.0)) + 1.8 * std::sin(x / 83.0 + y / 43.0);
            const double fromY = y + 1.3 * std::sin(x / 19.0 + 2 * std::sin(y / 53.0)) + 1.8 * std::sin(x / 47.0 - y / 79.0);
            const int left = static_cast<int>(std::floor(fromX)), top = static_cast<int>(std::floor(fromY));
            double color[3], light = 0;                     // `light` is from 0 to 1
            for (int i = 0; i < 3; ++i) {
                const double upper = std::lerp(get(left, top, i), get(left + 1, top, i), fromX - left);
                const double lower = std::lerp(get(left, top + 1, i), get(left + 1, top + 1, i), fromX - left);
                color[i] = std::lerp(upper, lower, fromY - top);
                light += color[i] / (3 * 255);
            }

            // The paper shows between slanting strokes, but hardly where the colour is dark: outlines stay whole.
            const double along = x - 0.6 * y;
            const double across = 0.6 * x + y + 3 * std::sin(along / 50) + 1.5 * std::sin(along / 17 + y / 23.0);
            const double gap = 0.5 + 0.34 * std::sin(across * 0.9) + 0.26 * std::sin(across * 0.53 + 2 * std::sin(along / 37));
            const double paper = std::clamp(gap, 0.0, 1.0) * std::clamp(2 * light - 0.8, 0.08, 0.44);
            for (int i = 0; i < 3; ++i) pixel[i] = static_cast<uint8_t>(std::lerp(color[i], 255, paper));
        }
    }
}

Box findContent(const Picture& picture) {
    int left = picture.width, top = picture.height, right = -1, bottom = -1;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            if (!picture.pixels[(static_cast<size_t>(y) * picture.width + x) * 4 + 3]) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = y;
        }
    }
    if (right < 0) return {0, 0, 1, 1};
    return {left, top, right - left + 1, bottom - top + 1};
}

void copyInto(Picture& target, int x, int y, const Picture& source, const Box& part) {
    for (int row = 0; row < part.height; ++row) {
        std::memcpy(&target.pixels[(static_cast<size_t>(y + row) * target.width + x) * 4],
                    &source.pixels[(static_cast<size_t>(part.y + row) * source.width + part.x) * 4], part.width * 4);
    }
}

void savePicture(const Picture& picture, const std::string& path, bool lossy) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    const bool isTexture = path.ends_with(".pvr.ccz");
    if (isTexture || path.ends_with(".webp")) {
        std::ofstream(path, std::ios::binary) << (isTexture ? packTexture(picture) : packWebp(picture, lossy));
        return;
    }
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(picture.pixels.data()), picture.width,
        picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
    if (IMG_SavePNG(surface.get(), path.c_str()) != 0) throw std::runtime_error("can't write " + path);
}

}  // namespace content
