#include "events/treasure/TreasureChallengeCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMEachDictionary.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardLists.h"

using namespace engine;
using namespace lumaro2d;

TCBoxCfg::TCBoxCfg(LMDictionary* dictionary)
    : id(LMDictionary::tryToGetIntValue(dictionary, "ID")), keys(LMDictionary::tryToGetIntValue(dictionary, "Key")),
      medals(LMDictionary::tryToGetIntValue(dictionary, "Medal")),
      rewards(readConfiguredRewards(LMDictionary::tryToGetArrayValue(dictionary, "Rewards"))) {}

TCBoxCfg::~TCBoxCfg() = default;

TCCupCfg::TCCupCfg(LMDictionary* dictionary)
    : level(CupChallengeLevel(LMDictionary::tryToGetIntValue(dictionary, "Level"))),
      medals(LMDictionary::tryToGetIntValue(dictionary, "Medal")),
      jewels(LMDictionary::tryToGetIntValue(dictionary, "Jewels")) {}

CupChallengeLevel TCCupCfg::getNextLevel(CupChallengeLevel level) {
    return level >= kCupLevelFirst && level < kCupLevelLast ? CupChallengeLevel(level + 1) : level;
}

TreasureChallengeCfg::TreasureChallengeCfg(LMArray* boxArray, LMArray* cupArray) {
    eachDictionary(boxArray, [this](LMDictionary* entry) {
        boxes.add(RefPtr<TCBoxCfg>::adopt(new TCBoxCfg(entry)));
    });
    eachDictionary(cupArray, [this](LMDictionary* entry) {
        const auto cup = RefPtr<TCCupCfg>::adopt(new TCCupCfg(entry));
        cups.set(cup->getLevel(), cup);
    });
}

TreasureChallengeCfg::~TreasureChallengeCfg() = default;

TCBoxCfg* TreasureChallengeCfg::getBoxCfg(int boxID) const {
    for (TCBoxCfg* box : boxes) {
        if (box->getBoxID() == boxID) return box;
    }
    return nullptr;
}

// Beyond its end the chain goes on with its last two boxes in turn.
TCBoxCfg* TreasureChallengeCfg::getBoxCfgForCount(int count) const {
    if (count <= boxes.size()) return boxes.at(count - 1);
    const bool isOneBeforeLast = count % 2 == 0 && boxes.size() > 1;
    return boxes.at(boxes.size() - (isOneBeforeLast ? 2 : 1));
}
