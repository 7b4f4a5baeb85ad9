#pragma once

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

class RaceCfg;
class RaceRound;
class RaceRoundCfg;
enum RaceChallengeType : int;

// The player's race event: when it opens and closes, which of its two variants it is, and the round that is raced. It
// runs for some days by the device's clock; all its dates are seconds since 1970 on that clock. A lost round is raced
// again, a won round is followed by the next. The event ends early when the last round is won and its prize claimed.
class RaceChallenge : public lumaro2d::LMCoding {
public:
    static constexpr int kUnlockLevel = 80;

    // The default length of an event and the default pause ("cool time") between two events, in seconds. Remote
    // configuration can change both.
    static constexpr int kEventDuration = 259200;
    static constexpr int kCoolTime = 86400;

    static constexpr const char* kCoderKeyJoinNum = "0";
    static constexpr const char* kCoderKeyOpenType = "1";
    static constexpr const char* kCoderKeyBeginDate = "2";
    static constexpr const char* kCoderKeyEndDate = "3";
    static constexpr const char* kCoderKeyWinNum = "4";
    static constexpr const char* kCoderKeyLoseNum = "5";
    static constexpr const char* kCoderKeyRaceRound = "6";
    static constexpr const char* kCoderKeyDisplayNumToClose = "7";

    RaceChallenge();
    ~RaceChallenge() override;
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isCoderNeed() override;
    void coderCompleted() override;
    void save(bool);                                        // the argument has no effect

    void checkOpen();
    void checkClose();                                      // closes a finished event once its prize is claimed
    int getDisplayNumToClose() const { return displayNumToClose; }      // refreshes of the finished event's button
    void addDisplayNumToClose();

    void joinNextRace();                                    // does nothing while `isInRaceRound`
    RaceRoundCfg* getNextRaceRoundCfg();                    // the round that `joinNextRace` starts; null for none
    RaceCfg* getRaceCfg();                                  // null when no event is open, or without configuration
    bool isLastRaceRound(RaceRound* round);
    RaceRound* getRaceRound() const { return round; }       // null before the first round
    RaceChallengeType getRaceChallengeType() const { return openType; }

    static bool isConfigEnable();
    static bool isLevelReadyToOpen();
    bool isInCoolTime() const;
    bool isOpen() const;
    bool isExpired() const;                                 // also when the clock was set back to before the start
    bool isOpenAndActive();
    bool isInRaceRound() const;                             // a round runs, or its prize is unclaimed
    bool hasRewardToClaim() const;
    bool isAllRaceComplete();                               // also true when no event is open
    bool isFinished();
    double getEndDate() const;                              // 0 when closed, or when the clock was set back
    double getLeftTime() const;                             // seconds
    static double getDurationSeconds();
    static double getCoolTimeSeconds();

private:
    bool isBeforeBegin() const;
    bool isComplete();                                      // the last round is won and its prize claimed

    int joinNum = 0;
    RaceChallengeType openType;
    double beginDate = 0;
    double endDate = 0;                                     // the cool time begins here
    engine::RefPtr<RaceCfg> cfg;
    int winNum = 0;
    int loseNum = 0;
    int displayNumToClose = 0;
    engine::RefPtr<RaceRound> round;
};
