#include "level/scene/GameLayer.h"

#include <algorithm>
#include <iterator>

#include "app/startup/LoadingCloud.h"
#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/effects/AnimationLayer.h"
#include "board/resources/GameResManager.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/rules/MissileController.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/Booster.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/scene/GamePageLayer.h"
#include "level/scene/GoalLayer.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/PropMenuItem.h"
#include "level/scene/TilesLayer.h"
#include "level/scene/ToolLayer.h"
#include "level/scene/dialogs/BeginTargetAlert.h"
#include "level/scene/dialogs/PauseLayer.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/config/DataConfig.h"
#include "services/config/GuideStepCfg.h"
#include "services/save/DataManager.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using lumaro2d::LMAlertBase;
using lumaro2d::LMClipLayer;

static Vec2 getCentre() { return Director::getWindowSize().getMiddle(); }

GameLayer* GameLayer::create(GameData* data) { return createRef<GameLayer>(data); }

GameLayer::GameLayer() = default;

GameLayer::~GameLayer() {
    if (unloadsAtEnd) GameLayer::unloadResource();
}

void GameLayer::loadResource() {
    GameResManager::sharedInstance()->loadBasicResource();
    GameResManager::sharedInstance()->loadSpecificResource(gameData->getLevelData()->getLevelCfg());
}

void GameLayer::unloadResource() {
    GameResManager::sharedInstance()->unloadAllResource(gameData->getLevelData()->getLevelCfg());
}

void GameLayer::registerLevel(GameData* data, GameLayer* scene, AnimationLayer* effects) {
    GameController::sharedInstance()->setCurrentGameData(data);
    GameController::sharedInstance()->setCurrentGamelayer(scene);
    MissileController::sharedInstance()->setCurrentGameData(data);
    MissileController::sharedInstance()->setCurrentGamelayer(scene);
    AnimationController::sharedInstance()->setCurrentAnimationLayer(effects);
}

// Content

bool GameLayer::init(GameData* data) {
    if (!data || !BonusCollectAniDelegate::init()) return false;
    DataManager::currentUser()->finishTempDisplays();
    gameData = data;
    loadResource();
    registerLevel(data, this, nullptr);
    boardWidth = px(2076);

    Sprite* background = SpriteUtil::create("GameLayer/BG/GameBG1.webp");
    background->setPosition(getCentre());
    addChild(background, 0);
    dimLayer = ColorLayer::create({0, 0, 0, 178});
    dimLayer->setVisible(false);
    addChild(dimLayer, kShadeZ);

    const LevelCfg* level = data->getLevelData()->getLevelCfg();
    data->setCurrentPage(level ? level->getStartPage() : 1);
    data->setGameStatus(kGamePreparing);
    createGamePages();
    int page = data->getCurrentPage();
    while (data->getGamePageData(page) && std::count(previewPages.begin(), previewPages.end(), page) == 0) {
        previewPages.push_back(page);
        page = data->getGamePageData(page)->getNextPage();
    }
    if (!previewPages.empty()) moveToGamePage(previewPages.back(), false);

    animationLayer = AnimationLayer::create(data);
    animationLayer->setScale(gameScale);
    addChild(animationLayer, kEffectsZ);
    AnimationController::sharedInstance()->setCurrentAnimationLayer(animationLayer);
    createPanels();
    createSettings();
    createSkipHint();
    setTouchEnabled(true);
    enableKeyboard();
    setUpdateEnabled(true);
    SoundManager::playGameBGM();
    return true;
}

void GameLayer::createGamePages() {
    gameScale = DeviceUtil::getGameLayerScale();
    clipLayer = LMClipLayer::create(Size{boardWidth * gameScale, Director::getWindowSize().height});
    clipLayer->setCascadesOpacity(true);
    clipLayer->setPositionedByAnchor(true);
    clipLayer->setAnchor({0.5f, 0.5f});
    clipLayer->setPosition(getCentre());
    clipLayer->setClipToBounds(gameData->getAllGamePages().size() > 1);
    addChild(clipLayer, kBoardsZ);
    pagesNode = Node::create();
    pagesNode->setCascadesOpacity(true);
    clipLayer->addChild(pagesNode);
    for (const auto& entry : gameData->getAllGamePages()) {
        GamePageLayer* page = GamePageLayer::create(entry.second);
        if (!page) continue;
        page->setAnchor({0.5f, 0.5f});
        page->setPosition(getGamePagesPos(entry.second->getInitPos()));
        page->setScale(gameScale);
        page->previewFinishedCallback = [this](GamePageLayer*) { gamePageLayerPreviewFinished(); };
        pagesNode->addChild(page);
        pageLayers.set(entry.second->getPage(), page);
    }
}

// The goals on the left, the boosters on the right.
void GameLayer::createPanels() {
    const Size window = Director::getWindowSize();
    const float margin = px(gameScale < 1 ? 10 : 24);
    goalLayer = GoalLayer::create(gameData);
    goalLayer->setAnchor({0, 0.5f});
    goalLayer->setPosition({margin + SafeEdgeUtil::getSafeLeftEdge(), window.height / 2});
    goalLayer->setScale(gameScale);
    addChild(goalLayer, kPanelsZ);

    toolLayer = ToolLayer::create(gameData, [this](BoostID id) { showItemUse(id); }, [this](BoostID id) { showBuyItem(id); });
    toolLayer->setAnchor({1, 0.5f});
    toolLayer->setPosition({window.width - margin - SafeEdgeUtil::getSafeRightEdge(), window.height / 2});
    toolLayer->setScale(gameScale);
    addChild(toolLayer, kPanelsZ);
}

void GameLayer::createSettings() {
    pauseLayer = PauseLayer::create(gameData);
    pauseLayer->exitCallback = [this] { showExitAlert(); };
    pauseLayer->showHideCallback = [this](bool shown) { pauseLayerChanged(shown); };
    addChild(pauseLayer, kPanelsZ);

    const auto createPicture = [] { return SpriteUtil::createWithSpriteFrameName("GameLayerUI/btn_setting1.png"); };
    settingsButton = ScaleMenuItem::create(createPicture(), createPicture(), [this](Ref*) { settingsAction(); });
    settingsButton->setPosition(PauseLayer::getSettingItemLocation());
    settingsMenu = Menu::create();
    settingsMenu->addChild(settingsButton);
    addChild(settingsMenu, kPanelsZ);
}

void GameLayer::createSkipHint() {
    const float x = getCentre().x, edge = SafeEdgeUtil::getSafeBottomEdge();
    skipBackground = SpriteUtil::createWithSpriteFrameName("GameLayerUI/skip_bg.png");
    skipBackground->setPosition({x, px(170) + edge});
    if (lumaro2d::LMLanguageManager::currentGameLanguage() == lumaro2d::LMLanguageType::Arabic) {
        skipHint = SpriteUtil::createWithSpriteFrameName("GameLayerUI/skip-Ar.png");
    } else {
        const TextLook look{{255, 242, 233}, {218, 28, 1}, 6, {218, 28, 1}, 6};
        skipHint = ScreenUtil::createText("Common.TapToContinue", {75}, look);
    }
    skipHint->setPosition({x, px(190) + edge});
    for (Node* part : {static_cast<Node*>(skipBackground), skipHint}) {
        part->setVisible(false);
        addChild(part, kBannersZ);
    }
}

Vec2 GameLayer::getDesPos(CollectAniType type) {
    return isOfProfile(type) ? PauseLayer::getSettingItemLocation() : Vec2(0, 0);
}

Node* GameLayer::getDesNode(CollectAniType type) { return isOfProfile(type) ? settingsButton : nullptr; }

// The boards

GamePageLayer* GameLayer::getPlayingPage() const { return pageLayers.at(gameData->getCurrentPage()); }

CandyLayer* GameLayer::getPlayingCandyLayer() const {
    const GamePageLayer* page = getPlayingPage();
    return page ? dynamic_cast<CandyLayer*>(page->getElementLayer(kElementsLayerCandy)) : nullptr;
}

Vec2 GameLayer::getGamePagesPos(GamePagePos place) const {
    static constexpr float kWindowsAway[][2] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {0, 0}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
    if (place < 0 || place >= static_cast<int>(std::size(kWindowsAway))) return {0, 0};
    const Size window = clipLayer->getContentSize();
    return {window.width * (0.5f + kWindowsAway[place][0]), window.height * (0.5f + kWindowsAway[place][1])};
}

Vec2 GameLayer::getScrollPosition(int page) const {
    return getGamePagesPos(kGamePageCenter) - getGamePagesPos(gameData->getGamePageData(page)->getInitPos());
}

void GameLayer::showOnlyPage(int page) {
    for (const auto& entry : pageLayers) entry.second->setVisible(page == 0 || entry.first == page);
}

bool GameLayer::moveToGamePage(int page, bool animated) {
    if (!pageLayers.contains(page)) return false;
    const Vec2 view = getScrollPosition(page);
    if (animated) {
        showOnlyPage(0);
        gameData->setGameStatus(kGameMovingPage);
        const float distance = glm::distance(getScrollPosition(gameData->getCurrentPage()), view);
        const float seconds = distance / (ConstantRes::getGamePageMoveSpeed() * kGameSpeedScale);
        const auto arrive = [this, page] {
            showOnlyPage(page);
            pageLayers.at(page)->hideOutNotClipSprite();
            GameController::sharedInstance()->startGame();
        };
        pagesNode->run(Sequence::create({Ease::create(MoveTo::create(seconds, view), Easing::sineIn), Call::create(arrive)}));
    } else {
        pagesNode->setPosition(view);
        showOnlyPage(page);
    }
    gameData->setCurrentPage(page);
    return true;
}

// Stops everything in this scene: it still runs during the transition to the next one, when the rules may already work
// for the next play.
void GameLayer::exitGame(bool unloadsResources) {
    unloadsAtEnd = unloadsResources;
    registerLevel(nullptr, nullptr, nullptr);
    for (const auto& entry : pageLayers) entry.second->stopEverything();
    animationLayer->cleanup();
    pagesNode->stopActions();
    stopActions();
}

void GameLayer::returnToMainScreen(LevelScene from, MainSource source) {
    const auto build = [from, source]() -> Node* {
        if (from == kLevelSceneTreasure) return TreasureChallengeLayer::create(source, false);
        return BuildMainLayer::create(source, DataManager::currentUser()->getStoryData()->getCurrentRoomData());
    };
    Director::setScene(LoadingCloud::create(LoadingCloudType::LeaveLevel, build));
}

// The start

void GameLayer::onEnterTransitionDidFinish() {
    BonusCollectAniDelegate::onEnterTransitionDidFinish();
    callAfter(0.4f, [this] { showTargetAlert(); });
}

void GameLayer::showTargetAlert() {
    BeginTargetAlert* banner = BeginTargetAlert::create(gameData->getLevelData());
    if (!banner) return beginTargetAlertDismissed();
    banner->didDismissCallback = [this](LMAlertBase*) { beginTargetAlertDismissed(); };
    banner->showInNode(this);
    banner->run(Sequence::create({Delay::create(2.5f), Call::create([banner] { banner->dismiss(); })}));
}

void GameLayer::beginTargetAlertDismissed() {
    previewRunning = true;
    for (const auto& entry : pageLayers) entry.second->hideOutNotClipSprite();
    previewCurrentGamePageCheckpoints();
}

void GameLayer::previewCurrentGamePageCheckpoints() {
    if (GamePageLayer* page = getPlayingPage()) page->previewAllCheckpoint();
    else gamePageLayerPreviewFinished();
}

void GameLayer::gamePageLayerPreviewFinished() {
    if (!previewPages.empty()) previewPages.pop_back();
    if (previewPages.empty()) {
        previewRunning = false;
        return prepareGameFinished();
    }
    showOnlyPage(0);
    previewSpeed = 0;
    schedule("previewPages", 0, [this](float dt) { updateForGamePagePreviewMove(dt); });
}

void GameLayer::updateForGamePagePreviewMove(float dt) {
    const int page = previewPages.back();
    previewSpeed = std::min(previewSpeed + gameData->getCurrentGamePageAcc(), gameData->getCurrentGamePageMaxSpeed());
    const Vec2 view = getScrollPosition(page), offset = view - pagesNode->getPosition();
    const float step = previewSpeed * dt;
    if (glm::length(offset) > step) {
        return pagesNode->setPosition(pagesNode->getPosition() + normalizedOrZero(offset) * step);
    }
    pagesNode->setPosition(view);
    gameData->setCurrentPage(page);
    showOnlyPage(page);
    unschedule("previewPages");
    previewCurrentGamePageCheckpoints();
}

void GameLayer::prepareGameFinished() {
    GameController::sharedInstance()->startGame();
    if (!startGuide(DataManager::currentUser()->shouldGuideLevel(gameData->getLevelData()->getLevelID()))) doBoosterEffects();
}

// Applies the boosters that the player chose before the level, and the special piece that a video gave.
void GameLayer::doBoosterEffects() {
    CandyLayer* board = getPlayingCandyLayer();
    if (!board) return;
    for (const Booster* booster : gameData->getSelecterBoosters()) {
        const BoostID id = booster->getProp()->getBoostID();
        if (id == kBoostDoubleButterfly) {                  // only the animation: the rules already apply it
            run(Call::create([] {
                SoundManager::playEffect(kSoundBoosterUse);
                AnimationController::sharedInstance()->playSpineAnimation(kAnimationDoubleMissile, getCentre(), nullptr);
            }));
        } else if (id == kBoostSpiralCandy || id == kBoostRainbowCandy) {
            PlaceEffectTask* task = PlaceEffectTask::create(id == kBoostSpiralCandy ? kPlaceBombs : kPlaceSameColors, 1);
            task->setFromBooster(true);
            board->addPlaceEffectTask(task);
        }
    }
    const auto addTask = [board](PlaceEffectTaskType type) { board->addPlaceEffectTask(PlaceEffectTask::create(type, 1)); };
    switch (gameData->getEffectFromPreVideo()) {
        case kEffectRow: return addTask(kPlaceRows);
        case kEffectCol: return addTask(kPlaceCols);
        case kEffectBomb: return addTask(kPlaceBombs);
        case kEffectMissile: return addTask(kPlaceMissiles);
        case kEffectSameColor: return addTask(kPlaceSameColors);
        default: return;
    }
}

// Tutorials

bool GameLayer::startGuide(GuideID id) {
    if (guideLayer) return true;
    guideLayer = GuideLayer::create(DataConfig::shareInstance()->getGuideCfg(id));
    if (!guideLayer) return false;
    connectGuide();
    guideLayer->setGameTileScale(gameScale);
    guideLayer->setGameBottomScale(gameScale);
    guideLayer->refresh(true);
    guideLayer->setOpacity(0);
    guideLayer->run(FadeTo::create(0.2f, 255));
    guideLayer->headEntering();
    addChild(guideLayer, kGuideZ);
    static constexpr struct { GuideID guide; BoostID booster; } kFreeBoosters[] = {
        {kTutorialHammer, kBoostHammer}, {kTutorialCrossHammer, kBoostCrossHammer}, {kTutorialGlove, kBoostGlove}};
    for (const auto& entry : kFreeBoosters) {
        if (entry.guide == id) toolLayer->getPropMenuItem(entry.booster)->setToGuide(true);
    }
    guideLayer->lock();
    callAfter(0.6f, [this] {
        if (guideLayer) guideLayer->unlock();
    });
    return true;
}

void GameLayer::connectGuide() {
    guideLayer->onBoardTouchBegan = [this](Touch* touch, Event* event) { return onTouchBegan(touch, event); };
    guideLayer->onBoardTouchMoved = [this](Touch* touch, Event* event) { onTouchMoved(touch, event); };
    guideLayer->onBoardTouchEnded = [this](Touch* touch, Event* event) { onTouchEnded(touch, event); };
    guideLayer->onBoardTouchCancelled = [this](Touch* touch, Event* event) { onTouchCancelled(touch, event); };
    guideLayer->afterSwapUnlock = [this] {
        if (CandyLayer* board = getPlayingCandyLayer()) board->setLockedAfterOneExchangesLock(false);
    };
    guideLayer->guideEnded = [this] { endGuide(); };
    guideLayer->cellWorldPos = [this](int key) {
        const GamePageLayer* page = getPlayingPage();
        const Vec2 cell = GameKey::getRowCol(key);
        if (!page) return Vec2(0, 0);
        return page->getTilesLayer()->toWorld(page->getTilesLayer()->getTilePos(static_cast<int>(cell.x), static_cast<int>(cell.y)));
    };
    guideLayer->boosterWorldPos = [this](BoostID id) { return NodeUtil::getWorldMiddle(toolLayer->getPropMenuItem(id)); };
    guideLayer->showHint = [this](GuideStepCfg* step) {
        if (CandyLayer* board = getPlayingCandyLayer()) board->showGuideHint(step);
    };
    guideLayer->goalPanelToFront = [this] { goalLayer->setZOrder(kTaughtPanelZ); };
    guideLayer->goalPanelBack = [this] { goalLayer->setZOrder(kPanelsZ); };
}

void GameLayer::endGuide() {
    if (!guideLayer) return;
    guideLayer->removeFromParent();
    guideLayer = nullptr;
    isGuideLock = false;
    if (CandyLayer* board = getPlayingCandyLayer()) board->stopGuideHint();
    const bool isWon = gameData->getWillWin() || gameData->getGameStatus() == kGameLastBonus;
    if (!isWon) doBoosterEffects();
}

void GameLayer::nextGuide() {
    if (!guideLayer || !isGuideLock) return;
    isGuideLock = false;
    guideLayer->setVisible(true);
    guideLayer->nextStep();
}

void GameLayer::hideGuideAndLock() {
    if (!guideLayer) return;
    isGuideLock = true;
    guideLayer->setVisible(false);
    if (guideLayer->isLastStep()) run(Call::create([this] { nextGuide(); }));
}

void GameLayer::showGuideStepAgain() {
    if (!guideLayer || !isGuideLock) return;
    isGuideLock = false;
    guideLayer->setVisible(true);
    guideLayer->refresh(false);
}

// The next step of a tutorial follows when the board has settled and no piece is flying to the goal panel any more.
void GameLayer::update(float) {
    if (!guideLayer || !willNextGuide || !flyingTargetSprites.empty()) return;
    willNextGuide = false;
    nextGuide();
}
