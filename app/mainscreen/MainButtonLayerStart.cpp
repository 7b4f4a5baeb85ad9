// The start button. Its picture and number depend on what it starts.

#include <algorithm>
#include <string>

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainButtonMenu.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelCfg.h"
#include "screw/ScrewLevelCfg.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

template <class Cfg>
static std::string withDifficulty(const char* frame, const Cfg* cfg) {
    return frame + std::to_string(cfg ? cfg->getLevelDifficulty() : 1) + ".png";
}

ScaleMenuItem* MainButtonLayer::setStartButton(const std::string& frame, MainButtonTag tag) {
    if (startButton) startButton->removeFromParent();
    ShineSprite* shining = ShineSprite::createWithSpriteFrameName(frame);
    if (shining) shining->startShine(1.5f, 4.5f, {0, 0, 0, 0}, {255, 255, 255, 170}, {0, 0, 0, 0}, {0.3f, 0.5f, 0.7f});
    startButton = ScaleMenuItem::create(shining, SpriteUtil::createWithSpriteFrameName(frame), pressCallback(tag));
    startButton->setScale(scale);
    startButton->setOriginScale(scale);
    startButton->setPosition(getButtonsPos(kButtonStart));
    menu->addChild(startButton);
    return startButton;
}

void MainButtonLayer::addStartNumber(int number, const Vec2& position) {
    auto* digits = LMLabelSpriteFrame::create(std::to_string(number), "BuildMainLayer/StartNum/");
    digits->setCharacterOffset(px(-10, 0));
    digits->setPosition(position);
    startButton->addChild(digits);
}

bool MainButtonLayer::invitesToTreasure() const {
    UserData* user = DataManager::currentUser();
    return type == kMainSceneStory && user->ifAllLevelPassed() && user->getTreasureChallenge()->isChanceToJoin();
}

void MainButtonLayer::addStartButton() {
    UserData* user = DataManager::currentUser();
    if (type == kMainSceneTreasure) {
        setStartButton("BuildMainLayer/btn_start_3.png", kButtonStart);
        addStartNumber(user->getTreasureChallenge()->getRound(), px(140, 164));
        ScreenUtil::addPicture(startButton, "TreasureChallengeLayer/magic.png", px(209, 308));
    } else if (type == kMainSceneScrew) {
        const int level = std::min(user->getUnlockScrewLevel(), kGameTotalScrewLevelNum);
        const bool isUnlimited = user->getScrewBatteryData()->isInUnlimitedReal();
        const char* frame = isUnlimited ? "BuildMainLayer/btn_start_screw_unlimit_" : "BuildMainLayer/btn_start_screw_";
        setStartButton(withDifficulty(frame, DataConfig::shareInstance()->getScrewLevelCfg(level)), kButtonStart);
        addStartNumber(level, px(244, 177));
    } else if (invitesToTreasure()) {
        setStartButton("BuildMainLayer/btn_treasure.png", kButtonTreasure);
        auto* light = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::TreasureChallengeStartLightAni);
        if (light) {
            light->play("Wait", true);
            light->setPosition(startButton->getContentSize().getMiddle());
            startButton->addChild(light, -1);
        }
        pulseStartButton();
    } else {
        addLevelStartButton();
    }
}

void MainButtonLayer::addLevelStartButton() {
    const int level = std::min(DataManager::currentUser()->getUnlockLevel(), kGameTotalLevelNum);
    setStartButton(withDifficulty("BuildMainLayer/btn_start_", DataConfig::shareInstance()->getLevelCfg(level)),
                   kButtonStart);
    addStartNumber(level, px(140, 164));
}

void MainButtonLayer::displayToMainPlayItem() { addLevelStartButton(); }

void MainButtonLayer::pulseStartButton() {
    const auto scaleTo = [](float factor) { return Ease::create(ScaleTo::create(1.333f, factor), Easing::sineInOut); };
    startButton->run(Forever::create(Sequence::create({scaleTo(0.9f * scale), scaleTo(scale)})));
}
