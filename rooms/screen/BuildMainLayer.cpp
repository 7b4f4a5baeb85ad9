#include "rooms/screen/BuildMainLayer.h"

#include <algorithm>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/tasks/MainTaskGuide.h"
#include "dialogs/LevelComingAlert.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/RenderTexture.h"
#include "engine/ui/Menu.h"
#include "framework/events/LMEvent.h"
#include "framework/events/LMEventCenter.h"
#include "level/model/config/LevelData.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildHelpLayer.h"
#include "rooms/screen/ChooseItemsLayer.h"
#include "rooms/screen/DesignAlert.h"
#include "rooms/screen/NotEnoughCoinAlert.h"
#include "rooms/view/BuildResManager.h"
#include "rooms/view/BuildRoomLayer.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "ui/dialogs/AlertBase.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/TopInfoNode.h"
#include "ui/widgets/ScaleMenuItem.h"

using namespace engine;
using namespace lumaro2d;

static int screens = 0;                             // the number of these layers: they share the pictures of rooms

BuildMainLayer* BuildMainLayer::create(MainSource source, RoomData* room) {
    return createRef<BuildMainLayer>(source, room);
}

BuildMainLayer::BuildMainLayer() { ++screens; }

BuildMainLayer::~BuildMainLayer() {
    --screens;
    BuildMainLayer::unloadResources();
}

bool BuildMainLayer::init(MainSource source, RoomData* newRoom) {
    if (!newRoom || !newRoom->getRoomCfg() || !MainLayerBase::init(source)) return false;
    room = newRoom;
    StoryData* story = DataManager::currentUser()->getStoryData();
    if (story->getShowRoomNew() == room->getID()) story->setShowRoomNew(0);
    story->checkNextRoom(room->getBuildingType());
    chooseMissingStyles();
    if (story->getCurrentRoomData() != room) story->setCurrentRoomData(room);      // an unchanged one needs no saving
    createLayers();                                 // after the current room is set, which the buttons need
    story->save();
    if (source != kSourceStory) SoundManager::playMapBGM();         // the story plays it already
    return true;
}

// In a finished room, slots without a style get the first one: the game may have ended before the player chose.
void BuildMainLayer::chooseMissingStyles() {
    if (!room->isRoomFinished()) return;
    for (const auto& [id, slot] : room->getAllSlots()) {
        if (!slot->isConstantSlot() && slot->getSelectSkinID() < 1) room->chooseSkin(id, 1, false);
    }
}

void BuildMainLayer::createLayers() {
    topBar = TopInfoNode::create([this](Ref* sender) { showBuyJewelAlert(sender); },
                                 [this](Ref* sender) { showBuyLivesAlert(sender); },
                                 [this](Ref* sender) { showBuildHelp(sender); });
    addChild(topBar, 3);

    roomLayer = BuildRoomLayer::create(room);
    roomLayer->coinNotEnoughCallback = [this] { showCoinNotEnough(); };
    roomLayer->chooseItemCallback = [this](RoomData* data, int slotID) { showChooseItem(data, slotID); };
    roomLayer->coinUseCallback = [this](int slotID) { playCoinUseAni(slotID); };
    roomLayer->leftButtonBottom = [this] { return buttons->getLeftButtonAreaBottom(); };
    roomLayer->rightButtonBottom = [this] { return buttons->getRightButtonAreaBottom(); };
    addChild(roomLayer, 0);

    buttons = MainButtonLayer::create(kMainSceneStory);
    buttons->buttonCallback = [this](MainButtonTag tag) { onButtonPressed(tag); };
    buttons->refreshRoomButtons(room, false);
    addChild(buttons, 2);
}

void BuildMainLayer::loadResources() {
    BuildResManager::sharedInstance()->loadBasicResource();
    BuildResManager::sharedInstance()->loadSpecificResource(room);
}

void BuildMainLayer::unloadResources() {
    if (unloadAllRes || screens == 0) BuildResManager::sharedInstance()->unloadAllResource();
}

// Dialogs over the screen

void BuildMainLayer::onEnter() {
    MainLayerBase::onEnter();
    auto* center = LMEventCenter::sharedInstance();
    center->addListener(AlertBase::kEventAlertWillShow, this, [this](LMEvent* event) {
        if (!isOfAnotherScreen(dynamic_cast<LMAlertBase*>(event->getUserData()))) dialogWillShow();
    });
    center->addListener(AlertBase::kEventAlertWillDismiss, this, [this](LMEvent* event) {
        dialogWillDismiss(dynamic_cast<LMAlertBase*>(event->getUserData()));
    });
    DataManager::currentUser()->setLastStayRoomType(kMainSceneStory);
}

void BuildMainLayer::showDialog(LMAlertBase* alert) {
    if (alert) alert->showInNode(this, LMAlertBase::Animation::Pop);
}

static constexpr int kDialogTag = 230730;

void BuildMainLayer::dialogWillShow() {
    stopAction(kDialogTag);
    roomLayer->hideSlotDetail();
    hideAllButton();
    run(Sequence::create({Delay::create(0.1f), Call::create([this] { roomLayer->hideAllSlots(true); })}))
        ->setTag(kDialogTag);
}

// During a story scene the buttons stay hidden.
void BuildMainLayer::dialogWillDismiss(LMAlertBase* alert) {
    if (chooserOpen || furnishing || isOfAnotherScreen(alert) || isBehindDialog()) return;
    stopAction(kDialogTag);
    run(Sequence::create({Delay::create(dynamic_cast<JewelStoreAlert*>(alert) ? 0.3f : 0.1f),
                          Call::create([this] { if (!scenarioLayer) showAllButton(); }), Delay::create(0.23f),
                          Call::create([this] { if (!scenarioLayer) showButtonsAndSlots(); })}))
        ->setTag(kDialogTag);
}

// Buttons

void BuildMainLayer::showAllButton() {
    buttons->showButton();
    if (!roomLayer->getIsPreview()) topBar->show();
}

void BuildMainLayer::hideAllButton() {
    buttons->hideButton();
    topBar->hide(true);
}

void BuildMainLayer::showButtonsAndSlots() {
    showAllButton();
    roomLayer->showAllSlots(true);
}

// The buttons stay off during a purchase or the choice of a style. A closed chooser switches them on after a delay,
// when the player may have opened the next one already.
void BuildMainLayer::setButtonEnabled(bool enabled) {
    enabled = enabled && !chooserOpen && !furnishing;
    MainLayerBase::setButtonEnabled(enabled);
    roomLayer->setRoomMenuEnabled(enabled);
    roomLayer->setRoomTouchEnabled(enabled);
}

void BuildMainLayer::onButtonPressed(MainButtonTag tag) {
    switch (tag) {
        case kButtonStart: return pressStart();
        case kButtonDesign:
            if (!isInputBlocked()) showDialog(DesignAlert::create(room, false));
            return;
        case kButtonPreview: return setPreview(true);
        case kButtonExitPreview: return setPreview(false);
        default: return MainLayerBase::onButtonPressed(tag);
    }
}

void BuildMainLayer::quickPlayAction() { onButtonPressed(kButtonStart); }

void BuildMainLayer::setPreview(bool on) {
    if (isInputBlocked()) return;
    roomLayer->refreshSlots();
    if (on) {
        roomLayer->hideSlotDetail();
        roomLayer->showPreview();
        buttons->showPreview(room);
        topBar->hide(true);
    } else {
        roomLayer->hidePreview();
        buttons->hidePreview();
        topBar->show();
    }
}

// While the queue of dialogs (`MainTaskController`) runs, the start button works only in the tutorials that teach it.
void BuildMainLayer::pressStart() {
    const GuideID taught = guide ? guide->getGuideID() : 0;
    if (isAlertDisplay() || (queueRunning && taught != kTutorialStart && taught != kTutorialStartAgain)) return;
    const UserData* user = DataManager::currentUser();
    const int level = std::min(user->getUnlockLevel(), kGameTotalLevelNum);
    if (guideRunning) {
        if (level == 1) quickStartForGuide();
        else showBeginLevelAlert(LevelData::create(level, kLevelSceneMain));
        endGuide();
    } else if (user->ifAllLevelPassed()) {
        showDialog(LevelComingAlert::create(FirebaseConfig::isNewVersionAvailable(true)));
    } else {
        showBeginLevelAlert(LevelData::create(level, kLevelSceneMain));
    }
}

void BuildMainLayer::showBeginLevelAlert(LevelData* level) {
    BeginLevelAlert* alert = BeginLevelAlert::create(level, false);
    if (!alert) return levelBeginDidDismiss(nullptr);
    alert->didDismissCallback = [this](LMAlertBase* gone) { levelBeginDidDismiss(gone); };
    showDialog(alert);
}

void BuildMainLayer::levelBeginDidDismiss(LMAlertBase* alert) {
    const auto* begin = dynamic_cast<BeginLevelAlert*>(alert);
    if (begin && begin->getIsPushBack()) return;    // it returns after the dialog that it has pushed
    if (auto* task = dynamic_cast<MainTaskGuide*>(tasks->getRunningTask())) task->onMainLayerLevelBeginDidDismiss();
    if (begin && begin->needShowStartRace()) startAndShowNextRaceRound();
}

void BuildMainLayer::showCoinNotEnough() {
    if (isAlertDisplay()) return;
    if (DataManager::currentUser()->ifAllLevelPassed()) {
        showDialog(LevelComingAlert::create(FirebaseConfig::isNewVersionAvailable(true)));
    } else {
        showDialog(NotEnoughCoinAlert::create());
    }
}

void BuildMainLayer::showBuildHelp(Ref*) {
    if (isInputBlocked()) return;
    SoundManager::playButtonEffect();
    addChild(BuildHelpLayer::create(), 100);
}

// The back key first closes what is open.
bool BuildMainLayer::onKeyBackAction() {
    if (queueRunning) return false;
    if (chooserOpen) {
        if (guideRunning && chooser->isFirst()) return false;
        chooser->cancelAction(nullptr);
        return true;
    }
    if (roomLayer->getCurrentSlotMenuItem()) {
        SoundManager::playButtonEffect();
        roomLayer->hideSlotDetail();
        return true;
    }
    if (roomLayer->getIsPreview()) {
        SoundManager::playButtonEffect();
        onButtonPressed(kButtonExitPreview);
        return true;
    }
    return MainLayerBase::onKeyBackAction();
}
