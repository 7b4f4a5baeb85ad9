#include "store/piggybank/PiggyBankConfig.h"

#include <algorithm>

#include "engine/base/RefPtr.h"
#include "framework/values/LMEachDictionary.h"

using namespace engine;
using namespace lumaro2d;

PiggyBankItemConfig::PiggyBankItemConfig(LMDictionary* dictionary)
    : id(LMDictionary::tryToGetIntValue(dictionary, "ID")),
      productID(IAPProductID(LMDictionary::tryToGetIntValue(dictionary, "ProductID"))),
      rate(LMDictionary::tryToGetIntValue(dictionary, "Rate")),
      minJewels(LMDictionary::tryToGetIntValue(dictionary, "MinNum")),
      maxJewels(LMDictionary::tryToGetIntValue(dictionary, "MaxNum")) {}

PiggyBankConfig::PiggyBankConfig(LMArray* array) {
    eachDictionary(array, [this](LMDictionary* dictionary) {
        const auto item = RefPtr<PiggyBankItemConfig>::adopt(new PiggyBankItemConfig(dictionary));
        maxStageID = items.empty() ? item->getID() : std::max(maxStageID, item->getID());
        items.add(item);
    });
}

template <class Matches>
static PiggyBankItemConfig* findItem(const Vector<PiggyBankItemConfig*>& items, Matches matches) {
    const auto found = std::find_if(items.begin(), items.end(), matches);
    return found == items.end() ? nullptr : *found;
}

PiggyBankItemConfig* PiggyBankConfig::getPiggyBankItemCfg(int stage) const {
    return findItem(items, [=](const auto* item) { return item->getID() == stage; });
}

PiggyBankItemConfig* PiggyBankConfig::getPiggyBankItemCfgWithProductID(IAPProductID productID) const {
    return findItem(items, [=](const auto* item) { return item->getProductID() == productID; });
}
