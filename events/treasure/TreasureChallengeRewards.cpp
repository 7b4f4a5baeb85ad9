// The keys that open the boxes of the treasure challenge, and the medals that raise the level of the magic hat.

#include <algorithm>
#include <limits>

#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "services/config/DataConfig.h"
#include "services/save/ChangeField.h"

using namespace engine;

static TreasureChallengeCfg* getCfg() { return DataConfig::shareInstance()->getTreasureChallengeCfg(); }

// Keys and boxes

RefPtr<TCBoxData> TreasureChallenge::createBox() const {
    const auto* cfg = getCfg();
    return cfg ? RefPtr<TCBoxData>::adopt(new TCBoxData(cfg->getBoxCfgForCount(boxNumber))) : nullptr;
}

TCBoxData* TreasureChallenge::getBoxData() {
    // A new version of the app may have a chain without this box.
    if (!box || !box->getBoxCfg()) {
        const auto replacement = createBox();
        if (replacement && replacement->getBoxCfg()) box = replacement;
    }
    return box;
}

void TreasureChallenge::rewardKey(int count) { changeField(this, keys, keys + count); }
void TreasureChallenge::synBoxPercent() { changeField(this, keysShown, keys); }

float TreasureChallenge::getPercentOfKeys(int count) {
    const int needed = getBoxData() ? box->getKeyNum() : 0;
    return needed > 0 ? count * 100.0f / needed : 0;
}

float TreasureChallenge::getBoxPercent() { return getPercentOfKeys(keys); }
float TreasureChallenge::getBoxDisplayPercent() { return getPercentOfKeys(keysShown); }

// A box without configuration needs no key. It never counts as finished, or the screen would open one such box after
// another without end.
bool TreasureChallenge::isBoxFinished() { return getBoxData() && box->getBoxCfg() && keys >= box->getKeyNum(); }

void TreasureChallenge::enterNextBox() {
    // From the largest `int` the number steps back by one, so that the last two boxes of the chain still take turns.
    boxNumber += boxNumber < std::numeric_limits<int>::max() ? 1 : -1;
    if (box) keys -= std::max(box->getKeyNum(), 0);
    keysShown = keys;
    box = createBox();
    dataChanged();
}

// Medals and cup levels

static TCCupCfg* getCup(CupChallengeLevel level) { return getCfg() ? getCfg()->getCupCfg(level) : nullptr; }

static TCCupCfg* getCupAfter(CupChallengeLevel level) {
    return level == kCupLevelLast ? nullptr : getCup(TCCupCfg::getNextLevel(level));
}

static float getPercentOfMedals(int count, const TCCupCfg* next) {
    return next && next->getMedal() > 0 ? count * 100.0f / next->getMedal() : 100;
}

void TreasureChallenge::rewardMedal(int count) { changeField(this, medals, medals + count); }
bool TreasureChallenge::isMaxCupLevel() const { return cupLevel == kCupLevelLast; }
bool TreasureChallenge::isMaxCupLevelDisplay() const { return cupLevelShown == kCupLevelLast; }
TCCupCfg* TreasureChallenge::getCurrentCupCfg() const { return getCup(cupLevel); }
TCCupCfg* TreasureChallenge::getCurrentCupCfgDisplay() const { return getCup(cupLevelShown); }
TCCupCfg* TreasureChallenge::getNextCupCfg() const { return getCupAfter(cupLevel); }
TCCupCfg* TreasureChallenge::getNextCupCfgDisplay() const { return getCupAfter(cupLevelShown); }

float TreasureChallenge::getCupPercent() const { return getPercentOfMedals(medals, getNextCupCfg()); }

float TreasureChallenge::getCupDisplayPercent() const {
    return getPercentOfMedals(medalsShown, getNextCupCfgDisplay());
}

float TreasureChallenge::getCupItemDisplayPercent() const {
    return getPercentOfMedals(medalsShownByHat, getNextCupCfgDisplay());
}

bool TreasureChallenge::isDisplaySyned() const {
    const auto* next = getNextCupCfg();
    return medals == medalsShown && cupLevel == cupLevelShown && !(next && medals >= next->getMedal());
}

void TreasureChallenge::synCupLevel() {
    for (const TCCupCfg* next; (next = getNextCupCfg()) && medals >= next->getMedal();) {
        medals -= next->getMedal();
        cupLevel = TCCupCfg::getNextLevel(cupLevel);
        dataChanged();
    }
    changeField(this, medalsShown, medals);
    sysCupItemDisplayNum();
    changeField(this, cupLevelShown, cupLevel);
}

void TreasureChallenge::sysCupItemDisplayNum() { medalsShownByHat = medals; }
