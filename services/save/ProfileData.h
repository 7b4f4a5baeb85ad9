#pragma once

#include <set>
#include <string>

#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"

// The player's name, head picture and head frame, and the heads and frames that were won. The screens mark a won one
// with a hint until the player has chosen it. The name is in a file of its own, as plain text.
class ProfileData : public lumaro2d::LMCoding {
public:
    static constexpr HeadType kDefaultHeadType = 3;
    static constexpr HeadFrameType kDefaultHeadFrameType = 1;
    static constexpr const char* kDefaultUserName = "Player01";

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    virtual HeadType getHeadType() { return headType; }
    virtual HeadFrameType getHeadFrameType() { return headFrameType; }
    void setHeadType(HeadType type);
    void setHeadFrameType(HeadFrameType type);

    std::string getUserName();
    void setUserName(const std::string& name);      // also writes its file at once

    bool isHeadUnlocked(int id) const;
    bool isHeadFrameUnlocked(int id) const;         // false for the free frames, which nobody has to unlock
    void unlockHead(int id);
    void unlockHeadFrame(int id);

    void setHeadNeedHinted(int id, bool on);
    void setHeadFrameNeedHinted(int id, bool on);
    bool headNeedHinted(int id) const;
    bool headFrameNeedHinted(int id) const;
    bool needHeadHinted() const;
    bool needHeadFrameHinted() const;
    bool needHinted() const;

    void save();

private:
    void changeMember(std::set<int>& ids, int id, bool member);

    std::string userName;                           // empty until first read
    std::set<int> unlockedHeads;
    std::set<int> unlockedHeadFrames;
    std::set<int> hintedHeads;
    std::set<int> hintedHeadFrames;
    HeadType headType = kDefaultHeadType;
    HeadFrameType headFrameType = kDefaultHeadFrameType;
};
