#pragma once

#include "framework/archive/LMCoding.h"
#include "services/save/UnlimitedPeriod.h"

namespace lumaro2d {
class LMDictionary;
}

// What the player owns of one booster, of either game mode: a number of uses, and a time of unlimited use.
class BoosterData : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    // `UserData` saves its boosters in this form.
    lumaro2d::LMDictionary* encodeWithDictionary();
    void initWithDictionary(lumaro2d::LMDictionary* dictionary);
    bool isEmpty();                             // nothing to save

    int getNumber() const { return number; }
    void addNumber(int n);
    void unlock();                              // a new booster comes with three uses
    bool use();                                 // false when none is left; doesn't look at the unlimited period

    bool isInUnlimited();                       // also forgets a period that has ended
    void rewardUnlimited(double seconds);
    double getDisplayUnlimitedSeconds();

protected:
    explicit BoosterData(int id) : id(id) {}
    int getID() const { return id; }

    // Drops the cached configuration, since a save file may have changed the id.
    virtual void dropConfiguration() = 0;

private:
    void read(lumaro2d::LMDictionary* dictionary, int missingID);

    int id;
    int number = 0;
    UnlimitedPeriod unlimited;
};
