#include "engine/render/TextureCache.h"

#include <atomic>
#include <deque>
#include <memory>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Map.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/PendingImage.h"
#include "engine/platform/Window.h"
#include "engine/platform/Worker.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {
// Never destroyed: the GL may be gone when the process ends.
Map<std::string, Texture*>& textures() {
    static auto* shared = new Map<std::string, Texture*>;
    return *shared;
}

Texture* add(const std::string& path, Texture* texture) {
    if (texture) textures().set(path, texture);
    return texture;
}

std::atomic<int> decoding = 0;                      // pictures that other threads decode now
std::deque<std::string> uploads;                    // decoded pictures, by path; the first was uploaded in this frame

void uploadFirst() {
    if (uploads.empty()) return;
    if (Texture* texture = textures().at(uploads.front())) texture->getHandle();
    InputQueue::call([] {
        uploads.pop_front();
        uploadFirst();
    });
}

// Uploads a decoded picture in one of the next frames, if none has needed it by then: one picture in each frame.
void uploadLater(const std::string& path) {
    InputQueue::call([path] {
        uploads.push_back(path);
        if (uploads.size() == 1) uploadFirst();
    });
}
}  // namespace

Texture* TextureCache::load(const std::string& name) {
    const std::string path = Files::fullPath(name);
    if (path.empty()) {
        Log::writeOnce("Warning: can't read %s", name.c_str());
        return nullptr;
    }
    if (Texture* loaded = textures().at(path)) return loaded;
    if (Window::getContextNumber()) {
        ++decoding;
        auto pending = PendingImage::start(path, [path] {
            --decoding;
            uploadLater(path);
        });
        if (pending) return add(path, Texture::createFromFile(path, std::move(pending)));
        --decoding;
    }
    Image image;
    const bool hasSize = !Window::getContextNumber() && image.readHeader(Files::readStart(path, Image::kHeaderSize));
    return hasSize || image.load(path) ? add(path, Texture::createFromFile(path, &image)) : nullptr;
}

bool TextureCache::isLoading() { return decoding > 0; }

void TextureCache::remove(const std::string& name) {
    // A file that was deleted may still have an entry. Then `name` has to be its full path.
    const std::string path = Files::fullPath(name);
    textures().remove(path.empty() ? name : path);
}

void TextureCache::loadAsync(const std::string& name, std::function<void(Texture*)> done) {
    static Worker worker;
    if (!done) return;
    const std::string path = Files::fullPath(name);
    if (path.empty() || textures().contains(path)) {
        return InputQueue::call([name, done = std::move(done)] { done(load(name)); });
    }

    // The callback is moved and never copied, so that what it holds is only ever released on the game's thread.
    worker.run([path, done = std::move(done)]() mutable {
        auto image = std::make_shared<Image>();
        image->load(path);
        InputQueue::call([path, image, done = std::move(done)] {
            Texture* loadedMeanwhile = textures().at(path);
            done(loadedMeanwhile ? loadedMeanwhile : add(path, Texture::createFromFile(path, image.get())));
        });
    });
}

}  // namespace engine
