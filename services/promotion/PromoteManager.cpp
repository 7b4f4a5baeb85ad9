#include "services/promotion/PromoteManager.h"

#include "framework/BuildSettings.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMEachDictionary.h"

using namespace engine;
using namespace lumaro2d;

PromoteManager* PromoteManager::sharedInstance() {
    static const auto manager = RefPtr<PromoteManager>::adopt(new PromoteManager);
    return manager;
}

PromoteManager::PromoteManager() {
    const LMJsonObject* list = LMJson::parseFile("Promotion-GooglePlay.json");
    eachDictionary(list ? list->arrayValue() : nullptr, [this](LMDictionary* entry) {
        const auto item = RefPtr<PromoteItem>::adopt(new PromoteItem(entry));
        if (item->getAppID() != kAppID) items.add(item);
    });
}
