#pragma once

#include <map>

#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "ui/animation/UISpineAnimation.h"

// Loads the files of each animated figure once and creates nodes that share them. Screens create their figures while
// they are built, and unload the files when they close.
class UISpineLoader : public engine::Ref {
public:
    static constexpr int kMaxAnimationCache = 5;            // nodes kept for reuse, for each figure

    static UISpineLoader* sharedInstance();

    // Null if the files are missing or broken. A reused node still has the skin, clip and position that it had before.
    UISpineAnimation* getAnimation(UISpineFileID id);
    UISpineAnimation* getAnimationJson(UISpineFileID id);
    UISpineAnimation* getAnimationBinary(UISpineFileID id);

    // Takes a node from its parent and keeps it for reuse.
    void removeAndCacheAnimation(UISpineAnimation* animation);

    bool isLoaded(UISpineFileID id) const;
    void loadJson(UISpineFileID id);
    void loadBinary(UISpineFileID id);

    // Nodes that are still on a screen keep working: the textures are freed with the last of them.
    void unload(UISpineFileID id);

private:
    UISpineAnimation* takeFromPool(UISpineFileID id);
    UISpineAnimation* createAnimation(UISpineFileID id) const;

    engine::Map<UISpineFileID, UISpineData*> loaded;
    std::map<UISpineFileID, engine::Vector<UISpineAnimation*>> pools;
};
