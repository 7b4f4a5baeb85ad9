#include "app/tasks/MainTaskSpecialOffer.h"

#include <utility>

#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "store/offers/SpecialOfferData.h"
#include "store/offers/screen/SpecialOfferAlert.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"

using namespace lumaro2d;

static SpecialOfferData* getOffer() { return DataManager::currentUser()->getPayData()->getSpecialOfferData(); }

bool MainTaskSpecialOffer::checkTaskEnable(MainLayerBase*) { return getOffer() && getOffer()->shouldAutoPopup(); }

MainTaskSpecialOffer::MainTaskSpecialOffer(MainLayerBase* layer, Completed completed)
    : MainTaskDialog(kTaskSpecialOffer, layer, std::move(completed)) {}

MainTaskSpecialOffer::~MainTaskSpecialOffer() { MainTaskSpecialOffer::clear(); }

void MainTaskSpecialOffer::run() {
    if (!checkTaskEnable(layer)) return complete();
    SpecialOfferAlert* alert = SpecialOfferAlert::create();
    if (alert) alert->purchaseCallback = [this](LMAlertBase*, SpecialOfferRewardsAlert* next) { follow(next); };
    if (open(alert)) getOffer()->didAutoPopup();
}

// After a purchase the task ends with the second dialog, `next`, or with the first one if `next` is null.
void MainTaskSpecialOffer::follow(SpecialOfferRewardsAlert* next) {
    if (!next) return;
    releaseDialog();
    rewards = next;
    rewards->collectedCallback = [this](SpecialOfferRewardsAlert*) { complete(); };
}

void MainTaskSpecialOffer::clear() {
    if (auto* alert = dynamic_cast<SpecialOfferAlert*>(dialog.get())) alert->purchaseCallback = nullptr;
    if (rewards) rewards->collectedCallback = nullptr;
    rewards = nullptr;
    MainTaskDialog::clear();
}
