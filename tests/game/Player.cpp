#include "tests/game/Player.h"

#include "board/rules/GameController.h"
#include "desktop/fingers/Fingers.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/roulette/RouletteData.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "framework/json/LMJsonWriter.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/Booster.h"
#include "level/model/data/GameData.h"
#include "race/LiveEventData.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "services/ads/AdManager.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAEventPay.h"
#include "services/analytics/TAManager.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/AppPurchase.h"
#include "services/save/AppSettings.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/InterstitialADData.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/ProfileData.h"
#include "services/save/PropData.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/piggybank/PiggyBankData.h"

using namespace engine;
using namespace lumaro2d;

// Records

UserData* Player::data() { return DataManager::currentUser(); }
int Player::coins() { return data()->getCoinData()->getCoinsReal(); }
int Player::jewels() { return data()->getJewelData()->getJewelsReal(); }
int Player::lives() { return data()->getLivesData()->getLivesReal(); }

std::string Player::describe() {
    UserData* user = data();
    user->getStoryData()->getCurrentRoomData();     // makes the first room, which isn't saved while it is empty
    LMCoding* const records[] = {user,
                                 DataManager::sharedAppInfo(),
                                 DataManager::sharedAppSettings(),
                                 user->getStoryData(),
                                 user->getProfileData(),
                                 user->getVideoData(),
                                 user->getDailyBonusData(),
                                 user->getUpdateData(),
                                 user->getTreasureChallenge(),
                                 user->getPiggyBankData(),
                                 user->getRaceChallenge()};
    std::string text;
    const auto add = [&text](LMDictionary* record) { text += LMJsonWriter::writeJson(record)->getString() + "\n"; };
    for (LMCoding* record : records) add(LMCoder::getEncodeObjectDictionary(record));
    for (int id = 1; id <= kGameTotalRoomNum; ++id) {
        if (RoomData* room = user->getStoryData()->getRoomData(id)) add(room->encodeWithDictionary());
    }
    return text;
}

int Player::runMainScreenStartup() {
    data()->getLivesData()->checkLivesReturn();
    data()->finishTempDisplays();
    data()->getPiggyBankData()->checkOpen();

    int delivered = 0;
    const auto* pending = DataManager::sharedAppPurchase()->getPendingTransactions();
    for (; pending && !pending->empty(); ++delivered) IAPCallback::checkPendingTransaction();
    return delivered;
}

// Levels

GameData* Player::start(LevelData* level, const std::vector<BoostID>& boosters) {
    auto* lives = data()->getLivesData();
    lives->updateLives();
    if (lives->isEmptyReal()) return nullptr;
    lives->use();

    const auto type = level->getLevelScene() == kLevelSceneTreasure ? kTALevelTreasure : kTALevelMain;
    GameData* play = GameData::create(level, TAEventLevel::create(type, level->getLevelID()));
    play->setIsUnlimitedLife(lives->isInUnlimitedReal());
    for (BoostID id : boosters) play->selectBooster(RefPtr<Booster>::adopt(new Booster(data()->getPropData(id))));
    auto* race = data()->getRaceChallenge();
    if (race->isOpenAndActive()) play->getLiveEventData()->setRaceRound(race->getRaceRound());
    DataManager::saveUserData();
    data()->getTreasureChallenge()->save(true);
    GameController::sharedInstance()->setCurrentGameData(play);
    return play;
}

GameData* Player::startLevel(int level, const std::vector<BoostID>& boosters) {
    return start(LevelData::create(level, kLevelSceneMain), boosters);
}

GameData* Player::startTreasureLevel() { return start(data()->getTreasureChallenge()->getLevel(), {}); }

void Player::move(GameData* play) {
    for (Booster* booster : play->getSelecterBoosters()) {
        booster->used();
        booster->doConsume();
    }
    if (!play->getIsMoved()) {
        data()->getLivesData()->finishLivesReturn();
        play->getLiveEventData()->levelMoved(play);
    }
    DataManager::saveUserData();
    play->setIsMoved(true);
    play->setMoves(play->getMoves() - 1);
}

static void endLevel(GameData* play, TALevelEndStatus status) {
    auto* ads = Player::data()->getInterstitialADData();
    ads->addInterstitialValue(play->getLevelData()->getLevelScene(), play->getLevelID(), status == kTALevelWon);
    if (ads->canShowInterstitialAd() && AdManager::showInterstitial(true)) ads->reset();
    play->getEvent()->setEndStatus(status);
    TAManager::levelEnd(play->getEvent(), Player::jewels(), Player::data()->getUnlockLevel());
    GameController::sharedInstance()->setCurrentGameData(nullptr);
}

void Player::win(GameData* play, int collectedJewels) {
    play->setJewel(collectedJewels);
    play->levelWin();
    if (play->getLevelData()->getLevelScene() == kLevelSceneMain) {
        data()->getPiggyBankData()->collectJewel(play->getJewel());
        data()->getPiggyBankData()->save(true);
    }
    endLevel(play, kTALevelWon);
}

void Player::lose(GameData* play) {
    play->levelFail();
    play->getLiveEventData()->levelFailed(play);
    endLevel(play, kTALevelOutOfMoves);
}

void Player::leave(GameData* play) {
    play->levelFail();
    GameController::sharedInstance()->setCurrentGameData(nullptr);
    DataManager::saveUserData();
}

// Rooms and events

int Player::furnish() {
    auto* story = data()->getStoryData();
    story->checkNextRoom(kStoryBuildingMain);
    story->setCurrentRoomData(story->getUnlockedRoomData(kStoryBuildingMain));
    story->save();
    RoomData* room = story->getCurrentRoomData();
    if (!room) return 0;

    room->updateAllUnlockSlotStatus();
    for (const auto& [id, slot] : room->getAllSlots()) {
        if (slot->getSlotStatus() != kSlotUnlocked || !room->buySlot(id)) continue;
        room->chooseSkin(id, 1, true);
        return slot->getPrice();
    }
    return 0;
}

void Player::openRoomBox() {
    RoomData* room = data()->getStoryData()->getCurrentRoomData();
    if (room && room->currentBonusSlotCanClaim()) room->claimCurrentBonus();
}

bool Player::claimDailyBonus() {
    auto* bonus = data()->getDailyBonusData();
    bonus->checkShouldResetDailyBonus();
    if (!bonus->checkDailyBonusAvailable()) return false;
    bonus->claimReward();
    return true;
}

bool Player::spinWheel() {
    auto* wheel = data()->getRouletteData();
    wheel->checkResetFinishCount();
    if (!wheel->canWatchVideoNow() || !AdManager::showAdVideo(true)) return false;
    Fingers::wait(2.5);
    DisplayedRewardCounts bigBonus;
    wheel->claimSpin(RouletteData::randomBonus(), bigBonus);
    return true;
}

void Player::race() {
    auto* race = data()->getRaceChallenge();
    race->checkClose();
    race->checkOpen();
    if (race->hasRewardToClaim()) race->getRaceRound()->rewardClaimed();
    race->joinNextRace();
    race->save(true);
}

void Player::buy(IAPProductID id) {
    IAPProduct* product = IAPManager::sharedInstance()->getProduct(id);
    IAPManager::sharedInstance()->purchaseProduct(product, TAEventPay::create(product, kTAPayUnknown));
    Fingers::wait(1.5);
}
