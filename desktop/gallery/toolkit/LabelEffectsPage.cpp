#include "desktop/gallery/toolkit/ToolkitPages.h"
#include "engine/actions/Actions.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/LabelAnimated.h"

using namespace engine;

namespace {
LabelExt* add(Node* page, const std::string& text, float size, const Vec2& position, float width = 0) {
    LabelExt* label = LabelExt::createWithLocalizationTTF(text, size, width, Label::Align::Centre);
    label->setPosition(position);
    page->addChild(label);
    return label;
}

void addGradients(Node* page) {
    LabelExt* title = add(page, "Level 12", 56, {170, 380});
    title->setOutline({120, 40, 10, 255}, 3);
    title->setShadow({60, 20, 0, 160}, {0, -4});
    title->enableVerticalGradient({255, 250, 120, 255}, {255, 110, 20, 255});

    LabelExt* lines = add(page, "Each line goes\nfrom blue to green", 26, {170, 290});
    lines->enableVerticalGradient({80, 160, 255, 255}, {80, 255, 120, 255});
    lines->setLineKerning(8);
}

// A label for each animation, which begins anew every four seconds.
void addAnimated(Node* page) {
    using Animate = void (*)(LabelAnimated*);
    const Animate animations[] = {
        [](LabelAnimated* label) { label->animateInTypeWriter(1); },
        [](LabelAnimated* label) { label->animateInDropFromTop(0.6f); },
        [](LabelAnimated* label) { label->animateInSwell(0.8f); },
        [](LabelAnimated* label) { label->animateInVortex(1, 2); },
    };
    float y = 200;
    for (const Animate animate : animations) {
        LabelAnimated* label = LabelAnimated::createWithLocalizationTTF("Swap #two# candies", 26);
        label->setNormalTextColor({255, 255, 255});
        label->setRedTextColor({255, 120, 90});
        label->setPosition({170, y});
        page->addChild(label);
        label->run(Forever::create(Sequence::create({Call::create([label, animate] {
            label->setString("Swap #two# candies");
            animate(label);
        }), Delay::create(4)})));
        y -= 44;
    }
}
}  // namespace

void showLabelEffects(Node* page) {
    addGradients(page);
    addAnimated(page);

    add(page, "A text on an arch", 30, {490, 390})->setArched(220, 1);
    add(page, "The words 10% and 25% stand out", 22, {490, 285}, 200)
        ->setHighLight({"10%", "25%"}, {255, 255, 255}, {255, 200, 40});
    for (const float width : {0.0f, 170.0f}) {
        add(page, width > 0 ? "As wide as it may be" : "As wide as it wants", 30, {490, width > 0 ? 160 : 200})
            ->setPerfectWidth(width);
    }
    LabelExt* underlined = add(page, "Privacy", 28, {490, 110});
    underlined->setUnderlined(true);
    underlined->setUnderlineWidth(2);

    auto* outlined = AutoLocalizeLabel::createWithStringTTF("Outline by shader", LanguageFitNumber::createPx(80), nullptr);
    outlined->enableOutlineWithCustomShader({250, 120, 40, 255}, 2);
    outlined->setPosition({730, 240});
    page->addChild(outlined);
}
