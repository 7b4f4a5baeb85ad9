#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMDictionary;
}
class SkinCfg;
enum SkinGetType : int;

// Whether the player has obtained one style of one slot.
class SkinDataLM : public engine::Ref {
public:
    static constexpr const char* kCoderKeySkinID = "1";
    static constexpr const char* kCoderKeyConditionFinishedNum = "2";

    SkinDataLM(SkinCfg* cfg, int slotID, int roomID);
    ~SkinDataLM() override;
    virtual lumaro2d::LMDictionary* encodeWithDictionary();
    virtual void initWithDictionary(lumaro2d::LMDictionary* dictionary);

    int getID() const { return id; }
    int getSlotID() const { return slotID; }
    int getRoomID() const { return roomID; }
    SkinGetType getSkinGetType() const;
    bool isGet() const;                                     // free, or delivered often enough
    void setConditionFinisdedNum(int count) { conditionFinishedNum = count; }

    // True when there is something to save: the reverse of its name.
    bool isEmpty() const { return conditionFinishedNum > 0; }

private:
    engine::RefPtr<SkinCfg> cfg;
    int id;
    int slotID;
    int roomID;
    int conditionFinishedNum = 0;
};
