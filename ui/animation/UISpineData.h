#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "engine/skeleton/SkeletonData.h"
#include "ui/animation/UISpineRes.h"

// The loaded files of a figure. They leave memory when nobody holds or shows them any more.
class UISpineData : public engine::Ref {
public:
    // Null if the figure is unknown or has no atlas file. With an atlas but no readable figure it is empty.
    static UISpineData* createJson(UISpineFileID id);
    static UISpineData* createBinary(UISpineFileID id);
    bool initJson(UISpineFileID id);
    bool initBinary(UISpineFileID id);

    void unloadTexture() { skeletonData = nullptr; }        // drops the files, even if others still hold this object

    bool isEmpty() const { return !skeletonData; }
    UISpineFileID getFileID() const { return fileID; }
    engine::SkeletonData* getSkeletonData() const { return skeletonData; }

private:
    bool init(UISpineFileID id, const std::string& ending);

    UISpineFileID fileID = UISpineFileID::None;
    engine::RefPtr<engine::SkeletonData> skeletonData;
};
