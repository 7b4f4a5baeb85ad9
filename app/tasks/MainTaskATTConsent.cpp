#include "app/tasks/MainTaskATTConsent.h"

#include "dialogs/PersonalizedAdsAlert.h"
#include "services/ads/AdManager.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"

bool MainTaskATTConsent::checkTaskEnable(MainLayerBase*) { return AdManager::isATTConsentRequiredAndMainSceneReady(); }

void MainTaskATTConsent::run() {
    if (!layer || !checkTaskEnable(layer)) return complete();
    DataManager::sharedAppInfo()->addAutoPopupUMPConsentTimes();
    PersonalizedAdsAlert* alert = PersonalizedAdsAlert::create(PersonalizedAdsAlert::kTrackingPrompt);
    if (alert) alert->setATTDisplayScene(kATTDisplaySceneNone);
    open(alert);
}
