#include <array>
#include <cstring>
#include <random>
#include <vector>

#include <SDL_image.h>
#include <gtest/gtest.h>
#include <zlib.h>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
using Pixels = std::vector<uint8_t>;
using Key = std::array<uint32_t, 4>;

constexpr Key kKey{0x12345678, 0x9ABCDEF0, 7, 0xFFFFFFFF};
const Pixels kTwoPixels{255, 0, 0, 255, 0, 0, 255, 128};

std::string pack(const std::string& content) {
    uLongf size = compressBound(content.size());
    std::string packed(size, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(content.data()), content.size());
    packed.resize(size);
    return packed;
}

std::string makeTexture(uint32_t width, uint32_t height, const Pixels& pixels, const std::string& metadata = "") {
    const uint32_t header[] = {0x03525650, 0, 0x61626772, 0x08080808, 0, 0, height, width, 1, 1, 1, 1,
                               static_cast<uint32_t>(metadata.size())};
    return pack(std::string(reinterpret_cast<const char*>(header), sizeof header) + metadata
                    + std::string(pixels.begin(), pixels.end()));
}

std::string encipher(std::string file) {
    file.resize((file.size() + 3) / 4 * 4);
    std::vector<uint32_t> words(file.size() / 4);
    std::memcpy(words.data(), file.data(), file.size());
    const uint32_t count = static_cast<uint32_t>(words.size());
    uint32_t sum = 0, last = words.back();
    for (uint32_t round = 6 + 52 / count; round > 0; --round) {
        sum += 0x9E3779B9;
        for (uint32_t i = 0; i < count; ++i) {
            const uint32_t next = words[(i + 1) % count];
            last = words[i] += ((last >> 5 ^ next << 2) + (next >> 3 ^ last << 4))
                             ^ ((sum ^ next) + (kKey[(i & 3) ^ (sum >> 2 & 3)] ^ last));
        }
    }
    std::memcpy(file.data(), words.data(), file.size());
    return file;
}

class Pictures : public testing::Test {
protected:
    Pictures() { Log::setSink([this](const std::string&) { ++lines; }); }
    ~Pictures() override {
        Log::setSink(nullptr);
        Image::setPvrKey({});
        Image::setPvrPremultiplied(false);
    }

    TestFolder folder;
    int lines = 0;
};
}  // namespace

TEST_F(Pictures, AreKnownByTheirContent) {
    const std::string png = folder.getPath() + "a.png", jpeg = folder.getPath() + "b.png";
    ASSERT_TRUE(Image::create(2, 1, kTwoPixels)->save(png));
    SDL_Surface* grey = SDL_CreateRGBSurfaceWithFormat(0, 5, 3, 24, SDL_PIXELFORMAT_RGB24);
    IMG_SaveJPG(grey, jpeg.c_str(), 90);
    SDL_FreeSurface(grey);
    constexpr char kWebp[] =
        "\x52\x49\x46\x46\x20\x00\x00\x00\x57\x45\x42\x50\x56\x50\x38\x4c\x13\x00\x00\x00"
        "\x2f\x01\x00\x00\x10\x0f\x10\xfb\x3f\xff\x0f\xfc\x8f\x0a\x15\x88\xe8\x7f\x00\x00";

    Image image;
    EXPECT_TRUE(image.load(png));
    EXPECT_EQ(kTwoPixels, image.getPixels());
    EXPECT_TRUE(image.load(folder.write("c.png", std::string(kWebp, sizeof kWebp - 1))));
    EXPECT_EQ(kTwoPixels, image.getPixels());
    EXPECT_TRUE(image.load(jpeg));
    EXPECT_EQ(std::pair(5, 3), std::pair(image.getWidth(), image.getHeight()));
    EXPECT_EQ((Pixels{0, 0, 0, 255}), Pixels(image.getPixels().begin(), image.getPixels().begin() + 4));
    EXPECT_TRUE(image.load(folder.write("d.png", makeTexture(1, 2, kTwoPixels, "metadata"))));
    EXPECT_EQ(std::pair(1, 2), std::pair(image.getWidth(), image.getHeight()));
    EXPECT_EQ(kTwoPixels, image.getPixels());
    EXPECT_EQ(0, lines);

    for (const std::string& name : {folder.write("text", "no picture"), folder.getPath() + "missing"}) {
        EXPECT_FALSE(image.load(name));
        EXPECT_FALSE(image.load(name));
        EXPECT_EQ(0, image.getWidth());
    }
    EXPECT_EQ(2, lines);
}

TEST_F(Pictures, TellTheirSizeBeforeTheyAreDecoded) {
    Image::setPvrPremultiplied(true);
    const std::string png = folder.getPath() + "a.png";
    ASSERT_TRUE(Image::create(300, 2, Pixels(2400, 7))->save(png));
    const std::string texture = folder.write("b.pvr.ccz", makeTexture(2, 300, Pixels(2400, 7)));
    Image whole, header;
    for (const std::string& file : {png, texture}) {
        ASSERT_TRUE(whole.load(file));
        ASSERT_TRUE(header.readHeader(Files::readStart(file, Image::kHeaderSize)));
        EXPECT_EQ(std::pair(whole.getWidth(), whole.getHeight()), std::pair(header.getWidth(), header.getHeight()));
        EXPECT_EQ(whole.isPremultiplied(), header.isPremultiplied());
    }
    EXPECT_FALSE(header.readHeader(encipher(makeTexture(1, 2, kTwoPixels))));
    for (const char* text : {"", "\x89PNG", "RIFF    WEBP", "no picture at all, but long enough"}) {
        EXPECT_FALSE(header.readHeader(text));
    }
}

TEST_F(Pictures, EncipheredTexturesNeedTheirKey) {
    const std::string path = folder.write("a.pvr.ccz", encipher(makeTexture(1, 2, kTwoPixels)));
    Image image;
    EXPECT_FALSE(image.load(path));
    Image::setPvrKey(kKey);
    EXPECT_TRUE(image.load(path));
    EXPECT_EQ(kTwoPixels, image.getPixels());
}

TEST_F(Pictures, PremultipliedTexturesAreSavedWithTheirTrueColours) {
    Image::setPvrPremultiplied(true);
    Image image;
    ASSERT_TRUE(image.load(folder.write("a.pvr.ccz", makeTexture(2, 1, {255, 0, 0, 255, 0, 0, 128, 128}))));
    EXPECT_TRUE(image.isPremultiplied());
    const std::string png = folder.getPath() + "a.png";
    ASSERT_TRUE(image.save(png));
    ASSERT_TRUE(image.load(png));
    EXPECT_FALSE(image.isPremultiplied());
    EXPECT_EQ(kTwoPixels, image.getPixels());
    EXPECT_FALSE(image.save(folder.getPath() + "none/a.png"));
}

TEST_F(Pictures, DamagedTexturesAreRefusedWithoutHarm) {
    Image image;
    const Pixels some(64 * 64 * 4, 9);
    // Headers with a wrong width or height, up to more pixels than any memory holds.
    for (const auto& [width, height] : {std::pair(0u, 64u), {65u, 64u}, {16384u, 16384u}, {1u << 31, 1u << 31}, {~0u, 1u}}) {
        EXPECT_FALSE(image.load(folder.write("lie", makeTexture(width, height, some)))) << width;
    }
    const std::string good = makeTexture(64, 64, some);
    for (size_t size = 0; size < good.size(); ++size) EXPECT_FALSE(image.load(folder.write("cut", good.substr(0, size))));
    std::mt19937 random(1);
    for (int round = 0; round < 1000; ++round) {
        std::string bad = good;
        bad[random() % bad.size()] ^= static_cast<char>(1 << random() % 8);
        image.load(folder.write("bad", round % 2 ? bad : encipher(bad)));
    }
}
