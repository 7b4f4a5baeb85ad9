#include <vector>

#include "desktop/gallery/toolkit/ToolkitPages.h"
#include "engine/scene/ColorLayer.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/values/LMString.h"
#include "ui/labels/AutoLocalizeLabel.h"

using namespace engine;
using namespace lumaro2d;

// A row for each language and a column for each preset. The labels get plain strings, since localised labels would all
// change to the language that is set last.
void showTextStyles(Node* page) {
    using enum LMLanguageType;
    const std::vector<LMLanguageType> languages = {English, Russian, Portuguese, Spanish, SimpleChinese,
        TraditionalChinese, German, Italian, French, Japanese, Korean, Vietnamese, Turkish, Thai};
    constexpr float kRow = 30, kColumn = 63;
    const Size size = page->getContentSize();
    page->addChild(ColorLayer::create({214, 190, 150, 255}, {size.width, size.height - 50}));

    LMLanguageManager* manager = LMLanguageManager::sharedInstance();
    manager->setSupportLanguage(languages);
    Vec2 place(0, size.height - 66);
    for (const LMLanguageType language : languages) {
        manager->setCurrentGameLanguage(language);
        const LMString* text = LMLocalizedString::sharedInstance()->getLocalizedString("Common.Finished",
                                                                                      AutoLocalizeLabel::kTextTable);
        place.x = kColumn / 2 + 16;
        for (int effect = 0; effect <= static_cast<int>(TextEffect::Golden); ++effect) {
            auto* label = AutoLocalizeLabel::createWithStringTTF(text->getString(), LanguageFitNumber::createPx(72),
                                                                 TextEffect(effect));
            if (!label) return;
            label->setPerfectWidth(kColumn - 6);
            label->setPosition(place);
            page->addChild(label);
            place.x += kColumn;
        }
        place.y -= kRow;
    }
    manager->setCurrentGameLanguage(English);
}
