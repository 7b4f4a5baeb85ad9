#include "tests/game/Screens.h"

#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/game/Player.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/LanguageChange.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/TopInfoNode.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kWall = "AlertBG/ExitAlertBG2.webp";
static constexpr const char* kPaper = "AlertBG/BeginLevelAlertBG1.webp";
static constexpr auto kFigure = UISpineFileID::RewardStarsExplode;

static void addTitle(Node* parent, const Vec2& position) {
    auto* title = AutoLocalizeLabel::createWithLocalizationTTF("BuildItemName.Clock", LanguageFitNumber::createPx(100),
                                                               TextEffect::Title);
    title->setPosition(position);
    parent->addChild(title, 5);
}

Scene* TestRoom::createScene() {
    Scene* scene = Scene::create();
    scene->addChild(createRef<TestRoom>());
    return scene;
}

TestRoom* TestRoom::getCurrent() {
    Scene* scene = Director::getScene();
    return scene ? dynamic_cast<TestRoom*>(scene->getChildren().at(0)) : nullptr;
}

bool TestRoom::init() {
    ++alive;
    if (!LMLayerBase::init()) return false;
    Player::runMainScreenStartup();
    sheets.load("MainMenuLayer/TopInfoNode", LMTextureFormat::PvrCcz);
    sheets.load("AlertBase/AlertBase", LMTextureFormat::PvrCcz);

    const Size size = Director::getWindowSize();
    auto* wall = SpriteUtil::create(kWall);
    wall->setPosition(size.getMiddle());
    addChild(wall);
    addTitle(this, {size.width / 2, px(300)});

    if (auto* figure = UISpineLoader::sharedInstance()->getAnimation(kFigure)) {
        figure->setPosition(size.getMiddle());
        figure->play("RewardStarsExplode", true);
        addChild(figure, 3);
    }
    const auto tapped = [](Ref*) {};
    bar = TopInfoNode::create(tapped, tapped, tapped);
    addChild(bar, 10);
    enableKeyboard();
    return true;
}

TestRoom::~TestRoom() {
    --alive;
    UISpineLoader::sharedInstance()->unload(kFigure);
    TextureCache::remove(kWall);
}

void TestRoom::onEnter() {
    LMLayerBase::onEnter();
    LMEventCenter::sharedInstance()->addListener(kNotificationChangeLanguage, this, [this](LMEvent* event) {
        bar->refreshUIWhenLanguageChanged(event);
    });
}

void TestRoom::onExit() {
    LMLayerBase::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void TestRoom::flyJewels(int number) {
    auto* record = Player::data()->getJewelData();
    const RefPtr<Reward> reward(Reward::create(kRewardJewels, number));
    record->changeToDisplayTemp();
    record->reward(number, false);
    record->addDisplayRewardTemp(reward);
    DataManager::saveUserData();
    run(Sequence::create({Delay::create(0.8f), Call::create([record, reward] {
        record->finishDisplayRewardTemp(reward);
        MainJewelItem::notifyJewelsChanged();
    })}));
}

TestDialog::TestDialog() : AlertBase(kPaper, {"AlertLayer/LevelBegin/BeginLevelAlert"}) {
    ++alive;
    showJewelItem = showCoinItem = showLivesItem = true;
}

void TestDialog::build() {
    ::addTitle(containerNode, {middle(), px(1152)});
    addCloseButton(px(1560, 1115));
}
