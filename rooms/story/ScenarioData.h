#pragma once

#include "framework/archive/LMCoding.h"

enum ScenarioID : int;

// How far the story has been told. Scenes are numbered in their order, so it is enough to save the highest one.
class ScenarioData : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKey_ScenarioPlayed = "a";

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isDefaultValue() const { return highestPlayed == 0; }

    void setScenarioPlayed(ScenarioID id);          // never goes back
    bool getScenarioPlayed(ScenarioID id) const { return id <= highestPlayed; }

private:
    int highestPlayed = 0;
};
