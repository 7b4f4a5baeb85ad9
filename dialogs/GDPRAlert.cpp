#include "dialogs/GDPRAlert.h"

#include "dialogs/WebPages.h"
#include "framework/resolution/Px.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

GDPRAlert::GDPRAlert() : AlertBase("AlertBG/GDPRAlertBG.webp", {"AlertLayer/Game/ExitGameAlert"}) {
    closeWhenTouchOutside = false;
}

void GDPRAlert::build() {
    const float x = middle();
    const TextSizes width(1400, {{German, 1600}, {{SimpleChinese, TraditionalChinese}, 1200}});
    auto* text = addText("PrivacyConsentText.Content", {72, {{{Spanish, Russian, German, French}, 60}}},
                         TextLook{{189, 109, 32}}, {x, px(573)}, {width.get(), px(420)});
    text->setLineSpacing(TextSizes(15, {{SimpleChinese, 25}}).get());

    addButton("AlertBase/btn_green.png", "Common.OK", {120, {{{Korean, SimpleChinese, TraditionalChinese}, 110}}},
              TextEffect::GreenButton, {x, px(50)}, [this](Ref*) { confirmAction(); });

    const TextLook link{{224, 155, 89}};
    addButton("ExitGameAlert/btn.png", "PrivacyConsentText.Terms",
              {72, {{{Italian, Vietnamese, Turkish}, 60}, {French, 54}, {{Russian, German}, 48}}}, link,
              {x - px(390), px(330)}, [this](Ref*) { termsAction(); });
    addButton("ExitGameAlert/btn.png", "PrivacyConsentText.Privacy",
              {72, {{{Japanese, Korean, Vietnamese, Turkish}, 60},
                    {{German, Spanish, Russian, Portuguese}, 54},
                    {{Italian, French}, 48}}},
              link, {x + px(390), px(330)}, [this](Ref*) { privacyAction(); });
}

void GDPRAlert::confirmAction() {
    SoundManager::playButtonEffect();
    DataManager::sharedAppInfo()->acceptPrivacyConsent();
    DataManager::saveAppData();
    closeSilently();
}

void GDPRAlert::termsAction() {
    SoundManager::playButtonEffect();
    WebPages::showTerms();
}

void GDPRAlert::privacyAction() {
    SoundManager::playButtonEffect();
    WebPages::showPrivacyPolicy();
}
