#include "services/save/AppData.h"

#include "framework/archive/LMCoder.h"
#include "services/save/AppInfo.h"
#include "services/save/AppPurchase.h"
#include "services/save/AppSettings.h"

using namespace engine;
using namespace lumaro2d;

AppData::AppData()
    : info(RefPtr<AppInfo>::adopt(new AppInfo())),
      settings(RefPtr<AppSettings>::adopt(new AppSettings())),
      purchase(RefPtr<AppPurchase>::adopt(new AppPurchase())) {}

AppData::~AppData() = default;

void AppData::encodeWithCoder(LMCoder* coder) {
    coder->encodeObjectForKey(info, "1");
    coder->encodeObjectForKey(settings, "2");
    if (!purchase->isEmpty()) coder->encodeObjectForKey(purchase, "3");
}

void AppData::initWithCoder(LMCoder* coder) {
    if (auto* nested = coder->decodeObjectForKey("1")) info->initWithCoder(nested);
    if (auto* nested = coder->decodeObjectForKey("2")) settings->initWithCoder(nested);
    if (auto* nested = coder->decodeObjectForKey("3")) purchase->initWithCoder(nested);
}

bool AppData::isCoderNeed() {
    return LMCoding::isCoderNeed() || info->isCoderNeed() || settings->isCoderNeed() || purchase->isCoderNeed();
}

void AppData::coderCompleted() {
    LMCoding::coderCompleted();
    info->coderCompleted();
    settings->coderCompleted();
    purchase->coderCompleted();
}

AppInfo* AppData::getAppInfo() const { return info; }
AppSettings* AppData::getAppSettings() const { return settings; }
AppPurchase* AppData::getAppPurchase() const { return purchase; }
