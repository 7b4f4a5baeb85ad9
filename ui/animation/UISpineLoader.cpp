#include "ui/animation/UISpineLoader.h"

using namespace engine;

// Never destroyed: the GL may be gone when the process ends.
UISpineLoader* UISpineLoader::sharedInstance() {
    static auto* shared = new UISpineLoader;
    return shared;
}

UISpineAnimation* UISpineLoader::getAnimation(UISpineFileID id) { return getAnimationJson(id); }

UISpineAnimation* UISpineLoader::getAnimationJson(UISpineFileID id) {
    if (UISpineAnimation* pooled = takeFromPool(id)) return pooled;
    loadJson(id);
    return createAnimation(id);
}

UISpineAnimation* UISpineLoader::getAnimationBinary(UISpineFileID id) {
    if (UISpineAnimation* pooled = takeFromPool(id)) return pooled;
    loadBinary(id);
    return createAnimation(id);
}

UISpineAnimation* UISpineLoader::takeFromPool(UISpineFileID id) {
    Vector<UISpineAnimation*>& pool = pools[id];
    UISpineAnimation* animation = pool.at(0);
    if (!animation) return nullptr;
    keepForThisFrame(animation);
    pool.removeAt(0);
    return animation;
}

UISpineAnimation* UISpineLoader::createAnimation(UISpineFileID id) const {
    UISpineData* data = loaded.at(id);
    return data && !data->isEmpty() ? UISpineAnimation::create(data) : nullptr;
}

void UISpineLoader::removeAndCacheAnimation(UISpineAnimation* animation) {
    if (!animation) return;
    Vector<UISpineAnimation*>& pool = pools[animation->getFileID()];
    if (pool.size() < kMaxAnimationCache) pool.add(animation);
    animation->removeFromParent();
}

bool UISpineLoader::isLoaded(UISpineFileID id) const { return loaded.contains(id); }

void UISpineLoader::loadJson(UISpineFileID id) {
    if (isLoaded(id)) return;
    if (UISpineData* data = UISpineData::createJson(id)) loaded.set(id, data);
}

void UISpineLoader::loadBinary(UISpineFileID id) {
    if (isLoaded(id)) return;
    if (UISpineData* data = UISpineData::createBinary(id)) loaded.set(id, data);
}

void UISpineLoader::unload(UISpineFileID id) {
    loaded.remove(id);
    pools.erase(id);
}
