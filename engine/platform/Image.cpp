#include "engine/platform/Image.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <mutex>

#include <SDL_image.h>
#include <webp/decode.h>
#include <zlib.h>

#include "engine/base/Log.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Set at start-up, read by every thread that loads.
bool pvrPremultiplied = false;
std::array<uint32_t, 4> pvrKey{};

// The header of a texture file, with the same bytes as in the file.
struct PvrHeader {
    uint32_t version, flags, channels, channelBits, colourSpace, channelType;
    uint32_t height, width, depth, surfaces, faces, mipmaps, metadataSize;
};
constexpr uint32_t kPvrVersion = 0x03525650, kRgba = 0x61626772, k8888 = 0x08080808;

constexpr uint32_t kMaxSide = 16384;        // pixels; a header that tells of more isn't trusted
constexpr size_t kMaxGrowth = 1032;         // zlib shrinks data to 1/1032 at most, so a larger size means damage

bool isReadable(const PvrHeader& header) {
    if (header.version != kPvrVersion || header.channels != kRgba || header.channelBits != k8888) return false;
    return header.width - 1 < kMaxSide && header.height - 1 < kMaxSide;
}

// Reads width and height from the first block of a png, where the high byte comes first.
bool readPngSize(const std::string& start, int& width, int& height) {
    constexpr size_t kWidth = 16, kHeight = 20, kEnd = 24;
    if (start.size() < kEnd || !start.starts_with("\x89PNG") || start.compare(kWidth - 4, 4, "IHDR") != 0) return false;
    const auto read = [&](size_t offset) {
        uint32_t number = 0;
        for (size_t i = offset; i < offset + 4; ++i) number = number << 8 | static_cast<uint8_t>(start[i]);
        return number;
    };
    if (read(kWidth) - 1 >= kMaxSide || read(kHeight) - 1 >= kMaxSide) return false;
    width = static_cast<int>(read(kWidth));
    height = static_cast<int>(read(kHeight));
    return true;
}

// Decompresses a zlib stream piece by piece.
class Inflater {
public:
    explicit Inflater(const std::string& file) {
        stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(file.data()));
        stream.avail_in = static_cast<uInt>(file.size());
        state = inflateInit(&stream);
    }
    ~Inflater() { inflateEnd(&stream); }

    bool read(void* into, size_t size) {
        stream.next_out = static_cast<Bytef*>(into);
        stream.avail_out = static_cast<uInt>(size);
        while (state == Z_OK && stream.avail_out > 0) state = inflate(&stream, Z_NO_FLUSH);
        return stream.avail_out == 0 && (state == Z_OK || state == Z_STREAM_END);
    }

    bool skip(size_t size) {
        uint8_t piece[4096];
        for (; size > sizeof piece; size -= sizeof piece) if (!read(piece, sizeof piece)) return false;
        return read(piece, size);
    }

    // Skips the rest. False when the stream is cut off or its checksum tells of damage.
    bool finish() {
        while (state == Z_OK) skip(1 << 12);
        return state == Z_STREAM_END;
    }

private:
    z_stream stream{};
    int state;
};

// Decrypts a file with XXTEA. The last bytes, if they don't fill a 32-bit word, aren't encrypted.
std::string decipher(std::string file) {
    const size_t count = file.size() / 4;
    if (count < 2) return {};
    std::vector<uint32_t> words(count);
    std::memcpy(words.data(), file.data(), count * 4);

    constexpr uint32_t kDelta = 0x9E3779B9;
    uint32_t next = words[0];
    for (uint32_t sum = static_cast<uint32_t>(6 + 52 / count) * kDelta; sum != 0; sum -= kDelta) {
        for (size_t i = count; i-- > 0;) {
            const uint32_t previous = words[i > 0 ? i - 1 : count - 1];
            const uint32_t key = pvrKey[(i & 3) ^ ((sum >> 2) & 3)];
            words[i] -= (((previous >> 5) ^ (next << 2)) + ((next >> 3) ^ (previous << 4))) ^ ((sum ^ next) + (key ^ previous));
            next = words[i];
        }
    }
    std::memcpy(file.data(), words.data(), count * 4);
    return file;
}
}  // namespace

Image* Image::create(int width, int height, std::vector<uint8_t> pixels) {
    if (width <= 0 || height <= 0 || pixels.size() != static_cast<size_t>(width) * height * 4) return nullptr;
    auto* image = new Image;
    image->width = width;
    image->height = height;
    image->pixels = std::move(pixels);
    return finishCreate(image, true);
}

bool Image::load(const std::string& fullPath) {
    clear();
    const std::string file = Files::readText(fullPath);
    if (readWebp(file) || readPicture(file) || readTexture(file) || readTexture(decipher(file))) return true;
    Log::writeOnce("Warning: can't read %s", fullPath.c_str());
    return false;
}

void Image::clear() {
    width = height = 0;
    premultiplied = false;
    pixels.clear();
}

bool Image::readHeader(const std::string& start) {
    clear();
    if (WebPGetInfo(reinterpret_cast<const uint8_t*>(start.data()), start.size(), &width, &height)) return true;
    if (readPngSize(start, width, height)) return true;
    PvrHeader header{};
    if (!Inflater(start).read(&header, sizeof header) || !isReadable(header)) return false;
    width = static_cast<int>(header.width);
    height = static_cast<int>(header.height);
    premultiplied = pvrPremultiplied;
    return true;
}

// Decodes straight into the pixels, without a copy, since most pictures that a screen waits for are webp.
bool Image::readWebp(const std::string& file) {
    const auto* bytes = reinterpret_cast<const uint8_t*>(file.data());
    int fileWidth = 0, fileHeight = 0;
    if (!WebPGetInfo(bytes, file.size(), &fileWidth, &fileHeight)) return false;
    std::vector<uint8_t> decoded(static_cast<size_t>(fileWidth) * fileHeight * 4);
    if (!WebPDecodeRGBAInto(bytes, file.size(), decoded.data(), decoded.size(), fileWidth * 4)) return false;
    width = fileWidth;
    height = fileHeight;
    pixels = std::move(decoded);
    return true;
}

bool Image::readPicture(const std::string& file) {
    struct Format {
        int (*matches)(SDL_RWops*);
        SDL_Surface* (*load)(SDL_RWops*);
    };
    constexpr Format kFormats[] = {{IMG_isPNG, IMG_LoadPNG_RW}, {IMG_isJPG, IMG_LoadJPG_RW}};
    static std::once_flag started;      // the library's initialisation isn't thread-safe
    std::call_once(started, [] { IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); });

    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> source(
        SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), SDL_RWclose);
    const auto* format = std::find_if(std::begin(kFormats), std::end(kFormats),
                                      [&source](const Format& format) { return source && format.matches(source.get()); });
    if (format == std::end(kFormats)) return false;
    const Surface loaded(format->load(source.get()), SDL_FreeSurface);
    if (!loaded) return false;
    const Surface surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!surface) return false;

    width = surface->w;
    height = surface->h;
    const size_t row = static_cast<size_t>(width) * 4;
    pixels.resize(row * height);
    for (int y = 0; y < height; ++y) {
        std::memcpy(&pixels[y * row], static_cast<const uint8_t*>(surface->pixels) + static_cast<size_t>(y) * surface->pitch, row);
    }
    return true;
}

bool Image::readTexture(const std::string& file) {
    Inflater content(file);
    PvrHeader header{};
    if (!content.read(&header, sizeof header) || !isReadable(header)) return false;
    const size_t size = static_cast<size_t>(header.width) * header.height * 4;
    if (size / kMaxGrowth > file.size()) return false;

    std::vector<uint8_t> texture(size);
    if (!content.skip(header.metadataSize) || !content.read(texture.data(), size) || !content.finish()) return false;
    width = static_cast<int>(header.width);
    height = static_cast<int>(header.height);
    premultiplied = pvrPremultiplied;
    pixels = std::move(texture);
    return true;
}

bool Image::save(const std::string& pngPath) const {
    if (pixels.empty()) return false;
    std::vector<uint8_t> straight = pixels;
    for (size_t i = 0; premultiplied && i < straight.size(); i += 4) {
        const int alpha = straight[i + 3];
        for (size_t channel = i; alpha > 0 && channel < i + 3; ++channel) {
            straight[channel] = static_cast<uint8_t>(std::min(255, (straight[channel] * 255 + alpha / 2) / alpha));
        }
    }
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(straight.data(), width, height, 32, width * 4,
                                                             SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), pngPath.c_str()) == 0;
}

void Image::setPvrPremultiplied(bool on) { pvrPremultiplied = on; }

void Image::setPvrKey(const std::array<uint32_t, 4>& words) { pvrKey = words; }

}  // namespace engine
