#include "events/treasure/screen/HatSpriteItem.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "events/treasure/screen/CupProgressLabelAction.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static TCCupCfg* getCup() { return DataManager::currentUser()->getTreasureChallenge()->getCurrentCupCfgDisplay(); }

HatSpriteItem* HatSpriteItem::create(const Size& size) { return createRef<HatSpriteItem>(size); }

bool HatSpriteItem::init(const Size& size) {
    if (!Node::init()) return false;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    const Size room = pxSize(500, 450);
    Node* look = Node::create();
    look->setContentSize(room);
    look->setCascadesOpacity(true);
    hat = ScreenUtil::createAnimation(UISpineFileID::MagicHatLevelUpAni, "", true);
    hat->setPosition(room.getMiddle());
    look->addChild(hat);
    showHatIdle();
    hatButton = ScaleMenuItem::create(look, nullptr, [this](Ref*) { detailAction(); });
    hatButton->setCascadesOpacity(true);
    hatButton->setPosition(getHatPostion());
    Menu* menu = Menu::create();
    menu->setCascadesOpacity(true);
    menu->addChild(hatButton);
    addChild(menu);

    Sprite* tip = ScreenUtil::addPicture(this, "MagicHatRankAlert/tips_bg.png", px(535, 836));
    ScreenUtil::addPicture(tip, "MagicHatRankAlert/jewel.png", px(110, 115));
    shownJewels = getCup() ? getCup()->getRewardJewels() : 0;
    jewelLabel = ScreenUtil::createNumber(std::to_string(shownJewels), 75, TextLook{{255, 255, 73}, {205, 98, 19}, 5});
    jewelLabel->setPosition(px(260, 118));
    tip->addChild(jewelLabel);
    return true;
}

Vec2 HatSpriteItem::getHatPostion() const { return getContentSize().getMiddle() - px(2, 33); }

void HatSpriteItem::showHatIdle() {
    if (getCup()) hat->play("Wait" + std::to_string(getCup()->getLevel()), true);
}

void HatSpriteItem::playHatUpgradeAnim() {
    const TCCupCfg* cup = getCup();
    if (!cup) return;
    jewelLabel->run(Sequence::create({Delay::create(0.2f), CupLabelAction::create(shownJewels, cup->getRewardJewels(), 0.8f)}));
    shownJewels = cup->getRewardJewels();
    if (cup->getLevel() == kCupLevelFirst) return;
    hat->play("Levelup" + std::to_string(cup->getLevel() - 1), false);
    hat->run(Sequence::create({Delay::create(1), Call::create([this] { showHatIdle(); })}));
}

void HatSpriteItem::detailAction() {
    SoundManager::playEffect(kSoundButton);
    const auto callback = detailCallback;
    if (callback) callback();
}
