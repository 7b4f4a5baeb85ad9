#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace engine {

class Image;
class PendingImage;

// A picture on the graphics card. It remembers where it came from, its file or its pixels, and uploads itself again
// when it is used in a new GL context.
class Texture : public Ref {
public:
    // A texture outside the cache; null for an empty image.
    static Texture* create(Image* image);

    Size getSize() const;                           // design points
    const std::string& getPath() const;             // full path; empty when not made from a file

    // The scale of all pictures. Set once, at start-up; 1 by default.
    static void setContentScale(float pixelsPerPoint);
    static float getContentScale();

    // From here on for the engine's own use.
    ~Texture() override;

    // Makes a texture of an image that was loaded from this file, without keeping the image. Null for an empty image.
    static Texture* createFromFile(const std::string& fullPath, Image* loaded);

    // The same with an image that is still being decoded; it is uploaded at its first use. A damaged file shows
    // nothing.
    static Texture* createFromFile(const std::string& fullPath, std::unique_ptr<PendingImage> loading);

    // For glyphs: transparent at first, then filled piece by piece with `update`. It keeps its pixels in memory.
    static Texture* create(int width, int height);

    // Fills a part of such a texture, with rows from the top and straight alpha. What lies outside is cut off.
    void update(int x, int y, int width, int height, const uint8_t* rgba);

    // A copy of such a texture, with empty rows added at its bottom.
    Texture* createHigher(int newHeight) const;

    // A texture to draw to with `Renderer::drawToTexture`. Its bottom row comes first; its colours are premultiplied.
    static Texture* createTarget(int width, int height);

    int getPixelWidth() const { return width; }
    int getPixelHeight() const { return height; }
    bool isPremultiplied() const { return premultiplied; }

    // Makes it the GL's current texture.
    void bind();
    uint32_t getHandle();

private:
    Texture();

    bool isUploaded() const;
    void takeSize(const Image& source);
    void takeImage(const Image& source);
    void restore();
    void upload(const uint8_t* rgba);

    int width = 0, height = 0;
    bool premultiplied = false;
    std::string path;
    RefPtr<Image> image;                            // only for a texture made by `create(Image*)`
    std::unique_ptr<PendingImage> pending;          // null after the first upload
    std::vector<uint8_t> pixels;                    // only for a texture filled by `update`
    uint32_t handle = 0;
    int contextNumber = 0;                          // the context that the handle belongs to
};

}  // namespace engine
