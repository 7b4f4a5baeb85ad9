#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "engine/skeleton/SkeletonData.h"
#include "ui/animation/UISpineRes.h"

// The loaded files of a figure. Its pictures leave memory with it.
class UISpineData : public engine::Ref {
public:
    // Null for an unknown figure or one without pictures. When only its bones can't be read, it is empty.
    static UISpineData* createJson(UISpineFileID id);
    static UISpineData* createBinary(UISpineFileID id);
    bool initJson(UISpineFileID id);
    bool initBinary(UISpineFileID id);

    ~UISpineData() override;
    void unloadTexture();

    bool isEmpty() const { return !skeletonData; }
    UISpineFileID getFileID() const { return fileID; }
    engine::SkeletonData* getSkeletonData() const { return skeletonData; }

private:
    bool init(UISpineFileID id, const std::string& ending);

    UISpineFileID fileID = UISpineFileID::None;
    std::string prefix;                             // as it was when the files were loaded
    engine::RefPtr<engine::SkeletonData> skeletonData;
};
