#include "ui/labels/AutoLocalizeLabel.h"

#include "engine/render/Program.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/ProgramState.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/values/LMString.h"
#include "ui/labels/LanguageChange.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Colours everything around each glyph up to a fixed distance, 0.002 of the size of the glyph texture.
constexpr const char* kOutlineProgramName = "labelOutline";
constexpr const char* kOutlineFragmentSource = R"(
uniform sampler2D u_texture;
uniform vec4 u_textColor;
uniform vec4 u_color;
varying vec4 v_color;
varying vec2 v_texCoord;
float getAlpha(float x, float y) { return texture2D(u_texture, v_texCoord + vec2(x, y) * 0.002).a; }
void main() {
    float back = getAlpha(0.0, 1.0) + getAlpha(0.0, -1.0) + getAlpha(1.0, 0.0) + getAlpha(-1.0, 0.0) +
                 getAlpha(1.0, 1.0) + getAlpha(1.0, -1.0) + getAlpha(-1.0, 1.0) + getAlpha(-1.0, -1.0);
    vec4 color = v_color * vec4(u_textColor.rgb, u_textColor.a * getAlpha(0.0, 0.0));
    gl_FragColor = color * color.a + (1.0 - color.a) * u_color * clamp(back, 0.0, 1.0);
}
)";

std::string findText(const std::string& key) {
    return LMLocalizedString::sharedInstance()->getLocalizedString(key, AutoLocalizeLabel::kTextTable)->getString();
}
}  // namespace

AutoLocalizeLabel* AutoLocalizeLabel::create(const std::string& key, bool localized, LanguageFitNumber* fontSize,
                                             const TextStyle& style) {
    auto* label = new AutoLocalizeLabel;
    const std::string text = localized ? findText(key) : key;
    const bool initialised = label->initWithLocalizationTTF(text, fontSize->floatValue(), 0);
    if (initialised) label->initLocalize(key, fontSize, style);
    label->localized = localized;
    return finishCreate(label, initialised);
}

AutoLocalizeLabel* AutoLocalizeLabel::createWithLocalizationTTF(const std::string& key, LanguageFitNumber* fontSize,
                                                                TextEffect effect) {
    return create(key, true, fontSize, getTextStyle(effect));
}

AutoLocalizeLabel* AutoLocalizeLabel::createWithLocalizationTTF(const std::string& key, LanguageFitNumber* fontSize,
                                                                const TextStyle& style) {
    return create(key, true, fontSize, style);
}

AutoLocalizeLabel* AutoLocalizeLabel::createWithStringTTF(const std::string& text, LanguageFitNumber* fontSize,
                                                          TextEffect effect) {
    return create(text, false, fontSize, getTextStyle(effect));
}

AutoLocalizeLabel* AutoLocalizeLabel::createWithStringTTF(const std::string& text, LanguageFitNumber* fontSize,
                                                          const TextStyle& style) {
    return create(text, false, fontSize, style);
}

void AutoLocalizeLabel::initLocalize(const std::string& newKey, LanguageFitNumber* fontSize, TextEffect effect) {
    initLocalize(newKey, fontSize, getTextStyle(effect));
}

void AutoLocalizeLabel::initLocalize(const std::string& newKey, LanguageFitNumber* fontSize,
                                     const TextStyle& newStyle) {
    key = newKey;
    languageFontSize = fontSize;
    style = newStyle;
    applyStyle();
}

void AutoLocalizeLabel::onEnter() {
    LabelExt::onEnter();
    refreshUIWhenLanguageChanged(nullptr);
    LMEventCenter::sharedInstance()->addListener(kNotificationChangeLanguage, this,
                                                 [this](LMEvent* event) { refreshUIWhenLanguageChanged(event); });
}

void AutoLocalizeLabel::onExit() {
    LabelExt::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void AutoLocalizeLabel::refreshUIWhenLanguageChanged(LMEvent*) {
    if (localized) refresh();
}

void AutoLocalizeLabel::refresh() {
    clearEffects();
    reloadWithLocalizationTTF(getLanguageFontSize());
    applyStyle();
    setString(findText(key));
    LabelExt::setPerfectDimension(maxSize);
}

void AutoLocalizeLabel::setPerfectDimension(const Size& size) {
    maxSize = size;
    LabelExt::setPerfectDimension(size);
}

void AutoLocalizeLabel::setLanguageFitFontSize(LanguageFitNumber* fontSize) {
    languageFontSize = fontSize;
    refresh();
}

float AutoLocalizeLabel::getLanguageFontSize() const { return languageFontSize ? languageFontSize->floatValue() : 0; }

void AutoLocalizeLabel::setLabelEffects(const TextStyle& newStyle) {
    style = newStyle;
    clearEffects();
    applyStyle();
}

void AutoLocalizeLabel::applyStyle() {
    const TextStyle copy = style;                           // the call may replace `style`
    if (copy) copy(this);
}

void AutoLocalizeLabel::enableOutlineWithCustomShader(const Color4& color, int) {
    if (!ProgramCache::get(kOutlineProgramName)) {
        ProgramCache::add(Program::create(ProgramCache::kLocalVertexSource, kOutlineFragmentSource),
                          kOutlineProgramName);
    }
    ProgramState* state = ProgramState::create(ProgramCache::get(kOutlineProgramName));
    if (!state) return;
    state->set("u_color", toVec4(color));
    setProgramState(state);
}
