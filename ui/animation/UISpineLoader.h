#pragma once

#include <map>

#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "ui/animation/UISpineAnimation.h"

// Loads each figure's files once and hands out nodes that share them. Screens take their figures while they are set up
// and unload the files when they go.
class UISpineLoader : public engine::Ref {
public:
    static constexpr int kMaxAnimationCache = 5;            // nodes kept for reuse, for each figure

    static UISpineLoader* sharedInstance();

    // Null when the files are missing or broken. A node that was used before keeps its looks, clip and place.
    UISpineAnimation* getAnimation(UISpineFileID id);
    UISpineAnimation* getAnimationJson(UISpineFileID id);
    UISpineAnimation* getAnimationBinary(UISpineFileID id);

    // Takes a node from its parent and keeps it for reuse.
    void removeAndCacheAnimation(UISpineAnimation* animation);

    bool isLoaded(UISpineFileID id) const;
    void loadJson(UISpineFileID id);
    void loadBinary(UISpineFileID id);

    // Nodes still on screen stay whole; the pictures leave memory with the last of them.
    void unload(UISpineFileID id);

private:
    UISpineAnimation* takeFromPool(UISpineFileID id);
    UISpineAnimation* createAnimation(UISpineFileID id) const;

    engine::Map<UISpineFileID, UISpineData*> loaded;
    std::map<UISpineFileID, engine::Vector<UISpineAnimation*>> pools;
};
