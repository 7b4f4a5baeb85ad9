#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainScene.h"
#include "app/rooms/RoomSelectAlert.h"
#include "app/startup/LoadingCloud.h"
#include "desktop/screens/ScreenList.h"
#include "engine/base/Clock.h"
#include "engine/scene/ColorLayer.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMString.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"
#include "services/config/GameConstants.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "store/iap/IAPProductCfg.h"
#include "store/offers/SpecialOfferData.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"
#include "ui/topbar/TopInfoNode.h"

using namespace engine;
using namespace lumaro2d;

namespace {
UserData* getUser() { return DataManager::currentUser(); }

// A main screen that has only buttons and the top bar, on a plain background.
class PlainScreen : public MainLayerBase {
public:
    static PlainScreen* create(MainSceneType type) { return createRef<PlainScreen>(type); }

    using MainLayerBase::init;
    bool init(MainSceneType type) {
        if (!MainLayerBase::init(kSourceWonLevel)) return false;
        addChild(ColorLayer::create({214, 178, 140, 255}));
        buttons = MainButtonLayer::create(type);
        buttons->refreshRoomButtons(getUser()->getStoryData()->getCurrentRoomData(), false);
        buttons->buttonCallback = [this](MainButtonTag tag) { onButtonPressed(tag); };
        addChild(buttons, 2);
        topBar = TopInfoNode::create([this](Ref* sender) { showBuyJewelAlert(sender); },
                                     [this](Ref* sender) { showBuyLivesAlert(sender); });
        addChild(topBar, 3);
        return true;
    }

    void loadResources() override {
        for (const char* sheet : {"Build/BuildMainLayer", "MainMenuLayer/TopInfoNode",
                                  "TreasureChallenge/TreasureChallengeLayer"}) {
            sheets.load(sheet);
        }
    }

    void onButtonPressed(MainButtonTag tag) override {
        if (tag == kButtonStart) return showPrompt(kPromptDelivery);
        if (tag == kButtonPreview) {
            buttons->showPreview(nullptr);
            topBar->hide(true);
        } else if (tag == kButtonExitPreview) {
            buttons->hidePreview();
            topBar->show();
        }
        MainLayerBase::onButtonPressed(tag);
    }

private:
    LMSpriteFrameLoader sheets;
};

// Loads an offer that has just begun, as if from its file.
void openOffer() {
    LMCoder* coder = LMCoder::create();
    coder->encodeIntForKey(50, SpecialOfferData::kCoderKeyActiveLevelID);
    coder->encodeDoubleForKey(Clock::now(), SpecialOfferData::kCoderKeyActiveBeginDate);
    coder->encodeDoubleForKey(Clock::now() + SpecialOfferData::kOfferDuration, SpecialOfferData::kCoderKeyActiveEndDate);
    coder->encodeIntForKey(kIAPProductOffer1, SpecialOfferData::kCoderKeyActiveProductID);
    getUser()->getPayData()->getSpecialOfferData()->initWithCoder(coder);
}

// Opens every event that can be open.
void openEvents() {
    getUser()->setUnlockLevel(100);
    getUser()->getPiggyBankData()->checkOpen();
    getUser()->getPiggyBankData()->collectJewel(50);
    openOffer();
    getUser()->getRaceChallenge()->checkOpen();
    getUser()->getRaceChallenge()->joinNextRace();
    if (RaceRound* round = getUser()->getRaceChallenge()->getRaceRound()) round->levelEnded(false, true);
}

// Opens the treasure challenge, which is for players who have passed all levels.
void passAllLevels() {
    getUser()->setUnlockLevel(kGameTotalLevelNum + 1);
    LMCoder* coder = LMCoder::create();
    coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsOpen);
    coder->encodeDoubleForKey(Clock::now() + 5 * 86400, TreasureChallenge::kCoderKeyEndDate);
    coder->encodeLMStringForKey(LMString::create("1.3.0"), TreasureChallenge::kCoderKeyJoinVersion);
    getUser()->getTreasureChallenge()->initWithCoder(coder);
}

// Furnishes the next room of the story, as far as the coins are enough. False when nothing was bought.
bool furnishRoom() {
    StoryData* story = getUser()->getStoryData();
    story->checkNextRoom(kStoryBuildingMain);
    RoomData* room = story->getUnlockedRoomData(kStoryBuildingMain);
    room->updateAllUnlockSlotStatus();
    bool hasBought = false;
    for (const auto& [id, slot] : room->getAllSlots()) {
        if (!room->buySlot(id)) continue;
        room->chooseSkin(id, 1, false);
        hasBought = true;
    }
    return hasBought;
}

// Furnishes this many rooms of the story.
void furnish(int rooms) {
    getUser()->getCoinData()->reward(100000, false);
    for (int i = 0; i < rooms; ++i) furnishRoom();
}

// Gives the player about as many coins as his levels have paid, and buys furniture with them.
void furnishFromLevels() {
    constexpr int kCoinsALevel = 200;
    getUser()->getCoinData()->reward((getUser()->getUnlockLevel() - 1) * kCoinsALevel, false);
    while (furnishRoom()) {}
}
}  // namespace

std::vector<ScreenEntry> getAppScreens() {
    const auto showButtons = [](MainSceneType type, void (*prepare)()) {
        return [=] {
            if (prepare) prepare();
            return PlainScreen::create(type);
        };
    };
    const auto showCloud = [](LoadingCloudType type) {
        return [=] { return LoadingCloud::create(type, [] { return ColorLayer::create({155, 214, 106, 255}); }); };
    };
    return {
        {"MainScene", [] {
             furnishFromLevels();
             return MainScene::mainRoom(kSourceStart, nullptr);
         }},
        {"MainLayerBase", showButtons(kMainSceneStory, nullptr)},
        {"MainLayerBase:events", showButtons(kMainSceneStory, openEvents)},
        {"MainLayerBase:all", showButtons(kMainSceneStory, passAllLevels)},
        {"MainLayerBase:treasure", showButtons(kMainSceneTreasure, passAllLevels)},
        {"MainLayerBase:screw", showButtons(kMainSceneScrew, openEvents)},
        {"RoomSelectAlert", [] {
             furnish(4);
             return RoomSelectAlert::create(nullptr, false);
         }},
        {"RoomSelectAlert:treasure", [] { return RoomSelectAlert::create(nullptr, true); }},
        {"LoadingCloud:level", showCloud(LoadingCloudType::EnterLevel)},
        {"LoadingCloud:room", showCloud(LoadingCloudType::LeaveLevel)},
        {"LoadingCloud:screw", showCloud(LoadingCloudType::Screw)},
    };
}
