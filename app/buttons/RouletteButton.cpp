#include "app/buttons/RouletteButton.h"

#include <string>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "events/roulette/RouletteData.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static constexpr const char* kTick = "updateForTime";
static constexpr int kSpinTag = 1;

RouletteButton* RouletteButton::create(const Callback& callback) { return createRef<RouletteButton>(callback); }

bool RouletteButton::init(const Callback& callback) {
    const TextSizes sizes(38, {{Thai, 42}, {{Japanese, Russian}, 30}});
    if (!init("BuildMainLayer/btn_spin1.png", "RouletteAlert.Button", sizes, callback)) return false;
    refreshButton();
    return true;
}

void RouletteButton::onEnter() {
    CaptionButton::onEnter();
    startUpdateCoolTime();
}

void RouletteButton::onExit() {
    CaptionButton::onExit();
    stopUpdateCoolTime();
}

void RouletteButton::startUpdateCoolTime() {
    if (!isScheduled(kTick)) schedule(kTick, 1, [this](float dt) { updateForTime(dt); });
}

void RouletteButton::stopUpdateCoolTime() { unschedule(kTick); }

void RouletteButton::updateForTime(float) { refreshButton(); }

void RouletteButton::refreshButton() {
    RouletteData* roulette = DataManager::currentUser()->getRouletteData();
    showWheel();
    if (roulette->canWatchVideoNow() && AdManager::isAdVideoCached(true)) spin();
    else stopSpinning();
    showTimeLeft(static_cast<int>(roulette->getWatchVideoForRouletteCoolTime()));
}

void RouletteButton::showWheel() {
    if (!wheel) wheel = ScreenUtil::addPicture(this, "BuildMainLayer/btn_spin2.png", px(117, 158), -1);
}

void RouletteButton::spin() {
    if (!wheel->findAction(kSpinTag)) {
        auto* turn = Ease::create(RotateBy::create(5, 720), Easing::backInOut);
        wheel->run(Forever::create(Sequence::create({turn, Delay::create(0.5f)})))->setTag(kSpinTag);
    }
    if (!light && (light = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::ProductItemLight))) {
        light->play("Light1", true);
        light->setScale(0.6f);
        light->setPosition(px(117, 158));
        addChild(light, -2);
    }
    if (light) light->setVisible(true);
    const int videos = DataManager::currentUser()->getRouletteData()->getTodayWatchVideoForRouletteRemainTimes();
    setReddotPos(getBadgePosition());               // the language may have changed
    setReddotVisiable(true, std::to_string(videos));
}

void RouletteButton::stopSpinning() {
    wheel->stopActions();
    if (light) light->setVisible(false);
    setReddotVisiable(false, "");
}

void RouletteButton::hiddenSpinAnimation() {
    if (wheel) std::exchange(wheel, nullptr)->removeFromParent();
}
