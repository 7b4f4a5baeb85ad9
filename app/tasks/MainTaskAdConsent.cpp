#include "app/tasks/MainTaskAdConsent.h"

#include "dialogs/PersonalizedAdsAlert.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"

bool MainTaskAdConsent::checkTaskEnable(MainLayerBase*) {
    return DataManager::sharedAppInfo()->shouldAutoPopupUMPConsent();
}

void MainTaskAdConsent::run() {
    if (!layer || !checkTaskEnable(layer)) return complete();
    DataManager::sharedAppInfo()->addAutoPopupUMPConsentTimes();
    open(PersonalizedAdsAlert::create(PersonalizedAdsAlert::kConsentOptions));
}
