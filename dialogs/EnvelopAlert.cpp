#include "dialogs/EnvelopAlert.h"

#include <utility>

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "engine/sprites/Sprite.h"
#include "framework/BuildSettings.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/Px.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

// How analytics records the reward: one value when the player tapped the button, another when the dialog was closed.
static constexpr auto kClaimedByButton = kTABonusRoom, kClaimedByClosing = kTABonusEnvelope;

EnvelopAlert::EnvelopAlert(EnvelopType type)
    : AlertBase("", {"AlertLayer/Update/UpdateAlert", "MainMenuLayer/TopInfoNode"}), type(type) {
    showSound = kSoundNone;
}

// Content. The dialog has no background, so positions are relative to the middle of the window.

void EnvelopAlert::build() {
    letter.clear();
    const char* clip = type == kNewVersion ? "ShowFinish" : "ShowRemind";
    envelope = addAnimation(UISpineFileID::UpdateAlertAni, clip, false, {});
    envelope->setVisible(false);
    if (type == kNewVersion) buildInvitation();
    else buildThanks();

    const Vec2 extent = px(2130, 1483) * alertContainerScale();
    contentRects = {{containerNode->getPosition() - extent / 2.0f, {extent.x, extent.y}}};
}

void EnvelopAlert::buildInvitation() {
    AutoLocalizeLabel* title =
        addText("UpdateAlert.Title", {80, {{{Spanish, French}, 75}, {{Japanese, Russian}, 77}, {Italian, 70}}},
                TextLook{{255, 255, 255}, {192, 6, 14}, 5, {193, 14, 14}, 3}, px(-629, 610));
    title->setPerfectWidth(px(530));              // the width of the ribbon
    title->setRotation(-4);
    AutoLocalizeLabel* content =
        addText("UpdateAlert.New", {60}, TextEffect::Amber, px(0, -308), {px(1740), px(190)});
    content->setAlign(Label::Align::Left);
    letter = {title, content};
    addReward({72}, px(-541, -526), px(-238, -526), px(-91, -522));
    addAction("UpdateAlert.Update", px(650, -526));
}

void EnvelopAlert::buildThanks() {
    AutoLocalizeLabel* title = addText(
        "UpdateAlert.Thanks", {80, {{Japanese, 56}, {{Korean, Turkish, Italian}, 70}, {German, 68}}}, TextEffect::Amber,
        px(491, 547));
    title->setPerfectWidth(px(900));
    AutoLocalizeLabel* content =
        addText("UpdateAlert.Content", {48}, TextEffect::Amber, px(491, 203), {px(873), px(540)});
    content->setAlign(Label::Align::Left);
    content->setLineSpacing(TextSizes(0, {{{Russian, Japanese}, -10}, {Portuguese, -9}, {German, -8},
                                          {{Spanish, TraditionalChinese, Vietnamese, Thai, Indonesian}, -7},
                                          {{Italian, Korean}, -6}, {{French, Turkish}, -5}})
                                .get());
    letter = {title, content};
    addReward({72, {{{Spanish, Italian, Portuguese}, 66}, {French, 64}, {Vietnamese, 68}}}, px(341, -293),
              px(593, -293), px(738, -289));
    addAction("Common.Button.Claim", px(515, -514));
}

void EnvelopAlert::addReward(const TextSizes& sizes, const Vec2& words, const Vec2& jewel, const Vec2& count) {
    AutoLocalizeLabel* label = addText("Common.Reward", sizes, TextEffect::Amber, words);
    label->setPerfectWidth(2 * (jewel.x - words.x) - px(182));          // up to the jewel
    letter.push_back(label);
    letter.push_back(jewelPicture = addPicture("UpdateAlert/jewel.png", jewel));
    AutoLocalizeLabel* number = ScreenUtil::createNumber(
        std::to_string(UpdateData::kRewardJewelNum), 80, TextLook{{255, 236, 25}, {201, 91, 11}, 6, {202, 88, 4}, 5});
    number->setPosition(count);
    containerNode->addChild(number);
    letter.push_back(number);
}

void EnvelopAlert::addAction(const std::string& key, const Vec2& position) {
    letter.push_back(addButton("UpdateAlert/button.png", key, {72}, TextEffect::GreenButton, position,
                               [this](Ref*) { buttonAction(); }));
}

// The envelope arrives and opens, then the letter can be read.
float EnvelopAlert::playEntrance(Animation) {
    fadeShadowIn(0.5f);
    envelope->setVisible(true);
    for (Node* part : letter) Entrance::fadeIn(part, 1.067f);
    return 1.3f;
}

// Buttons

void EnvelopAlert::buttonAction() {
    SoundManager::playEffect(kSoundButton);
    if (type == kUpdateReward) {
        claimReward(kClaimedByButton);
        return closeSilently();
    }
    LMAppHelper::showStore(kAppID, "");
    callAfter(0.5f, [this] { closeSilently(); });
}

void EnvelopAlert::closeAction(Ref*) {
    SoundManager::playEffect(kSoundButton);
    if (type == kUpdateReward) claimReward(kClaimedByClosing);
    closeSilently();
}

void EnvelopAlert::claimReward(TADiamondBonus scene) {
    if (std::exchange(isClaimed, true)) return;
    auto* screen = dynamic_cast<BonusCollectAniDelegate*>(getParent());
    const RefPtr<Reward> reward(Reward::create(kRewardJewels, UpdateData::kRewardJewelNum));
    UserData* user = DataManager::currentUser();
    user->addReward(reward, 1, screen != nullptr);
    user->getUpdateData()->didCollectUpdateRewared();
    DataManager::saveTogether();
    TAManager::diamondChanged(TAEventDiamonds::create(scene, UpdateData::kRewardJewelNum));
    if (screen) screen->playCollectAni(jewelPicture, reward);
}
