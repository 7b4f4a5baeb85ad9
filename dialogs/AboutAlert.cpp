#include "dialogs/AboutAlert.h"

#include "dialogs/TextLink.h"
#include "dialogs/WebPages.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdManager.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

PersonalizedAdsAlert::PersonalizedAdsType AboutAlert::m_personalizedType{};

AboutAlert::AboutAlert()
    : AlertBase("AlertBG/ExitAlertBG1.webp", {"AlertLayer/Other/SettingAlert", "AlertLayer/Game/ExitGameAlert"}),
      showPersonalizedAds(AdManager::isUMPConsentOptionsRequired()) {}

void AboutAlert::build() {
    const float x = middle(), textY = px(showPersonalizedAds ? 537 : 517);
    addTitle("Settings.About", {100}, {x, px(985)});
    addCloseButton(px(1468, 945));

    Sprite* panel = addPicture("ExitGameAlert/target_bg1.png", {x, textY});
    panel->setScaleX(2);
    panel->setScaleY(2.52f);
    auto* text = addText("AboutUsText.Text",
                         {72, {{Russian, 60}, {{German, Italian, Vietnamese, Japanese}, 64}, {Thai, 90}}},
                         TextEffect::Brown, {x, textY}, {px(1200), px(320)});
    text->setLineSpacing(TextSizes(0, {{SimpleChinese, 10}}).get());

    const TextBounds bounds(px(590), px(240));      // two lines on a button
    auto* terms = ScreenUtil::createText(
        "AboutUsText.Terms",
        {80, {{German, 56}, {{Russian, French, Italian}, 66}, {{Vietnamese, Turkish}, 70}, {Spanish, 75}}},
        TextEffect::GreenButton, bounds);
    auto* privacy = ScreenUtil::createText(
        "AboutUsText.Privacy",
        {80, {{German, 56}, {{Russian, French}, 66},
              {{Italian, Vietnamese, Turkish, Portuguese, Spanish, Japanese, Korean}, 70}}},
        TextEffect::GreenButton, bounds);
    for (AutoLocalizeLabel* label : {terms, privacy}) label->setLineSpacing(px(-6));
    addButton("AlertBase/btn_green_small.png", terms, {x - px(366), px(50)}, [this](Ref*) { termsAction(); });
    addButton("AlertBase/btn_green_small.png", privacy, {x + px(366), px(50)}, [this](Ref*) { privacyAction(); });
    if (showPersonalizedAds) addPersonalizedAdsLink();
}

void AboutAlert::addPersonalizedAdsLink() {
    const TextSizes sizes(66, {{{SimpleChinese, TraditionalChinese, Japanese, Korean, Vietnamese}, 63}});
    const bool thin = LMResolutionManager::sharedInstance()->getSystemFrameSize().width < 550;
    auto* link = TextLink::create("AboutUsText.Personalized", sizes, {228, 163, 99}, thin,
                                  [this](Ref*) { personalizedAdsAction(); });
    link->setPosition({middle(), px(241)});
    menu->addChild(link);
}

void AboutAlert::termsAction() {
    SoundManager::playButtonEffect();
    WebPages::showTerms();
}

void AboutAlert::privacyAction() {
    SoundManager::playButtonEffect();
    WebPages::showPrivacyPolicy();
}

void AboutAlert::personalizedAdsAction() {
    SoundManager::playEffect(kSoundButton);
    if (m_personalizedType == 0) {
        m_personalizedType = AdManager::isUMPConsentObtainedAndRejected() ? PersonalizedAdsAlert::kConsentOptions
                                                                          : PersonalizedAdsAlert::kAbout;
    }
    pushAlert(PersonalizedAdsAlert::create(m_personalizedType), Animation::Pop, Animation::Pop);
}
