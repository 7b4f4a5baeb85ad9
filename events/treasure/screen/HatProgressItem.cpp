#include "events/treasure/screen/HatProgressItem.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/sprites/ProgressTimer.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "events/treasure/screen/CupProgressLabelAction.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMNumber.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static TreasureChallenge* getTreasure() { return DataManager::currentUser()->getTreasureChallenge(); }

// The medals for the hat after the one that is shown, or for the shown one if it is the last.
static int getNeededMedals() {
    const TCCupCfg* next = getTreasure()->getNextCupCfgDisplay();
    if (!next) next = getTreasure()->getCurrentCupCfgDisplay();
    return next ? next->getMedal() : 0;
}

static void call(const std::function<void()>& function) {
    if (function) function();
}

HatProgressItem* HatProgressItem::create() { return createRef<HatProgressItem>(); }

HatProgressItem::HatProgressItem() = default;

HatProgressItem::~HatProgressItem() = default;

bool HatProgressItem::init() {
    if (!Node::init()) return false;
    Sprite* background = SpriteUtil::createWithSpriteFrameName("MagicHatRankAlert/progress_bg.png");
    const Size size = background->getContentSize();
    const Vec2 centre = size.getMiddle();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    background->setPosition(centre);
    addChild(background);

    progressBar = ProgressTimer::create(SpriteUtil::create("AlertLayer/TreasureChallenge/progress.webp"), ProgressTimer::Kind::Bar);
    progressBar->setPosition(centre + px(0, 1));
    progressBar->setPercentage(std::min(getTreasure()->getCupDisplayPercent(), 100.0f));
    addChild(progressBar);
    const std::string count = std::to_string(getTreasure()->getMedalNumDisplay()) + " / " + std::to_string(getNeededMedals());
    countLabel = ScreenUtil::createNumber(count, 48, TextLook{{255, 255, 255}, {42, 165, 11}, 4});
    countLabel->setPosition(centre - px(1, 8));
    addChild(countLabel);
    ScreenUtil::addPicture(this, "MagicHatRankAlert/medal.png", centre + px(-488.5f, 6.5f));

    Node* look = Node::create();
    const Size room = pxSize(200, 180);
    look->setContentSize(room);
    look->setCascadesOpacity(true);
    smallHat = ScreenUtil::createAnimation(UISpineFileID::MagicHatLevelUpAni, "", true);
    smallHat->setPosition(room.getMiddle());
    look->addChild(smallHat);
    smallHatButton = ScaleMenuItem::create(look, nullptr, [this](Ref*) { hatAction(); });
    smallHatButton->setCascadesOpacity(true);
    smallHatButton->setPosition(centre + px(484, 15));
    Menu* menu = Menu::create();
    menu->setCascadesOpacity(true);
    menu->addChild(smallHatButton);
    addChild(menu);
    showHatIdle();
    return true;
}

void HatProgressItem::showHatIdle() {
    const TCCupCfg* next = getTreasure()->getNextCupCfgDisplay();
    smallHat->setVisible(next);
    smallHatButton->setEnabled(next);
    if (next) smallHat->play("SmallIdle" + std::to_string(next->getLevel()), true);
}

// Medals

void HatProgressItem::doUpdateProgress(const std::function<void()>& done) {
    TreasureChallenge* treasure = getTreasure();
    const float from = progressBar->getPercentage(), to = std::min(treasure->getCupPercent(), 100.0f);
    if (lumaro2d::LMNumber::isFloatEqual(from, to)) return call(done);
    const int shown = from > 0 ? treasure->getMedalNumDisplay() : 0, medals = treasure->getMedalNum(), needed = getNeededMedals();
    const float seconds = std::clamp(static_cast<float>(medals - shown) * 0.16f, 0.5f, 1.0f);
    countLabel->run(CupProgressLabelAction::create(shown, medals, needed, seconds));
    run(ValueTo::create(seconds, from, to, [this](float percent) { progressBar->setPercentage(percent); }));
    run(Sequence::create({Delay::create(seconds), Call::create(done)}));
}

void HatProgressItem::playProgressCompleteAnim() {
    UISpineAnimation* stars = ScreenUtil::createAnimation(UISpineFileID::MagicHatLevelUpAni, "Complete", false);
    stars->setPosition(getContentSize().getMiddle());
    stars->run(Sequence::create({Delay::create(0.8f), RemoveSelf::create()}));
    addChild(stars);
    stopActions();
    setScale(1);
    run(Sequence::create({ScaleTo::create(0.16f, 1.1f, 1.2f), ScaleTo::create(0.1f, 0.96f), ScaleTo::create(0.27f, 1)}));
    if (!getTreasure()->isMaxCupLevelDisplay()) {
        progressBar->setPercentage(0);
        countLabel->setString("0 / " + std::to_string(getNeededMedals()));
    }
    playHatUpgradeAnim();
}

void HatProgressItem::playHatUpgradeAnim() {
    const TCCupCfg* cup = getTreasure()->getCurrentCupCfgDisplay();
    if (!cup || cup->getLevel() == kCupLevelFirst) return;
    smallHatButton->setEnabled(false);
    if (cup->getLevel() == kCupLevelLast) return smallHat->setVisible(false);
    smallHat->play("UpgradeSmallLv" + std::to_string(cup->getLevel()), false);
    smallHat->run(Sequence::create({Delay::create(1.5f), Call::create([this] { showHatIdle(); })}));
}

void HatProgressItem::dismiss(const std::function<void()>& done) {
    if (!isVisible()) return call(done);
    if (isDismissing) return;
    isDismissing = true;
    run(Sequence::create({FadeTo::create(0.8f, 0), Hide::create(), Call::create(done), Call::create([this] { isDismissing = false; })}));
}

// The tip

void HatProgressItem::hatAction() {
    SoundManager::playEffect(kSoundButton);
    if (tip) hideHatJewel();
    else showHatJewel();
}

void HatProgressItem::showHatJewel() {
    const TCCupCfg* next = getTreasure()->getNextCupCfgDisplay();
    if (tip || !next) return;
    Sprite* bubble = ScreenUtil::addPicture(this, "MagicHatRankAlert/tips_bg.png", smallHatButton->getPosition() + px(-60, 40));
    bubble->setAnchor({0.82f, 0});
    bubble->setCascadesOpacity(true);
    ScreenUtil::addPicture(bubble, "MagicHatRankAlert/jewel.png", px(123, 115));
    auto* jewels = ScreenUtil::createNumber(std::to_string(next->getRewardJewels()), 75, TextLook{{255, 255, 73}, {205, 98, 19}, 5});
    jewels->setPosition(px(260, 115));
    bubble->addChild(jewels);
    bubble->setScale(0);
    bubble->setOpacity(0);
    bubble->run(Together::create({Ease::create(ScaleTo::create(0.2f, 0.8f), Easing::backOut), FadeTo::create(0.2f, 255)}));
    tip = bubble;
}

void HatProgressItem::hideHatJewel() {
    const RefPtr<Node> old = std::exchange(tip, nullptr);
    if (!old) return;
    old->stopActions();
    old->run(Sequence::create({Together::create({ScaleTo::create(0.1f, 0.2f), FadeTo::create(0.1f, 0)}), RemoveSelf::create()}));
}
