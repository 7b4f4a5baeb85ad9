#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

using ConditionType = int;

// A type of condition with a number. No level has such a record, and nothing reads one.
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
