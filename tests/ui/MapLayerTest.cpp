#include "ui/toolkit/LMMapLayer.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Random.h"
#include "engine/platform/Image.h"
#include "engine/sprites/Sprite.h"
#include "tests/framework/Device.h"
#include "tests/support/TestFolder.h"
#include "tests/ui/ScrollStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {
struct OpenMap : LMMapLayer {
    using LMMapLayer::checkMoveY;
};

// A map of pages 100 high in a window 200 high.
class MapLayer : public ScrollStage {
protected:
    MapLayer() { useScreen({1280, 720}); }

    // Opens a map in which each page has a picture of its own, except the page `missing`, whose file doesn't exist.
    void open(int count, float focus = 0, int cache = 7, int missing = -1) {
        std::vector<std::string> files;
        for (int i = 0; i < count; ++i) {
            files.push_back(folder.getPath() + std::to_string(i) + ".png");
            if (i != missing) Image::create(10, 10, std::vector<uint8_t>(400, 255))->save(files.back());
        }
        map = createRef<OpenMap>(files, 2.0f, Size{300, 200}, Size{300, 100}, Size());
        map->setNumberOfCache(cache);
        map->willLoadPageCallback = [this](LMMapLayer*, int page) { note("load " + std::to_string(page)); };
        map->didShowPageCallback = [this](LMMapLayer*, int page) { note("show " + std::to_string(page)); };
        map->didUnloadPageCallback = [this](LMMapLayer*, int page) { note("unload " + std::to_string(page)); };
        map->showInNode(scene, {0, focus});
        wait(kFrame);
    }

    float getY() const { return map->getContentOffset().y; }

    // The pages whose picture is in memory, and those whose picture is also shown in the map.
    std::string getLoaded() const { return list([](const LMMapPage* page) { return page->isLoaded(); }); }
    std::string getDisplayed() const { return list([](const LMMapPage* page) { return page->isDisplayed(); }); }

    void waitForPages() {
        runFramesUntil([this] { return list([](const LMMapPage* page) { return page->isLoading(); }).empty(); });
    }

    RefPtr<OpenMap> map;
    TestFolder folder;

private:
    std::string list(const std::function<bool(const LMMapPage*)>& belongs) const {
        std::string pages;
        for (int i = 0; i < map->getNumberOfPage(); ++i) if (belongs(map->getPage(i))) pages += std::to_string(i) + " ";
        return pages;
    }
};
}  // namespace

TEST_F(MapLayer, OpensAtItsFocusWithThePagesAroundIt) {
    open(10, 450);
    EXPECT_EQ(getY(), -350);                        // pages 3 to 5 are in view
    EXPECT_EQ(getLoaded(), "1 2 3 4 5 6 7 ");
    const Node* picture = map->getChildren().at(0);
    EXPECT_EQ(picture->toWorld(picture->getAnchorInPoints()), Vec2(150, -200));
    EXPECT_EQ(picture->getScale(), 2);
    open(10, 10);
    EXPECT_EQ(getY(), 0);
    EXPECT_EQ(getLoaded(), "0 1 2 3 4 5 6 ");
    open(10, 999, 1);
    EXPECT_EQ(getY(), -800);
    EXPECT_EQ(getLoaded(), "8 9 ");
    open(5, 0);
    EXPECT_EQ(getLoaded(), "0 1 2 3 4 ");
}

TEST_F(MapLayer, LoadsAheadWhileItScrollsAndKeepsWhatHasJustLeft) {
    open(20);
    takeEvents();
    map->setContentOffset({0, -400}, false);        // pages 4 and 5
    EXPECT_EQ(takeEvents(), (Events{"load 7", "load 8", "unload 0", "unload 1"}));
    waitForPages();
    EXPECT_EQ(getLoaded(), "2 3 4 5 6 7 8 ");
    EXPECT_EQ(takeEvents(), Events());
    map->setContentOffset({0, -550}, false);
    waitForPages();
    EXPECT_EQ(takeEvents(), (Events{"show 7", "load 9", "unload 2"}));

    map->setContentOffset({0, 0}, false);           // back at once, without reading a file
    EXPECT_EQ(getLoaded(), "0 1 2 3 4 5 6 ");
    EXPECT_EQ(getDisplayed(), "0 1 2 3 4 5 6 ");
}

TEST_F(MapLayer, APageThatIsNotReadyHoldsTheContentBack) {
    open(20, 0, 5);
    map->setContentOffset({0, -250}, false);        // wants page 5, which begins 50 points above the window
    EXPECT_EQ(map->checkMoveY(-40), -40);
    EXPECT_EQ(map->checkMoveY(-300), -49);
    waitForPages();
    EXPECT_EQ(map->checkMoveY(-300), -300);         // page 6 isn't wanted yet

    map->setContentOffset({0, -1800}, false);
    waitForPages();
    map->setContentOffset({0, -1450}, false);       // wants page 13, which ends 50 points below the window
    EXPECT_EQ(map->checkMoveY(300), 49);
    waitForPages();
    EXPECT_EQ(map->checkMoveY(300), 300);
}

TEST_F(MapLayer, AMissingPictureLeavesAGapThatCanBePassed) {
    open(6, 0, 2, 3);
    finger(Phase::Began, {100, 150});
    float y = 150;
    for (int i = 0; i < 200; ++i) {
        finger(Phase::Moved, {100, y -= 5});
        waitForPages();
    }
    EXPECT_EQ(getY(), -400);
    EXPECT_EQ(getDisplayed(), "4 5 ");
}

TEST_F(MapLayer, WhereverItRestsNoPageIsMissing) {
    Random::seed(1);
    for (int cache : {1, 4, 7, 12}) {
        open(15, 0, cache);
        for (int i = 0; i < 60; ++i) {
            const float distance = Random::between(-400, 400);
            if (i % 5 == 0) map->setContentOffset({0, distance - 600}, i % 2);
            else swipe({100, 100}, {100, 100 + distance}, 0.05f * Random::between(0, 5));
            wait(0.01f * Random::between(0, 200));
            if (i % 3) continue;
            waitForPages();
            wait(2);
            waitForPages();
            for (int page = 0; page < 15; ++page) {
                const float bottom = getY() + 100 * page;
                const bool inView = bottom < 200 && bottom + 100 > 0;
                EXPECT_TRUE(!inView || map->getPage(page)->isDisplayed()) << cache << " " << i << " " << page;
            }
        }
        map->removeFromParent();
    }
}

TEST_F(MapLayer, GoesWhilePagesAreLoading) {
    open(20);
    map->setContentOffset({0, -1500}, false);
    const RefPtr<LMMapPage> page(map->getPage(15));
    EXPECT_TRUE(page->isLoading());
    map->removeFromParent();
    map = nullptr;
    AutoreleasePool::drain();                       // destroyed before the picture arrives
    wait(0.1f);
    EXPECT_FALSE(page->isLoaded());
}

TEST_F(MapLayer, IsReadFromAPlist) {
    const std::string plist = folder.write("map.plist", R"(<plist version="1.0"><dict>
        <key>Images</key><array><string>a.png</string><integer>4</integer><string>b.png</string></array>
        <key>BoundSize</key><dict><key>UseWinSize</key><true/></dict>
        <key>PageSize</key><dict><key>D480P</key><string>{300,100}</string></dict>
        <key>LastPageSize</key><dict><key>D480P</key><string>{300,50}</string></dict>
        <key>NumOfCache</key><integer>4</integer></dict></plist>)");
    const RefPtr<LMMapLayer> map(LMMapLayer::create(plist));
    const Size window = Director::getWindowSize(), page = map->getPageSize();
    EXPECT_EQ(map->getNumberOfPage(), 2);
    EXPECT_EQ(map->getNumberOfCache(), 4);
    EXPECT_EQ(map->getBoundSize(), window);
    EXPECT_NEAR(page.width, 3 * page.height, 0.01f);
    EXPECT_NEAR(map->getScrollSize().height, 1.5f * page.height, 0.01f);

    const RefPtr<LMMapLayer> empty(LMMapLayer::create(folder.getPath() + "missing.plist"));
    EXPECT_EQ(empty->getNumberOfPage(), 0);
    EXPECT_EQ(empty->getPageSize(), window);
    empty->showInNode(scene, {0, 0});
    swipe({100, 100}, {100, 200}, 0.1f);
    EXPECT_FALSE(LMMapLayer::create({"a.png"}, 1, window, {}, {}));
}
