#pragma once

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "framework/archive/LMCoding.h"

class Reward;
class TCBoxCfg;

// The treasure box that the player is collecting keys for. Its rewards are drawn once and stay until it is opened.
class TCBoxData : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyBoxID = "1";
    static constexpr const char* kCoderKeyRewards = "2";

    explicit TCBoxData(int boxID);
    explicit TCBoxData(TCBoxCfg* cfg);              // box 1 without a `cfg`
    ~TCBoxData() override;
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    virtual int getBoxID() const { return id; }
    int getSkinID() const;                          // the number of its picture, 1 to 4
    TCBoxCfg* getBoxCfg();                          // null when the configuration has no such box
    int getKeyNum();
    int getRewardMedal();

    const engine::Vector<Reward*>& getRewards();    // without its medals
    void initRewards();                             // draws them anew
    bool isDefaultValue() const { return rewards.empty(); }

private:
    int id;
    engine::Vector<Reward*> rewards;
    engine::RefPtr<TCBoxCfg> cfg;
};
