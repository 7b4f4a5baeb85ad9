#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"

using namespace engine;

namespace {
constexpr const char* kFont = "Font/PoetsenOne-Regular.ttf";

void addScripts(Node* page) {
    const std::pair<const char*, const char*> texts[] = {
        {kFont, "Füße, Ñandú, Çağrı"},
        {kFont, "Собери три в ряд"},
        {kFont, "Ghép ba viên kẹo"},
        {"Font/SourceHanSansCN-Regular.ttf", "消除三个糖果"},
        {"Font/GenJyuuGothicX-Bold.ttf", "キャンディを三つ並べる"},
        {"Font/SourceHanSansKR-Bold.otf", "사탕 세 개를 맞추세요"},
        {"Font/Itim-Regular.otf", "จับคู่ลูกอมสามชิ้น"},
    };
    float y = 400;
    for (const auto& [font, text] : texts) {
        if (Label* label = Label::create(text, font, 24)) {
            label->setAnchor({0, 0.5f});
            label->setPosition({30, y});
            page->addChild(label);
        }
        y -= 40;
    }
    Label* arabic = Label::create("", kFont, 24);
    if (!arabic || !arabic->setSystemFont("Font/NotoNaskhArabic-Bold.ttf", 24)) return;
    arabic->setString("طابق ثلاث حلويات");
    arabic->setAnchor({0, 0.5f});
    arabic->setPosition({30, y});
    page->addChild(arabic);
}

void addEffects(Node* page) {
    Label* label = createText("Level 12", 44);
    if (!label) return;
    label->setTextColor({255, 230, 90, 255});
    label->setOutline({140, 60, 2, 255}, 3);
    label->setShadow({0, 0, 0, 160}, {3, -4});
    label->setPosition({440, 390});
    page->addChild(label);
    for (int i = 0; i < label->getLength(); ++i) {
        Sprite* letter = label->getLetter(i);
        if (!letter) continue;
        letter->run(Sequence::create({Delay::create(i * 0.1f), Call::create([letter] {
            letter->run(Forever::create(Sequence::create({MoveBy::create(0.3f, {0, 12}), MoveBy::create(0.3f, {0, -12}),
                                                          Delay::create(0.9f)})));
        })}));
    }

    Label* fading = createText("fades with its outline", 22);
    fading->setOutline({20, 30, 80, 255}, 2);
    fading->setUnderlined(true);
    fading->run(Forever::create(Sequence::create({FadeTo::create(1, 60), FadeTo::create(1, 255)})));
    fading->setPosition({440, 325});
    page->addChild(fading);
}

void addParagraphs(Node* page) {
    const Label::Align aligns[] = {Label::Align::Left, Label::Align::Centre, Label::Align::Right};
    float x = 330;
    for (const Label::Align align : aligns) {
        const Size box{150, 170};
        auto* back = ColorLayer::create({0, 0, 0, 70}, box);
        back->setPosition({x, 100});
        page->addChild(back);

        Label* label = createText("Swap two candies to make a row of three.\nFour make a rocket!", 18);
        if (!label) return;
        label->setBox(box);
        label->setAlign(align, Label::VerticalAlign::Centre);
        label->setAnchor({0, 0});
        label->setPosition({x, 100});
        page->addChild(label);
        x += 170;
    }
}
}  // namespace

void showTexts(Node* page) {
    addScripts(page);
    addEffects(page);
    addParagraphs(page);
}
