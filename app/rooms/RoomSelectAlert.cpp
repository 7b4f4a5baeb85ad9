#include "app/rooms/RoomSelectAlert.h"

#include <cstdlib>

#include "app/mainscreen/MainScene.h"
#include "app/rooms/BuildingItem.h"
#include "app/rooms/RoomBuildingLayer.h"
#include "app/rooms/RoomCard.h"
#include "app/rooms/RoomPageLayer.h"
#include "app/rooms/TreasureRoomCard.h"
#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "rooms/config/BuildingCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"
#include "rooms/view/BuildResManager.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/MessageNode.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static StoryData* getStory() { return DataManager::currentUser()->getStoryData(); }

RoomSelectAlert* RoomSelectAlert::create(RoomData* room, bool showTreasureChallenge) {
    return createAlert<RoomSelectAlert>(room, showTreasureChallenge);
}

RoomSelectAlert::RoomSelectAlert(RoomData* room, bool showTreasureChallenge)
    : AlertBase("", {"AlertLayer/Build/RoomSelectAlert"}), room(room), startsOnTreasure(showTreasureChallenge) {
    closeWhenTouchOutside = false;
    showSound = {};
}

RoomSelectAlert::~RoomSelectAlert() { RoomSelectAlert::unloadResources(); }

// All cards show the picture of a locked room at first.
void RoomSelectAlert::loadResources() {
    AlertBase::loadResources();
    TextureCache::load(RoomCardBase::kLockedPicture);
}

void RoomSelectAlert::unloadResources() {
    AlertBase::unloadResources();
    TextureCache::remove(RoomCardBase::kLockedPicture);
}

Node* RoomSelectAlert::getBGNode() {
    Node* window = Node::create();
    window->setContentSize(Director::getWindowSize());
    return window;
}

// Content

void RoomSelectAlert::build() {
    pages.clear();
    dots.clear();
    titleBand = addPicture("RoomSelectAlert/title_bg.png", {});
    titleBand->setPosition(getTitlePosition());
    backButton = addCloseButton(getBackPosition(), "AlertBase/btn_back.png");
    loadAllBuildingItem();
    const Vec2 lineOffset(buildingLayer->getContentSize().width + px(30), 0);
    line = addPicture("RoomSelectAlert/line.png", getBuildingLayerPosition() + lineOffset, 1);
    line->setScale(DeviceUtil::getRoomSelectAlertScaleForPad());
    showBuildingPage();
    updateTitle();
    if (startsOnTreasure) displayTreasureChallenge();
}

Vec2 RoomSelectAlert::getTitlePosition() const {
    const Size window = Director::getWindowSize();
    return {window.width / 2, window.height - titleBand->getContentSize().height / 2 + px(10)};
}

Vec2 RoomSelectAlert::getBackPosition() const {
    const Size window = Director::getWindowSize();
    return Vec2(window.width - SafeEdgeUtil::getSafeRightEdge(), window.height) - px(118, 103);
}

Vec2 RoomSelectAlert::getBuildingLayerPosition() const {
    return {SafeEdgeUtil::getSafeLeftEdge(), Director::getWindowSize().height / 2};
}

void RoomSelectAlert::loadAllBuildingItem() {
    buildingLayer = RoomBuildingLayer::create();
    buildingLayer->setAnchor({0, 0.5f});
    buildingLayer->setPosition(getBuildingLayerPosition());
    buildingLayer->buildingCallback = [this](BuildingItem* item) { buildingAction(item); };
    containerNode->addChild(buildingLayer);
}

BuildingData* RoomSelectAlert::getSelectedBuilding() const {
    const BuildingItem* item = buildingLayer->getSelectedBuildingItem();
    return item ? item->getBuildingData() : nullptr;
}

RoomPageLayer* RoomSelectAlert::getCurrentRoomPageLayer() const {
    const auto page = pages.find(buildingLayer->getSelectedBuildingID());
    return page != pages.end() ? page->second : nullptr;
}

RoomCardBase* RoomSelectAlert::getCurrentRoomCard() const {
    const RoomPageLayer* layer = getCurrentRoomPageLayer();
    return layer ? layer->getCurrentCard() : nullptr;
}

void RoomSelectAlert::showBuildingPage() {
    BuildingData* building = getSelectedBuilding();
    if (!building) return;
    for (const auto& [id, layer] : pages) layer->setVisible(id == building->getID());
    RoomPageLayer*& layer = pages[building->getID()];
    if (!layer) {
        const float scale = DeviceUtil::getRoomSelectAlertScaleForPad();
        layer = RoomPageLayer::create(building, [this](RoomCardBase* card) { roomAction(card); });
        layer->setPositionedByAnchor(true);
        layer->setAnchor({0, 0.5f});
        layer->setPosition(getBuildingLayerPosition() + px(394, -56 * scale) * scale);
        layer->willScrollToPageCallback = [this](LMScrollPageLayer*, int page) { updateRoomHint(page); };
        containerNode->addChild(layer);
        layer->setRoomCardAutoScale();
    }
    updateRoomHint(layer->getCurrentPage());
}

void RoomSelectAlert::updateTitle() {
    titleBand->removeAllChildren();
    const BuildingCfg* cfg = DataConfig::shareInstance()->getBuildingCfg(buildingLayer->getSelectedBuildingID());
    const std::string frame = "RoomSelectAlert/story_" + std::to_string(cfg ? cfg->getType() : kStoryBuildingMain) + ".png";
    Sprite* icon = ScreenUtil::addPicture(titleBand, frame, {});
    AutoLocalizeSprite* text = AutoLocalizeSprite::createWithSpriteFrameName(frame);
    const float iconWidth = icon->getContentSize().width, textWidth = text ? text->getContentSize().width : 0;
    const float left = (titleBand->getContentSize().width - iconWidth - px(20) - textWidth) / 2;
    icon->setPosition({left + iconWidth / 2, px(140)});
    if (!text) return;
    text->setPosition({left + iconWidth + px(20) + textWidth / 2, px(140)});
    titleBand->addChild(text);
}

// A dot for each page.
void RoomSelectAlert::updateRoomHint(int page) {
    const RoomPageLayer* layer = getCurrentRoomPageLayer();
    if (!layer) return;
    const int count = layer->getNumberOfPage();
    while (static_cast<int>(dots.size()) < count) dots.push_back(addPicture("RoomSelectAlert/dot.png", {}));
    const float middle = layer->getPosition().x + layer->getBoundSize().width / 2;
    const float y = px(63) + SafeEdgeUtil::getSafeBottomEdge();
    for (int i = 0; i < static_cast<int>(dots.size()); ++i) {
        dots[i]->setVisible(i < count);
        dots[i]->setSpriteFrame(i == page ? "RoomSelectAlert/dot.png" : "RoomSelectAlert/dot_dark.png");
        dots[i]->setPosition({middle + px(90) * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), y});
    }
}

void RoomSelectAlert::showMessage(const std::string& key) {
    const Vec2 place(Director::getWindowSize().width / 2, px(940));
    MessageNode::show(Director::getScene(), place, ScreenUtil::getText(key));
}

// Finding a room

void RoomSelectAlert::selectBuilding(int id) {
    if (id == buildingLayer->getSelectedBuildingID()) return;
    buildingLayer->selectBuilding(id);
    showBuildingPage();
    updateTitle();
}

void RoomSelectAlert::displayRoom(RoomData* wanted) {
    if (!wanted || isShowing || isDismissing || wanted->getBuildingType() != kStoryBuildingMain) return;
    selectBuilding(wanted->getBuildingID());
    const BuildingData* building = getSelectedBuilding();
    if (!building) return;
    const int index = building->getIndexOfRoomID(wanted->getID());
    getCurrentRoomPageLayer()->scrollToPage(index >= 0 ? index : building->getTotalRoomCount(), true);
}

// The card of the treasure challenge follows the last room of the main story.
void RoomSelectAlert::displayTreasureChallenge() {
    const StoryBuilding* story = getStory()->getStoryBuilding(kStoryBuildingMain);
    if (!story || isShowing || isDismissing) return;
    selectBuilding(story->getStoryBuildingCfg()->getLastBuildingID());
    RoomPageLayer* layer = getCurrentRoomPageLayer();
    if (!layer) return;
    layer->scrollToPage(getSelectedBuilding()->getTotalRoomCount(), false);
    for (RoomCardBase* card : layer->getCards()) card->updateScale(0);
    updateRoomHint(layer->getCurrentPage());
}

// Tapping

void RoomSelectAlert::buildingAction(BuildingItem* item) {
    if (!item->getBuildingData()) return showMessage("ComingSoonText.MoreTips");
    showBuildingPage();
    updateTitle();
}

// A tap on a card beside the middle one only scrolls to that card.
void RoomSelectAlert::roomAction(RoomCardBase* card) {
    RoomPageLayer* layer = getCurrentRoomPageLayer();
    const RoomCardBase* current = getCurrentRoomCard();
    if (!card || !current) return;
    SoundManager::playButtonEffect();
    const int page = layer->getPageOfCard(card);
    if (card == current) enter(card);
    else if (page >= 0) layer->scrollToPage(page, true);
}

void RoomSelectAlert::enter(RoomCardBase* card) {
    if (isLeaving) return;
    if (const auto* roomCard = dynamic_cast<RoomCard*>(card)) {
        if (roomCard->getRoomID() == 0) return showMessage("ComingSoonText.MoreTips");
        if (!roomCard->canEnter()) return showMessage("ComingSoonText.UnlockTips");
        RoomData* data = getStory()->getRoomData(roomCard->getRoomID());
        if (!data) return;
        BuildResManager::sharedInstance()->unloadRoomResource();
        return leaveTo(MainScene::mainRoom(kSourceButton, data));
    }
    TreasureChallenge* challenge = DataManager::currentUser()->getTreasureChallenge();
    if (challenge->isOpen()) leaveTo(MainScene::treasureRoom(kSourceButton, false));
    else showMessage(challenge->isChanceToJoin() ? "TreasureChallengeText.Play" : "TreasureChallengeText.Ended");
}

void RoomSelectAlert::leaveTo(Scene* scene) {
    if (!scene) return;
    isLeaving = true;
    Director::setScene(FadeTransition::create(0.5f, scene));
}

// Showing and dismissing

static void glide(Node* part, const Vec2& end, float delay, uint8_t opacity) {
    part->stopActions();
    part->run(Sequence::create({Delay::create(delay),
                                Together::create({Ease::create(MoveTo::create(0.25f, end), Easing::sineInOut),
                                                  FadeTo::create(0.25f, opacity)})}));
}

float RoomSelectAlert::playEntrance(Animation) {
    fadeShadowIn(0.2f);
    Entrance::fadeIn(line);
    Entrance::slideIn(titleBand, getTitlePosition(), px(0, 150), 0.2f);
    Entrance::slideIn(backButton, getBackPosition(), px(150, 0), 0.2f);
    buildingLayer->setPosition(getBuildingLayerPosition() - px(150, 0));
    buildingLayer->setOpacity(0);
    glide(buildingLayer, getBuildingLayerPosition(), 0.2f, 255);
    for (Sprite* dot : dots) Entrance::fadeIn(dot, 0.2f, 0.32f);

    const RoomPageLayer* layer = getCurrentRoomPageLayer();
    for (int page = 0; layer && page < layer->getCards().size(); ++page) {
        RoomCardBase* card = layer->getCard(page);
        const float scale = card->getScale();
        card->stopActions();
        card->stopUpdateScale();
        card->setOpacity(0);
        card->setScale(1.05f * scale);
        card->run(Sequence::create({Delay::create(0.1f + 0.05f * static_cast<float>(std::abs(page - layer->getCurrentPage()))),
                                    Together::create({FadeTo::create(0.2f, 255), ScaleTo::create(0.16f, scale)}),
                                    Call::create([card] { card->startUpdateScale(); })}));
    }
    return 0.5f;
}

void RoomSelectAlert::didShow() {
    AlertBase::didShow();
    displayRoom(room);
}

float RoomSelectAlert::playExit(Animation) {
    Entrance::fadeOut(shadowLayer, 0.2f);
    Entrance::fadeOut(line, 0.2f);
    Entrance::slideOut(titleBand, getTitlePosition(), px(0, 250), 0.15f, 0.2f);
    Entrance::slideOut(backButton, getBackPosition(), px(250, 0), 0.15f, 0.2f);
    glide(buildingLayer, {px(-250), getBuildingLayerPosition().y}, 0.15f, 0);
    for (Sprite* dot : dots) Entrance::fadeOut(dot, 0, 0.3f);

    const RoomPageLayer* layer = getCurrentRoomPageLayer();
    for (int page = 0; layer && page < layer->getCards().size(); ++page) {
        RoomCardBase* card = layer->getCard(page);
        card->stopActions();
        card->stopUpdateScale();
        card->run(Sequence::create({Delay::create(0.05f * static_cast<float>(std::abs(page - layer->getCurrentPage()))),
                                    Together::create({FadeTo::create(0.2f, 0),
                                                      ScaleTo::create(0.16f, 1.05f * card->getScale())})}));
    }
    return 0.4f;
}
