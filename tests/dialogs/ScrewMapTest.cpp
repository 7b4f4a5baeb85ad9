#include "engine/scene/Layer.h"
#include "framework/resolution/Px.h"
#include "screw/screen/CatStairLayer.h"
#include "screw/screen/ScrewPauseLayer.h"
#include "screw/screen/ScrewTopInfoNode.h"
#include "screw/screen/StairItem.h"
#include "services/save/AppSettings.h"
#include "tests/dialogs/SystemDialogs.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"

using namespace engine;

namespace {

class ScrewMap : public SystemDialogs {
protected:
    ScrewMap() {
        Files::setSearchFolders({"1080P", "720P-R"});
        loadCounters();
        sheets.load("Screw/CatClimberLayer");
    }

    CatStairLayer* openMap(int level) {
        user()->setUnlockScrewLevel(level);
        scene->removeAllChildren();
        auto* layer = CatStairLayer::create(0);
        scene->addChild(layer);
        play(0.1f);
        return layer;
    }

    // The position of a level's stair from the middle of the window, in pixels of the layouts, which are 1620 high.
    static Vec2 getPlace(const CatStairLayer* layer, int level) {
        const Size window = Director::getWindowSize();
        const Node* stair = layer->getStairItem(level);
        return (stair->getParent()->toWorld(stair->getPosition()) - Vec2(window.width, window.height) / 2.0f) * 3.375f;
    }

private:
    lumaro2d::LMSpriteFrameLoader sheets;
};

TEST_F(ScrewMap, StairsClimbInRounds) {
    const struct {
        int level;
        float x, y;
    } kCases[] = {{1, 2696, -20}, {2, 2149, 208}, {6, 2149, 897}, {7, 2644, 929}, {52, 1163, 8923}};
    for (const auto& c : kCases) {
        EXPECT_LT(glm::distance(CatStairLayer::getStairPos(c.level), px(c.x, c.y)), 0.01f) << "level " << c.level;
    }
    EXPECT_EQ(openMap(1)->getStairsInPage(0), (std::vector<int>{1, 2, 3, 4, 5}));
}

TEST_F(ScrewMap, EveryWindowShowsTheLevelToPlay) {
    for (const Size& screen : {Size(1280, 960), Size(1280, 720), Size(1728, 720)}) {
        useScreen(screen);
        for (const int level : {1, 4, 30, 52, 53}) {
            const Vec2 place = getPlace(openMap(level), std::min(level, 52));
            const float side = 810 * screen.width / screen.height;
            EXPECT_LT(std::abs(place.x), side - 250) << screen.width << ", level " << level;
            EXPECT_LT(std::abs(place.y), 700) << screen.width << ", level " << level;
        }
    }
}

TEST_F(ScrewMap, TheBatteryTakesThePlaceOfTheLives) {
    auto* bar = ScrewTopInfoNode::create([this](Ref*) { note("battery"); }, [this](Ref*) { note("jewels"); });
    scene->addChild(bar);
    const Vec2 place = bar->getScrewBatteryItemPosInWorld(), icon = bar->getScrewBatteryIconPosInWorld();
    EXPECT_FALSE(bar->getLivesItem()->isVisible());
    tap(place);
    bar->hide(true);
    play(0.2f);
    EXPECT_EQ(bar->getScrewBatteryIconPosInWorld(), icon);         // where rewards fly to
    play(0.5f);
    tap(place);
    bar->show();
    play(1);
    tap(place);
    EXPECT_EQ(takeEvents(), (Events{"battery", "battery"}));
}

TEST_F(ScrewMap, ThePauseMenuFoldsBackBeforeItListensAgain) {
    auto* menu = ScrewPauseLayer::create();
    menu->setPosition(Director::getWindowSize().getMiddle());
    menu->showHideCallback = [this](bool shown) { note(shown ? "pause" : "play on"); };
    menu->exitCallback = [this] { note("leave"); };
    scene->addChild(menu);

    menu->showAndHide();
    play(0.2f);
    menu->showAndHide();                            // ignored, as the menu still moves
    play(0.8f);
    const Vec2 corner = ScrewPauseLayer::getSettingItemLocation();
    tap(corner - px(300, 0));                       // the sound switch
    play(0.1f);
    EXPECT_FALSE(DataManager::sharedAppSettings()->getIsEffectSoundOn());
    tap(corner - px(600, 0));
    play(0.5f);
    tap({100, 100});                                // the closed menu ignores the tap
    EXPECT_EQ(takeEvents(), (Events{"pause", "leave", "play on"}));
}

}  // namespace
