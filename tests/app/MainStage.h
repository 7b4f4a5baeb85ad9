#pragma once

#include <string>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "engine/render/Texture.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "race/RaceChallenge.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/CoinData.h"
#include "services/save/PayData.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProductCfg.h"
#include "store/offers/SpecialOfferData.h"
#include "store/piggybank/PiggyBankData.h"
#include "tests/ui/PlayerStage.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/topbar/TopInfoNode.h"

// A main screen without a room behind its buttons.
class PlainScreen : public MainLayerBase {
public:
    static PlainScreen* create(MainSource source) { return engine::createRef<PlainScreen>(source); }

    using MainLayerBase::init;
    bool init(MainSource source) override {
        if (!MainLayerBase::init(source)) return false;
        buttons = MainButtonLayer::create(kMainSceneStory);
        buttons->buttonCallback = [this](MainButtonTag tag) { onButtonPressed(tag); };
        addChild(buttons, 2);
        topBar = TopInfoNode::create([this](engine::Ref* sender) { showBuyJewelAlert(sender); },
                                     [this](engine::Ref* sender) { showBuyLivesAlert(sender); });
        addChild(topBar, 3);
        return true;
    }

    lumaro2d::LMAlertBase* findAlert() const {
        for (engine::Node* child : getChildren()) {
            if (auto* alert = dynamic_cast<lumaro2d::LMAlertBase*>(child)) return alert;
        }
        return nullptr;
    }

    using MainLayerBase::isInputBlocked;
};

// A fixture with a new player, the game's real data, main screens, and functions that open the events shown there.
class MainStage : public PlayerStage {
protected:
    MainStage() {
        engine::Files::setSearchFolders({"1080P", "720P-R", "480P-R"});
        engine::Texture::setContentScale(2.25f);
        engine::JavaBridge::provide("Analysis/Firebase/FirebaseConfig", "getStringForKey", [this](std::string key) {
            return key == "latest_client_version" ? latestVersion : std::string();
        });
        engine::JavaBridge::provide("Analysis/Firebase/FirebaseConfig", "getBoolForKey",
                                    [](std::string key) { return key == "race_challenge_enable"; });
        DataConfig::shareInstance()->decrypt();
        FirebaseConfig::callbackUpdateCompleted(true);
        sheets.load("Build/BuildMainLayer");
        loadCounters();
    }
    ~MainStage() override {
        engine::Director::end();
        FirebaseConfig::reset();
        IAPManager::reset();
        engine::Texture::setContentScale(1);
    }

    static PlainScreen* enter(MainSource source) {
        engine::Scene* next = engine::Scene::create();
        PlainScreen* screen = PlainScreen::create(source);
        next->addChild(screen);
        engine::Director::setScene(next);
        engine::Director::step(0);
        return screen;
    }

    MainButtonLayer* addButtons(MainSceneType type) {
        auto* buttons = MainButtonLayer::create(type);
        buttons->refreshRoomButtons(user()->getStoryData()->getCurrentRoomData(), false);
        buttons->buttonCallback = [this](MainButtonTag tag) { note(std::to_string(tag)); };
        scene->addChild(buttons);
        engine::Director::step(0);
        return buttons;
    }

    void openOffer(double days = 2) {
        lumaro2d::LMCoder* coder = lumaro2d::LMCoder::create();
        coder->encodeIntForKey(50, SpecialOfferData::kCoderKeyActiveLevelID);
        coder->encodeDoubleForKey(engine::Clock::now(), SpecialOfferData::kCoderKeyActiveBeginDate);
        coder->encodeDoubleForKey(engine::Clock::now() + days * kDay, SpecialOfferData::kCoderKeyActiveEndDate);
        coder->encodeIntForKey(kIAPProductOffer1, SpecialOfferData::kCoderKeyActiveProductID);
        user()->getPayData()->getSpecialOfferData()->initWithCoder(coder);
    }

    // Opens a treasure challenge that lasts this long. Its cup's prize has already been claimed.
    void openTreasure(double days) {
        lumaro2d::LMCoder* coder = lumaro2d::LMCoder::create();
        coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsOpen);
        coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsClaimedCupReward);
        coder->encodeDoubleForKey(engine::Clock::now() + days * kDay, TreasureChallenge::kCoderKeyEndDate);
        user()->getTreasureChallenge()->initWithCoder(coder);
    }

    void offerVideos() {
        videoCached = true;
        DataManager::sharedAppInfo()->setIsAdSuccessCached(true);
    }

    void announceVersion(const std::string& version) {
        latestVersion = version;
        FirebaseConfig::callbackUpdateCompleted(true);
    }

private:
    std::string latestVersion;
    lumaro2d::LMSpriteFrameLoader sheets;
};
