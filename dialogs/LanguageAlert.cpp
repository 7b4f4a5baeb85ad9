#include "dialogs/LanguageAlert.h"

#include <algorithm>

#include "dialogs/SettingsAlert.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/FontNames.h"
#include "ui/labels/LanguageChange.h"
#include "ui/toolkit/LMScrollLayer.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr Color4 kBrown{185, 96, 51, 255};

// A font that can show the language's own name, whatever the current language of the game is.
static const char* getFont(LMLanguageType language) {
    switch (language) {
        case SimpleChinese: return kFontNameZH;
        case TraditionalChinese: return kFontNameZHT;
        case Japanese: return kFontNameJa;
        case Vietnamese: return kFontNameVi;
        case Korean: return kFontNameKo;
        case Arabic: return "Font/NotoNaskhArabic-Regular.ttf";
        case Thai: return kFontNameTh;
        default: return kDefaultFontName;
    }
}

static Label* createName(LMLanguageType language, float size) {
    const std::string name = ScreenUtil::getText("Language.Name." + LMLanguageManager::getLanguageCode(language));
    Label* label = Label::create(name, getFont(language), px(size));
    return label ? label : finishCreate(new Label, true);
}

LanguageAlert::LanguageAlert() : AlertBase("AlertBG/BeginLevelAlertBG1.webp", {"AlertLayer/Other/LanguageAlert"}) {}

// Content

void LanguageAlert::build() {
    languageButtons.clear();
    chosenMarks.clear();
    const float x = middle();
    addTitle("Language.Title", {100, {{Spanish, 90}}}, {x, px(1152)});
    addCloseButton(px(1560, 1115));
    addPicture("LanguageAlert/bg.png", {x, px(550)})->setScale(2);

    constexpr int kColumns = 3;
    const auto languages = LMLanguageManager::sharedInstance()->getAllSupportLanguage();
    const int count = static_cast<int>(languages.size());
    const int rows = std::max((count + kColumns - 1) / kColumns, 5);
    const Size view = pxSize(1490, 900), content = pxSize(1490, rows * 190 + 30);
    list = LMScrollLayer::create(view, content);
    list->setDirection(LMScrollLayer::Direction::Vertical);
    list->setPosition({x - px(745), px(106)});
    containerNode->addChild(list);
    buttons = LMScrollMenu::create();
    buttons->setMoveToCancenl(px(100));
    list->addChild(buttons);

    const float top = px(rows * 190 - 100);
    float chosenY = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 place(view.width / 2 + px(490) * (i % kColumns - 1), top - px(190) * (i / kColumns));
        addLanguage(languages[i], place);
        addMark(languages[i], place);
        if (languages[i] == LMLanguageManager::currentGameLanguage()) chosenY = place.y;
    }
    showChoice();
    list->setContentOffset({0, std::min(std::max(view.height - content.height, px(780) - chosenY), 0.0f)}, false);

    // The rim of the panel covers names that are scrolled out of it.
    addPicture("LanguageAlert/bg_up.png", {x, px(964)})->setScale(2);
    addPicture("LanguageAlert/bg_down.png", {x + px(2), px(136)})->setScale(2);
}

void LanguageAlert::addLanguage(LMLanguageType language, const Vec2& position) {
    const auto createPicture = [language](float size) {
        Sprite* plate = SpriteUtil::createWithSpriteFrameName("LanguageAlert/btn_off.png");
        Label* name = createName(language, size);
        name->setTextColor(kBrown);
        name->setAnchor({0.5f, 0.5f});
        const Size extent = plate->getContentSize();
        name->setPosition(Vec2(extent.width, extent.height) / 2.0f + px(0, 4));
        plate->addChild(name);
        return plate;
    };
    auto* button = ScaleMenuItem::create(createPicture(66), createPicture(87),
                                         [this, language](Ref*) { chooseAction(language); });
    button->setPosition(position);
    buttons->addChild(button);
    languageButtons[language] = button;
}

// A plate for the current language, with a check mark and the name side by side.
void LanguageAlert::addMark(LMLanguageType language, const Vec2& position) {
    Sprite* mark = ScreenUtil::addPicture(list, "LanguageAlert/btn_on.png", position);
    Label* name = createName(language, 60);
    name->setOutline(kBrown, static_cast<int>(px(5)));
    const Size size = mark->getContentSize();
    Sprite* check = ScreenUtil::addPicture(mark, "LanguageAlert/choose.png", {});
    const float step = check->getContentSize().width + px(5);
    const Vec2 beginning((size.width - step - name->getContentSize().width) / 2, size.height / 2);
    check->setAnchor({0, 0.5f});
    check->setPosition(beginning + px(0, 4));
    name->setAnchor({0, 0.5f});
    name->setPosition(beginning + Vec2(step, px(2)));
    mark->addChild(name);
    chosenMarks[language] = mark;
}

void LanguageAlert::showChoice() {
    const LMLanguageType current = LMLanguageManager::currentGameLanguage();
    for (const auto& [language, button] : languageButtons) button->setVisible(language != current);
    for (const auto& [language, mark] : chosenMarks) mark->setVisible(language == current);
}

// Choosing

void LanguageAlert::chooseAction(LMLanguageType language) {
    SoundManager::playButtonEffect();
    LMLanguageManager::sharedInstance()->setCurrentGameLanguage(language);
    DataManager::sharedAppSettings()->setLanguageSetting(language);
    showChoice();
    LMEventCenter::sharedInstance()->postEvent(kNotificationChangeLanguage);
}

void LanguageAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    auto* settings = dynamic_cast<SettingsAlert*>(getParentAlert());
    if (settings) settings->refreshUIWhenLanguageChanged(nullptr);
    closeSilently();
}
