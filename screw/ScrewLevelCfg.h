#pragma once

#include "engine/base/Map.h"
#include "screw/SecondaryLevelCfg.h"

class ScrewBoardCfg;

// One level of the screw mode: its boards, numbered from 1, and the seconds to clear them in.
class ScrewLevelCfg : public SecondaryLevelCfg {
public:
    static constexpr const char* kCfgKeyScrewBoards = "1";
    static constexpr const char* kCfgKeyScrewTime = "2";

    static ScrewLevelCfg* create(int level, lumaro2d::LMDictionary* dictionary);
    ScrewLevelCfg();
    ScrewLevelCfg(int level, lumaro2d::LMDictionary* dictionary);
    ~ScrewLevelCfg() override;
    void initWithDic(int level, lumaro2d::LMDictionary* dictionary) override;
    void initWithDefault() override;
    lumaro2d::LMDictionary* createCfgDic() const override;

    virtual int getlimitTime() const { return limitTime; }
    virtual void setlimitTime(int value) { limitTime = value; }

    const engine::Map<int, ScrewBoardCfg*>& getAllBoardCfgs() const { return boards; }
    void addBoardCfg();                         // adds an empty board at the end
    void delBoardCfg(int index);                // later boards move up by one; the only board of a level stays

private:
    engine::Map<int, ScrewBoardCfg*> boards;
    int limitTime = 300;
};
