#include "events/treasure/TreasureChallenge.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/archive/LMCoder.h"
#include "framework/date/DateUtil.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "level/model/config/LevelData.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

static constexpr double kLongestStay = kTreasureChallengeStayMaxDays * 86400.0;

TreasureChallenge::TreasureChallenge() : cupLevel(kCupLevelFirst), cupLevelShown(kCupLevelFirst) {}
TreasureChallenge::~TreasureChallenge() = default;

// Saving

void TreasureChallenge::encodeWithCoder(LMCoder* coder) {
    checkUpdateEndDate();                                   // first, so that its changes are saved, too
    if (joinNum > 0) coder->encodeIntForKey(joinNum, kCoderKeyJoinNum);
    if (open) coder->encodeBoolForKey(open, kCoderKeyIsOpen);
    if (endDate != 0) coder->encodeDoubleForKey(endDate, kCoderKeyEndDate);
    if (!joinVersion.empty()) coder->encodeStringForKey(joinVersion, kCoderKeyJoinVersion);
    if (round != 1) coder->encodeIntForKey(round, kCoderKeyCurrentRound);
    if (level) {
        coder->encodeIntForKey(level->getLevelID(), kCoderKeyLevelCache);
        if (level->getExtraMoves() != 0) coder->encodeIntForKey(level->getExtraMoves(), kCoderKeyLevelExtraMoves);
    }
    if (open && !isExpired() && !levelPool.empty()) {
        auto* pool = LMArray::create();
        for (int number : levelPool) pool->add(LMNumber::create(number));
        coder->encodeArrayForKey(pool, kCoderKeyLevelPool);
    }
    if (keys > 0) coder->encodeIntForKey(keys, kCoderKeyKeyNum);
    if (boxNumber != 1) coder->encodeIntForKey(boxNumber, kCoderKeyBoxNum);
    coder->encodeObjectForKey(box, kCoderKeyBoxData);
    if (medals > 0) coder->encodeIntForKey(medals, kCoderKeyMedalNum);
    if (claimedCupReward) coder->encodeBoolForKey(claimedCupReward, kCoderKeyIsClaimedCupReward);
    if (cupLevel != kCupLevelFirst) coder->encodeIntForKey(cupLevel, kCoderKeyCupLevel);
}

void TreasureChallenge::initWithCoder(LMCoder* coder) {
    joinNum = coder->decodeIntForKey(kCoderKeyJoinNum);
    open = coder->decodeBoolForKey(kCoderKeyIsOpen);
    endDate = coder->decodeDoubleForKey(kCoderKeyEndDate);
    const auto* version = coder->decodeStringForKey(kCoderKeyJoinVersion);
    joinVersion = version ? version->getString() : "";
    round = coder->decodeIntForKey(kCoderKeyCurrentRound, 1);

    const int levelID = coder->decodeIntForKey(kCoderKeyLevelCache);
    level = levelID != 0 ? LevelData::create(levelID, kLevelSceneTreasure) : nullptr;
    if (level) level->setExtraMoves(coder->decodeIntForKey(kCoderKeyLevelExtraMoves));
    levelPool.clear();
    if (const auto* pool = coder->decodeArrayForKey(kCoderKeyLevelPool)) {
        for (Ref* element : *pool) {
            if (const auto* number = dynamic_cast<LMNumber*>(element)) levelPool.push_back(number->intValue());
        }
    }

    keys = keysShown = coder->decodeIntForKey(kCoderKeyKeyNum);
    boxNumber = std::max(coder->decodeIntForKey(kCoderKeyBoxNum, 1), 1);
    box = nullptr;
    if (auto* saved = coder->decodeObjectForKey(kCoderKeyBoxData)) {
        box = RefPtr<TCBoxData>::adopt(new TCBoxData(nullptr));
        box->initWithCoder(saved);
    }

    medals = medalsShown = medalsShownByHat = coder->decodeIntForKey(kCoderKeyMedalNum);
    claimedCupReward = coder->decodeBoolForKey(kCoderKeyIsClaimedCupReward);
    const int savedLevel = coder->decodeIntForKey(kCoderKeyCupLevel, kCupLevelFirst);
    cupLevel = cupLevelShown = CupChallengeLevel(std::clamp<int>(savedLevel, kCupLevelFirst, kCupLevelLast));
}

bool TreasureChallenge::isCoderNeed() { return LMCoding::isCoderNeed() || (box && box->isCoderNeed()); }

void TreasureChallenge::coderCompleted() {
    LMCoding::coderCompleted();
    if (box) box->coderCompleted();
}

void TreasureChallenge::save(bool) {
    SaveFile::saveChanges(this, FileConfig::getTreasureChallengeFilePath(),
                          FileConfig::getTreasureChallengeFilePathBackup());
}

// Opening and closing

bool TreasureChallenge::isJoinedInThisVersion() const {
    const auto* running = DataManager::sharedAppInfo()->currentAppVersion();
    return !joinVersion.empty() && FirebaseConfig::isSameFeatureVersion(LMVersion(joinVersion), *running);
}

bool TreasureChallenge::isChanceToJoin() {
    return open || (!isJoinedInThisVersion() && Clock::now() <= getEndConfigDate());
}

void TreasureChallenge::checkOpen() {
    if (open || !DataManager::currentUser()->ifAllLevelPassed() || !isChanceToJoin()) return;
    start(std::min(getEndConfigDate(), Clock::now() + kLongestStay));
}

void TreasureChallenge::start(double end) {
    open = true;
    endDate = end;
    ++joinNum;
    joinVersion = DataManager::sharedAppInfo()->currentAppVersionStr();
    round = 1;
    level = nullptr;
    levelPool.clear();
    keys = keysShown = 0;
    boxNumber = 1;
    box = createBox();
    medals = medalsShown = medalsShownByHat = 0;
    claimedCupReward = false;
    cupLevel = cupLevelShown = kCupLevelFirst;
    dataChanged();
}

void TreasureChallenge::checkClose() {
    if (!isExpired()) return;
    open = false;
    levelPool.clear();
    dataChanged();
}

bool TreasureChallenge::isExpired() {
    checkUpdateEndDate();
    return open && Clock::now() > endDate;
}

bool TreasureChallenge::isOpenAndActive() { return open && (!claimedCupReward || !isExpired() || isBoxFinished()); }

void TreasureChallenge::didClaimCup() { changeField(this, claimedCupReward, true); }

double TreasureChallenge::getEndDate() {
    checkUpdateEndDate();
    return open ? endDate : getEndConfigDate();
}

double TreasureChallenge::getLeftTime() { return open ? std::max(getEndDate() - Clock::now(), 0.0) : 0; }

double TreasureChallenge::getEndConfigDate() {
    if (FirebaseConfig::isTCNeedUpdateForCurrentVersion()) {
        FirebaseConfig::getTCEndDate(false, DataManager::sharedAppInfo()->currentAppVersion(), configuredEndDate);
    }
    if (configuredEndDate == 0 && !DateUtil::parseUTCDate(kTreasureChallengeEndUtcDate, configuredEndDate)) {
        configuredEndDate = Clock::now();
    }
    return configuredEndDate;
}

void TreasureChallenge::checkUpdateEndDate() {
    if (!open || !FirebaseConfig::isTCNeedUpdateForJoinedVersion() || !isJoinedInThisVersion()) return;
    LMVersion joined(joinVersion);
    double date = 0;
    if (!FirebaseConfig::getTCEndDate(true, &joined, date) || LMNumber::isDoubleEqual(date, endDate)) return;
    endDate = std::min(date, Clock::now() + kLongestStay);
    dataChanged();
}
