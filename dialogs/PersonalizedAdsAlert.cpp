#include "dialogs/PersonalizedAdsAlert.h"

#include "dialogs/TextLink.h"
#include "engine/actions/Actions.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/LMResNumber.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/ads/AdConsentCallback.h"
#include "services/ads/AdManager.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr const char* kTrackingPicture = "AlertLayer/ATT/ATT.webp";

PersonalizedAdsAlert::PersonalizedAdsAlert(PersonalizedAdsType type)
    : AlertBase("", {"AlertLayer/Other/SettingAlert"}), type(type) {
    closeWhenTouchOutside = type == kAbout;
    showSound = kSoundNone;
}

void PersonalizedAdsAlert::unloadResources() {
    AlertBase::unloadResources();
    if (type == kTrackingPrompt) TextureCache::remove(kTrackingPicture);
}

float PersonalizedAdsAlert::alertContainerScale() { return DeviceUtil::getPersonalAdsScale(); }

// Content. The dialog has no background, so positions are relative to the middle of the window.

void PersonalizedAdsAlert::build() {
    backButton = nullptr;
    addHeading();
    if (type == kTrackingPrompt) buildTrackingPrompt();
    else buildConsent();
    addGirl();

    // Reacts a little later, when all listeners have received the event.
    const auto react = [this](const char* event, void (PersonalizedAdsAlert::*reaction)()) {
        listen(event, [this, reaction](LMEvent*) { callAfter(0.1f, [this, reaction] { (this->*reaction)(); }); });
    };
    react(kAdConsentCallbackEventUMPDidObtain, &PersonalizedAdsAlert::adConsentDidUpdate);
    react(kAdConsentCallbackEventATTDidObtain, &PersonalizedAdsAlert::adConsentATTDidObtain);
}

void PersonalizedAdsAlert::addHeading() {
    const TextSizes sizes(128, {{{Russian, German}, 120}, {Indonesian, 118},
                                {{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese}, 122}});
    const float scale = alertContainerScale();
    addText("AboutUsText.Get", sizes, kHeadingLook, {0, px(600) / scale}, Director::getWindowSize().width / scale);
}

AutoLocalizeLabel* PersonalizedAdsAlert::addParagraph(const std::string& key, const TextSizes& sizes,
                                                      const TextStyle& style, const Vec2& beginning, float width) {
    AutoLocalizeLabel* text = addText(key, sizes, style, beginning, width);
    text->setAnchor({0, 0.5f});
    text->setAlign(Label::Align::Left);
    text->setLineSpacing(px(-4));
    return text;
}

void PersonalizedAdsAlert::addPromise(const std::string& key, const TextSizes& sizes, const Vec2& beginning) {
    addPicture("SettingAlert/Personalized/check.png", beginning);
    addParagraph(key, sizes, TextEffect::None, beginning + px(type == kTrackingPrompt ? 75 : 65, 0), px(1280));
}

// For the sentence above the list of promises.
static void emphasize(AutoLocalizeLabel* label) {
    label->setOutline({114, 44, 25, 255}, static_cast<int>(px(6)));
    label->setShadow({0, 0, 148, 255}, pxSize(2, -2));
}

void PersonalizedAdsAlert::buildTrackingPrompt() {
    AutoLocalizeSprite* picture = AutoLocalizeSprite::create(kTrackingPicture);
    picture->setPosition(px(-425, 144));
    containerNode->addChild(picture);

    const TextSizes sizes(60, {{{Russian, German}, 53}, {Thai, 63}});
    addParagraph("AboutUsText.Allow", sizes, TextStyle(emphasize), px(-135, 356), px(1280));
    addPromise("AboutUsText.Optimize", sizes, px(-80, 167));
    addPromise("AboutUsText.Earn", sizes, px(-80, -13));
    addPromise("AboutUsText.Support", sizes, px(-80, -193));

    addButton("AlertBase/btn_green_small.png", "Common.Button.Continue", {100, {{Russian, 90}}},
              TextEffect::GreenButton, px(301, -590), [this](Ref*) { personalizedAdsAction(); });
    addBackButton();
    backButton->setVisible(false);
}

void PersonalizedAdsAlert::buildConsent() {
    AutoLocalizeLabel* order = addParagraph(
        "AboutUsText.Order",
        {58, {{{Russian, German, French}, 51}, {Indonesian, 52}, {{Portuguese, Italian}, 53},
              {{Spanish, Vietnamese}, 54}}},
        TextEffect::None, px(-375, 285), TextSizes(1400, {{{French, Indonesian}, 1450}}).get());
    order->setLineSpacing(px(5));

    const TextSizes helpSizes(58, {{{Russian, German}, 51}, {Indonesian, 52}});
    const float helpY = TextSizes(68.5f, {{{Russian, German}, 56}, {Japanese, 58}}).get();
    addParagraph("AboutUsText.Help", helpSizes, TextStyle(emphasize), {px(-375), helpY}, px(1280));
    const TextSizes sizes(58, {{{Russian, German}, 51}, {Indonesian, 50}});
    addPromise("AboutUsText.Optimize", sizes, px(-312.5f, -49));
    addPromise("AboutUsText.More", sizes, px(-312.5f, -163));
    addPromise("AboutUsText.Support", {58, {{{Russian, German}, 51}}}, px(-312.5f, -277));

    if (type == kConsentOptions) {
        AutoLocalizeLabel* update =
            ScreenUtil::createText("AboutUsText.Update", {70}, TextEffect::GreenButton, px(587));
        update->setLineSpacing(px(-22));
        addButton("AlertBase/btn_green_small.png", update, px(300, -542), [this](Ref*) { updateConsentsAction(); });
        return addBackButton();
    }
    addButton("AlertBase/btn_green_small.png", "Common.OK",
              {93, {{{SimpleChinese, Korean, Vietnamese}, 88}, {{TraditionalChinese, Japanese}, 89}}},
              TextEffect::GreenButton, px(300, -542), getCloseCallback());
    const bool thin = LMResolutionManager::sharedInstance()->getSystemFrameSize().height < 550;
    auto* link = TextLink::create("AboutUsText.Update",
                                  {60, {{{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese}, 58}}},
                                  {151, 106, 62}, thin, [this](Ref*) { updateConsentsAction(); });
    const TextSizes y(-701, {{{TraditionalChinese, Japanese}, -703}, {Vietnamese, -702}});
    link->setPosition({px(299.5f), y.get()});
    menu->addChild(link);
}

// The button is in the upper right corner of the window, not of the dialog.
void PersonalizedAdsAlert::addBackButton() {
    const Size window = Director::getWindowSize();
    const Vec2 corner(window.width - SafeEdgeUtil::getSafeRightEdge(), window.height);
    backButton = addCloseButton(menu->toLocal(corner - px(86, 86)), "AlertBase/btn_back.png");
}

// The girl stands on the lower edge of the window. She isn't in the container, so she doesn't pop up with it.
void PersonalizedAdsAlert::addGirl() {
    if (girl) girl->removeFromParent();
    girl = SpriteUtil::createWithSpriteFrameName("SettingAlert/Personalized/girl.png");
    girl->setAnchor({0.5f, 0});
    girl->setScale(alertContainerScale());
    girl->setPosition(getGirlPosition());
    addChild(girl);
}

// The wider the screen, the farther the girl stands from the middle.
Vec2 PersonalizedAdsAlert::getGirlPosition() const {
    LMResNumber distance(847.5f, 304);
    distance.setNumber(831.5f, 301);
    distance.setNumber(851.5f, 305);
    distance.setNumber(881.5f, 306);
    distance.setNumber(931.5f, 307);
    const float further = type == kTrackingPrompt ? px(100) : 0;
    return {Director::getWindowSize().width / 2 - (distance.floatValue() + further) * girl->getScale(), 0};
}

Vec2 PersonalizedAdsAlert::getGirlSlideOffset() const { return {girl->getContentSize().width + px(19), 0}; }

// Entrance and exit

float PersonalizedAdsAlert::playEntrance(Animation) {
    girl->stopActions();
    girl->setPosition(getGirlPosition() - getGirlSlideOffset());
    girl->setOpacity(0);
    girl->run(Ease::create(MoveTo::create(0.5f, getGirlPosition()), Easing::backOut));
    girl->run(FadeTo::create(0.1f, 255));
    return animateIn(animation);
}

float PersonalizedAdsAlert::playExit(Animation) {
    girl->stopActions();
    girl->setPosition(getGirlPosition());
    girl->setOpacity(255);
    girl->run(Ease::create(MoveTo::create(0.3f, getGirlPosition() - getGirlSlideOffset()), Easing::backIn));
    girl->run(Sequence::create({Delay::create(0.24f), FadeTo::create(0.06f, 0)}));
    return animateOut(animation);
}

// The screen behind isn't told that the dialog closes if a video follows at once.
void PersonalizedAdsAlert::announceDismiss() {
    if (displayScene != kATTDisplaySceneVideo) AlertBase::announceDismiss();
}

// Buttons

void PersonalizedAdsAlert::personalizedAdsAction() {
    SoundManager::playButtonEffect();
    if (isRequestPending) return;
    if (AdManager::showATTConsentAlert(displayScene, kATTPreSceneOwnPrompt)) {
        isRequestPending = true;
        callAfter(2, [this] {
            isRequestPending = false;
            backButton->setVisible(true);
        });
    } else if (AdManager::isATTConsentRequired()) {
        backButton->setVisible(true);
    } else {
        dismiss();
    }
}

void PersonalizedAdsAlert::updateConsentsAction() {
    SoundManager::playEffect(kSoundButton);
    AdManager::showUMPConsentOptionsAlert();
}

void PersonalizedAdsAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    dismiss();
}

void PersonalizedAdsAlert::adConsentDidUpdate() {
    if (AdManager::isUMPConsentObtainedAndAccepted()) closeAction(nullptr);
}
