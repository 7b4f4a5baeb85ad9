#include "services/save/BoosterData.h"

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"

using namespace engine;
using namespace lumaro2d;

void BoosterData::encodeWithCoder(LMCoder* coder) { coder->getEncodeDic()->set(encodeWithDictionary()); }
void BoosterData::initWithCoder(LMCoder* coder) { read(coder->getEncodeDic(), 1); }
void BoosterData::initWithDictionary(LMDictionary* dictionary) { read(dictionary, 0); }

LMDictionary* BoosterData::encodeWithDictionary() {
    auto* dictionary = LMDictionary::create();
    dictionary->set(LMNumber::create(id), "a");
    if (number != 0) dictionary->set(LMNumber::create(number), "b");
    if (unlimited.begin != 0) dictionary->set(LMNumber::create(unlimited.begin), "c");
    if (unlimited.end != 0) dictionary->set(LMNumber::create(unlimited.end), "d");
    return dictionary;
}

void BoosterData::read(LMDictionary* dictionary, int missingID) {
    id = LMDictionary::tryToGetIntValue(dictionary, "a", missingID);
    number = LMDictionary::tryToGetIntValue(dictionary, "b");
    unlimited.begin = LMDictionary::tryToGetDoubleValue(dictionary, "c");
    unlimited.end = LMDictionary::tryToGetDoubleValue(dictionary, "d");
    dropConfiguration();
}

bool BoosterData::isEmpty() {
    // A period that begins in the future is worth saving too: the clock may have been set back since it was won.
    return number <= 0 && unlimited.end < Clock::now();
}

void BoosterData::addNumber(int n) {
    number += n;
    dataChanged();
}

void BoosterData::unlock() { addNumber(3); }

bool BoosterData::use() {
    if (number <= 0) return false;
    addNumber(-1);
    return true;
}

bool BoosterData::isInUnlimited() {
    const double now = Clock::now();
    if (unlimited.isOver(now)) {
        unlimited.clear();
        dataChanged();
    }
    return unlimited.isRunning(now);
}

void BoosterData::rewardUnlimited(double seconds) {
    unlimited.extend(Clock::now(), seconds);
    dataChanged();
}

double BoosterData::getDisplayUnlimitedSeconds() { return isInUnlimited() ? unlimited.end - Clock::now() : 0; }
