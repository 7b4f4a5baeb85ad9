#include "dialogs/ProfileChoices.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/MessageNode.h"
#include "ui/widgets/ReddotMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kScale = 0.6f;               // pictures are smaller here than in the preview
static constexpr float kStep = 235;                 // from one picture to the next
static constexpr float kHeadHeight = 364;

static ProfileData* getProfile() { return DataManager::currentUser()->getProfileData(); }

std::string ProfileChoices::getHeadPicture(int id) {
    return "EditProfileAlert/Head/head_" + std::to_string(id) + ".png";
}

std::string ProfileChoices::getFramePicture(int id) {
    return "EditProfileAlert/Frame/frame_" + std::to_string(id) + ".png";
}

ProfileChoices* ProfileChoices::create(Kind kind, const std::function<void()>& onChoice) {
    return createRef<ProfileChoices>(kind, onChoice);
}

bool ProfileChoices::init(Kind newKind, const std::function<void()>& function) {
    if (!LMScrollLayer::init(pxSize(945, 600))) return false;
    kind = newKind;
    onChoice = function;
    setDirection(Direction::Vertical);
    setBounce(Bounce::None);
    // The three rows of heads are higher than the view.
    if (kind == Kind::Head) setScrollSize(pxSize(945, 2 * kStep + kScale * kHeadHeight));
    setContentOffset({0, minOffsetY()}, false);

    choices = LMScrollMenu::create();
    choices->setMoveToCancenl(px(100));
    addChild(choices);
    if (kind == Kind::Head) for (int id = 1; id <= 9; ++id) addChoice(id);
    else for (const int id : {101, 102, 1, 2, 3, 4, 5}) addChoice(id);
    refresh();
    return true;
}

void ProfileChoices::addChoice(int id) {
    const std::string picture = kind == Kind::Head ? getHeadPicture(id) : getFramePicture(id);
    Sprite* normal = SpriteUtil::createWithSpriteFrameName(picture);
    ScaleMenuItem* item;
    if (isFree(id)) {
        item = ScaleMenuItem::create(normal, nullptr, [this, id](Ref*) { choose(id); });
    } else {
        auto* reminder = ReddotMenuItem::create(normal, nullptr, ReddotMenuItem::ReddotType::Picture, [this, id](Ref*) {
            if (isUnlocked(id)) choose(id);
            else showUnlockHint(id);
        });
        reminder->setReddotPos(px(338, 330));
        reminder->setReddotScale(1 / kScale);
        if (!isUnlocked(id)) {
            normal->setColor({166, 166, 166});
            ScreenUtil::addPicture(reminder, "EditProfileAlert/Frame/lock.png", px(68, 53), 1);
        }
        item = reminder;
    }
    const int index = choices->getChildrenCount();
    const float top = kind == Kind::Head ? 2 * kStep + kScale / 2 * kHeadHeight : 480;
    item->setPosition(px(110 + kStep * (index % 4), top - kStep * (index / 4)));
    item->setScale(kScale);
    item->setOriginScale(kScale);
    choices->addChild(item, 0, id);
}

void ProfileChoices::refresh() {
    for (Node* child : choices->getChildren()) {
        if (auto* item = dynamic_cast<ReddotMenuItem*>(child)) item->setReddotVisiable(isNew(item->getTag()), "");
    }
    if (checkMark) checkMark->removeFromParent();
    checkMark = nullptr;
    Node* current = choices->getChildByTag(getCurrent());
    if (!current) return;
    const Vec2 place = kind == Kind::Head ? px(302, 57) : px(310, 32);
    checkMark = ScreenUtil::addPicture(current, "EditProfileAlert/check.png", place, 1);
    checkMark->setScale(1 / kScale);
}

void ProfileChoices::choose(int id) {
    SoundManager::playButtonEffect();
    ProfileData* profile = getProfile();
    if (kind == Kind::Head) {
        profile->setHeadType(id);
        profile->setHeadNeedHinted(id, false);
    } else {
        profile->setHeadFrameType(id);
        profile->setHeadFrameNeedHinted(id, false);
    }
    refresh();
    const auto copy = onChoice;
    if (copy) copy();
}

void ProfileChoices::showUnlockHint(int id) const {
    SoundManager::playButtonEffect();
    constexpr int kBonusFrame = 101;
    MessageNode::show(id == kBonusFrame ? "EditProfileAlert.FrameUnlock101" : "EditProfileAlert.PiggyUnlock");
}

bool ProfileChoices::isUnlocked(int id) const {
    if (isFree(id)) return true;
    return kind == Kind::Head ? getProfile()->isHeadUnlocked(id) : getProfile()->isHeadFrameUnlocked(id);
}

bool ProfileChoices::isNew(int id) const {
    return kind == Kind::Head ? getProfile()->headNeedHinted(id) : getProfile()->headFrameNeedHinted(id);
}

int ProfileChoices::getCurrent() const {
    return kind == Kind::Head ? getProfile()->getHeadType() : getProfile()->getHeadFrameType();
}
