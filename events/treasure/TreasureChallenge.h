#pragma once

#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

class LevelData;
class TCBoxData;
class TCCupCfg;
enum CupChallengeLevel : int;

// The player's treasure challenge, an event for those who have passed all levels. Each won level gives a key and a
// medal. Keys open boxes, which have more medals in them. Medals raise the level of the magic hat, called "cup" here.
// The counts with "Display" in their names are what a screen showed last, so that the next animation starts from there.
// Dates are seconds since 1970 on the device's clock.
class TreasureChallenge : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyIsOpen = "1";
    static constexpr const char* kCoderKeyEndDate = "2";
    static constexpr const char* kCoderKeyJoinVersion = "3";
    static constexpr const char* kCoderKeyCurrentRound = "4";
    static constexpr const char* kCoderKeyLevelCache = "5";
    static constexpr const char* kCoderKeyLevelPool = "6";
    static constexpr const char* kCoderKeyKeyNum = "7";
    static constexpr const char* kCoderKeyBoxNum = "8";
    static constexpr const char* kCoderKeyBoxData = "9";
    static constexpr const char* kCoderKeyMedalNum = "a";
    static constexpr const char* kCoderKeyIsClaimedCupReward = "b";
    static constexpr const char* kCoderKeyCupLevel = "c";
    static constexpr const char* kCoderKeyJoinNum = "d";
    static constexpr const char* kCoderKeyLevelExtraMoves = "e";

    TreasureChallenge();
    ~TreasureChallenge() override;
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isCoderNeed() override;
    void coderCompleted() override;
    void save(bool);                                // the argument has no effect

    // Opening and closing. A player joins once in each feature version (major and minor) of the app.
    void checkOpen();
    void checkClose();                              // after the end date
    bool isChanceToJoin();
    bool isOpen() const { return open; }
    bool isOpenAndActive();                         // runs, or has something left to collect
    bool isExpired();
    bool isClaimedCupReward() const { return claimedCupReward; }
    void didClaimCup();
    double getEndDate();
    double getEndConfigDate();                      // the configured end of a challenge that opens now
    double getLeftTime();                           // seconds, never below 0
    void checkUpdateEndDate();                      // takes the end date from remote configuration

    // Rounds: one for each level that was won.
    int getRound() const { return round; }
    int getJoinNum() const { return joinNum; }
    LevelData* getLevel();                          // the level of this round; null when none can be drawn
    void roundCompleted();

    // Keys and boxes. Percentages are above 100 while the player holds more than is needed.
    void rewardKey(int count);
    int getKeyNum() const { return keys; }
    int getKeyNumDisplay() const { return keysShown; }
    void synBoxPercent();
    float getBoxPercent();
    float getBoxDisplayPercent();
    bool isBoxFinished();                           // can be opened
    TCBoxData* getBoxData();                        // null without configuration
    void enterNextBox();                            // keys that are left over count for it

    // Medals and cup levels.
    void rewardMedal(int count);
    int getMedalNum() const { return medals; }
    int getMedalNumDisplay() const { return medalsShown; }                          // as last shown by the rank dialog
    int getMedalCupItemNumDisplay() const { return medalsShownByHat; }
    CupChallengeLevel getCupLevel() const { return cupLevel; }
    CupChallengeLevel getCupLevelDisplay() const { return cupLevelShown; }
    bool isMaxCupLevel() const;
    bool isMaxCupLevelDisplay() const;
    TCCupCfg* getCurrentCupCfg() const;
    TCCupCfg* getCurrentCupCfgDisplay() const;
    TCCupCfg* getNextCupCfg() const;                // null at the last level
    TCCupCfg* getNextCupCfgDisplay() const;
    float getCupPercent() const;
    float getCupDisplayPercent() const;
    float getCupItemDisplayPercent() const;
    bool isDisplaySyned() const;
    void synCupLevel();                             // turns medals into levels
    void sysCupItemDisplayNum();

private:
    void start(double endDate);
    bool isJoinedInThisVersion() const;
    LevelData* pickLevel();
    engine::RefPtr<TCBoxData> createBox() const;    // the one at `boxNumber`; null without configuration
    float getPercentOfKeys(int count);

    int joinNum = 0;
    bool open = false;
    double endDate = 0;
    std::string joinVersion;
    double configuredEndDate = 0;                   // 0: not asked for yet
    int round = 1;
    engine::RefPtr<LevelData> level;
    std::vector<int> levelPool;                     // levels that weren't drawn yet
    int keys = 0;
    int keysShown = 0;
    int boxNumber = 1;                              // the number of the box in the chain, from 1
    engine::RefPtr<TCBoxData> box;
    int medals = 0;
    int medalsShown = 0;
    int medalsShownByHat = 0;
    bool claimedCupReward = false;
    CupChallengeLevel cupLevel;
    CupChallengeLevel cupLevelShown;
};
