#include "app/rooms/RoomSelectAlert.h"

#include "app/rooms/BuildingItem.h"
#include "app/rooms/RoomCardBase.h"
#include "app/rooms/RoomPageLayer.h"
#include "engine/scene/Transition.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "tests/app/MainStage.h"
#include "ui/widgets/MessageNode.h"

using namespace engine;

namespace {
class RoomSelect : public MainStage {
protected:
    RoomSelectAlert* open(bool onTreasure = false) {
        auto* alert = RoomSelectAlert::create(nullptr, onTreasure);
        alert->showInNode(scene);
        play(0.6f);
        return alert;
    }

    // Buys all furniture of the room that was unlocked last, so that the next one opens.
    void finishRoom() {
        StoryData* story = user()->getStoryData();
        user()->getCoinData()->reward(100000, false);
        RoomData* room = story->getUnlockedRoomData(kStoryBuildingMain);
        for (int round = 0; round < 10; ++round) {
            room->updateAllUnlockSlotStatus();
            for (const auto& [id, slot] : room->getAllSlots()) {
                if (room->buySlot(id)) room->chooseSkin(id, 1, true);
            }
        }
    }

    // Tap the card on the right, and the one in the middle above its button.
    void tapRight() { tapAndWait({px(2800), 240}); }
    void tapMiddle() { tapAndWait({px(1640), 220}); }
    void tapAndWait(const Vec2& point) {
        tap(point);
        play(0.9f);
    }

    std::string readMessage() const {
        for (Node* child : Director::getScene()->getChildren()) {
            if (!dynamic_cast<MessageNode*>(child)) continue;
            return dynamic_cast<Label*>(child->getChildren().at(0))->getString();
        }
        return "";
    }

    static bool isLeaving() { return Director::getScene() && dynamic_cast<Transition*>(Director::getScene()); }
};

TEST_F(RoomSelect, ARoomIsEnteredOnceByItsButton) {
    finishRoom();
    RoomSelectAlert* alert = open();
    EXPECT_EQ(alert->getCurrentRoomPageLayer()->getCurrentPage(), 0);
    press({500, 240});
    drag({200, 240});
    lift({200, 240});
    play(0.9f);
    EXPECT_EQ(alert->getCurrentRoomPageLayer()->getCurrentPage(), 1);
    tapMiddle();                                    // only the card's button enters the room
    EXPECT_FALSE(isLeaving());
    tap({px(1640), px(260)});
    tap({px(1640), px(260)});
    Director::step(0);
    EXPECT_TRUE(isLeaving());
}

TEST_F(RoomSelect, TellsWhyARoomStaysClosed) {
    const RefPtr<RoomSelectAlert> alert(open());
    tapRight();
    tapMiddle();
    EXPECT_EQ(readMessage(), "Finish the rooms before this one first.");
    EXPECT_FALSE(isLeaving());
    alert->dismiss();
    play(0.5f);
    EXPECT_FALSE(alert->getParent());

    open(true);
    tapMiddle();
    EXPECT_EQ(readMessage(), "Beat all levels to open the secret room.");
    tapRight();
    tapMiddle();
    EXPECT_EQ(readMessage(), "More is coming soon.");
}

TEST_F(RoomSelect, OnlyPicturesNearbyAreInMemory) {
    RoomPageLayer* pages = open(true)->getCurrentRoomPageLayer();
    const auto getLoaded = [&] {
        std::string loaded;
        for (const RoomCardBase* card : pages->getCards()) loaded += card->isDisplayed() ? '1' : '0';
        return loaded;
    };
    const auto waitFor = [&](const std::string& expected) {
        for (int i = 0; i < 500 && getLoaded() != expected; ++i) {
            play(0.02f);
            usleep(2000);                           // another thread reads the pictures
        }
        return getLoaded();
    };
    ASSERT_EQ(pages->getCards().size(), 5);
    pages->scrollToPage(0, true);
    EXPECT_EQ(waitFor("11100"), "11100");
    pages->scrollToPage(4, true);
    EXPECT_EQ(waitFor("00111"), "00111");
}
}  // namespace
