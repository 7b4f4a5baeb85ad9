#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "screw/ScrewTypes.h"

class ScrewBoardData;
class ScrewLevelCfg;

// One play of a screw level: the current state of its boards, the time that is left, and what a win gives the player.
class ScrewGameData : public engine::Ref {
public:
    static ScrewGameData* create(ScrewLevelCfg* cfg);
    ScrewGameData();
    ~ScrewGameData() override;
    void initWithLevel(ScrewLevelCfg* cfg);

    engine::Map<int, ScrewBoardData*>& getAllScrewBoardDatas() { return boards; }
    ScrewLevelCfg* getScrewLevelCfg();                      // null when there is no such level

    // Opens the next level and saves. Also gives a battery point, unless the battery is unlimited.
    void screwLevelWin();
    void screwLevelFail() { status = kScrewGameFailed; }

    virtual int getLevelID() const { return levelID; }
    virtual void setLevelID(int value) { levelID = value; }
    virtual int getBoardIndex() const { return boardIndex; }                // the number of the board in play
    virtual void setBoardIndex(int value) { boardIndex = value; }
    virtual double getTimeLeft() const { return timeLeft; }                 // seconds
    virtual void setTimeLeft(double value) { timeLeft = value; }
    virtual double getTimeTotal() const { return timeTotal; }
    virtual void setTimeTotal(double value) { timeTotal = value; }
    virtual ScrewGameStatus getScrewGameStatus() const { return status; }
    virtual void setScrewGameStatus(ScrewGameStatus value) { status = value; }
    virtual int getPlayOnCount() const { return playOnCount; }              // how often more time was bought
    virtual void setPlayOnCount(int value) { playOnCount = value; }
    virtual bool getVideoPlayedOn() const { return videoPlayedOn; }         // whether a video has brought more time
    virtual void setVideoPlayedOn(bool value) { videoPlayedOn = value; }
    virtual bool getIsUnlimitedBattery() const { return isUnlimitedBattery; }       // the level took no battery points
    virtual void setIsUnlimitedBattery(bool value) { isUnlimitedBattery = value; }

private:
    engine::Map<int, ScrewBoardData*> boards;
    engine::RefPtr<ScrewLevelCfg> cfg;
    int levelID = 1;
    int boardIndex = 1;
    double timeLeft = 300;
    double timeTotal = 0;
    ScrewGameStatus status = kScrewGameStart;
    int playOnCount = 0;
    bool videoPlayedOn = false;
    bool isUnlimitedBattery = false;
};
