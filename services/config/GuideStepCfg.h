#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "services/config/GameTypes.h"

namespace lumaro2d {
class LMArray;
class LMDictionary;
}
class TilePos;

// One step of a tutorial: what the player must do, which text says so, and which cells of the board are lit.
class GuideStepCfg : public engine::Ref {
public:
    ~GuideStepCfg() override;
    static GuideStepCfg* create(lumaro2d::LMDictionary* dictionary);

    // The type is a `GuideStepType`. The head position, 0 to 2, is how high the figure with the text is shown.
    virtual int getGuideStepType() { return type; }
    virtual int getHeadPos() { return headPos; }
    virtual BoostID getGuideBoostID() { return boostID; }       // 0: the step is about no booster
    std::string getTextKey() const { return textKey; }

    const std::vector<engine::Vector<TilePos*>>& getAllLightPosArray() const { return lightPos; }   // cells in groups
    const engine::Vector<TilePos*>& getSwapCandyPos() const { return swapPos; }
    bool isLightPos(int row, int column) const;

    // Reads cells that are written as "row,column".
    static engine::Vector<TilePos*> readCells(lumaro2d::LMArray* texts);

private:
    explicit GuideStepCfg(lumaro2d::LMDictionary* dictionary);

    int id = 0;
    int type = 0;
    std::string textKey;
    int headPos = 0;
    BoostID boostID = kBoostNone;
    std::vector<engine::Vector<TilePos*>> lightPos;
    engine::Vector<TilePos*> swapPos;
};
