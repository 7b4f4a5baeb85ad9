#include <algorithm>
#include <set>

#include "rooms/config/BuildingCfg.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/story/ScenarioStepCfg.h"
#include "services/config/GameConstants.h"
#include "tests/content/GameNames.h"
#include "tests/content/PacksTest.h"

namespace {

class RoomsTest : public PacksTest {
protected:
    template <class Visit>
    void eachRoom(Visit visit) {
        for (int id = 1; id <= kGameTotalRoomNum; ++id) {
            SCOPED_TRACE("room " + std::to_string(id));
            const RoomCfg* room = config->getRoomCfg(id);
            ASSERT_TRUE(room);
            visit(room);
        }
    }
};

TEST_F(RoomsTest, StandInTheirBuildings) {
    std::vector<int> rooms;
    ASSERT_EQ(config->getStoryBuildingConfigMap().size(), 1);
    for (int id = 1; id <= config->getTotalBuildingCount(); ++id) {
        const BuildingCfg* building = config->getBuildingCfg(id);
        ASSERT_TRUE(building) << id;
        for (const int room : building->getAllRoomID()) {
            rooms.push_back(room);
            EXPECT_EQ(config->getRoomCfg(room)->getBuildingId(), id);
        }
    }
    EXPECT_EQ(rooms.size(), static_cast<size_t>(kGameTotalRoomNum));
    EXPECT_TRUE(std::is_sorted(rooms.begin(), rooms.end()));
}

TEST_F(RoomsTest, CanBeFurnishedToTheEnd) {
    eachRoom([](const RoomCfg* room) {
        EXPECT_TRUE(room->getNoConstantSlotCount() >= 4 && room->getNoConstantSlotCount() <= 6);
        EXPECT_EQ(room->getBigRewardSlot(), room->getNoConstantSlotCount());
        std::set<int> furnished;
        for (bool goesOn = true; goesOn;) {
            goesOn = false;
            for (const auto& [id, slot] : room->getSlotCfgs()) {
                const auto& needed = slot->getPreIDs();
                const auto isDone = [&](int other) { return furnished.count(other) > 0; };
                if (id == 0 || !std::all_of(needed.begin(), needed.end(), isDone)) continue;
                EXPECT_TRUE(slot->getUnchangeable() == 0 || isDone(slot->getUnchangeable())) << "copies too early";
                goesOn = furnished.insert(id).second || goesOn;
            }
        }
        EXPECT_EQ(static_cast<int>(furnished.size()), room->getNoConstantSlotCount());
    });
}

TEST_F(RoomsTest, HaveStylesToChooseFrom) {
    eachRoom([](const RoomCfg* room) {
        int paid = 0, copies = 0;
        for (const auto& [id, slot] : room->getSlotCfgs()) {
            if (id == 0) continue;
            const int choices = slot->getSkinCfgs().size() - (slot->getSkinOldCfg() != nullptr);
            EXPECT_TRUE(choices == 2 || choices == 3) << "slot " << id;
            for (const auto& entry : slot->getSkinCfgs()) paid += entry.second->getGetType() != 0;
            if (slot->getUnchangeable() == 0) continue;
            ++copies;
            for (const auto& entry : room->getSlotCfgs().at(slot->getUnchangeable())->getSkinCfgs()) {
                EXPECT_TRUE(entry.first == 0 || slot->getSkinCfgs().contains(entry.first)) << "slot " << id;
            }
        }
        EXPECT_EQ(paid, 1);
        EXPECT_EQ(copies, 1);
    });
}

TEST_F(RoomsTest, HaveTextsAndScenes) {
    const auto names = findTextKeys("UIGameText"), lines = findTextKeys("ScenarioText");
    std::vector<int> scenes = {kScenarioOpening};
    eachRoom([&](const RoomCfg* room) {
        for (const auto& [id, slot] : room->getSlotCfgs()) {
            EXPECT_TRUE(id == 0 || names.count(slot->getNameTextKey())) << slot->getNameTextKey();
        }
        scenes.push_back(room->getMidScenarioID());
        scenes.push_back(room->getEndScenarioID());
    });
    EXPECT_TRUE(std::is_sorted(scenes.begin(), scenes.end()));
    for (const int id : scenes) {
        const ScenarioCfg* scene = config->getScenarioCfg(ScenarioID(id));
        ASSERT_TRUE(scene) << id;
        EXPECT_TRUE(scene->getAllSteps().size() >= 2 && scene->getAllSteps().size() <= 6) << id;
        for (int step = 1; step <= scene->getAllSteps().size(); ++step) {
            const ScenarioStepCfg* line = scene->getAllSteps().at(step);
            ASSERT_TRUE(line) << id;
            EXPECT_TRUE(lines.count(line->getTextKey())) << line->getTextKey();
            EXPECT_EQ(line->getFocusRoles().size(), 1u) << line->getTextKey();
        }
    }
}

TEST_F(RoomsTest, HaveTheirPictures) {
    const auto assets = findAssets();
    eachRoom([&](const RoomCfg* room) {
        Names missing;
        const std::string folder = "Story/Room" + std::to_string(room->getID()) + "/";
        const auto need = [&](const std::string& file) {
            if (!assets.count(folder + file)) missing.emplace(folder + file, "rooms.json");
        };
        for (const auto& [slot, cfg] : room->getSlotCfgs()) {
            const std::string number = std::to_string(slot);
            if (slot > 0) need("AvatarPack" + number + ".plist");
            for (const auto& [skin, style] : cfg->getSkinCfgs()) {
                const bool isFile = style->getMajorSkinItem()->getDisplayType() == SkinItemCfg::kDisplayPicture;
                need(isFile ? number + "_" + std::to_string(skin) + "_1.webp" : "ItemPack" + number + ".plist");
            }
        }
        EXPECT_TRUE(missing.empty()) << missing.size() << " pictures are missing:" << listNames(missing);
    });
}

}  // namespace
