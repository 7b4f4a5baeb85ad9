#pragma once

#include <deque>
#include <functional>
#include <mutex>
#include <string>

#include "engine/base/Map.h"
#include "engine/platform/Image.h"
#include "framework/platform/LMFileLoader.h"

namespace lumaro2d {

// Decodes big pictures on a thread of their own while the game goes on. Requests for one file share the work.
class LMImageHelper : public engine::Ref {
public:
    class LMImage : public engine::Image {
    public:
        bool initWithThreadSafe(const std::string& path) { return load(path); }
    };

    class LMImageLoader : public LMFileLoader<LMImage> {
    public:
        using LMFileLoader::LMFileLoader;

        void loadThreadSafe();                              // decodes on the calling thread
        void callback();

    private:
        bool loaded = false;
        engine::RefPtr<LMImage> image;
    };

    static LMImageHelper* sharedInstance();

    // The callback runs on the main thread: at once with null when there is no such file, else in a later frame, with
    // null when it is no picture. It retains an image that it wants to keep. The target, kept alive until then, has one
    // callback for a file at the most; null has any number.
    void loadImageAsync(const std::string& path, engine::Ref* target, std::function<void(LMImage*)> callback);
    void unbindLoadImageAsync(const std::string& path, engine::Ref* target);

    // While pictures are being decoded, `loadImageResponse` runs in every frame and hands over those that are ready.
    void startSchedule();
    void stopSchedule();
    void loadImageResponse(float);

private:
    LMImageHelper() = default;

    LMImageLoader* takeResponse();

    engine::Map<std::string, LMImageLoader*> loaders;       // by full path; main thread only
    bool scheduled = false;
    std::mutex responseMutex;
    std::deque<LMImageLoader*> responses;                   // decoded; the map owns them
};

}  // namespace lumaro2d
