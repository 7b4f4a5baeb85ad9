#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace engine {
class Image;
class Sprite;
}

namespace lumaro2d {

class LMMapLayer;

// One picture of a map: not loaded, being decoded in the background, loaded, or shown in the map.
class LMMapPage : public engine::Ref {
public:
    LMMapPage();
    LMMapPage(const std::string& textureFile, int pageIndex, float imageScale);
    ~LMMapPage() override;

    std::function<void(LMMapPage*)> didLoadCallback;        // when a picture has been decoded

    int getPageIndex() const { return pageIndex; }
    const std::string& getTextureFile() const { return textureFile; }

    void load();                                            // at once; the texture stays in the cache
    void loadAsync();
    void cancelLoading();
    void unload();
    bool isLoading() const { return loading; }
    bool isLoaded() const;
    bool isDisplayed() const;

    // Whether its last loading gave no picture.
    bool hasFailed() const { return failed; }

    // Share the picture of another object for the same page, so that it stays in memory after the `unload` of that
    // object. `createCache` also copies the page index. False if the other object has no picture.
    bool createCache(const LMMapPage* other);
    bool loadFromCache(const LMMapPage* other);

    // Adds the picture to the map's content. False without one.
    virtual bool showInMap(LMMapLayer* map, const engine::Size& pageSize);

private:
    void didLoadImage(engine::Image* loaded);

    std::string textureFile;
    int pageIndex = 0;
    float imageScale = 1;
    engine::RefPtr<engine::Sprite> sprite;                  // null until the page is to be shown
    engine::RefPtr<engine::Image> image;
    bool loading = false, failed = false;
};

}  // namespace lumaro2d
