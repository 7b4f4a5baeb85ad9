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
    // Stays out of the cache; null for an empty image.
    static Texture* create(Image* image);

    Size getSize() const;                           // design points
    const std::string& getPath() const;             // full path; empty when not made from a file

    // Once at start-up; 1 at first.
    static void setContentScale(float pixelsPerPoint);
    static float getContentScale();

    // For the layer itself, from here on.
    ~Texture() override;

    // The image that was loaded from there; it isn't kept. Null for an empty one.
    static Texture* createFromFile(const std::string& fullPath, Image* loaded);

    // Uploaded when it is used first. A damaged file shows nothing.
    static Texture* createFromFile(const std::string& fullPath, std::unique_ptr<PendingImage> loading);

    // Transparent at first, filled piece by piece: glyphs. It keeps its pixels.
    static Texture* create(int width, int height);

    // Rows from the top, straight alpha, into a texture made so; what lies outside is cut off.
    void update(int x, int y, int width, int height, const uint8_t* rgba);

    // A copy of such a texture with room below.
    Texture* createHigher(int newHeight) const;

    // To be drawn to with `Renderer::drawToTexture`. Its rows stand from the bottom, and its alpha is premultiplied.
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
    RefPtr<Image> image;                            // null when made from a file
    std::unique_ptr<PendingImage> pending;          // until the first upload
    std::vector<uint8_t> pixels;                    // of a texture filled by `update`
    uint32_t handle = 0;
    int contextNumber = 0;                          // of the context that the handle belongs to
};

}  // namespace engine
