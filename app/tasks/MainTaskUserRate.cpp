#include "app/tasks/MainTaskUserRate.h"

#include "dialogs/RateAlert.h"
#include "framework/platform/LMInAppReview.h"
#include "services/save/AppInfo.h"
#include "services/save/AppRate.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace lumaro2d;

bool MainTaskUserRate::checkTaskEnable(MainLayerBase* layer) {
    const int level = DataManager::currentUser()->getUnlockLevel();
    return layer && DataManager::sharedAppInfo()->getAppRate()->shouldAutoPopRateAlert(level);
}

// The task doesn't wait until the platform's own dialog has closed.
void MainTaskUserRate::run() {
    if (!layer) return complete();
    if (LMInAppReview::isSupportInAppReview()) {
        if (LMInAppReview::tryToShow({})) recordShowing();
        return complete();
    }
    if (open(RateAlert::create(RateAlert::kAskOpinion, "Auto_Pop"))) recordShowing();
}

void MainTaskUserRate::recordShowing() {
    AppRate* rate = DataManager::sharedAppInfo()->getAppRate();
    rate->setLastAutoPopRateLevel(DataManager::currentUser()->getUnlockLevel());
    rate->setAutoPopRateCount(rate->getAutoPopRateCount() + 1);
}
