#pragma once

#include <functional>
#include <future>
#include <memory>
#include <string>

#include "engine/platform/Image.h"

namespace engine {

// A picture whose size is known at once, while another thread still decodes its pixels. Several can be decoded at once.
class PendingImage {
public:
    // Null when the size can't be told before decoding: then load it as an `Image`. `onDecoded` is called on the thread
    // that has decoded it.
    static std::unique_ptr<PendingImage> start(const std::string& fullPath, std::function<void()> onDecoded);

    const Image& getHeader() const { return header; }       // without pixels

    // Waits until it is decoded. Empty when the file is damaged.
    const Image& waitForImage();

private:
    PendingImage() = default;

    Image header;
    std::shared_ptr<Image> image;
    std::future<void> decoded;
};

}  // namespace engine
