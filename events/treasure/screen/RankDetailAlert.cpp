#include "events/treasure/screen/RankDetailAlert.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMScrollLayer.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

RankDetailAlert::RankDetailAlert() : AlertBase("", {"AlertLayer/TreasureChallenge/RankDetailAlert"}) { fillsWindow = true; }

float RankDetailAlert::alertContainerScale() { return DeviceUtil::getJewelStoreScaleForPad(); }

void RankDetailAlert::build() {
    const Size window = Director::getWindowSize();
    const float scale = alertContainerScale();
    // The panel may be smaller than the window.
    const float top = window.height / 2 + (window.height / 2 - px(202)) / scale + px(DeviceUtil::isScaleForPad() ? 0 : 25);
    titleBar = addPicture("RankDetailAlert/title_bg.png", {window.width / 2, top}, 2);
    titleBar->setCascadesOpacity(true);
    const Size bar = titleBar->getContentSize();
    ScreenUtil::addText(titleBar, "CupChallengeText.RankOverview", {90, {{Spanish, 84}}}, TextLook{{255, 255, 255}, {84, 11, 166}, 5},
                        {bar.width / 2, bar.height * 0.58f})->setPerfectWidth(bar.width * 0.8f);
    const float edge = std::max(SafeEdgeUtil::getSafeLeftEdge(), SafeEdgeUtil::getSafeRightEdge());
    backButton = addButton("AlertBase/btn_back.png", nullptr,
                           {window.width / 2 + (window.width / 2 - edge - px(118)) / scale, top}, getCloseCallback());

    const Size room{window.width / scale, window.height / scale};
    cardRow = lumaro2d::LMScrollLayer::create(room, room);
    cardRow->setAnchor({0, 0});
    cardRow->setPosition({(window.width - room.width) / 2, (window.height - room.height) / 2});
    cardRow->setDirection(lumaro2d::LMScrollLayer::Direction::Horizontal);
    cardRow->setSwallowsTouches(false);
    containerNode->addChild(cardRow, 1);
    initHatCards();

    const auto addRect = [this](const Node* part) {
        const Rect bounds = part->getBounds();
        const Vec2 origin = toLocal(part->getParent()->toWorld(bounds.origin));
        contentRects.push_back({origin, {bounds.size.width * alertContainerScale(), bounds.size.height * alertContainerScale()}});
    };
    addRect(titleBar);
    addRect(backButton);
    if (!cards.empty()) {                           // a tap between or just above the cards doesn't close the dialog
        const float height = cards[0]->getContentSize().height * scale;
        contentRects.push_back({{0, window.height / 2 - px(92) - height / 2}, {window.width, height + px(60)}});
    }
}

void RankDetailAlert::initHatCards() {
    cards.clear();
    const TreasureChallengeCfg* cfg = DataConfig::shareInstance()->getTreasureChallengeCfg();
    if (!cfg) return;
    const TCCupCfg* current = DataManager::currentUser()->getTreasureChallenge()->getCurrentCupCfgDisplay();
    const float height = cardRow->getContentSize().height;
    float x = SafeEdgeUtil::getSafeLeftEdge() + px(40);
    const int count = cfg->getCupCfgs().size();
    for (const auto& [level, cup] : cfg->getCupCfgs()) {
        const bool isLast = static_cast<int>(cards.size()) == count - 1;
        Sprite* card = createCard(cup, current && cup->getLevel() == current->getLevel(), isLast);
        const float width = card->getContentSize().width;
        card->setPosition({x + width / 2, (height - px(185)) / 2});
        cardRow->addChild(card);
        cards.push_back(card);
        x += width + (isLast ? 0 : px(125));
    }
    cardRow->setScrollSize({x + px(40) + SafeEdgeUtil::getSafeRightEdge(), height});
}

Sprite* RankDetailAlert::createCard(const TCCupCfg* cup, bool isCurrent, bool isLast) {
    Sprite* card = SpriteUtil::createWithSpriteFrameName(isCurrent ? "RankDetailAlert/bg1.png" : "RankDetailAlert/bg2.png");
    card->setCascadesOpacity(true);
    const Size size = card->getContentSize();
    const float x = size.width / 2;
    const std::string level = std::to_string(cup->getLevel());
    if (!isLast) ScreenUtil::addPicture(card, "RankDetailAlert/arrow.png", {size.width + px(62), size.height / 2});
    ScreenUtil::addPicture(card, "RankDetailAlert/hat_" + level + ".png", {x, px(780)});
    ScreenUtil::addPicture(card, isCurrent ? "RankDetailAlert/jewel_heap.png" : "RankDetailAlert/jewel_dark.png", {x, px(397)});
    ScreenUtil::addText(card, "CupChallengeText.Rank" + level, {48},
                        isCurrent ? TextLook{{186, 86, 6}} : TextLook{{144, 75, 220}}, {x, px(590)})->setPerfectWidth(px(345));
    auto* jewels = ScreenUtil::createNumber(std::to_string(cup->getRewardJewels()), 72,
                                            isCurrent ? TextLook{{252, 240, 48}, {201, 91, 11}, 4} : TextLook{{177, 176, 176}});
    jewels->setPosition({x, px(255)});
    card->addChild(jewels);
    if (isCurrent) {
        ScreenUtil::addText(card, "CupChallengeText.RankNow", {54}, TextLook{{255, 255, 255}, {182, 6, 14}, 5}, {x, px(123)})
            ->setPerfectWidth(px(345));
    }
    return card;
}

// Coming and going: the cards pop up one after another.

float RankDetailAlert::playEntrance(Animation) {
    fadeShadowIn(0.5f);
    containerNode->setOpacity(255);
    containerNode->setScale(alertContainerScale());
    Entrance::slideIn(titleBar, titleBar->getPosition(), px(0, 600), 0, 0.5f);
    Entrance::slideIn(backButton, backButton->getPosition(), px(600, 0), 0, 0.5f);
    float delay = 0;
    for (Sprite* card : cards) {
        card->setOpacity(0);
        card->setScale(0.2f);
        auto* grow = Together::create({FadeTo::create(0.2f, 255), Ease::create(ScaleTo::create(0.2f, 1.05f), Easing::sineOut)});
        card->run(Sequence::create({Delay::create(delay), grow, Ease::create(ScaleTo::create(0.2f, 1), Easing::sineIn)}));
        delay += 0.08f;
    }
    return 0.5f;
}

float RankDetailAlert::playExit(Animation) {
    fadeShadowOut(0.5f);
    Entrance::slideOut(titleBar, titleBar->getPosition(), px(0, 600), 0, 0.5f);
    Entrance::slideOut(backButton, backButton->getPosition(), px(600, 0), 0, 0.5f);
    float delay = 0;
    for (Sprite* card : cards) {
        auto* vanish = Together::create({FadeTo::create(0.2f, 0), Ease::create(ScaleTo::create(0.2f, 0.2f), Easing::sineIn)});
        card->run(Sequence::create({Delay::create(delay), Ease::create(ScaleTo::create(0.2f, 1.05f), Easing::sineInOut), vanish}));
        delay += 0.01f;
    }
    return 0.7f;
}
