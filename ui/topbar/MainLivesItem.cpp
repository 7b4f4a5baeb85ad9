#include "ui/topbar/MainLivesItem.h"

#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"

using namespace engine;
using namespace lumaro2d;

MainLivesItem* MainLivesItem::create(const Callback& callback, bool hidePlus) {
    return createRef<MainLivesItem>(callback, hidePlus);
}

bool MainLivesItem::init(const Callback& callback, bool hidePlus) {
    if (!initWithBackground("TopInfoNode/bg.png", callback)) return false;
    heartIcon = createIcon("TopInfoNode/heart.png");
    addPart(heartIcon, px(28, 65), 1);
    updateLives();
    if (!hidePlus) addPlus(px(82, 10), 1);
    return true;
}

RefillData* MainLivesItem::getRecord() const { return DataManager::currentUser()->getLivesData(); }

int MainLivesItem::getRemainingVideos() const {
    return DataManager::currentUser()->getVideoData()->getTodayWatchVideoForLivesRemainTimes();
}

void MainLivesItem::notifyLivesChanged() { LMEventCenter::sharedInstance()->postEvent(kEventLivesChanged); }

void MainLivesItem::onEnter() {
    RefillItem::onEnter();
    LMEventCenter::sharedInstance()->addListener(kEventLivesChanged, this,
                                                 [this](LMEvent* event) { livesChanged(event); });
}

void MainLivesItem::livesChanged(LMEvent*) { updateLives(); }

Vec2 MainLivesItem::getWorldLifeIconPosition() const { return getWorldPosition(heartIcon); }

void MainLivesItem::updateLives() {
    LivesData* lives = DataManager::currentUser()->getLivesData();
    lives->updateLives();
    const bool unlimited = lives->isDisplayInUnlimited();
    showCount(unlimited ? "U" : std::to_string(lives->getDispalyNum()));
    if (unlimited) showTime(lives->getDisplayUnlimitedTime());
    else if (lives->isDisplayFull()) showFull();
    else showTime(lives->getDisplayNextLivesTime());
}

void MainLivesItem::showCount(const std::string& text) {
    if (!numberLabel) {
        numberLabel = LMLabelSpriteFrame::create(text, "TopInfoNode/HeartNum/");
        numberLabel->setAnchor({0.5f, 0.8f});
        numberLabel->setPosition(px(88, 103));
        numberLabel->setCharacterOffset({-1, 0});
        heartIcon->addChild(numberLabel);
    }
    numberLabel->setString(text);
    numberLabel->setScale(text.size() == 1 ? 1 : text.size() == 2 ? 0.9f : 0.78f);
}

void MainLivesItem::showTime(double seconds) {
    const std::string text = getTimeText(seconds);
    if (!timeLabel) timeLabel = addDigits(text, "TopInfoNode/CoinNum/", px(240, 65), 0);
    timeLabel->setString(text);
    timeLabel->setVisible(true);
    if (fullLabel) fullLabel->setVisible(false);
    startUpdating();
}

void MainLivesItem::showFull() {
    if (!fullLabel) {
        auto* size = LanguageFitNumber::createPx(67, {{LMLanguageType::Portuguese, 58}});
        fullLabel = AutoLocalizeLabel::createWithLocalizationTTF("Common.Full", size, TextEffect::Amber);
        if (fullLabel) addPart(fullLabel, px(240, 65), 0);
    }
    if (fullLabel) fullLabel->setVisible(true);
    if (timeLabel) timeLabel->setVisible(false);
    stopUpdating();
}
