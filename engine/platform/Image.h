#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

// The decoded pixels of a picture file. The file's content decides its format, not its name: png, jpeg, webp, or a
// texture of the packaged assets (".pvr.ccz": version 3, RGBA 8888, in a zlib stream that may be encrypted).
class Image : public Ref {
public:
    // Null when the pixels are not width x height x 4 bytes or there are none.
    static Image* create(int width, int height, std::vector<uint8_t> pixels);

    bool load(const std::string& fullPath);     // any thread; false: missing or not a picture

    // Reads everything but the pixels from the first `kHeaderSize` bytes of a file. False when the size isn't in them.
    static constexpr size_t kHeaderSize = 1024;
    bool readHeader(const std::string& start);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    const std::vector<uint8_t>& getPixels() const { return pixels; }    // RGBA, rows from the top
    bool isPremultiplied() const { return premultiplied; }  // colours already multiplied by alpha
    bool save(const std::string& pngPath) const;

    // For textures of the packaged assets: whether their colours are premultiplied, and the key of encrypted ones.
    // Both are set at start-up, before the first `load`.
    static void setPvrPremultiplied(bool on);
    static void setPvrKey(const std::array<uint32_t, 4>& words);

private:
    bool readWebp(const std::string& file);
    bool readPicture(const std::string& file);
    bool readTexture(const std::string& file);
    void clear();

    int width = 0, height = 0;
    bool premultiplied = false;
    std::vector<uint8_t> pixels;
};

}  // namespace engine
