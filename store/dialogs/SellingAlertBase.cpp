#include "store/dialogs/SellingAlertBase.h"

#include <algorithm>

#include "framework/events/LMEvent.h"
#include "framework/events/LMEventCenter.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "services/analytics/TAEventPay.h"
#include "services/save/AppPurchase.h"
#include "services/save/DataManager.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/IAPTransaction.h"

using namespace engine;
using namespace lumaro2d;

SellingAlertBase::SellingAlertBase(std::string background, std::vector<std::string> sheets)
    : AlertBase(std::move(background), std::move(sheets)) {}

SellingAlertBase::~SellingAlertBase() = default;

void SellingAlertBase::setGameData(GameData* data) { gameData = data; }

TALevelType SellingAlertBase::getLevelType() const {
    const LevelData* level = gameData ? gameData->getLevelData() : nullptr;
    return level && level->getLevelScene() == kLevelSceneTreasure ? kTALevelTreasure : kTALevelMain;
}

void SellingAlertBase::purchase(IAPProduct* product, TAPayScene scene) {
    TAEventPay* record = TAEventPay::create(product, scene);
    if (gameData) record->setLevel(getLevelType(), gameData->getLevelID());
    IAPManager::sharedInstance()->purchaseProduct(product, record);
}

bool SellingAlertBase::handles(const IAPProductCfg&) const { return true; }

bool SellingAlertBase::isInFront() const { return getParent() && !isShowing && !isDismissing; }

void SellingAlertBase::addContentRect(const Node* part) {
    const Size size = part->getContentSize();
    const Vec2 corner = toLocal(part->toWorld({0, 0})), end = toLocal(part->toWorld({size.width, size.height}));
    contentRects.push_back({corner, {end.x - corner.x, end.y - corner.y}});
}

// The store's answers

void SellingAlertBase::onEnter() {
    AlertBase::onEnter();
    auto* events = LMEventCenter::sharedInstance();
    events->addListener(kIAPCallbackEventPurchaseCompleted, this, [this](LMEvent* event) { showBuySuccess(event); });
    events->addListener(kIAPCallbackEventPurchaseFailed, this, [this](LMEvent* event) { showBuyFail(event); });
}

void SellingAlertBase::showBuySuccess(LMEvent* event) {
    const RefPtr<IAPTransaction> paid(dynamic_cast<IAPTransaction*>(event->getUserData()));
    if (paid) callAfter(0.1f, [this, paid] { deliver(paid); });
}

// Whether other dialogs have to wait: if this one made way for them during a video, or while it shows a video's
// reward, the player would lose that reward.
bool SellingAlertBase::isBusy() const {
    const auto& children = getChildren();
    return isShowing || menuDisabledForVideo ||
           std::any_of(children.begin(), children.end(), [](Node* child) { return dynamic_cast<LMAlertBase*>(child); });
}

void SellingAlertBase::deliver(const RefPtr<IAPTransaction>& paid) {
    if (isBusy()) return callAfter(0.1f, [this, paid] { deliver(paid); });
    const IAPProductCfg* product = paid->getProductCfg();
    if (!paid->isPending() || !isInFront() || !product || !handles(*product)) return;
    IAPCallback::handlePendingTransaction(paid);
    showDelivery(DeliveryDialog::create(paid));
}

// Several screens get the event of a failed purchase. The first one that shows the failure marks the event as handled.
// A dialog on its way out can't show it and leaves that to the others.
void SellingAlertBase::showBuyFail(LMEvent* event) {
    const RefPtr<IAPProduct> product(dynamic_cast<IAPProduct*>(event->getUserData()));
    const IAPProductCfg* cfg = product ? product->getProductCfg() : nullptr;
    if (isDismissing || event->isHandled() || !cfg || !handles(*cfg)) return;
    event->setIsHandled(true);
    callAfter(0, [this, product] { showFailure(product); });
}

void SellingAlertBase::showFailure(const RefPtr<IAPProduct>& product) {
    if (isBusy()) return callAfter(0.1f, [this, product] { showFailure(product); });
    pushAlert(BuyResultAlert::create(false, product, 1), Animation::Left, Animation::Right);
}

static int countPending() { return DataManager::sharedAppPurchase()->countPendingTransactions(); }

void SellingAlertBase::checkPendingTransactions() {
    for (int left = countPending(); isInFront() && left > 0;) {
        if (AlertBase* dialog = IAPCallback::checkPendingTransaction()) return showDelivery(dialog);
        if (countPending() >= left) return;         // an order that can't be delivered now
        left = countPending();
    }
}

void SellingAlertBase::showDelivery(AlertBase* dialog) { pushAlert(dialog, Animation::Left, Animation::Right); }

void SellingAlertBase::replaceWith(AlertBase* next) {
    if (!next || !isInFront()) return;
    const RefPtr<AlertBase> kept(next);
    const RefPtr<Node> node(getParent());
    next->setParentAlert(getParentAlert());
    setParentAlert(nullptr);
    handCallbacksTo(next);
    dismiss();
    next->showInNode(node);
}
