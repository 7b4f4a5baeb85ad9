#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// A wall in a level: "r1b320" stands below its cell and takes three hits, "r0b920" is a permanent one at the right.
class BoardCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual bool getIsBot() const { return isBot; }             // stands below its cell, else on its right
    virtual void setIsBot(bool value) { isBot = value; }
    virtual int getBoardLevel() const { return level; }
    virtual void setBoardLevel(int value) { level = value; }

private:
    bool isBot = false;
    int level = 0;
};

// A wall on one edge of a cell. No piece falls or is swapped across it; hits break it unless it is permanent.
class BoardData : public ClearableElementData {
public:
    static constexpr int kPermanentLevel = 9;

    static BoardData* create(BoardCfg* cfg) { return createWithCfg<BoardData>(cfg); }
    BoardData() : ElementData(kElementBoard) {}
    void initWithCfg(BoardCfg* cfg);

    std::string getFrameName() const override { return getFrameName(level, isBot); }
    static std::string getFrameName(int level, bool isBot);
    TargetCollectType getGoal() const override { return kTargetBoard; }
    bool countsNow() const override { return level == 1; }

    virtual int getIsBot() const { return isBot; }              // 0 or 1
    virtual void setIsBot(int value) { isBot = value; }
    virtual int getBoardLevel() const { return level; }
    virtual void setBoardLevel(int value) { level = value; }

private:
    int isBot = 0;
    int level = 0;
};
