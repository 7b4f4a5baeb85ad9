#pragma once

#include "services/save/RefillData.h"

// The lives of the player: five at most from the timer, one back every thirty minutes, none used while an
// unlimited period runs. The life of a level that was left before the first move comes back.
class LivesData : public RefillData {
public:
    LivesData();

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isDefaultValue() override;

    void updateLivesReal() { updateReal(); }
    void updateLivesTemp() { updateTemp(); }
    void updateLives() { updateBoth(); }
    int getLivesReal() const { return real.count; }
    double getDisplayNextLivesTime() const { return getDisplayNextTime(); }

    bool use();                                 // takes a life when a level starts; false when none is left

    bool canLivesReturn() const { return lifeToReturn; }
    void finishLivesReturn();                   // the first move was made: the life is spent
    void checkLivesReturn();                    // back on a main screen: gives back a life that no move has spent

private:
    void updateAfterTempReward() override { updateTemp(); }

    bool lifeToReturn = false;
    bool returnOverMax = false;                 // the life was taken from more than the maximum
};
