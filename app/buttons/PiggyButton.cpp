#include "app/buttons/PiggyButton.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "app/buttons/CaptionButton.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/piggybank/PiggyBankConfig.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static constexpr const char* kCountUp = "updateJewels";
static constexpr int kTurnTag = 1001;

static PiggyBankData* getBank() { return DataManager::currentUser()->getPiggyBankData(); }

// The farther the shown number is behind, the faster it changes.
static float getCountSpeed(int distance) {
    constexpr float kSlowest = 100;                 // jewels a second
    const float factor = distance > 10000 ? 6 : distance > 5000 ? 4 : distance > 1000 ? 2 : 1.5f;
    return std::max(std::ceil(static_cast<float>(distance) * factor), kSlowest);
}

static void playCoins(Node* node, float first, float apart) {
    for (int i = 0; i < 5; ++i) {
        const float delay = first + apart * static_cast<float>(i);
        node->run(Sequence::create({Delay::create(delay), Call::create([] { SoundManager::playEffect(kSoundCoin); })}));
    }
}

static TimedAction* smooth(TimedAction* action) { return Ease::create(action, Easing::sineInOut); }

PiggyButton* PiggyButton::create(const Callback& callback) { return createRef<PiggyButton>(callback); }

bool PiggyButton::init(const Callback& callback) {
    if (!getBank()->isOpen()) return false;
    if (!init(SpriteUtil::createWithSpriteFrameName("BuildMainLayer/btn_pig.png"), nullptr, callback, false)) return false;
    shownCount = getBank()->getCollectedNumDisplayItem();
    isShownFull = getBank()->isFullDisplayItem();

    if ((light = addPig())) light->play("Light", true);
    pig = addPig();
    plate = ScreenUtil::addPicture(this, "BuildMainLayer/btn_pig_text.png", {getContentSize().width / 2, px(10)});
    playIdle();
    if (isShownFull) showOpenPlate();
    else showJewelCount();
    return true;
}

UISpineAnimation* PiggyButton::addPig() {
    UISpineAnimation* figure = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::PigButtonAni);
    if (!figure) return nullptr;
    figure->setSkin("Pig" + std::to_string(getBank()->getPiggyStage()));
    figure->setPosition({getContentSize().width / 2 + px(4), px(126)});
    addChild(figure);
    return figure;
}

// The light tells that the bank can be bought.
void PiggyButton::playIdle() {
    if (isCollecting) return;
    if (pig) pig->play(isShownFull ? "WaitFull" : "Wait", true);
    const PiggyBankItemConfig* stage = getBank()->getCurrentPiggyBankItemCfg();
    if (light) light->setVisible(stage && getBank()->getCollectedNumDisplayItem() > stage->getMinJewelNum());
}

void PiggyButton::showJewelCount() {
    if (openPlate) openPlate->setVisible(false);
    const Vec2 middle = plate->getContentSize().getMiddle();
    jewelIcon = ScreenUtil::addPicture(plate, "BuildMainLayer/piggy_jewel.png", middle + px(-65, 1));
    countLabel = ScreenUtil::createNumber(std::to_string(shownCount), 46, TextLook{kPlateText});
    countLabel->setPosition(middle + px(23, 2));
    plate->addChild(countLabel);
}

void PiggyButton::showOpenPlate() {
    if (jewelIcon) jewelIcon->setVisible(false);
    if (countLabel) countLabel->setVisible(false);
    if (openPlate) return openPlate->setVisible(true);
    openPlate = ScreenUtil::addPicture(plate, "BuildMainLayer/btn_pig_open.png", plate->getContentSize().getMiddle());
    const Size openSize = openPlate->getContentSize();
    const TextSizes sizes(34.03f, {{{Russian, SimpleChinese, German, Japanese, Korean}, 31.54f},
                                   {TraditionalChinese, 32.37f}, {Vietnamese, 29.88f}, {Turkish, 33.2f}});
    ScreenUtil::addText(openPlate, "Common.Open", sizes, TextLook{{255, 255, 255, 255}, {49, 166, 7, 255}, 4},
                        {openSize.width / 2, openSize.height / 2 + px(2)});
}

void PiggyButton::playCollectJewelAnim() {
    if (isCollecting || !pig || getBank()->isSynedItem()) return;
    const bool isFull = getBank()->isFull();
    if (!isFull) {
        isShownFull = false;
        if (playPig("CollectJewel")) playCoins(this, 0.63f, 0.1625f);
    } else if (!isShownFull) {
        isShownFull = true;
        if (playPig("Full")) playCoins(this, 0.63f, 0.093f);
        turnPlateToOpen();
    }
    pig->run(Sequence::create({Delay::create(0.66f), Call::create([this] { startUpdateJewels(); })}));
}

bool PiggyButton::playPig(const char* clip) {
    if (pig->play(clip, false) < 0) return false;
    isCollecting = true;
    pig->setCompleteListener([this](const std::string&) {
        pig->setCompleteListener(nullptr);
        isCollecting = false;
        playIdle();
    });
    return true;
}

void PiggyButton::turnPlateToOpen() {
    if (plate->findAction(kTurnTag)) return;
    plate->run(Sequence::create({Delay::create(1.06f), smooth(ScaleTo::create(0.17f, 0.8f)),
                                 Call::create([this] { showOpenPlate(); }), smooth(ScaleTo::create(0.17f, 1.05f)),
                                 smooth(ScaleTo::create(0.23f, 1))}))->setTag(kTurnTag);
}

void PiggyButton::startUpdateJewels() {
    if (!isScheduled(kCountUp)) schedule(kCountUp, 0, [this](float dt) { updateJewels(dt); });
}

void PiggyButton::stopUpdateJewels() { unschedule(kCountUp); }

// If the shown number is right already, the update keeps running and waits for the next change.
void PiggyButton::updateJewels(float dt) {
    const int target = getBank()->getCollectedNum(), distance = std::abs(target - shownCount);
    if (distance == 0) return;
    const int step = std::max(static_cast<int>(getCountSpeed(distance) * dt), 1);
    shownCount = step < distance ? shownCount + (target > shownCount ? step : -step) : target;
    if (countLabel) countLabel->setString(std::to_string(shownCount));
    if (shownCount == target) stopUpdateJewels();
}
