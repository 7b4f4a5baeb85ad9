#include "engine/render/Texture.h"

#include <algorithm>
#include <cstring>
#include <utility>

#include <GLES2/gl2.h>

#include "engine/platform/Image.h"
#include "engine/platform/PendingImage.h"
#include "engine/platform/Window.h"

namespace engine {

namespace {
float contentScale = 1;
}  // namespace

Texture::Texture() = default;

Texture::~Texture() {
    if (handle && contextNumber == Window::getContextNumber()) glDeleteTextures(1, &handle);
}

Texture* Texture::create(Image* image) {
    if (!image || image->getWidth() <= 0 || image->getHeight() <= 0) return nullptr;
    auto* texture = new Texture;
    texture->image = image;
    texture->takeImage(*image);
    return finishCreate(texture, true);
}

Texture* Texture::createFromFile(const std::string& fullPath, Image* loaded) {
    if (!loaded || loaded->getWidth() <= 0 || loaded->getHeight() <= 0) return nullptr;
    auto* texture = new Texture;
    texture->path = fullPath;
    texture->takeImage(*loaded);
    return finishCreate(texture, true);
}

Texture* Texture::createFromFile(const std::string& fullPath, std::unique_ptr<PendingImage> loading) {
    if (!loading) return nullptr;
    auto* texture = new Texture;
    texture->path = fullPath;
    texture->takeSize(loading->getHeader());
    texture->pending = std::move(loading);
    return finishCreate(texture, true);
}

Texture* Texture::create(int width, int height) {
    if (width <= 0 || height <= 0) return nullptr;
    auto* texture = new Texture;
    texture->width = width;
    texture->height = height;
    texture->pixels.resize(static_cast<size_t>(width) * height * 4);
    return finishCreate(texture, true);
}

Texture* Texture::createTarget(int width, int height) {
    if (width <= 0 || height <= 0) return nullptr;
    auto* texture = new Texture;
    texture->width = width;
    texture->height = height;
    texture->premultiplied = true;
    return finishCreate(texture, true);
}

void Texture::update(int x, int y, int updateWidth, int updateHeight, const uint8_t* rgba) {
    const int left = std::max(x, 0), top = std::max(y, 0);
    const int right = std::min(x + updateWidth, width), bottom = std::min(y + updateHeight, height);
    if (pixels.empty() || !rgba || left >= right || top >= bottom) return;
    for (int row = top; row < bottom; ++row) {
        const uint8_t* from = rgba + (static_cast<size_t>(row - y) * updateWidth + (left - x)) * 4;
        std::memcpy(&pixels[(static_cast<size_t>(row) * width + left) * 4], from, static_cast<size_t>(right - left) * 4);
    }
    if (!isUploaded()) return;

    // Uploads whole rows, since OpenGL ES 2 can't skip the bytes between parts of rows.
    glBindTexture(GL_TEXTURE_2D, handle);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, width, bottom - top, GL_RGBA, GL_UNSIGNED_BYTE,
                    &pixels[static_cast<size_t>(top) * width * 4]);
}

Texture* Texture::createHigher(int newHeight) const {
    Texture* higher = create(width, newHeight);
    higher->update(0, 0, width, height, pixels.data());
    return higher;
}

Size Texture::getSize() const { return {width / contentScale, height / contentScale}; }

const std::string& Texture::getPath() const { return path; }

void Texture::setContentScale(float pixelsPerPoint) {
    if (pixelsPerPoint > 0) contentScale = pixelsPerPoint;
}

float Texture::getContentScale() { return contentScale; }

void Texture::bind() { glBindTexture(GL_TEXTURE_2D, getHandle()); }

uint32_t Texture::getHandle() {
    if (!isUploaded()) restore();
    return handle;
}

bool Texture::isUploaded() const { return handle && contextNumber == Window::getContextNumber(); }

void Texture::takeSize(const Image& source) {
    width = source.getWidth();
    height = source.getHeight();
    premultiplied = source.isPremultiplied();
}

void Texture::takeImage(const Image& source) {
    takeSize(source);
    if (Window::getContextNumber()) upload(source.getPixels().data());
}

// Uploads the pixels: from the image, from memory or from the file.
void Texture::restore() {
    if (image) return upload(image->getPixels().data());
    if (path.empty()) return upload(pixels.empty() ? nullptr : pixels.data());

    const auto loading = std::exchange(pending, nullptr);
    Image reloaded;
    if (!loading) reloaded.load(path);
    const Image& loaded = loading ? loading->waitForImage() : reloaded;
    const bool same = loaded.getWidth() == width && loaded.getHeight() == height;
    upload(same ? loaded.getPixels().data() : std::vector<uint8_t>(static_cast<size_t>(width) * height * 4).data());
}

void Texture::upload(const uint8_t* rgba) {
    glGenTextures(1, &handle);
    contextNumber = Window::getContextNumber();
    glBindTexture(GL_TEXTURE_2D, handle);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
}

}  // namespace engine
