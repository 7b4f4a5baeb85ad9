#include "services/save/UserData.h"

#include "events/dailybonus/DailyBonusData.h"
#include "events/roulette/RouletteData.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMString.h"
#include "race/RaceChallenge.h"
#include "rooms/progress/StoryData.h"
#include "rooms/story/ScenarioData.h"
#include "services/analytics/TATypes.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/config/GuideCfg.h"
#include "services/config/PropCfg.h"
#include "services/save/ABTestData.h"
#include "services/save/ChangeField.h"
#include "services/save/CoinData.h"
#include "services/save/FileConfig.h"
#include "services/save/InterstitialADData.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PayData.h"
#include "services/save/ProfileData.h"
#include "services/save/PropData.h"
#include "services/save/SaveFile.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/ScrewPropData.h"
#include "services/save/UpdateData.h"
#include "services/save/VideoData.h"
#include "store/piggybank/PiggyBankData.h"

using namespace engine;
using namespace lumaro2d;

template <class T, class... Args>
static RefPtr<T> make(Args... args) {
    return RefPtr<T>::adopt(new T(args...));
}

UserData::UserData()
    : coins(make<CoinData>(0)),
      jewels(make<JewelData>(0)),
      lives(make<LivesData>()),
      pay(make<PayData>()),
      interstitial(make<InterstitialADData>()),
      scenario(make<ScenarioData>()),
      roulette(make<RouletteData>()),
      abTest(make<ABTestData>()),
      screwBattery(make<ScrewBatteryData>()) {}

UserData::~UserData() = default;

// This record's own file

// Visits the records that this one saves as nested objects, with their keys.
template <class Visit>
void UserData::forEachNestedRecord(Visit visit) {
    visit("d", lives.get());
    visit("f", interstitial.get());
    visit("g", pay.get());
    visit(kCoderKeyScenario, scenario.get());
    visit(kCoderKeyRoulette, roulette.get());
    visit("j", abTest.get());
    visit("n", screwBattery.get());
}

// Visits every record that is saved in this record's file.
template <class Visit>
void UserData::forEachRecordInFile(Visit visit) {
    visit(coins.get());
    visit(jewels.get());
    forEachNestedRecord([&](const char*, auto* record) { visit(record); });
    for (const auto& entry : props) visit(entry.second);
    for (const auto& entry : screwProps) visit(entry.second);
}

template <class Boosters>
static void encodeBoosters(LMCoder* coder, const Boosters& boosters, const std::string& key) {
    auto* array = LMArray::create();
    for (const auto& entry : boosters) {
        if (!entry.second->isEmpty()) array->add(entry.second->encodeWithDictionary());
    }
    if (!array->empty()) coder->encodeArrayForKey(array, key);
}

// Calls `file` with a new record for each dictionary of the array.
template <class Booster, class File>
static void decodeBoosters(LMCoder* coder, const std::string& key, File file) {
    eachDictionary(coder->decodeArrayForKey(key), [&](LMDictionary* dictionary) {
        const auto booster = make<Booster>();
        booster->initWithDictionary(dictionary);
        file(booster.get());
    });
}

void UserData::encodeWithCoder(LMCoder* coder) {
    if (unlockLevel != 1) coder->encodeIntForKey(unlockLevel, "a");
    if (unlockScrewLevel != 1) coder->encodeIntForKey(unlockScrewLevel, "m");
    if (unlockingScrewLevel != 0) coder->encodeIntForKey(unlockingScrewLevel, "o");
    if (lastStayRoomType != kMainSceneStory) coder->encodeIntForKey(lastStayRoomType, "k");

    if (!creditedOrders.empty()) {
        auto* orders = LMArray::create();
        for (const std::string& id : creditedOrders) orders->add(LMString::create(id));
        coder->encodeArrayForKey(orders, "p");
    }

    encodeBoosters(coder, props, "b");
    encodeBoosters(coder, screwProps, "l");
    if (coins->getCoinsReal() > 0) coder->encodeIntForKey(coins->getCoinsReal(), "c");
    if (jewels->getJewelsReal() > 0) coder->encodeIntForKey(jewels->getJewelsReal(), "e");
    forEachNestedRecord([&](const char* key, auto* record) {
        if (!record->isDefaultValue()) coder->encodeObjectForKey(record, key);
    });
}

void UserData::initWithCoder(LMCoder* coder) {
    unlockLevel = coder->decodeIntForKey("a", 1);
    unlockScrewLevel = coder->decodeIntForKey("m", 1);
    unlockingScrewLevel = coder->decodeIntForKey("o");
    lastStayRoomType = MainSceneType(coder->decodeIntForKey("k", kMainSceneStory));

    creditedOrders.clear();
    if (auto* orders = coder->decodeArrayForKey("p")) {
        for (Ref* element : *orders) {
            if (auto* id = dynamic_cast<LMString*>(element)) creditedOrders.insert(id->getString());
        }
    }

    props.clear();
    decodeBoosters<PropData>(coder, "b", [&](PropData* prop) { props.set(prop->getBoostID(), prop); });
    screwProps.clear();
    decodeBoosters<ScrewPropData>(coder, "l", [&](ScrewPropData* prop) {
        screwProps.set(prop->getScrewBoostID(), prop);
    });

    const int savedCoins = coder->decodeIntForKey("c"), savedJewels = coder->decodeIntForKey("e");
    if (savedCoins != coins->getCoinsReal()) coins = make<CoinData>(savedCoins);
    if (savedJewels != jewels->getJewelsReal()) jewels = make<JewelData>(savedJewels);
    forEachNestedRecord([&](const char* key, auto* record) {
        if (auto* nested = coder->decodeObjectForKey(key)) record->initWithCoder(nested);
    });
}

bool UserData::isCoderNeed() {
    bool changed = LMCoding::isCoderNeed();
    forEachRecordInFile([&](auto* record) { changed = changed || record->isCoderNeed(); });
    return changed;
}

void UserData::coderCompleted() {
    LMCoding::coderCompleted();
    forEachRecordInFile([](auto* record) { record->coderCompleted(); });
}

CoinData* UserData::getCoinData() const { return coins; }
JewelData* UserData::getJewelData() const { return jewels; }
LivesData* UserData::getLivesData() const { return lives; }
PayData* UserData::getPayData() const { return pay; }
InterstitialADData* UserData::getInterstitialADData() const { return interstitial; }
ScenarioData* UserData::getScenarioData() const { return scenario; }
RouletteData* UserData::getRouletteData() const { return roulette; }
ABTestData* UserData::getABTestData() const { return abTest; }
ScrewBatteryData* UserData::getScrewBatteryData() const { return screwBattery; }

PropData* UserData::getPropData(BoostID id) {
    if (!props.contains(id)) {
        props.set(id, PropData::create(id));
        dataChanged();
    }
    return props.at(id);
}

ScrewPropData* UserData::getScrewPropData(ScrewBoostID id) {
    if (!screwProps.contains(id)) {
        screwProps.set(id, ScrewPropData::create(id));
        dataChanged();
    }
    return screwProps.at(id);
}

// Records with files of their own

template <class T>
static T* loadOnce(RefPtr<T>& record, const std::string& path, const std::string& backup) {
    if (!record) {
        record = make<T>();
        SaveFile::load(record, path, backup);
    }
    return record;
}

StoryData* UserData::getStoryData() {
    return loadOnce(story, FileConfig::getStoryDataFilePath(), FileConfig::getStoryDataFilePathForBackup());
}

ProfileData* UserData::getProfileData() {
    return loadOnce(profile, FileConfig::getProfileDataFilePath(), FileConfig::getProfileDataFilePathForBackup());
}

VideoData* UserData::getVideoData() {
    return loadOnce(video, FileConfig::getVideoDataFilePath(), FileConfig::getVideoDataFilePathForBackup());
}

DailyBonusData* UserData::getDailyBonusData() {
    return loadOnce(dailyBonus, FileConfig::getDailyBonusDataFilePath(),
                    FileConfig::getDailyBonusDataFilePathForBackup());
}

UpdateData* UserData::getUpdateData() {
    return loadOnce(update, FileConfig::getUpdateDataFilePath(), FileConfig::getUpdateDataFilePathBackup());
}

TreasureChallenge* UserData::getTreasureChallenge() {
    return loadOnce(treasure, FileConfig::getTreasureChallengeFilePath(),
                    FileConfig::getTreasureChallengeFilePathBackup());
}

PiggyBankData* UserData::getPiggyBankData() {
    return loadOnce(piggyBank, FileConfig::getPiggyBankFilePath(), FileConfig::getPiggyBankFilePathBackup());
}

RaceChallenge* UserData::getRaceChallenge() {
    return loadOnce(race, FileConfig::getRaceChallengeFilePath(), FileConfig::getRaceChallengeFilePathBackup());
}

void UserData::finishTempDisplays() {
    coins->finishTempDisplay();
    jewels->finishTempDisplay();
    lives->finishTempDisplay();
    screwBattery->finishTempDisplay();
}

void UserData::saveExtra() {
    if (story) story->save();
    if (profile) profile->save();
    if (video) video->save();
    if (dailyBonus) dailyBonus->save();
    if (update) update->save();
    if (treasure) treasure->save(true);
    if (piggyBank) piggyBank->save(true);
    if (race) race->save(true);
}

// Progress

void UserData::setUnlockLevel(int level) { changeField(this, unlockLevel, level); }
bool UserData::ifAllLevelPassed() const { return unlockLevel > kGameTotalLevelNum; }
void UserData::setUnlockScrewLevel(int level) { changeField(this, unlockScrewLevel, level); }
bool UserData::ifAllScrewLevelPassed() const { return unlockScrewLevel > kGameTotalScrewLevelNum; }
void UserData::setUnlockingScrewLevel(int level) { changeField(this, unlockingScrewLevel, level); }
void UserData::setLastStayRoomType(MainSceneType type) { changeField(this, lastStayRoomType, type); }

void UserData::setOrderCredited(const std::string& orderID, bool credited) {
    if (isOrderCredited(orderID) == credited) return;
    if (credited) {
        creditedOrders.insert(orderID);
    } else {
        creditedOrders.erase(orderID);
    }
    dataChanged();
}

TALevelType UserData::getNextLevelType() {
    if (!ifAllLevelPassed()) return kTALevelMain;
    return getTreasureChallenge()->isOpen() ? kTALevelTreasure : kTALevelNone;
}

GuideID UserData::shouldGuideLevel(int level) {
    for (const auto& entry : DataConfig::shareInstance()->getAllGuideCfgs()) {
        if (entry.second->getLevelID() == level) return entry.second->getGuideID();
    }
    return 0;
}

bool UserData::shouldGuideBoost(int level, BoostID id) {
    auto* cfg = DataConfig::shareInstance()->getPropCfg(id);
    return cfg && cfg->getUnlockLevel() == level;
}
