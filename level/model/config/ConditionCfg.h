#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

using ConditionType = int;

// A kind of condition with a number. The format of levels has it, no level uses it.
class ConditionCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyConditionType = "a";
    static constexpr const char* kCfgKeyConditionNum = "b";

    static ConditionCfg* create(lumaro2d::LMDictionary* dictionary);
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic() const;

    virtual ConditionType getConditionType() const { return type; }
    virtual void setConditionType(ConditionType value) { type = value; }
    virtual int getConditionNum() const { return number; }
    virtual void setConditionNum(int value) { number = value; }

private:
    ConditionType type = 0;
    int number = 0;
};
