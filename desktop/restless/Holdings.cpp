#include "desktop/restless/Holdings.h"

#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"
#include "services/config/DataConfig.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PropData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/ScrewPropData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "store/piggybank/PiggyBankData.h"

// All medals that the player has won, also those that he needed for the hat's earlier ranks.
static int countMedals(const TreasureChallenge* treasure) {
    int medals = treasure->getMedalNum();
    const TreasureChallengeCfg* cfg = DataConfig::shareInstance()->getTreasureChallengeCfg();
    for (CupChallengeLevel level = kCupLevelFirst; cfg && level != treasure->getCupLevel();) {
        level = TCCupCfg::getNextLevel(level);
        if (const TCCupCfg* cup = cfg->getCupCfg(level)) medals += cup->getMedal();
    }
    return medals;
}

static void countFurniture(Holdings& holdings) {
    StoryBuilding* story = DataManager::currentUser()->getStoryData()->getStoryBuilding(kStoryBuildingMain);
    if (!story) return;
    for (const auto& [buildingID, building] : story->getAllBuildings()) {
        for (const auto& [roomID, room] : building->getAllRooms()) {
            holdings[Holdings::Furniture] += room->getCurrentBuyedSlot(false);
            for (const auto& [slotID, slot] : room->getAllSlots()) {
                for (const auto& [skinID, skin] : slot->getSkinDataLMs()) {
                    holdings[Holdings::DeliveredStyles] += skin->getSkinGetType() == kSkinDelivered && skin->isGet();
                }
            }
        }
    }
}

Holdings Holdings::read() {
    UserData* user = DataManager::currentUser();
    Holdings now;
    now[Coins] = user->getCoinData()->getCoinsReal();
    now[Jewels] = user->getJewelData()->getJewelsReal();
    const LivesData* lives = user->getLivesData();
    now[Lives] = lives->getLivesReal() + (lives->canLivesReturn() && !lives->isFullReal());
    now[Battery] = user->getScrewBatteryData()->getBatteryReal();
    now[Level] = user->getUnlockLevel();
    now[ScrewLevel] = user->getUnlockScrewLevel();
    now[Keys] = user->getTreasureChallenge()->getKeyNum();
    now[Medals] = countMedals(user->getTreasureChallenge());
    now[PiggyJewels] = user->getPiggyBankData()->getCollectedNum();
    countFurniture(now);
    for (int id = kBoostSpiralCandy; id <= kBoostGlove; ++id) {
        now[FirstBooster + id - kBoostSpiralCandy] = user->getPropData(BoostID(id))->getNumber();
    }
    for (int id = kScrewBoost1; id <= kScrewBoost4; ++id) {
        now[FirstScrewBooster + id - kScrewBoost1] = user->getScrewPropData(ScrewBoostID(id))->getNumber();
    }
    return now;
}

std::string Holdings::getName(int kind) {
    static constexpr const char* kNames[] = {"coins",       "jewels", "lives",  "battery",      "level",
                                             "screw level", "keys",   "medals", "piggy jewels", "furniture",
                                             "delivered styles"};
    if (kind < FirstBooster) return kNames[kind];
    if (kind < FirstScrewBooster) return "booster " + std::to_string(1 + kind - FirstBooster);
    return "screw booster " + std::to_string(1 + kind - FirstScrewBooster);
}

int Holdings::getKind(const Reward& reward) {
    if (reward.getID() == kRewardCoins) return Coins;
    if (reward.getID() == kRewardJewels) return Jewels;
    const int booster = reward.isUnlimited() ? 0 : Reward::getPropID(reward.getID());
    return booster > 0 ? FirstBooster + booster - 1 : -1;
}
