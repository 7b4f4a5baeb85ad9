#include "store/dialogs/SellingAlertBase.h"

#include <algorithm>

#include "framework/events/LMEventCenter.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "services/analytics/TAEventPay.h"
#include "store/dialogs/BuyResultAlert.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"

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
    for (const char* answer : {kIAPCallbackEventPurchaseCompleted, kIAPCallbackEventPurchaseFailed}) {
        LMEventCenter::sharedInstance()->addListener(answer, this, [this](LMEvent*) {
            callAfter(0.1f, [this] { checkPendingTransactions(); });
        });
    }
}

void SellingAlertBase::didShow() {
    AlertBase::didShow();
    checkPendingTransactions();
}

// Waits while a video runs or another dialog shows its reward: the player would lose that if this one made way.
void SellingAlertBase::checkPendingTransactions() {
    if (!isInFront()) return;                       // `didShow` calls this again
    const auto& children = getChildren();
    const bool isBusy = menuDisabledForVideo || std::any_of(children.begin(), children.end(), [](Node* child) {
        return dynamic_cast<LMAlertBase*>(child);
    });
    if (isBusy) return callAfter(0.1f, [this] { checkPendingTransactions(); });
    AlertBase* next = DeliveryDialog::createNext([this](const IAPProductCfg& product) { return handles(product); });
    if (dynamic_cast<BuyResultAlert*>(next)) pushAlert(next, Animation::Left, Animation::Right);
    else if (next) showDelivery(next);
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
