#pragma once

#include "engine/base/Ref.h"
#include "services/analytics/TATypes.h"

// One play of one level, filled while the player plays and sent when the level ends.
class TAEventLevel : public engine::Ref {
public:
    TAEventLevel(TALevelType levelType, int levelID) : levelType(levelType), levelID(levelID) {}
    static TAEventLevel* create(TALevelType levelType, int levelID);

    virtual TALevelType getLevelType() { return levelType; }
    virtual int getLevelID() { return levelID; }
    virtual int getPlayOnNum() { return playOnNum; }
    virtual TALevelPlayOnFree getPlayOnFree() { return freePlayOn; }
    virtual int getPlayOnDisplay() { return playOnOffers; }
    virtual int getPlayOnFreeDisplay() { return freePlayOnOffers; }
    virtual int getUsedDiamonds() { return usedDiamonds; }
    virtual TALevelEndStatus getEndStatus() { return endStatus; }
    virtual void setEndStatus(TALevelEndStatus status) { endStatus = status; }
    virtual int getShuffle() { return shuffles; }
    virtual void setShuffle(int count) { shuffles = count; }
    virtual int getTCJoinNum() { return treasureJoinNum; }
    virtual void setTCJoinNum(int number) { treasureJoinNum = number; }
    virtual int getTCRound() { return treasureRound; }
    virtual void setTCRound(int round) { treasureRound = round; }

    void playOn() { ++playOnNum; }
    void playOnFree(TALevelPlayOnFree kind) { freePlayOn = kind; }
    void playOnDisplay(bool free);              // an offer to play on was shown; `free`: also for watching a video
    void addUsedDiamonds(int jewels) { usedDiamonds += jewels; }

private:
    TALevelType levelType;
    int levelID;
    int playOnNum = 0;
    TALevelPlayOnFree freePlayOn = kTAPlayOnFreeNone;
    int playOnOffers = 0;
    int freePlayOnOffers = 0;
    int usedDiamonds = 0;
    TALevelEndStatus endStatus = kTALevelNotEnded;
    int shuffles = 0;
    int treasureJoinNum = 0;                    // only for levels of the treasure challenge
    int treasureRound = 0;                      // only for levels of the treasure challenge
};
