#include "race/screen/RaceChallengeBox.h"

#include <algorithm>

#include "framework/resolution/Px.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;

RaceChallengeBox* RaceChallengeBox::create(const Callback& callback, BoxType type) {
    return createRef<RaceChallengeBox>(callback, type);
}

bool RaceChallengeBox::init(const Callback& callback, BoxType boxType) {
    const auto createArea = [] {
        Node* area = Node::create();
        area->setContentSize(pxSize(183, 170));
        return area;
    };
    if (!ScaleMenuItem::init(createArea(), createArea(), callback, false)) return false;
    type = boxType;
    chest = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::RaceBoxAni);
    if (chest) {
        chest->setPosition(getContentSize().getMiddle());
        addChild(chest);
    }
    playIdleAnim();
    return true;
}

int RaceChallengeBox::getRanking() const {
    const int number = static_cast<int>(type);
    return number >= 0 && number <= 5 ? number % 3 + 1 : 0;
}

void RaceChallengeBox::updateBoxSkin() {
    constexpr const char* kSkins[] = {"Au", "Ag", "Cu"};
    if (chest && getRanking() > 0) chest->setSkin(kSkins[getRanking() - 1]);
}

Vec2 RaceChallengeBox::getWorldPosition() const { return NodeUtil::getWorldMiddle(this); }

void RaceChallengeBox::playIdleAnim() { play("Wait", true); }

float RaceChallengeBox::playShowAnim() { return play("Show", false); }

float RaceChallengeBox::playDismissAnim() { return play("Disappear", false); }

float RaceChallengeBox::playJumpAnim() { return play("Get", false); }

float RaceChallengeBox::play(const char* clip, bool loop) {
    if (!chest) return 0;
    updateBoxSkin();
    return std::max(chest->play(clip, loop), 0.0f);
}
