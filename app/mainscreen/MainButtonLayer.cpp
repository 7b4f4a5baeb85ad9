#include "app/mainscreen/MainButtonLayer.h"

#include <utility>

#include "app/buttons/CaptionButton.h"
#include "app/buttons/PiggyButton.h"
#include "app/buttons/RaceChallengeButton.h"
#include "app/buttons/RouletteButton.h"
#include "app/buttons/TreasureChallengeButton.h"
#include "app/mainscreen/DailyBonusButton.h"
#include "app/mainscreen/MainButtonMenu.h"
#include "app/mainscreen/RoomProgressBar.h"
#include "app/mainscreen/SpecialOfferButton.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/MagicHatButton.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "rooms/progress/StoryData.h"
#include "services/ads/AdVideoCallback.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/ProfileData.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/offers/SpecialOfferData.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static UserData* getUser() { return DataManager::currentUser(); }

template <class Button>
static void remove(Button*& button) {
    if (button) std::exchange(button, nullptr)->removeFromParent();
}

// Content

MainButtonLayer* MainButtonLayer::create(MainSceneType type) { return createRef<MainButtonLayer>(type); }

bool MainButtonLayer::init(MainSceneType sceneType) {
    if (!Layer::init()) return false;
    type = sceneType;
    scale = DeviceUtil::getMainButtonScaleForPad();
    menu = MainButtonMenu::create();
    addChild(menu, 10);

    using enum ReddotMenuItem::ReddotType;
    addEventButtons();
    chooseRoomButton = addReddotButton("BuildMainLayer/btn_home.png", kButtonChooseRoom, Animated, px(252, 240));
    chooseRoomButton->setReddotVisiable(false, "1");
    settingsButton = addReddotButton("BuildMainLayer/btn_settings.png", kButtonSettings, Picture, px(34, 144));
    if (type == kMainSceneScrew) {
        helpButton = addReddotButton("BuildMainLayer/btn_help.png", kButtonHelp, Picture, px(34, 144));
    }
    if (type == kMainSceneStory) addRoomButtons();
    else backButton = addPlainButton("TreasureChallengeLayer/btn_back.png", kButtonExitTreasure);
    if (type == kMainSceneTreasure) {
        magicHatButton = addButton(MagicHatButton::create(pressCallback(kButtonMagicHat)), kButtonMagicHat);
    } else {
        addTreasureEntry();
    }
    addStartButton();

    for (const char* event : {kFirebaseConfigCallbackEventDidUpdate, kEventMainButtonNeedRefresh,
                              kAdVideoCallbackEventDidCache}) {
        ScreenUtil::listen(this, event, [this](LMEvent*) { setWillRefreshEventButtons(); });
    }
    ScreenUtil::listen(this, kEventPigButtonNeedReset, [this](LMEvent*) { setPigNeedReset(); });
    setPigNeedReset();
    refreshEventButtons();
    setUpdateEnabled(true);
    return true;
}

template <class Button>
Button* MainButtonLayer::addButton(Button* button, MainButtonTag place) {
    if (!button) return nullptr;
    button->setScale(scale);
    button->setOriginScale(scale);
    button->setPosition(getButtonsPos(place));
    menu->addChild(button);
    return button;
}

ScaleMenuItem* MainButtonLayer::addPlainButton(const std::string& frame, MainButtonTag tag) {
    return addButton(ScreenUtil::createButton(frame, nullptr, pressCallback(tag)), tag);
}

ReddotMenuItem* MainButtonLayer::addReddotButton(const std::string& frame, MainButtonTag tag,
                                                 ReddotMenuItem::ReddotType badge, const Vec2& badgePlace) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName(frame);
    auto* button = ReddotMenuItem::create(picture, nullptr, badge, pressCallback(tag));
    button->setReddotPos(badgePlace);
    return addButton(button, tag);
}

void MainButtonLayer::addEventButtons() {
    dailyBonusButton = addButton(DailyBonusButton::create(pressCallback(kButtonDailyBonus)), kButtonDailyBonus);
    rouletteButton = addButton(RouletteButton::create(pressCallback(kButtonRoulette)), kButtonRoulette);
    rouletteButton->setVisible(false);

    const TextSizes sizes(38, {{Portuguese, 35}, {Spanish, 32}, {Japanese, 36}, {Russian, 35}});
    const auto onUpdate = [this](Ref*) { pressUpdate(); };
    updateButton = addButton(CaptionButton::create("BuildMainLayer/btn_update.png", "UpdateAlert.Button", sizes, onUpdate),
                             kButtonUpdate);
    updateButton->setReddotVisiable(false, "t");
}

// The design button, the exit button and a bar belong to the preview of a room. They start outside the window.
void MainButtonLayer::addRoomButtons() {
    const float height = Director::getWindowSize().height;
    designButton = addPlainButton("BuildMainLayer/btn_design.png", kButtonDesign);
    designButton->setScale(1);
    designButton->setOriginScale(1);
    designButton->setY(2 * height - designButton->getPosition().y);
    previewButton = addPlainButton("BuildMainLayer/btn_preview.png", kButtonPreview);
    exitPreviewButton = addPlainButton("BuildMainLayer/btn_exit_preview.png", kButtonExitPreview);
    exitPreviewButton->setY(-exitPreviewButton->getPosition().y);

    RoomData* room = getUser()->getStoryData()->getCurrentRoomData();
    const auto showTip = [this](bool big) { showBonusTip(big); };
    progressBar = RoomProgressBar::create({"BuildMainLayer/progress_bg.png", px(647, -3), px(1012, 15)}, room, showTip);
    progressBar->setPosition(getButtonsPos(kButtonProgress));
    progressBar->setOpacity(0);
    addChild(progressBar);
    previewBar = RoomProgressBar::create({"BuildMainLayer/preview_progress_bg.png", px(644, 0), px(1012, 20), -42}, room,
                                         showTip);
    const Vec2 place = getButtonsPos(kButtonPreviewBar);
    previewBar->setPosition({place.x, 2 * height - place.y});
    addChild(previewBar);
}

void MainButtonLayer::addTreasureEntry() {
    if (!getUser()->getTreasureChallenge()->isOpenAndActive()) return;
    treasureButton = addButton(TreasureChallengeButton::create(pressCallback(kButtonTreasureRoom)), kButtonTreasure);
}

// Pressing

MenuItem::Callback MainButtonLayer::pressCallback(MainButtonTag tag) {
    return [this, tag](Ref*) { press(tag); };
}

void MainButtonLayer::press(MainButtonTag tag) {
    SoundManager::playButtonEffect();
    const auto callback = buttonCallback;
    if (callback) callback(tag);
}

// The button shows the new state before its dialog opens.
void MainButtonLayer::pressUpdate() {
    getUser()->getUpdateData()->didPressMainItem();
    setWillRefreshEventButtons();
    refreshEventButtons();
    press(kButtonUpdate);
}

Menu* MainButtonLayer::getMainButtonMenu() const { return menu; }

// Event buttons

void MainButtonLayer::notifyNeedRefresh() { LMEventCenter::sharedInstance()->postEvent(kEventMainButtonNeedRefresh); }

void MainButtonLayer::notifyPigButtonNeedReset() { LMEventCenter::sharedInstance()->postEvent(kEventPigButtonNeedReset); }

void MainButtonLayer::setPigNeedReset() { refreshPending = pigResetPending = true; }

void MainButtonLayer::update(float) {
    if (!isShown || isPreview || isSliding()) return;
    refreshEventButtons();
    checkTreasureEntry();
}

void MainButtonLayer::refreshEventButtons() {
    if (isPreview || !std::exchange(refreshPending, false)) return;
    updateButton->setVisible(getUser()->getUpdateData()->checkDisplayMainItem());
    updateButton->setReddotVisiable(getUser()->getUpdateData()->checkDisplayMainItemReminder(), "t");
    const bool hasWheel = getUser()->getVideoData()->ifShowVideoAD() && getUser()->getUnlockLevel() > kRouletteUnlockLevel;
    if (hasWheel) rouletteButton->setVisible(true);     // it stays, even when the videos run out
    if (std::exchange(pigResetPending, false)) refreshPiggyButton();
    refreshSpecialOfferButton();
    settingsButton->setReddotVisiable(getUser()->getProfileData()->needHinted(), "t");
    arrangeRightColumn();
    refreshRaceButton();
}

void MainButtonLayer::refreshPiggyButton() {
    PiggyBankData* bank = getUser()->getPiggyBankData();
    const bool isUnlocked = PiggyBankData::isUnlocked();
    if (isUnlocked) bank->checkOpen();
    remove(piggyButton);
    if (!isUnlocked || !bank->isOpen()) return;
    piggyButton = addButton(PiggyButton::create(pressCallback(kButtonPiggyBank)), kButtonPiggyBank);
}

void MainButtonLayer::refreshSpecialOfferButton() {
    SpecialOfferData* offer = getUser()->getPayData()->getSpecialOfferData();
    if (!offer || !offer->isActive() || !offer->getActiveProduct()) return remove(specialOfferButton);
    if (specialOfferButton) return;
    specialOfferButton = addButton(SpecialOfferButton::create(pressCallback(kButtonSpecialOffer)), kButtonSpecialOffer);
}

void MainButtonLayer::arrangeRightColumn() {
    int row = 0;
    for (Node* button : getRightColumn()) {
        if (button == dailyBonusButton) button->setVisible(row < 4);        // the column has room for four
        if (button && button->isVisible()) button->setPosition(getButtonGridPos(false, row++));
    }
}

// The button of a race that is over is removed at the third refresh.
void MainButtonLayer::refreshRaceButton() {
    RaceChallenge* race = getUser()->getRaceChallenge();
    if (race->isFinished()) {
        if (race->getDisplayNumToClose() < 2) race->addDisplayNumToClose();
        else race->checkClose();
    }
    if (!race->isOpen()) return remove(raceButton);
    if (!raceButton) {
        raceButton = addButton(RaceChallengeButton::create(pressCallback(kButtonRace)), kButtonRace);
        return;
    }
    raceButton->setPosition(getButtonsPos(kButtonRace));
    raceButton->updateRanking();
    raceButton->updateReminder();
    raceButton->playIdleAnim();
}

void MainButtonLayer::checkTreasureEntry() {
    if (!treasureButton) return;
    TreasureChallenge* challenge = getUser()->getTreasureChallenge();
    if (challenge->isExpired() && challenge->isClaimedCupReward() && !challenge->isBoxFinished()) challenge->checkClose();
    if (!challenge->isOpen()) remove(treasureButton);
}
