#include "framework/platform/LMImageHelper.h"

#include <utility>

#include "engine/platform/Files.h"
#include "engine/platform/Worker.h"
#include "engine/scene/Scheduler.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr const char* kPoll = "loadImageResponse";

// The thread that decodes. When the process ends, it finishes the current picture and skips the others.
Worker& worker() {
    static Worker shared;
    return shared;
}
}  // namespace

void LMImageHelper::LMImageLoader::loadThreadSafe() {
    image = RefPtr<LMImage>::adopt(new LMImage);
    loaded = image->initWithThreadSafe(getFile());
}

void LMImageHelper::LMImageLoader::callback() { LMFileLoader::callback(loaded ? image.get() : nullptr); }

LMImageHelper* LMImageHelper::sharedInstance() {
    static auto* shared = new LMImageHelper;
    return shared;
}

void LMImageHelper::loadImageAsync(const std::string& path, Ref* target, std::function<void(LMImage*)> callback) {
    const std::string file = Files::fullPath(path);
    if (file.empty()) {
        if (callback) callback(nullptr);
        return;
    }
    startSchedule();
    if (LMImageLoader* waiting = loaders.at(file)) {
        if (!waiting->containsTarget(target)) waiting->addCallback(target, std::move(callback));
        return;
    }
    const auto loader = RefPtr<LMImageLoader>::adopt(new LMImageLoader(file));
    loader->addCallback(target, std::move(callback));
    loaders.set(file, loader);
    worker().run([this, loader = loader.get()] {
        loader->loadThreadSafe();
        std::lock_guard lock(responseMutex);
        responses.push_back(loader);
    });
}

void LMImageHelper::unbindLoadImageAsync(const std::string& path, Ref* target) {
    if (LMImageLoader* loader = loaders.at(Files::fullPath(path))) loader->removeCallback(target);
}

void LMImageHelper::startSchedule() {
    if (std::exchange(scheduled, true)) return;
    Scheduler::schedule(this, kPoll, 0, [this](float dt) { loadImageResponse(dt); });
}

void LMImageHelper::stopSchedule() {
    if (std::exchange(scheduled, false)) Scheduler::unschedule(this, kPoll);
}

void LMImageHelper::loadImageResponse(float) {
    while (const RefPtr<LMImageLoader> loader = takeResponse()) {
        loaders.remove(loader->getFile());      // before the call: a callback may ask for the same file again
        loader->callback();
    }
    if (loaders.empty()) stopSchedule();
}

LMImageHelper::LMImageLoader* LMImageHelper::takeResponse() {
    std::lock_guard lock(responseMutex);
    if (responses.empty()) return nullptr;
    LMImageLoader* loader = responses.front();
    responses.pop_front();
    return loader;
}

}  // namespace lumaro2d
