#include "rooms/view/ShowBoxBonusLayer.h"

#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/rewards/RewardCfg.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/RewardFan.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kOpening = 1.25f, kOpen = 2.25f, kSeen = 2.6f;       // seconds after the layer was created

static Vec2 getBoxPoint() {
    const Size window = Director::getWindowSize();
    return {window.width * 0.5f, window.height * 0.4f};
}

ShowBoxBonusLayer::~ShowBoxBonusLayer() = default;

ShowBoxBonusLayer* ShowBoxBonusLayer::create(const Vector<RewardCfg*>& rewards, bool big) {
    return createRef<ShowBoxBonusLayer>(rewards, big);
}

bool ShowBoxBonusLayer::init(const Vector<RewardCfg*>& newRewards, bool big) {
    if (!LMLayerBase::init()) return false;
    rewards = newRewards;
    setCascadesOpacity(true);
    addChild(ColorLayer::create({0, 0, 0, 204}));
    AutoLocalizeLabel* hint =
        ScreenUtil::createText("Common.TapToContinue", 70, TextLook{{255, 255, 255}, {158, 4, 4}, 4});
    hint->setPosition({Director::getWindowSize().width / 2, px(220)});
    addChild(hint, 10);

    createBox(big);
    for (int i = 0; i < rewards.size(); ++i) {
        Reward* reward = Reward::create(rewards.at(i));
        shownRewards.add(reward);
        icons[reward] = RewardFan::add(this, reward, i, rewards.size(), getBoxPoint(), kOpen);
    }
    callAfter(kOpen, [] { SoundManager::playEffect(kSoundOpen); });
    callAfter(kSeen, [this] { locked = false; });
    setTouchEnabled(true);
    enableKeyboard();
    return true;
}

void ShowBoxBonusLayer::createBox(bool big) {
    box = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::StoryBonus);
    if (!box) return;
    box->setSkin(big ? "Big" : "Small");
    box->setPosition(getBoxPoint());
    box->setScale(DeviceUtil::getMainButtonScaleForPad());
    box->play("Fly", false);
    addChild(box);
    callAfter(kOpening, [this] {
        box->play("Open", false);
        box->queue("Idle", true);
    });
}

void ShowBoxBonusLayer::dismiss() {
    if (locked) return;
    locked = true;
    liveUntilFrameEnd();
    if (const auto closed = std::exchange(closedCallback, nullptr)) closed();
    if (box) box->play("Disappear", false);
    run(Sequence::create({FadeTo::create(0.3f, 0), RemoveSelf::create()}));
}

bool ShowBoxBonusLayer::onTouchBegan(Touch*, Event*) {
    dismiss();
    return true;
}

bool ShowBoxBonusLayer::onKeyBackAction() {
    dismiss();
    return true;
}
