#pragma once

#include <string>

#include "ui/labels/LabelExt.h"
#include "ui/labels/LanguageFitNumber.h"
#include "ui/labels/TextEffect.h"

namespace lumaro2d {
class LMEvent;
}

// A label whose text is looked up in the table "Text/UIGameText/UIGameText.plist" by a key. When the player changes
// the language, the label changes its text, font, size and style, at once or when it next enters the scene. A label
// that was created with a string instead of a key stays as it is.
class AutoLocalizeLabel : public LabelExt {
public:
    static constexpr const char* kTextTable = "Text/UIGameText/UIGameText.plist";

    // Null when there is no font for the language.
    static AutoLocalizeLabel* createWithLocalizationTTF(const std::string& key, LanguageFitNumber* fontSize,
                                                        TextEffect effect);
    static AutoLocalizeLabel* createWithLocalizationTTF(const std::string& key, LanguageFitNumber* fontSize,
                                                        const TextStyle& style);
    static AutoLocalizeLabel* createWithStringTTF(const std::string& text, LanguageFitNumber* fontSize,
                                                  TextEffect effect);
    static AutoLocalizeLabel* createWithStringTTF(const std::string& text, LanguageFitNumber* fontSize,
                                                  const TextStyle& style);

    void initLocalize(const std::string& key, LanguageFitNumber* fontSize, TextEffect effect);
    void initLocalize(const std::string& key, LanguageFitNumber* fontSize, const TextStyle& style);

    void refreshUIWhenLanguageChanged(lumaro2d::LMEvent* event);

    // Also sets the text of the key again. If the label has no key, set its text again afterwards.
    void setLanguageFitFontSize(LanguageFitNumber* fontSize);
    float getLanguageFontSize() const;                      // for the current language

    // Makes the text fit into this size, also after a change of language.
    void setPerfectDimension(const engine::Size& size) override;

    void setLabelEffects(const TextStyle& style);

    // An outline of a fixed width, added by a shader while drawing. `width` is ignored.
    void enableOutlineWithCustomShader(const engine::Color4& color, int width);

    void onEnter() override;
    void onExit() override;

private:
    static AutoLocalizeLabel* create(const std::string& key, bool localized, LanguageFitNumber* fontSize,
                                     const TextStyle& style);
    void refresh();
    void applyStyle();

    bool localized = true;
    std::string key;                                        // the text itself if it isn't localized
    engine::RefPtr<LanguageFitNumber> languageFontSize;
    TextStyle style;
    engine::Size maxSize;                                   // the text shrinks to fit into it; 0: no limit
};
