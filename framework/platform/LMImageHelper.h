#pragma once

#include <deque>
#include <functional>
#include <mutex>
#include <string>

#include "engine/base/Map.h"
#include "engine/platform/Image.h"
#include "framework/platform/LMFileLoader.h"

namespace lumaro2d {

// Decodes big pictures on a worker thread while the game goes on. Several requests for one file decode it only once.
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

    // Runs the callback on the main thread: at once with null when there is no such file, otherwise later, with null
    // when the file is no picture. The callback must retain an image that it keeps. Until the callback runs, the target
    // is kept alive, and its further requests for this file are ignored. Requests without a target are never ignored.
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
    std::deque<LMImageLoader*> responses;                   // decoded, but not yet handed over; owned by `loaders`
};

}  // namespace lumaro2d
