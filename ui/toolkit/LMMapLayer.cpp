#include "ui/toolkit/LMMapLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "framework/json/LMPlistHelper.h"
#include "framework/resolution/LMDefNumber.h"
#include "framework/resolution/LMDefSize.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr int kMaxPictures = 12;                    // in memory, shown or not

std::vector<std::string> readTexts(const LMArray* texts) {
    std::vector<std::string> result;
    for (int64_t i = 0; texts && i < texts->count(); ++i) {
        if (const auto* text = dynamic_cast<LMString*>(texts->at(i))) result.push_back(text->getString());
    }
    return result;
}

Size readSize(const LMDictionary* size, const Size& fallback) { return size ? LMDefSize(size).getSize() : fallback; }
}  // namespace

LMMapLayer* LMMapLayer::create(const std::string& plistFile) { return createRef<LMMapLayer>(plistFile); }

LMMapLayer* LMMapLayer::create(const std::vector<std::string>& images, float imageScale, const Size& boundSize,
                               const Size& pageSize, const Size& lastPageSize) {
    return createRef<LMMapLayer>(images, imageScale, boundSize, pageSize, lastPageSize);
}

bool LMMapLayer::init(const std::string& plistFile) {
    const Size window = Director::getWindowSize();
    const RefPtr<LMDictionary> map = LMPlistHelper::createDictionaryWithPlist(plistFile);
    if (!map) return init({}, 1, window, window, {});

    const LMDictionary* scale = map->tryToGetDictionaryValue("ImageScale");
    const LMDictionary* bound = map->tryToGetDictionaryValue("BoundSize");
    if (bound && bound->tryToGetBoolValue("UseWinSize")) bound = nullptr;
    setNumberOfCache(map->tryToGetIntValue("NumOfCache", numberOfCache));
    return init(readTexts(map->tryToGetArrayValue("Images")), scale ? LMDefNumber(scale).floatValueInPixel() : 1,
                readSize(bound, window), readSize(map->tryToGetDictionaryValue("PageSize"), window),
                readSize(map->tryToGetDictionaryValue("LastPageSize"), {}));
}

bool LMMapLayer::init(const std::vector<std::string>& images, float imageScale, const Size& boundSize,
                      const Size& newPageSize, const Size& newLastPageSize) {
    if (newPageSize.height <= 0) {
        Log::write("Warning: the pages of a map need a height");
        return false;
    }
    pageSize = newPageSize;
    lastPageSize = newLastPageSize;
    const int count = static_cast<int>(images.size());
    Size size{pageSize.width, pageSize.height * count};
    if (lastPageSize != Size()) size.height = pageSize.height * (std::max(count, 1) - 1) + lastPageSize.height;
    if (!LMScrollLayer::init(boundSize, size)) return false;
    setBounce(Bounce::None);
    setDirection(Direction::Vertical);

    for (int i = 0; i < count; ++i) {
        const auto page = RefPtr<LMMapPage>::adopt(new LMMapPage(images[i], i, imageScale));
        page->didLoadCallback = [this](LMMapPage* loaded) { didLoadPageImage(loaded); };
        pages.add(page);
    }
    return true;
}

// The pages may live longer than the map.
LMMapLayer::~LMMapLayer() {
    for (LMMapPage* page : pages) {
        page->cancelLoading();
        page->didLoadCallback = nullptr;
    }
}

void LMMapLayer::showInNode(Node* parent, const Vec2& focus) {
    if (!parent) return;
    initPages(focus);
    parent->addChild(this);
}

void LMMapLayer::initPages(const Vec2& focus) {
    container->setPosition({0, clampOffset(kY, getBoundSize().height / 2 - focus.y)});
    checkLoadPages();
    for (int i = firstLoaded; i <= lastLoaded; ++i) {
        notify(willLoadPageCallback, i);
        getPage(i)->load();
        showPage(getPage(i));
    }

    // The cache let pages with the same picture share it. From now on only the pages keep their pictures.
    for (int i = firstLoaded; i <= lastLoaded; ++i) TextureCache::remove(getPage(i)->getTextureFile());
}

void LMMapLayer::notify(const std::function<void(LMMapLayer*, int)>& callback, int index) {
    if (const auto copy = callback) copy(this, index);
}

// The lower edge of a page, in points from the lower edge of the window. `getBottom(index + 1)` is its upper edge.
float LMMapLayer::getBottom(int index) const { return getContentOffset().y + pageSize.height * index; }

// Chooses the pages in view and, on both sides, as many more as `numberOfCache` allows.
void LMMapLayer::checkLoadPages() {
    const int count = getNumberOfPage();
    const int first = static_cast<int>(std::abs(getContentOffset().y) / pageSize.height);
    int end = first + 1;
    while (end < count && getBottom(end) < getBoundSize().height) ++end;

    const int visible = end - first, wanted = std::max(visible, numberOfCache);
    firstLoaded = std::clamp(first - (wanted - visible) / 2, 0, std::max(count - wanted, 0));
    lastLoaded = std::min(firstLoaded + wanted, count) - 1;
}

void LMMapLayer::containerDidScroll() {
    const int oldFirst = firstLoaded, oldLast = lastLoaded;
    checkLoadPages();
    for (int i = firstLoaded; i <= lastLoaded; ++i) {
        if (i < oldFirst || i > oldLast) loadPage(i);
        else checkDisplayPage(i);
    }
    for (int i = oldFirst; i <= oldLast; ++i) if (!isInLoadedRange(i)) unloadPage(i);
}

bool LMMapLayer::willPageDisplay(int index) const {
    const float margin = pageSize.height / 10;
    return getBottom(index) <= getBoundSize().height + margin && getBottom(index + 1) >= -margin;
}

float LMMapLayer::distanceToDisplay(int index) const {
    return std::max({getBottom(index) - getBoundSize().height, -getBottom(index + 1), 0.0f});
}

void LMMapLayer::checkDisplayPage(int index) {
    LMMapPage* page = getPage(index);
    if (page && page->isLoaded() && !page->isDisplayed() && willPageDisplay(index)) showPage(page);
}

void LMMapLayer::showPage(LMMapPage* page) {
    notify(willShowPageCallback, page->getPageIndex());
    if (page->showInMap(this, pageSize)) notify(didShowPageCallback, page->getPageIndex());
}

void LMMapLayer::loadPage(int index) {
    LMMapPage* page = getPage(index);
    if (!page) return;
    if (!page->isLoaded()) {
        notify(willLoadPageCallback, index);
        if (!page->loadFromCache(cachedPages.at(index))) page->loadAsync();
        cachedPages.remove(index);
    }
    checkDisplayPage(index);
}

void LMMapLayer::didLoadPageImage(LMMapPage* page) { checkDisplayPage(page->getPageIndex()); }

void LMMapLayer::unloadPage(int index) {
    LMMapPage* page = getPage(index);
    if (!page) return;
    cachePicture(page);
    page->unload();
    notify(didUnloadPageCallback, index);
}

// Keeps the picture of a page that is unloaded. If there is no more room, it replaces the farthest one.
void LMMapLayer::cachePicture(const LMMapPage* page) {
    const int room = kMaxPictures - numberOfCache;
    if (room <= 0 || !page->isLoaded()) return;
    if (cachedPages.size() >= room) {
        const auto isNearer = [this](const auto& one, const auto& other) {
            return distanceToDisplay(one.first) < distanceToDisplay(other.first);
        };
        cachedPages.remove(std::max_element(cachedPages.begin(), cachedPages.end(), isNearer)->first);
    }
    const auto record = RefPtr<LMMapPage>::adopt(new LMMapPage);
    record->createCache(page);
    cachedPages.set(page->getPageIndex(), record);
}

// Stops one point before the nearest page that isn't ready.
float LMMapLayer::checkMoveY(float dy) {
    const float height = getBoundSize().height;
    if (dy > 0) {
        int page = static_cast<int>(std::abs(getContentOffset().y) / pageSize.height);      // the lowest in view
        for (; page > 0 && getBottom(page) + dy >= 0; --page) {
            if (blocksScrolling(page - 1)) return std::max(-getBottom(page) - 1, 0.0f);
        }
    }
    if (dy < 0) {
        int page = static_cast<int>(std::ceil((height - getContentOffset().y) / pageSize.height));      // above the view
        for (; page < getNumberOfPage() && getBottom(page) + dy <= height; ++page) {
            if (blocksScrolling(page)) return std::min(height + 1 - getBottom(page), 0.0f);
        }
    }
    return dy;
}

// Whether scrolling has to stop before this page, because it isn't loaded yet. Starts to load it. Pages whose picture
// is missing stay empty and don't stop anything.
bool LMMapLayer::blocksScrolling(int index) {
    const LMMapPage* page = getPage(index);
    if (!page || !isInLoadedRange(index) || page->isLoaded() || page->hasFailed()) return false;
    if (!page->isLoading()) loadPage(index);
    return !page->isLoaded() && !page->hasFailed();
}

void LMMapLayer::checkTouchMoveY() {
    LMScrollLayer::checkTouchMoveY();
    lastDelta.y = checkMoveY(lastDelta.y);
}

void LMMapLayer::scrollDeceleratingTo(const Vec2& offset) {
    const float y = getContentOffset().y;
    LMScrollLayer::scrollDeceleratingTo({offset.x, y + checkMoveY(offset.y - y)});
}

}  // namespace lumaro2d
