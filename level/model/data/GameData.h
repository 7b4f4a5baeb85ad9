#pragma once

#include <map>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "level/model/elements/EffectType.h"
#include "level/model/elements/ElementTypes.h"
#include "services/config/GameTypes.h"

class Booster;
class GamePageData;
class LevelData;
class LiveEventData;
class TAEventLevel;
class TargetData;
class TargetItemData;

enum GameStatus : int {
    kGamePlaying = 1,
    kGameFailed = 2,
    kGameWon = 3,
    kGameReshuffling = 4,           // there was no possible move
    kGameMovingPage = 5,            // play moves to another page or checkpoint
    kGamePreparing = 6,             // before play begins
    kGameLastBonus = 7,             // the win is decided, the moves left become special pieces
};

// One play of a level, from the start dialog until the level is left: its boards, goals, moves and boosters, and flags
// by which one step of a turn tells a later one what to do. It also pays the reward for a win.
class GameData : public engine::Ref {
public:
    static constexpr int kNormalLevelRewardCoin = 200;
    static constexpr int kNormalLevelRewardJewel = 10;
    static constexpr int kHardLevelRewardCoin = 200;
    static constexpr int kHardLevelRewardJewel = 30;
    static constexpr int kHellLevelRewardCoin = 200;
    static constexpr int kHellLevelRewardJewel = 50;

    static GameData* create(LevelData* level, TAEventLevel* event);
    GameData();
    ~GameData() override;
    void initWithLevelData(LevelData* level, TAEventLevel* event);

    LevelData* getLevelData() const { return levelData; }
    const engine::Map<int, GamePageData*>& getAllGamePages() const { return pages; }
    GamePageData* getGamePageData(int page) const { return pages.at(page); }        // null for none
    GamePageData* getCurrentGamePageData() const { return pages.at(currentPage); }
    TargetData* getTargetData() const { return targetData; }
    LiveEventData* getLiveEventData();                          // never null

    TargetItemData* getCurrentTargetItem(TargetCollectType type) const;             // null when finished or no goal
    std::map<TargetCollectType, int> getAllUnfinishedTargetItemMap() const;         // what is still to be collected
    bool allTargetFinished() const;

    // Whether enough was collected to leave the checkpoint. `ignoreDollsAndCars` skips the goals for dolls and cars,
    // which may still be on their way out of the area.
    bool isTimeToGoToNext(bool ignoreDollsAndCars) const;

    void levelWin();                                            // pays, unlocks and saves
    void levelFail() { status = kGameFailed; }

    void selectBooster(Booster* booster);
    Booster* getSelecterBooster(BoostID id) const;              // null when it wasn't chosen
    const engine::Vector<Booster*>& getSelecterBoosters() const { return boosters; }

    virtual float getCurrentGamePageMaxSpeed() const { return pageMaxSpeed; }       // the scroll between pages
    virtual void setCurrentGamePageMaxSpeed(float value) { pageMaxSpeed = value; }
    virtual float getCurrentGamePageAcc() const { return pageAcc; }
    virtual void setCurrentGamePageAcc(float value) { pageAcc = value; }
    virtual int getLevelID() const { return levelID; }
    virtual void setLevelID(int value) { levelID = value; }
    virtual int getCombo() const { return combo; }              // length of the running chain of clears
    virtual void setCombo(int value) { combo = value; }
    virtual int getCoin() const { return coin; }                // won in this play
    virtual void setCoin(int value) { coin = value; }
    virtual int getJewel() const { return jewel; }
    virtual void setJewel(int value) { jewel = value; }
    virtual int getPlayOnCount() const { return playOnCount; }  // how often more moves were bought
    virtual void setPlayOnCount(int value) { playOnCount = value; }
    virtual bool getVideoPlayedOn() const { return videoPlayedOn; }
    virtual void setVideoPlayedOn(bool value) { videoPlayedOn = value; }
    virtual int getCurrentPage() const { return currentPage; }
    virtual void setCurrentPage(int value) { currentPage = value; }
    virtual GameStatus getGameStatus() const { return status; }
    virtual void setGameStatus(GameStatus value) { status = value; }
    virtual int getMoves() const { return moves; }              // moves left
    virtual void setMoves(int value) { moves = value; }
    virtual bool getIsUnlimitedLife() const { return isUnlimitedLife; }     // the level took no life
    virtual void setIsUnlimitedLife(bool value) { isUnlimitedLife = value; }
    virtual bool getIsMoved() const { return isMoved; }         // the first move was made
    virtual void setIsMoved(bool value) { isMoved = value; }
    virtual bool getDoubleMissile() const { return doubleMissile; }
    virtual void setDoubleMissile(bool value) { doubleMissile = value; }

    // What is to happen once the board has settled, that is, when nothing moves, falls or waits any more.
    virtual bool getButterWillSpread() const { return butterWillSpread; }
    virtual void setButterWillSpread(bool value) { butterWillSpread = value; }
    virtual bool getWillConvey() const { return willConvey; }
    virtual void setWillConvey(bool value) { willConvey = value; }
    virtual bool getWillWin() const { return willWin; }
    virtual void setWillWin(bool value) { willWin = value; }
    virtual bool getWillFail() const { return willFail; }
    virtual void setWillFail(bool value) { willFail = value; }
    virtual bool getWillMoveTile() const { return willMoveTile; }           // play goes to the next checkpoint or page
    virtual void setWillMoveTile(bool value) { willMoveTile = value; }

    virtual bool getIsLastBonusSkipped() const { return isLastBonusSkipped; }
    virtual void setIsLastBonusSkipped(bool value) { isLastBonusSkipped = value; }
    virtual EffectType getEffectFromPreVideo() const { return effectFromPreVideo; }     // special piece from a video
    virtual void setEffectFromPreVideo(EffectType value) { effectFromPreVideo = value; }
    virtual TAEventLevel* getEvent() const { return event; }    // null for none

private:
    void numberCheckpoints(int startPage);
    void payLevel();
    void addLevelReward();

    engine::Vector<Booster*> boosters;
    engine::Map<int, GamePageData*> pages;
    engine::RefPtr<LevelData> levelData;
    engine::RefPtr<TargetData> targetData;
    engine::RefPtr<LiveEventData> liveEventData;
    float pageMaxSpeed;
    float pageAcc;
    int levelID = 1;
    int combo = 0;
    int coin = 0;
    int jewel = 0;
    int playOnCount = 0;
    bool videoPlayedOn = false;
    int currentPage = 1;
    GameStatus status = kGamePlaying;
    int moves = 0;
    bool isUnlimitedLife = false;
    bool isMoved = false;
    bool doubleMissile = false;
    bool butterWillSpread = false;
    bool willConvey = false;
    bool willWin = false;
    bool willFail = false;
    bool willMoveTile = false;
    bool isLastBonusSkipped = false;
    EffectType effectFromPreVideo = kEffectNone;
    engine::RefPtr<TAEventLevel> event;
};
