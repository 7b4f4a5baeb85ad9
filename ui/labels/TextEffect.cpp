#include "ui/labels/TextEffect.h"

#include <algorithm>
#include <iterator>

#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"

using namespace engine;

namespace {
// The outline and shadow are for texts of the size `referenceSize`. Other texts get them in proportion to their size.
struct Look {
    Color4 text;
    Color4 outline{0, 0, 0, 0};
    float outlineWidth = 0, minOutlineWidth = 0;
    Color4 shadow{0, 0, 0, 0};
    float referenceSize = 110;
};

// In the order of `TextEffect`, without `None`.
const Look kLooks[] = {
    {{255, 255, 255, 255}, {5, 107, 56, 255}, 6, 4},
    {{251, 240, 61, 255}, {100, 17, 171, 255}, 6, 4},
    {{251, 240, 61, 255}, {114, 4, 53, 255}, 6, 4},
    {{188, 109, 32, 255}},
    {{113, 32, 188, 255}},
    {{188, 32, 72, 255}},
    {{255, 255, 255, 255}, {32, 153, 0, 255}, 5, 4, {48, 128, 4, 255}},
    {{255, 255, 255, 255}, {19, 139, 241, 255}, 5, 4, {19, 113, 241, 255}},
    {{255, 255, 255, 255}, {194, 5, 31, 255}, 5, 4, {172, 1, 26, 255}},
    {{255, 255, 255, 255}, {110, 110, 110, 255}, 5, 4, {120, 122, 125, 255}},
    {{186, 86, 6, 255}},
    {{255, 236, 25, 255}, {201, 91, 11, 255}, 5, 0, {202, 88, 44, 255}, 80},
};

void apply(const Look& look, AutoLocalizeLabel* label) {
    const float share = label->getLanguageFontSize() / px(look.referenceSize);
    label->setTextColor(look.text);
    if (look.outlineWidth > 0) {
        const float width = std::max(px(look.minOutlineWidth), px(look.outlineWidth) * share);
        label->setOutline(look.outline, static_cast<int>(width));
    }
    if (look.shadow.a > 0) label->setShadow(look.shadow, pxSize(0, -4 * share));
}
}  // namespace

TextStyle::TextStyle(TextEffect effect) {
    const int index = static_cast<int>(effect) - 1;
    if (index < 0 || index >= static_cast<int>(std::size(kLooks))) return;
    Function::operator=([&look = kLooks[index]](AutoLocalizeLabel* label) { apply(look, label); });
}

TextStyle getTextStyle(TextEffect effect) { return effect; }

void TextLook::operator()(AutoLocalizeLabel* label) const {
    (*this)(static_cast<Label*>(label));
    if (bottom.a > 0) label->enableVerticalGradient(text, bottom);
}

void TextLook::operator()(Label* label) const {
    label->setTextColor(text);
    if (outlineWidth > 0) label->setOutline(outline, static_cast<int>(px(outlineWidth)));
    if (shadowDrop > 0) label->setShadow(shadow, pxSize(0, -shadowDrop));
}
