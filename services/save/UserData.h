#pragma once

#include <set>
#include <string>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"

class ABTestData;
class CoinData;
class DailyBonusData;
class InterstitialADData;
class JewelData;
class LivesData;
class PayData;
class PiggyBankData;
class ProfileData;
class PropData;
class RaceChallenge;
class Reward;
class RouletteData;
class ScenarioData;
class ScrewBatteryData;
class ScrewPropData;
class StoryData;
class TreasureChallenge;
class UpdateData;
class VideoData;
enum RewardType : int;
enum TADiamondBonus : int;
enum TALevelType : int;

// The player's progress: the levels reached, and every record that belongs to the player. Some records are saved in
// this record's own file. Others have files of their own, which are read when first asked for. No getter returns null.
class UserData : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyScenario = "h";
    static constexpr const char* kCoderKeyRoulette = "i";

    UserData();
    ~UserData() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isCoderNeed() override;                // the records with files of their own don't count
    void coderCompleted() override;

    CoinData* getCoinData() const;
    JewelData* getJewelData() const;
    LivesData* getLivesData() const;
    PayData* getPayData() const;
    InterstitialADData* getInterstitialADData() const;
    ScenarioData* getScenarioData() const;
    RouletteData* getRouletteData() const;
    ABTestData* getABTestData() const;
    ScrewBatteryData* getScrewBatteryData() const;

    StoryData* getStoryData();
    ProfileData* getProfileData();
    VideoData* getVideoData();
    DailyBonusData* getDailyBonusData();
    UpdateData* getUpdateData();
    TreasureChallenge* getTreasureChallenge();
    PiggyBankData* getPiggyBankData();
    RaceChallenge* getRaceChallenge();

    PropData* getPropData(BoostID id);
    ScrewPropData* getScrewPropData(ScrewBoostID id);

    // The next level to play, one above the last when all are passed.
    int getUnlockLevel() const { return unlockLevel; }
    void setUnlockLevel(int level);
    bool ifAllLevelPassed() const;
    int getUnlockScrewLevel() const { return unlockScrewLevel; }
    void setUnlockScrewLevel(int level);
    bool ifAllScrewLevelPassed() const;
    int getUnlockingScrewLevel() const { return unlockingScrewLevel; }      // the cat on the map walks to it; 0: none
    void setUnlockingScrewLevel(int level);

    // The main screen on which the player was last. If it was the treasure room, the next start may open it again.
    MainSceneType getLastStayRoomType() const { return lastStayRoomType; }
    void setLastStayRoomType(MainSceneType type);

    TALevelType getNextLevelType();                         // the kind of the next level to play, for analytics
    GuideID shouldGuideLevel(int level);                    // 0: no tutorial
    bool shouldGuideBoost(int level, BoostID id);

    // Grants the reward `multiplier` times. Returns its type, or the drawn one for a random type; 0 when nothing was
    // granted. `displayTemp`: the counter keeps its value until the flying reward arrives.
    RewardType addReward(Reward* reward, int multiplier, bool displayTemp);
    void addRewards(const engine::Vector<Reward*>& rewards, int multiplier, bool displayTemp);

    // Grants a reward that will fly to its counter, and tells analytics where its jewels come from.
    RewardType addBonus(Reward* reward, TADiamondBonus source);

    // Paid orders whose rewards are saved in this file, while the file of `AppPurchase` still lists them as pending.
    // If the process ends between the two saves, the next start finds them here and doesn't grant the rewards again.
    bool isOrderCredited(const std::string& orderID) const { return creditedOrders.count(orderID) > 0; }
    const std::set<std::string>& getCreditedOrders() const { return creditedOrders; }
    void setOrderCredited(const std::string& orderID, bool credited);

    void finishTempDisplays();                              // counters show real values, as if all rewards had arrived
    void saveExtra();                                       // saves the records that have files of their own

private:
    template <class Visit> void forEachNestedRecord(Visit visit);
    template <class Visit> void forEachRecordInFile(Visit visit);

    int unlockLevel = 1;
    int unlockScrewLevel = 1;
    int unlockingScrewLevel = 0;
    MainSceneType lastStayRoomType = kMainSceneStory;
    std::set<std::string> creditedOrders;

    engine::Map<BoostID, PropData*> props;
    engine::Map<ScrewBoostID, ScrewPropData*> screwProps;
    engine::RefPtr<CoinData> coins;
    engine::RefPtr<JewelData> jewels;
    engine::RefPtr<LivesData> lives;
    engine::RefPtr<PayData> pay;
    engine::RefPtr<InterstitialADData> interstitial;
    engine::RefPtr<ScenarioData> scenario;
    engine::RefPtr<RouletteData> roulette;
    engine::RefPtr<ABTestData> abTest;
    engine::RefPtr<ScrewBatteryData> screwBattery;

    // Null until first asked for.
    engine::RefPtr<StoryData> story;
    engine::RefPtr<ProfileData> profile;
    engine::RefPtr<VideoData> video;
    engine::RefPtr<DailyBonusData> dailyBonus;
    engine::RefPtr<UpdateData> update;
    engine::RefPtr<TreasureChallenge> treasure;
    engine::RefPtr<PiggyBankData> piggyBank;
    engine::RefPtr<RaceChallenge> race;
};
