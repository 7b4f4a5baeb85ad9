#include "services/promotion/PromoteManager.h"

#include "framework/BuildSettings.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"

using namespace engine;
using namespace lumaro2d;

PromoteManager* PromoteManager::sharedInstance() {
    static const auto manager = RefPtr<PromoteManager>::adopt(new PromoteManager);
    return manager;
}

PromoteManager::PromoteManager() {
    const LMJsonObject* list = LMJson::parseFile("Promotion-GooglePlay.json");
    const LMArray* entries = list ? list->arrayValue() : nullptr;
    if (!entries) return;
    for (Ref* entry : *entries) {
        auto* dictionary = dynamic_cast<LMDictionary*>(entry);
        if (!dictionary) continue;
        const auto item = RefPtr<PromoteItem>::adopt(new PromoteItem(dictionary));
        if (item->getAppID() != kAppID) items.add(item);
    }
}
