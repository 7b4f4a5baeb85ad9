#include "engine/platform/PendingImage.h"

#include <algorithm>
#include <thread>
#include <utility>

#include "engine/platform/Files.h"
#include "engine/platform/Worker.h"

namespace engine {

static Worker& getWorkers() {
    static Worker workers(std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1);
    return workers;
}

std::unique_ptr<PendingImage> PendingImage::start(const std::string& fullPath, std::function<void()> onDecoded) {
    std::unique_ptr<PendingImage> pending(new PendingImage);
    if (!pending->header.readHeader(Files::readStart(fullPath, Image::kHeaderSize))) return nullptr;

    pending->image = std::make_shared<Image>();
    auto work = std::make_shared<std::packaged_task<void()>>([fullPath, image = pending->image] { image->load(fullPath); });
    pending->decoded = work->get_future();
    getWorkers().run([work = std::move(work), onDecoded = std::move(onDecoded)] {
        (*work)();
        onDecoded();
    });
    return pending;
}

const Image& PendingImage::waitForImage() {
    decoded.wait();
    return *image;
}

}  // namespace engine
