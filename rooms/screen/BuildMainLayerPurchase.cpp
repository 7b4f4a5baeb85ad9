// What follows a purchase, from the coins that fly to the slot until the room's progress has been seen.

#include <algorithm>
#include <utility>

#include "app/mainscreen/MainButtonLayer.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/ParticleSystem.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/scene/GuideLayer.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/BuyBuildItemAlert.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/view/BuildItemSprite.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/RoomMenu.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "ui/animation/UIAnimationLoader.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/TopInfoNode.h"
#include "ui/widgets/BezierUtil.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/RewardFlight.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kFinishSeconds = 0.8f;       // until new furniture has arrived in its room

static SlotCfg* findSlot(RoomData* room, int slotID) {
    RoomCfg* cfg = room ? room->getRoomCfg() : nullptr;
    return cfg ? cfg->getSlotCfgs().at(slotID) : nullptr;
}

Vec2 BuildMainLayer::getRoomPoint(const Vec2& point) const {
    return toLocal(roomLayer->getRoomMenu()->toWorld(point));
}

Vec2 BuildMainLayer::getCoinPoint() const { return toLocal(topBar->getCoinIconPosInWorld()); }

// Coins

void BuildMainLayer::playCoinUseAni(int slotID) {
    const SlotCfg* slot = findSlot(room, slotID);
    if (!slot) return;
    furnishing = true;
    setButtonEnabled(false);
    MainCoinItem::notifyCoinChanged();
    (room->currentBonusSlotCanClaim() ? scenarioAfterBonus : pendingScenario) = findScenario();
    flyCoins(getRoomPoint(slot->getPosition()), [this, slotID] { coinsArrived(slotID); });
}

static void flyCoin(Node* layer, const Vec2& from, float delay, TimedAction* move,
                    const std::function<void()>& arrive) {
    constexpr float kFade = 0.36f, kVanish = 0.2f;
    Sprite* coin = ScreenUtil::addPicture(layer, "TopInfoNode/coin.png", from, 4);
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    coin->setVisible(false);
    coin->setScale(scale);
    coin->run(Sequence::create({Delay::create(delay), Show::create(), move, Call::create(arrive),
                                Together::create({FadeTo::create(kVanish, 0), ScaleTo::create(kVanish, 0.5f)}),
                                RemoveSelf::create()}));

    auto* trail = MotionStreakEx::create(kFade, px(16), px(150), kWhite, "Build/coin_tail.webp");
    if (!trail) return;
    trail->setBlend(Blend::Additive);
    trail->setPosition(from);
    trail->setVisible(false);
    layer->addChild(trail, 4);
    trail->run(Sequence::create({Delay::create(delay), Show::create(), move->clone(), Delay::create(kFade),
                                 RemoveSelf::create()}));
}

// The coins fly in a curve: out of the counter to the left, and into the slot from above or from the side.
void BuildMainLayer::flyCoins(const Vec2& slot, const std::function<void()>& arrived) {
    constexpr int kCoins = 4;
    constexpr float kDelayBetween = 0.075f, kVanish = 0.2f;
    const Vec2 coin = getCoinPoint();
    Vec2 control1(slot.x, coin.y), control2(slot.x - px(100), slot.y + (coin.y - slot.y) / 3);
    if (coin.x - slot.x < px(300)) {
        const float x = coin.x - std::min(coin.y - slot.y, px(600));
        control1 = {x, coin.y};
        control2 = {x, slot.y};
    }
    const float speed = 480 / LMResolutionManager::getFitContentScale(3);       // points a second
    const float seconds = std::clamp(BezierUtil::getBezierLength(coin, control1, control2, slot) / speed, 0.6f, 1.0f);

    for (int i = 0; i < kCoins; ++i) {
        flyCoin(this, coin, kDelayBetween * static_cast<float>(i), BezierTo::create(seconds, control1, control2, slot),
                [this, slot, i] {
                    if (i % 2 == 0) RewardFlight::addBurst(this, slot);
                    SoundManager::playEffect(kSoundCoin, true);
                });
    }
    callAfter(kDelayBetween * (kCoins - 1) + seconds + kVanish, arrived);
}

// A slot that copies another one's style has nothing to choose.
void BuildMainLayer::coinsArrived(int slotID) {
    if (findSlot(room, slotID)->getUnchangeable() < 1) {
        roomLayer->hideAllSlots(true);
        showChooseItem(room, slotID);
        return;
    }
    refreshFurniture();
    hideAllButton();
    hideButtonsAndGoOn([this] { showProgressAni(); });
    playItemFinish(slotID);
}

// Styles

void BuildMainLayer::showChooseItem(RoomData* data, int slotID) {
    const SlotCfg* slot = findSlot(data, slotID);
    if (!slot) return;
    if (chooserOpen) {
        chooser->refresh(data, slotID);
        hideAllButton();
        return;
    }
    chooser = ChooseItemsLayer::create(data, slotID, guideRunning);
    if (!chooser) return;
    chooser->closedCallback = [this](int closed) { hideChooseItem(closed); };
    chooser->previewCallback = [this](int slotOf, int skin) { roomLayer->refreshOneItemTemp(slotOf, skin); };
    chooser->watchCallback = [this](int slotOf, int skin) { showBuyBuildItem(slotOf, skin); };
    chooser->buyCallback = [this](int slotOf, int skin) { buyBuildItem(slotOf, skin); };
    chooser->setOriginScale(DeviceUtil::getBuildRoomLayerScale());
    addChild(chooser, 1);
    showChooserJewels();

    // The chooser has to be in its place before a tutorial points at what is in it.
    chooserOpen = true;
    setButtonEnabled(false);
    chooser->show(slot->getFramePos(), getRoomPoint(slot->getPosition() + slot->getFrameOffset()));
    chooser->chooseAction(nullptr);
    hideAllButton();
}

// Some styles cost jewels, so the jewel counter takes the place of the lives.
void BuildMainLayer::showChooserJewels() {
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    const Vec2 place = toLocal(topBar->getLiveItemPosInWorld());
    chooserJewels = MainJewelItem::create(nullptr, true);
    chooserJewels->setOriginScale(scale);
    chooserJewels->setScale(scale);
    chooserJewels->setEnabled(false);
    chooserJewels->setPosition(place + px(0, 250) * scale);
    addChild(chooserJewels, 3);
    chooserJewels->slideIn(place);
}

void BuildMainLayer::hideChooserJewels() {
    constexpr float kSlide = 0.3f;
    chooserJewels->slideOut(toLocal(topBar->getLiveItemPosInWorld()), DeviceUtil::getMainButtonScaleForPad());
    chooserJewels->run(Sequence::create({Delay::create(kSlide), RemoveSelf::create()}));
}

void BuildMainLayer::hideChooseItem(int slotID) {
    if (!chooserOpen || (slotID == 0 && chooser->isFirst())) return;
    chooserOpen = false;
    chooser->hide();
    hideChooserJewels();
    refreshFurniture();
    if (chooser->isFirst()) {
        hideGuide();                                // its arrow pointed at the button that was tapped
        hideAllButton();
        hideButtonsAndGoOn([this] { showProgressAni(); });
    } else if (slotID == 0) {
        showAllButton();
        setButtonEnabled(true);
    } else {
        hideButtonsAndGoOn([this] {
            setButtonEnabled(true);
            if (!chooserOpen && !furnishing) showButtonsAndSlots();
        });
    }
    if (slotID != 0) playItemFinish(slotID);
}

void BuildMainLayer::refreshFurniture() {
    chooseMissingStyles();
    roomLayer->refreshSlots();
    roomLayer->refreshItems();
}

// Hides the buttons while new furniture arrives, then calls `next`.
void BuildMainLayer::hideButtonsAndGoOn(const std::function<void()>& next) {
    roomLayer->hideAllSlots(false);
    setButtonEnabled(false);
    callAfter(kFinishSeconds, next);
}

void BuildMainLayer::playItemFinish(int slotID) {
    BuildItemSprite* item = roomLayer->getBuildItemSprite(slotID);
    if (!item) return;
    item->playFinishAni();
    playItemFinishPaticle(item);
    for (const auto& entry : item->getShadowItems()) {
        entry.second->playFinishAni();
        playItemFinishPaticle(entry.second);
    }
}

void BuildMainLayer::playItemFinishPaticle(Node* node) {
    if (!node) return;
    const Size size = node->getContentSize();
    const float longer = std::max(size.width, size.height);
    using enum UIAnimationParticle;
    const auto kind = longer >= px(1000) ? BuildItemFinish3 : longer >= px(500) ? BuildItemFinish2 : BuildItemFinish1;
    ParticleSystem* sparks = UIAnimationLoader::sharedInstance()->getPartcile(kind);
    if (!sparks) return;
    sparks->setPosition(toLocal(NodeUtil::getWorldMiddle(node)));
    addChild(sparks, 1);
}

// Styles that have to be paid for

void BuildMainLayer::showBuyBuildItem(int slotID, int skinID) {
    if (isAlertDisplay()) return;
    BuyBuildItemAlert* alert = BuyBuildItemAlert::create(room, slotID, skinID);
    if (!alert) return;
    alert->willDismissCallback = [this](LMAlertBase*) { chooser->refresh(nullptr, chooser->getSlotID()); };
    showDialog(alert);
}

void BuildMainLayer::buyBuildItem(int slotID, int skinID) {
    constexpr int kPrice = BuyBuildItemAlert::kPrice;
    JewelData* jewels = DataManager::currentUser()->getJewelData();
    if (jewels->getJewelsReal() < kPrice) {
        if (!isAlertDisplay()) showDialog(JewelStoreAlert::create(JewelStoreAlert::Source::MainScreen));
        return;
    }
    if (!room->buySlotUnlessOwned(slotID)) return;
    jewels->use(kPrice, true);
    room->chooseSkin(slotID, skinID, true);
    showPrompt(kPromptDelivery);
    hideChooseItem(slotID);
    MainJewelItem::notifyJewelsChanged();
    TAManager::diamondChanged(TAEventDiamonds::create(kTAConsumeFurniture, kPrice));
}

// Progress

void BuildMainLayer::showProgressAni() {
    buttons->showProgress();
    callAfter(0.3f, [this] { buttons->refreshRoomButtons(room, true); });
    callAfter(1.1f, [this, canClaim = room->currentBonusSlotCanClaim()] { endProgress(canClaim); });
    if (guide && guide->getGuideID() == kTutorialFurnish) endGuide();
}

void BuildMainLayer::endProgress(bool canClaim) {
    furnishing = false;
    setButtonEnabled(true);
    if (canClaim) showBonusBoxAni();
    ScenarioID& next = bonusLayer ? scenarioAfterBonus : pendingScenario;
    ScenarioID& other = bonusLayer ? pendingScenario : scenarioAfterBonus;
    // The scene was stored before the coins flew. If a box has opened that wasn't expected then, or the other way
    // round, the scene is in the other variable.
    if (next == kScenarioNone) next = other;
    other = kScenarioNone;
    if (next == kScenarioNone) showButtonsAndSlots();
    else if (!bonusLayer) showScenario(std::exchange(next, kScenarioNone));
    buttons->hideProgress();
}

void BuildMainLayer::playProgressFlyPaticle(const Vec2& point) {
    constexpr float kSeconds = 0.5f, kTurn = 0.4f * 3.14159265f;
    const Vec2 from = getRoomPoint(point), to = toLocal(buttons->getCurrentProgressPosInWorld());
    buttons->showProgress();
    const Vec2 handle = normalizedOrZero(to - from) * px(200);
    const float turn = to.x < from.x ? -kTurn : kTurn;
    if (auto* trail = MotionStreakEx::create(0.36f, px(16), px(150), kWhite, "Build/normal_tail.webp")) {
        trail->setBlend(Blend::Additive);
        trail->setPosition(from);
        addChild(trail, 4);
        auto* fly = BezierTo::create(kSeconds, from + rotatedAbout(handle, {}, turn),
                                     to + rotatedAbout(-handle, {}, -turn), to);
        trail->run(Sequence::create({Ease::create(fly, Easing::sineIn), RemoveSelf::create()}));
    }
    callAfter(0.4f, [this] { showProgressAni(); });
}
