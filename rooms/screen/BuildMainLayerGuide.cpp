// The tutorials of the room: how to start a level, and how to furnish a slot.

#include "app/mainscreen/MainButtonLayer.h"
#include "app/startup/LoadingCloud.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/ui/Menu.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/RoomMenu.h"
#include "rooms/view/SlotButton.h"
#include "services/analytics/TAEventLevel.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/TopInfoNode.h"

using namespace engine;

void BuildMainLayer::showGuide(GuideID id) {
    if (guide) finishGuide();
    guide = GuideLayer::create(DataConfig::shareInstance()->getGuideCfg(id));
    if (!guide) {
        callAfter(0, [this, id] {
            if (const auto ended = guideDidEndCallback) ended(id);
        });
        return;
    }
    guide->setBuildLayerScale(roomLayer->getscaleForiPad());
    setGuideProviders();
    guide->refresh(true);
    guide->setOpacity(0);
    guide->run(FadeTo::create(0.2f, 255));
    guide->headEntering();
    addChild(guide, 4);
    guide->lock();
    callAfter(0.4f, [this] {
        if (!guide) return;
        guide->unlock();
        roomLayer->setRoomMenuEnabled(true);
    });
    guideRunning = true;
    setButtonEnabled(false);
    if (id != kTutorialFurnish) buttons->getMainButtonMenu()->setEnabled(true);
}

// These functions tell the tutorial where things are, in world coordinates; (0, 0) for what isn't there.
void BuildMainLayer::setGuideProviders() {
    guide->guideEnded = [this] { endGuide(); };
    guide->chooserWorldPos = [this] { return chooser ? chooser->getButtonWorldPos() : Vec2(); };
    guide->skinWorldPos = [this](int place) { return chooser ? chooser->getSkinWorldPos(place) : Vec2(); };
    guide->startButtonWorldPos = [this] { return buttons->getStartPosInWorld(); };
    guide->firstSlotWorldPos = [this] {
        const SlotButton* button = roomLayer->getSlotButton(1);
        return button ? roomLayer->getRoomMenu()->toWorld(button->getPosition()) : Vec2();
    };
    guide->currentSlotWorldPos = [this] {
        const Node* detail = roomLayer->getCurrentSlotMenuItem();
        if (!detail) return Vec2();
        const Vec2 middle(0, (0.5f - detail->getAnchor().y) * detail->getContentSize().height);
        return roomLayer->getRoomMenu()->toWorld(detail->getPosition() + middle);
    };
    // Also puts the coin counter in front of the tutorial, until `coinBack`.
    guide->coinWorldPos = [this] {
        MainCoinItem* coins = topBar->getCoinItem();
        if (coins->getParent() != this) {
            coins->detachFromParent();
            addChild(coins, 5);
        }
        return topBar->getCoinItemPosInWorld();
    };
    guide->coinBack = [this] { putCoinItemBack(); };
}

void BuildMainLayer::putCoinItemBack() {
    MainCoinItem* coins = topBar->getCoinItem();
    if (coins->getParent() != this) return;
    coins->detachFromParent();
    topBar->getMenu()->addChild(coins, 0);
}

void BuildMainLayer::nextGuide() {
    if (!guide) return;
    guide->setVisible(true);
    guide->nextStep();
}

void BuildMainLayer::hideGuide() {
    if (guide) guide->setVisible(false);
}

// After the tutorial for furnishing, the player sees the new furniture for a moment before anything else opens.
void BuildMainLayer::endGuide() {
    if (!guide) return;
    if (guide->getGuideID() != kTutorialFurnish) return finishGuide();
    hideGuide();
    guide->lock();
    callAfter(1.4f, [this] { finishGuide(); });
}

void BuildMainLayer::finishGuide() {
    if (!guide) return;
    const GuideID id = guide->getGuideID();
    putCoinItemBack();
    guide->removeFromParent();
    guide = nullptr;
    guideRunning = false;
    if (!furnishing && !bonusLayer && !scenarioLayer) setButtonEnabled(true);
    if (const auto ended = guideDidEndCallback) ended(id);
}

void BuildMainLayer::quickStartForGuide() {
    LivesData* lives = DataManager::currentUser()->getLivesData();
    if (lives->isEmptyReal()) return;
    lives->use();
    LevelData* level = LevelData::create(1, kLevelSceneMain);
    const RefPtr<GameData> game(GameData::create(level, TAEventLevel::create(kTALevelMain, level->getLevelID())));
    game->setIsUnlimitedLife(lives->isInUnlimitedReal());
    Director::setScene(LoadingCloud::create(LoadingCloudType::EnterLevel, [game] { return GameLayer::create(game); }));
    DataManager::saveUserData();
}
