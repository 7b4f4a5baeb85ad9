#include "rooms/story/screen/ScenarioLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/startup/LoadingCloud.h"
#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "framework/values/LMString.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/story/ScenarioData.h"
#include "rooms/story/screen/RoleSprite.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/LabelAnimated.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr const char* kLines = "Text/Scenario/ScenarioText.plist";
constexpr const char* kOpeningPicture = "Scenario/ScenarioBG.webp";
constexpr float kWalk = 0.25f, kBands = 0.3f;       // seconds
constexpr float kTopBand = 176, kBottomBand = 358;  // heights

// All positions: from the left edge to the middle, then from the right edge to the middle.
constexpr int kPlaces[] = {1, 2, 3, 6, 5, 4};

bool isLeftPlace(int position) { return position <= 3; }

// 1 at the edge of its side, 3 near the middle.
int getRank(int position) { return isLeftPlace(position) ? position : 7 - position; }

std::string getLine(const ScenarioStepCfg* step) {
    return LMLocalizedString::sharedInstance()->getLocalizedString(step->getTextKey(), kLines)->getString();
}

TimedAction* slide(float delay, const Vec2& place, const EaseFunction& ease) {
    return Sequence::create({Delay::create(delay), Ease::create(MoveTo::create(kBands, place), ease)});
}
}  // namespace

// Content

ScenarioLayer* ScenarioLayer::create(ScenarioCfg* scenario) { return createRef<ScenarioLayer>(scenario); }

ScenarioLayer::~ScenarioLayer() {
    if (!scenario) return;
    for (const auto& entry : scenario->getAllSteps()) {
        for (const int position : kPlaces) {
            const ScenarioStepCfg* step = entry.second;
            TextureCache::remove(RoleSprite::getTextureName(step->getRoleAt(position), step->getRoleIndexAt(position)));
        }
    }
    if (scenario->getScenarioID() == kScenarioOpening) TextureCache::remove(kOpeningPicture);
}

Scene* ScenarioLayer::scene() {
    ScenarioLayer* layer = create(DataConfig::shareInstance()->getScenarioCfg(kScenarioOpening));
    if (!layer) return nullptr;
    Scene* scene = Scene::create();
    scene->addChild(layer);
    layer->show(0.5f);
    SoundManager::playMapBGM();
    return scene;
}

bool ScenarioLayer::init(ScenarioCfg* cfg) {
    if (!LMLayerBase::init() || !cfg) return false;
    scenario = cfg;
    scale = DeviceUtil::getScenarioScale();
    spriteFrameLoader.load("Scenario/ScenarioLayer");
    const Vec2 centre = Director::getWindowSize().getMiddle();
    setPositionedByAnchor(true);
    setAnchor({0.5f, 0.5f});
    setPosition(centre);
    setCascadesOpacity(true);

    if (scenario->getScenarioID() == kScenarioOpening) {
        Sprite* picture = SpriteUtil::create(kOpeningPicture);
        picture->setPosition(centre);
        addChild(picture);
    }
    addBands();
    addSkipButton();
    setTouchEnabled(true);
    enableKeyboard();
    return true;
}

// The dark bands along the top and the bottom. Each is as large as the window, and most of it lies outside.
void ScenarioLayer::addBands() {
    const Rect middle{px(20, 20), pxSize(20, 20)};
    const auto add = [&](const Vec2& anchor) {
        auto* band = NineSliceSprite::createWithSpriteFrameName("ScenarioLayer/shadow.png", middle);
        if (!band) return band;
        band->setContentSize(Director::getWindowSize());
        band->setAnchor(anchor);
        band->setVisible(false);
        addChild(band, 11);
        return band;
    };
    topBand = add({0, 0});
    bottomBand = add({0, 1});
    if (bottomBand) bottomBand->setFlippedY(true);
}

void ScenarioLayer::addSkipButton() {
    AutoLocalizeLabel* words = ScreenUtil::createText("Common.Skip", std::floor(60 * scale), TextLook{{255, 255, 255}});
    Node* row = AutoCenterNode::create({words, SpriteUtil::createWithSpriteFrameName("ScenarioLayer/skip.png")},
                                       {std::floor(px(16 * scale))});
    const Size size = row->getContentSize();
    row->setContentSize({size.width * 1.2f, size.height * 1.2f});       // easier to hit
    skipItem = ScaleMenuItem::create(row, nullptr, [this](Ref* sender) { skipAction(sender); });
    skipItem->setAnchor({1, 0.5f});
    skipItem->setVisible(false);
    skipMenu = Menu::create();
    skipMenu->addChild(skipItem);
    addChild(skipMenu, 110);
}

void ScenarioLayer::show(float delay) {
    const Size window = Director::getWindowSize();
    const float top = px(kTopBand * scale), bottom = px(kBottomBand * scale) + SafeEdgeUtil::getSafeBottomEdge();
    const auto slideIn = [delay](Node* part, const Vec2& place, float from) {
        if (!part) return;
        part->setVisible(true);
        part->setPosition(place + Vec2(0, from));
        part->run(slide(delay, place, Easing::sineOut));
    };
    slideIn(topBand, {0, window.height - top}, top);
    slideIn(bottomBand, {0, bottom}, -bottom);
    const float right = window.width - SafeEdgeUtil::getSafeRightEdge() - px(64);
    slideIn(skipItem, {right, window.height - px(83 * scale)}, top);
    lock();
    callAfter(delay + kBands, [this] {
        if (closing) return;
        unlock();
        refresh();
    });
}

// The characters

ScenarioStepCfg* ScenarioLayer::findStep(int step) const { return scenario->getAllSteps().at(step); }

// The position of the character that needs more room; 0 if there is none.
int ScenarioLayer::findWidePosition() const {
    for (const auto& entry : scenario->getAllSteps()) {
        for (const int position : {6, 5, 4, 1, 2, 3}) {
            if (entry.second->getRoleAt(position) == kRoleWide) return position;
        }
    }
    return 0;
}

Vec2 ScenarioLayer::getRolePos(int position) const {
    if (position < 1 || position > ScenarioStepCfg::kPositionCount) return {0, 0};
    const Size window = Director::getWindowSize();
    const float positionScale = (1 + scale) / 2;
    const float edge = std::max(SafeEdgeUtil::getSafeLeftEdge(), std::max(0.0f, (window.width - 2.2f * window.height) / 2));

    const int rank = getRank(position), wide = findWidePosition();
    float x = edge + px(408 * positionScale) + px(350 * scale) * static_cast<float>(rank - 1);
    if (wide && isLeftPlace(wide) == isLeftPlace(position)) {
        if (getRank(wide) == rank) x += px(50 * scale);
        if (getRank(wide) < rank) x += px(100 * scale);
    }
    return {isLeftPlace(position) ? x : window.width - x, px(520 * positionScale) + SafeEdgeUtil::getSafeBottomEdge()};
}

float ScenarioLayer::getOutside(const RoleSprite* role) const {
    return role->getIsLeft() ? -px(400) : Director::getWindowSize().width + px(400);
}

void ScenarioLayer::roleEntering(RoleSprite* role, float delay) {
    movingRoles.add(role);
    role->setVisible(true);
    const Vec2 place = role->getPosition();
    role->setX(getOutside(role));
    role->run(Sequence::create({Delay::create(delay), Ease::create(MoveTo::create(kWalk, place), Easing::sineOut),
                                Call::create([this, role] { movingRoles.remove(role); })}));
}

void ScenarioLayer::roleLeaving(RoleSprite* role, float delay) {
    if (!role) return;
    movingRoles.add(role);
    role->setVisible(true);
    role->stopActions();                            // it may still be on its way in
    const Vec2 outside(getOutside(role), role->getPosition().y);
    role->run(Sequence::create({Delay::create(delay), Ease::create(MoveTo::create(kWalk, outside), Easing::sineIn),
                                Call::create([this, role] {
                                    movingRoles.remove(role);
                                    role->removeFromParent();
                                })}));
}

void ScenarioLayer::updateRole(int position, const ScenarioStepCfg* step, const ScenarioStepCfg* previous) {
    RoleSprite*& role = getRole(position);
    const RoleType type = step->getRoleAt(position);
    const int index = step->getRoleIndexAt(position);
    if (role && role->getRoleType() == type) return role->changeToIndex(index);

    // A character waits until its new place is free, or until it has left its old one.
    const bool waits = role || (previous && previous->isRolePlayIn(type));
    roleLeaving(role, 0);
    role = nullptr;
    if (type == kRoleNone) return;
    role = RoleSprite::create(type, index, isLeftPlace(position));
    role->setRoleScale(scale);
    role->setPosition(getRolePos(position));
    addChild(role);
    roleEntering(role, waits ? kWalk : 0);
}

// Steps

void ScenarioLayer::refresh() {
    ScenarioStepCfg* step = findStep(currentStep);
    if (!step) return;
    for (const int position : kPlaces) updateRole(position, step, findStep(currentStep - 1));
    if (!dialogueLabel) addTextArea();
    focusRole(step);
}

void ScenarioLayer::addTextArea() {
    const Size window = Director::getWindowSize();
    const float bottom = SafeEdgeUtil::getSafeBottomEdge();
    const float plate = SpriteUtil::createWithSpriteFrameName("ScenarioLayer/name.png")->getContentSize().width * scale;
    const float width = window.width < px(2880) ? getRolePos(6).x - getRolePos(1).x + plate : px(2458);
    dialogueLabel = LabelAnimated::createWithLocalizationTTF("", px(std::floor(60 * scale)), width);
    dialogueLabel->setNormalTextColor(kWhite);
    dialogueLabel->setAnchor({0, 1});
    dialogueLabel->setPosition({(window.width - width) / 2, px(260 * scale) + bottom});
    const bool isChinese = LMLanguageManager::currentGameLanguage() == LMLanguageType::SimpleChinese;
    dialogueLabel->setLineSpacing(px((isChinese ? 15 : 5) * scale));
    addChild(dialogueLabel, 13);

    arrow = ScreenUtil::addPicture(this, "ScenarioLayer/arrow.png", {(window.width + width) / 2, px(45 * scale) + bottom},
                                   12);
    arrow->setScale(scale);
    arrow->run(Forever::create(Sequence::create({MoveBy::create(0.45f, px(0, 20)), MoveBy::create(0.45f, px(0, -20))})));
}

void ScenarioLayer::focusRole(ScenarioStepCfg* step) {
    const auto isMoving = [this](RoleSprite* role) { return movingRoles.contains(role); };
    for (const int position : kPlaces) {
        RoleSprite* role = getRole(position);
        if (!role) continue;
        role->unfocus(!isMoving(role));
        role->setZOrder(getRank(position));
    }

    const bool several = step->getFocusRoles().size() >= 2;
    std::string names = several ? ScreenUtil::getText("Common.NameAnd") : "";
    bool moving = false;
    for (int position = 1; position <= ScenarioStepCfg::kPositionCount; ++position) {
        RoleSprite* role = getRole(position);
        if (!role || !step->isFocusRole(position)) continue;
        moving = isMoving(role);
        role->focus(!moving);
        role->setZOrder(4);
        const std::string name = ScreenUtil::getText("Common.Name" + std::to_string(role->getRoleType()));
        size_t place = names.find("{1}");
        if (place == std::string::npos) place = names.find("{2}");
        if (!several) names = name;
        else if (place != std::string::npos) names.replace(place, 3, name);
    }

    const ScenarioStepCfg* previous = findStep(currentStep - 1);
    const bool sameFocus = previous && step->isSameFocus(previous);
    const bool sameSpeaker = sameFocus && std::all_of(std::begin(kPlaces), std::end(kPlaces), [&](int position) {
        return !step->isFocusRole(position) || step->getRoleAt(position) == previous->getRoleAt(position);
    });
    const float walk = moving ? kWalk : 0;
    if (!sameSpeaker) {
        removeNamePlate();
        if (!step->getFocusRoles().empty()) showNamePlate(step, names, walk + (sameFocus ? kWalk : 0));
    }
    typeLine(getLine(step), walk + (sameSpeaker ? 0 : 0.2f));
}

// Names

void ScenarioLayer::showNamePlate(const ScenarioStepCfg* step, const std::string& names, float delay) {
    const auto& speakers = step->getFocusRoles();
    const auto [left, right] = std::minmax_element(speakers.begin(), speakers.end(), [this](int a, int b) {
        return getRolePos(a).x < getRolePos(b).x;
    });
    const float x = (getRolePos(*left).x + getRolePos(*right).x) / 2;
    const float y = px(332 * scale) + SafeEdgeUtil::getSafeBottomEdge();
    const char* frame = speakers.size() >= 2 ? "ScenarioLayer/name_long.png" : "ScenarioLayer/name.png";
    namePlate = ScreenUtil::addPicture(this, frame, {x, y}, 14);
    const float width = namePlate->getContentSize().width;
    ScreenUtil::addLiteralText(namePlate, names, 60, TextLook{{255, 255, 255}, {5, 107, 56}, 5}, {width / 2, px(92)})
        ->setPerfectWidth(width * 0.86f);

    namePlate->setScale(0.8f * scale);
    namePlate->setOpacity(0);
    auto* grow = Sequence::create({Ease::create(ScaleTo::create(0.1f, 1.1f * scale), Easing::sineOut),
                                   Ease::create(ScaleTo::create(0.1f, scale), Easing::sineIn)});
    namePlate->run(Sequence::create({Delay::create(delay), Together::create({grow, FadeTo::create(0.2f, 255)})}));
}

void ScenarioLayer::removeNamePlate() {
    if (!namePlate) return;
    auto* vanish = Together::create({FadeTo::create(0.05f, 0), ScaleTo::create(0.05f, 0.8f * scale)});
    namePlate->stopActions();
    namePlate->run(Sequence::create({ScaleTo::create(0.05f, 1.1f * scale), vanish, RemoveSelf::create()}));
    namePlate = nullptr;
}

// Lines

void ScenarioLayer::typeLine(const std::string& line, float delay) {
    constexpr float kSecondsForByte = 0.02f;
    typing = true;
    arrow->setVisible(false);
    dialogueLabel->stopActions();
    dialogueLabel->setString(line);
    dialogueLabel->setVisible(false);
    const float seconds = kSecondsForByte * static_cast<float>(line.size());
    dialogueLabel->run(Sequence::create({Delay::create(delay), Show::create(), Call::create([this, seconds] {
                                             dialogueLabel->animateInTypeWriter(seconds, false, [this] { finishLine(); });
                                         })}));
}

void ScenarioLayer::finishLine() {
    typing = false;
    arrow->setVisible(true);
}

void ScenarioLayer::nextStep() {
    if (!findStep(currentStep)) return;
    ++currentStep;
    if (currentStep > scenario->getAllSteps().size()) dismiss();
    else refresh();
}

// Taps

bool ScenarioLayer::onTouchBegan(Touch*, Event*) {
    pressed = !closing && !locked && movingRoles.empty();
    return true;
}

void ScenarioLayer::onTouchEnded(Touch*, Event*) {
    if (closing || !pressed) return;
    pressed = false;
    if (!typing) return nextStep();
    if (!dialogueLabel->isVisible()) return;
    const ScenarioStepCfg* step = findStep(currentStep);
    dialogueLabel->setString(step ? getLine(step) : dialogueLabel->getString());
    finishLine();
    lock();
    callAfter(0.2f, [this] { unlock(); });
}

void ScenarioLayer::onTouchCancelled(Touch*, Event*) { pressed = false; }

bool ScenarioLayer::onKeyBackAction() {
    if (skipItem->isVisible() && skipItem->isEnabled()) skipAction(nullptr);
    return true;
}

void ScenarioLayer::skipAction(Ref*) {
    if (!closing && !locked) dismiss();
}

// The end

void ScenarioLayer::dismiss() {
    if (closing) return;
    closing = true;
    skipMenu->setEnabled(false);
    for (const int position : kPlaces) {
        roleLeaving(getRole(position), 0);
        getRole(position) = nullptr;
    }
    if (topBand) topBand->run(slide(kWalk, {0, Director::getWindowSize().height}, Easing::sineIn));
    if (bottomBand) bottomBand->run(slide(kWalk, {0, 0}, Easing::sineIn));
    for (Node* part : {static_cast<Node*>(skipItem), static_cast<Node*>(arrow), static_cast<Node*>(dialogueLabel)}) {
        Entrance::fadeOut(part, 0, kWalk);
    }
    if (namePlate) {
        namePlate->stopActions();
        namePlate->run(Sequence::create(
            {Together::create({FadeTo::create(0.15f, 0), ScaleTo::create(0.15f, 0.8f * scale)}), RemoveSelf::create()}));
        namePlate = nullptr;
    }
    lock();
    callAfter(kWalk + kBands, [this] {
        liveUntilFrameEnd();
        didDismiss();
        // The opening stays until the loading cloud has covered it.
        if (scenario->getScenarioID() != kScenarioOpening) removeFromParent();
    });
}

void ScenarioLayer::didDismiss() {
    const ScenarioID id = scenario->getScenarioID();
    if (const auto ended = std::exchange(scenarioEndCallback, nullptr)) ended(id);
    DataManager::currentUser()->getScenarioData()->setScenarioPlayed(id);
    DataManager::saveUserData();
    if (id != kScenarioOpening) return;
    Director::setScene(LoadingCloud::create(LoadingCloudType::LeaveLevel, [] {
        return BuildMainLayer::create(kSourceStory, DataManager::currentUser()->getStoryData()->getCurrentRoomData());
    }));
}
