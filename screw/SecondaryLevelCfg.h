#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}
enum LevelDifficulty : int;
enum SecondaryGameType : int;

// The base of the levels of all game modes other than match-3. So far there is only the screw mode.
class SecondaryLevelCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyGameType = "a";
    static constexpr const char* kCfgKeyLevelDifficulty = "b";

    static SecondaryLevelCfg* create(int level, lumaro2d::LMDictionary* dictionary);
    SecondaryLevelCfg();
    SecondaryLevelCfg(int level, lumaro2d::LMDictionary* dictionary);
    virtual void initWithDic(int level, lumaro2d::LMDictionary* dictionary);
    virtual void initWithDefault();
    virtual lumaro2d::LMDictionary* createCfgDic() const;       // doesn't contain the level's number

    virtual int getLevelID() const { return levelID; }
    virtual void setLevelID(int value) { levelID = value; }
    virtual SecondaryGameType getGameType() const { return gameType; }
    virtual void setGameType(SecondaryGameType value) { gameType = value; }
    virtual LevelDifficulty getLevelDifficulty() const { return difficulty; }
    virtual void setLevelDifficulty(LevelDifficulty value) { difficulty = value; }

private:
    int levelID = 1;
    SecondaryGameType gameType;
    LevelDifficulty difficulty;
};
