#include "app/mainscreen/MainLayerBase.h"

#include <algorithm>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainScene.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/rooms/RoomSelectAlert.h"
#include "dialogs/EnvelopAlert.h"
#include "dialogs/ExitAlert.h"
#include "dialogs/SettingsAlert.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transition.h"
#include "engine/ui/Menu.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/roulette/screen/RouletteAlert.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/TreasureChallengeAlert.h"
#include "framework/events/LMEventCenter.h"
#include "framework/platform/LMAppHelper.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "services/ads/AdManager.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/BoughtAlertBase.h"
#include "store/dialogs/BuyLivesAlert.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/dialogs/SellingAlertBase.h"
#include "store/iap/IAPCallback.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "store/offers/screen/SpecialOfferAlert.h"
#include "store/piggybank/screen/PiggyBankAlert.h"
#include "ui/dialogs/AlertBase.h"
#include "ui/topbar/TopInfoNode.h"
#include "ui/widgets/ReddotMenuItem.h"

using namespace engine;
using namespace lumaro2d;

MainLayerBase::MainLayerBase() = default;

MainLayerBase::~MainLayerBase() = default;

bool MainLayerBase::init(MainSource from) {
    if (!BonusCollectAniDelegate::init()) return false;
    loadResources();
    source = from;
    tasks = RefPtr<MainTaskController>::adopt(new MainTaskController(this));
    tasks->allDoneCallback = [this] { queueRunning = false; };

    // Rewards may still have been flying when the previous screen closed. Their counters catch up here.
    UserData* user = DataManager::currentUser();
    user->getLivesData()->checkLivesReturn();
    user->finishTempDisplays();
    enableKeyboard();
    return true;
}

void MainLayerBase::onEnter() {
    BonusCollectAniDelegate::onEnter();
    auto* center = LMEventCenter::sharedInstance();
    center->addListener(kIAPCallbackEventPurchaseCompleted, this, [this](LMEvent* event) { showBuySuccess(event); });
    center->addListener(kIAPCallbackEventPurchaseFailed, this, [this](LMEvent* event) { showBuyFail(event); });
    const bool videosOpen = DataManager::currentUser()->getVideoData()->isOpen();
    if (videosOpen && !AdManager::isAdVideoCached(true)) AdManager::prepareAdVideo();
}

void MainLayerBase::onEnterTransitionDidFinish() {
    BonusCollectAniDelegate::onEnterTransitionDidFinish();
    initAutoPop();
}

void MainLayerBase::onExit() {
    BonusCollectAniDelegate::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void MainLayerBase::initAutoPop() {
    if (!tasks || !tasks->isCompletedAllTasks()) return;
    queueRunning = true;
    tasks->initTasks();
    tasks->runTasks(0);
}

// Dialogs

LMAlertBase* MainLayerBase::getOpenAlert() const {
    LMAlertBase* front = nullptr;
    for (Node* child : getChildren()) {
        auto* alert = dynamic_cast<LMAlertBase*>(child);
        if (alert && alert->getTag() == AlertBase::kAlertTag) front = alert;
    }
    return front;
}

bool MainLayerBase::isAlertDisplay() const { return getOpenAlert() != nullptr; }

// Unlike `isAlertDisplay` this also counts dialogs that don't have the tag `kAlertTag`.
bool MainLayerBase::isBehindDialog() const {
    const auto& children = getChildren();
    return std::any_of(children.begin(), children.end(), [](const Node* child) {
        const auto* alert = dynamic_cast<const LMAlertBase*>(child);
        return alert && !alert->isLeaving();
    });
}

void MainLayerBase::hideButtonsBehindDialogs() {
    constexpr int kReturnTag = 241018;
    auto* center = LMEventCenter::sharedInstance();
    center->addListener(AlertBase::kEventAlertWillShow, this, [this](LMEvent* event) {
        if (isOfAnotherScreen(dynamic_cast<LMAlertBase*>(event->getUserData()))) return;
        stopAction(kReturnTag);
        hideAllButton();
    });
    center->addListener(AlertBase::kEventAlertWillDismiss, this, [this](LMEvent* event) {
        if (isBehindDialog()) return;
        stopAction(kReturnTag);
        const float delay = dynamic_cast<JewelStoreAlert*>(event->getUserData()) ? 0.3f : 0.1f;
        run(Sequence::create({Delay::create(delay), Call::create([this] { showAllButton(); })}))->setTag(kReturnTag);
    });
}

bool MainLayerBase::isOfAnotherScreen(const Node* dialog) const {
    for (const Node* node = dialog; node; node = node->getParent()) {
        if (const auto* screen = dynamic_cast<const MainLayerBase*>(node)) return screen != this;
    }
    return false;
}

bool MainLayerBase::isFadingOut() const {
    const auto* transition = dynamic_cast<const Transition*>(Director::getScene());
    return transition && getParent() != transition->getIncoming();
}

void MainLayerBase::showDialog(LMAlertBase* alert) {
    if (alert) alert->showInNode(this);
}

void MainLayerBase::showIfUnblocked(LMAlertBase* (*create)()) {
    if (!isInputBlocked()) showDialog(create());
}

void MainLayerBase::showBuyJewelAlert(Ref*) {
    if (isInputBlocked()) return;
    SoundManager::playButtonEffect();
    showDialog(JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen));
}

void MainLayerBase::showBuyLivesAlert(Ref*) {
    if (isInputBlocked()) return;
    SoundManager::playButtonEffect();
    showDialog(BuyLivesAlert::create("BuildMainLayer"));
}

// Buttons

void MainLayerBase::onButtonPressed(MainButtonTag tag) {
    switch (tag) {
        case kButtonSettings: return showIfUnblocked([]() -> LMAlertBase* { return SettingsAlert::create(); });
        case kButtonChooseRoom:
            return showIfUnblocked([]() -> LMAlertBase* { return RoomSelectAlert::create(nullptr, false); });
        case kButtonDailyBonus: return showIfUnblocked([]() -> LMAlertBase* { return DailyBonusAlert::create(false); });
        case kButtonRoulette: return showIfUnblocked([]() -> LMAlertBase* { return RouletteAlert::create(); });
        case kButtonUpdate:
            return showIfUnblocked([]() -> LMAlertBase* { return EnvelopAlert::create(EnvelopAlert::kNewVersion); });
        case kButtonPiggyBank: return showIfUnblocked([]() -> LMAlertBase* { return PiggyBankAlert::create(); });
        case kButtonSpecialOffer: return showIfUnblocked([]() -> LMAlertBase* { return SpecialOfferAlert::create(); });
        case kButtonRace:
            if (!isInputBlocked()) pressRace();
            return;
        case kButtonTreasure: return enterTreasureChallenge();
        case kButtonTreasureRoom:
            if (!leaving && DataManager::currentUser()->getTreasureChallenge()->isOpenAndActive()) {
                leaveTo(MainScene::treasureRoom(kSourceButton, false));
            }
            return;
        case kButtonExitTreasure:
            if (!leaving) leaveTo(MainScene::mainRoom(kSourceTreasureRoom, nullptr));
            return;
        case kButtonScrew:
            if (!leaving) leaveTo(MainScene::catClimber(kSourceButton));
            return;
        default: return;
    }
}

// `leaving` is set only if there is a next scene, since it blocks all later calls.
void MainLayerBase::leaveTo(Scene* scene) {
    if (leaving || !scene) return;
    leaving = true;
    Director::setScene(FadeTransition::create(0.5f, scene));
}

void MainLayerBase::enterTreasureChallenge() {
    if (leaving) return;
    TreasureChallenge* treasure = DataManager::currentUser()->getTreasureChallenge();
    treasure->checkOpen();
    if (treasure->isOpen() && !treasure->isOpenAndActive()) {
        treasure->checkClose();
        treasure->checkOpen();
        treasure->save(true);
    }
    if (treasure->isOpen()) leaveTo(MainScene::treasureRoom(kSourceButton, true));
    else if (buttons) buttons->displayToMainPlayItem();
}

void MainLayerBase::showTreasureChallengeAlert() {
    UserData* user = DataManager::currentUser();
    TreasureChallenge* treasure = user->getTreasureChallenge();
    const bool canJoin = !treasure->isOpen() && treasure->isChanceToJoin();
    if (treasure->isOpen() ? treasure->isExpired() : !canJoin) return showDialog(TreasureChallengeAlert::create());
    if (canJoin && !user->ifAllLevelPassed()) return showDialog(RoomSelectAlert::create(nullptr, true));
    if (canJoin) treasure->checkOpen();
    Director::setScene(FadeTransition::create(0.5f, MainScene::treasureRoom(kSourceButton, true)));
}

void MainLayerBase::showAllButton() {
    if (buttons) buttons->showButton();
    if (topBar) topBar->show();
}

void MainLayerBase::hideAllButton() {
    if (buttons) buttons->hideButton();
    if (topBar) topBar->hide(true);
}

void MainLayerBase::setButtonEnabled(bool enabled) {
    if (topBar) topBar->setMenuEnabled(enabled);
    if (buttons) buttons->getMainButtonMenu()->setEnabled(enabled);
}

bool MainLayerBase::onKeyBackAction() {
    if (queueRunning) return false;
    callAfter(0, [this] {
        ExitAlert* alert = isAlertDisplay() ? nullptr : ExitAlert::create();
        if (!alert) return;
        alert->confirmCallback = [] {
            DataManager::saveDataManager();
            LMAppHelper::exitGame();
        };
        showDialog(alert);
    });
    return true;
}

// Where rewards fly to

Vec2 MainLayerBase::getDesPos(CollectAniType type) {
    switch (type) {
        case CollectAniType::Jewels: return topBar ? topBar->getJewelIconPosInWorld() : Vec2();
        case CollectAniType::Coins: return topBar ? topBar->getCoinIconPosInWorld() : Vec2();
        case CollectAniType::Lives: return topBar ? topBar->getLiveIconPosInWorld() : Vec2();
        case CollectAniType::Boosters: return buttons ? buttons->getStartPosInWorld() : Vec2();
        default: return buttons ? buttons->getSettingsPosInWorld() : Vec2();
    }
}

Node* MainLayerBase::getDesNode(CollectAniType type) {
    switch (type) {
        case CollectAniType::Jewels: return topBar ? topBar->getJewelIcon() : nullptr;
        case CollectAniType::Coins: return topBar ? topBar->getCoinIcon() : nullptr;
        case CollectAniType::Lives: return topBar ? topBar->getLivesIcon() : nullptr;
        case CollectAniType::Boosters: return buttons ? buttons->getStartButton() : nullptr;
        default: return buttons ? buttons->getSettingsButton() : nullptr;
    }
}

// Purchases. A dialog that sells shows what has become of them. Whatever is left when it has closed is shown here, one
// after another. While `tasks` runs a tutorial or opens dialogs, that waits: the next dialog would cover it.

void MainLayerBase::showBuySuccess(LMEvent*) { callAfter(0.2f, [this] { showPurchases(); }); }

void MainLayerBase::showBuyFail(LMEvent*) { callAfter(0, [this] { showPurchases(); }); }

void MainLayerBase::showPurchases() {
    LMAlertBase* open = getOpenAlert();
    const bool waits = queueRunning || dynamic_cast<SellingAlertBase*>(open) || dynamic_cast<BoughtAlertBase*>(open);
    LMAlertBase* next = waits ? nullptr : DeliveryDialog::createNext();
    showDialog(next);
    if (waits || next) callAfter(0.2f, [this] { showPurchases(); });
}
