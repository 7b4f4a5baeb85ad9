#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "ui/toolkit/LMMapPage.h"
#include "ui/toolkit/LMScrollLayer.h"

namespace lumaro2d {

// A tall picture that scrolls up and down, cut into pages of which only those near the window are in memory. Pages are
// decoded in the background; the content stops before one that isn't ready yet. Page 0 is at the bottom.
class LMMapLayer : public LMScrollLayer {
public:
    // The plist has "Images", "ImageScale", "BoundSize", "PageSize", "LastPageSize" and "NumOfCache".
    static LMMapLayer* create(const std::string& plistFile);
    static LMMapLayer* create(const std::vector<std::string>& images, float imageScale, const engine::Size& boundSize,
                              const engine::Size& pageSize, const engine::Size& lastPageSize);
    using LMScrollLayer::init;
    virtual bool init(const std::string& plistFile);

    // With an empty `lastPageSize` all pages are equally high.
    virtual bool init(const std::vector<std::string>& images, float imageScale, const engine::Size& boundSize,
                      const engine::Size& pageSize, const engine::Size& lastPageSize);
    ~LMMapLayer() override;

    std::function<void(LMMapLayer*, int page)> willLoadPageCallback;
    std::function<void(LMMapLayer*, int page)> willShowPageCallback;
    std::function<void(LMMapLayer*, int page)> didShowPageCallback;
    std::function<void(LMMapLayer*, int page)> didUnloadPageCallback;

    int getNumberOfPage() const { return pages.size(); }
    LMMapPage* getPage(int index) const { return pages.at(index); }         // null outside the map
    engine::Size getPageSize() const { return pageSize; }

    // How many pages around the window are in memory, by default 7. Pages that have just left this range are kept too,
    // up to 12 pages in all.
    void setNumberOfCache(int number) { numberOfCache = number; }
    int getNumberOfCache() const { return numberOfCache; }

    // Adds the map to the node, with this point of the content in the middle of the window as far as the edges allow.
    // The pages around it are loaded at once.
    void showInNode(engine::Node* parent, const engine::Vec2& focus);

protected:
    void initPages(const engine::Vec2& focus);

    // Finds the pages that are to be in memory now.
    void checkLoadPages();

    // Shortens a move that would bring a page into view which isn't ready, and starts to load that page.
    virtual float checkMoveY(float dy);

    virtual bool willPageDisplay(int index) const;          // it is in view, or nearly
    float distanceToDisplay(int index) const;               // points between page and window; 0 in view
    void checkDisplayPage(int index);                       // shows it when it is loaded and in view
    void loadPage(int index);
    void unloadPage(int index);

    // The `didLoadCallback` of every page.
    virtual void didLoadPageImage(LMMapPage* page);

    void checkTouchMoveY() override;
    void scrollDeceleratingTo(const engine::Vec2& offset) override;
    void containerDidScroll() override;

    // For classes that make their pages themselves.
    engine::Size pageSize{480, 800}, lastPageSize;
    engine::Vector<LMMapPage*> pages;

private:
    bool isInLoadedRange(int index) const { return index >= firstLoaded && index <= lastLoaded; }
    float getBottom(int index) const;
    bool blocksScrolling(int index);
    void showPage(LMMapPage* page);
    void cachePicture(const LMMapPage* page);
    void notify(const std::function<void(LMMapLayer*, int)>& callback, int index);

    int numberOfCache = 7;
    int firstLoaded = 0, lastLoaded = -1;                   // the pages in memory; none at first
    engine::Map<int, LMMapPage*> cachedPages;               // pictures of pages outside that range, by page
};

}  // namespace lumaro2d
