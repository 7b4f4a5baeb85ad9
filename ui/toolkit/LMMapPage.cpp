#include "ui/toolkit/LMMapPage.h"

#include "engine/platform/Image.h"
#include "engine/render/Texture.h"
#include "engine/sprites/Sprite.h"
#include "framework/platform/LMImageHelper.h"
#include "ui/toolkit/LMMapLayer.h"

using namespace engine;

namespace lumaro2d {

LMMapPage::LMMapPage() = default;

LMMapPage::LMMapPage(const std::string& textureFile, int pageIndex, float imageScale)
    : textureFile(textureFile), pageIndex(pageIndex), imageScale(imageScale) {}

LMMapPage::~LMMapPage() = default;

void LMMapPage::load() {
    if (isLoaded() || loading) return;
    sprite = Sprite::create(textureFile);
    failed = !sprite;
}

void LMMapPage::loadAsync() {
    if (isLoaded() || loading) return;
    loading = true;
    failed = false;
    LMImageHelper::sharedInstance()->loadImageAsync(textureFile, this, [this](Image* loaded) { didLoadImage(loaded); });
}

void LMMapPage::didLoadImage(Image* loaded) {
    if (!loading) return;                           // unloaded meanwhile
    loading = false;
    failed = !loaded;
    if (!loaded) return;
    image = loaded;
    if (const auto callback = didLoadCallback) callback(this);
}

void LMMapPage::cancelLoading() {
    if (!loading) return;
    loading = false;
    LMImageHelper::sharedInstance()->unbindLoadImageAsync(textureFile, this);
}

void LMMapPage::unload() {
    cancelLoading();
    if (sprite) sprite->removeFromParent();
    sprite = nullptr;
    image = nullptr;
}

bool LMMapPage::isLoaded() const { return sprite || image; }

bool LMMapPage::isDisplayed() const { return sprite && sprite->getParent(); }

bool LMMapPage::createCache(const LMMapPage* other) {
    if (!loadFromCache(other)) return false;
    pageIndex = other->pageIndex;
    return true;
}

bool LMMapPage::loadFromCache(const LMMapPage* other) {
    if (!other || !other->isLoaded()) return false;
    sprite = other->sprite;
    if (!sprite) image = other->image;
    return true;
}

bool LMMapPage::showInMap(LMMapLayer* map, const Size& pageSize) {
    if (!map) return false;
    if (isDisplayed()) return true;
    if (!sprite && image) {
        sprite = Sprite::create(Texture::create(image));
        if (!sprite) image = nullptr;
    }
    if (!sprite) return false;
    sprite->setScale(imageScale);
    sprite->setAnchor({0.5f, 0.5f});
    sprite->setPosition({pageSize.width * 0.5f, pageSize.height * (pageIndex + 0.5f)});
    map->addChild(sprite);
    return true;
}

}  // namespace lumaro2d
