#include "ui/labels/LabelAnimated.h"

#include "engine/actions/Actions.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/labels/EmojiUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class AnimatedTexts : public ToolkitStage {
protected:
    LabelAnimated* show(const std::string& text) {
        LabelAnimated* label = LabelAnimated::createWithLocalizationTTF(text, 20);
        scene->addChild(label);
        return label;
    }

    // The letters that can be seen, without blanks.
    static int countShown(const LabelAnimated* label) {
        int shown = 0;
        for (const Node* letter : label->getChildren()) shown += letter->getScale() > 0;
        return shown;
    }
};
}  // namespace

TEST_F(AnimatedTexts, WhatStandsBetweenMarksIsRed) {
    const struct { const char* text; const char* shown; const char* colors; } cases[] = {
        {"Get #3# stars", "Get 3 stars", "nnn r nnnnn"},
        {"#é#ab#cd#", "éabcd", "rnnrr"},
        {"plain", "plain", "nnnnn"},
        {"##a", "a", "n"},
        {"No. #1", "No. #1", "nnn nn"},
    };
    for (const auto& [text, shown, colors] : cases) {
        LabelAnimated* label = show(text);
        label->setRedTextColor({200, 0, 0});
        label->setNormalTextColor({1, 2, 3});
        EXPECT_EQ(label->getString(), shown);
        std::string read;
        for (int i = 0; i < label->getLength(); ++i) {
            const Sprite* letter = label->getLetter(i);
            read += !letter ? ' ' : letter->getColor() == Color3{200, 0, 0} ? 'r' : 'n';
        }
        EXPECT_EQ(read, colors) << text;
    }
}

TEST_F(AnimatedTexts, ATypeWriterCallsBackWithTheLastLetter) {
    LabelAnimated* label = show("ab cde");
    label->animateInTypeWriter(1, false, [this] { note("done"); });
    for (int i = 0; i < 5; ++i) {
        Director::step(0.25f);
        note(std::to_string(countShown(label)));
    }
    EXPECT_EQ(takeEvents(), (Events{"1", "2", "3", "4", "done", "5"}));
}

TEST_F(AnimatedTexts, TextsOfOneLetterOrNoneCallBackToo) {
    for (const char* text : {"a", ""}) {
        LabelAnimated* label = show(text);
        label->animateInTypeWriter(1, false, [this] { note("done"); });
        label->animateJump(1, 10, 1);
        Director::step(0.1f);
        Director::step(0.1f);
        EXPECT_EQ(takeEvents(), Events{"done"}) << text;
        EXPECT_EQ(countShown(label), label->getLength());
    }
    useLanguage(LMLanguageType::Arabic);
    show("حلوى")->animateInTypeWriter(1, false, [this] { note("done"); });
    Director::step(0.1f);
    EXPECT_EQ(takeEvents(), Events{"done"});
}

TEST_F(AnimatedTexts, EntrancesEndWhereTheLettersBelong) {
    using Animate = void (*)(LabelAnimated*);
    const std::pair<const char*, Animate> cases[] = {
        {"left", [](LabelAnimated* label) { label->animateInFlyInFromLeft(0.5f); }},
        {"right", [](LabelAnimated* label) { label->animateInFlyInFromRight(0.5f); }},
        {"top", [](LabelAnimated* label) { label->animateInFlyInFromTop(0.5f); }},
        {"bottom", [](LabelAnimated* label) { label->animateInFlyInFromBottom(0.5f); }},
        {"drop", [](LabelAnimated* label) { label->animateInDropFromTop(0.5f); }},
        {"swell", [](LabelAnimated* label) { label->animateInSwell(0.5f); }},
        {"reveal", [](LabelAnimated* label) { label->animateInRevealFromLeft(0.5f); }},
        {"jump", [](LabelAnimated* label) { label->animateJump(0.5f, 30, 0.5f); }},
        {"stretch", [](LabelAnimated* label) { label->animateStretchElastic(0.5f, 0.5f, 1.5f); }},
        {"spin", [](LabelAnimated* label) { label->animateInSpin(0.5f, 2); }},
        {"vortex", [](LabelAnimated* label) { label->animateInVortex(0.5f, 2); }},
    };
    for (const auto& [name, animate] : cases) {
        LabelAnimated* label = show("letters");
        std::vector<Vec2> places;
        std::vector<RefPtr<Node>> letters;
        for (Node* letter : label->getChildren()) {
            letters.push_back(letter);
            places.push_back(letter->getPosition());
        }
        animate(label);
        bool moved = false;
        for (int i = 0; i < 40; ++i) {
            Director::step(0.1f);
            for (size_t k = 0; k < letters.size(); ++k) {
                moved = moved || letters[k]->getPosition() != places[k] || letters[k]->getScale() != 1;
            }
        }
        EXPECT_TRUE(moved) << name;
        EXPECT_EQ(label->getOpacity(), 255) << name;
        for (size_t k = 0; k < letters.size(); ++k) {
            EXPECT_NEAR(glm::distance(letters[k]->getPosition(), places[k]), 0, 0.05f) << name << ", letter " << k;
            EXPECT_EQ(letters[k]->getScale(), 1) << name;
            EXPECT_EQ(letters[k]->getOpacity(), 255) << name;
        }
        label->removeFromParent();
    }
    EXPECT_EQ(scene->getChildrenCount(), 0);            // the vortex has taken its trails away
}

TEST(EmojiFilter, TakesOutSignsAndKeepsLetters) {
    const std::pair<const char*, const char*> cases[] = {
        {"Mia", "Mia"}, {"", ""}, {"Zoë Ñandú", "Zoë Ñandú"}, {"Привет", "Привет"}, {"糖果", "糖果"},
        {"M\U0001F600ia", "Mia"}, {"\u2764\uFE0FMia", "Mia"}, {"a\u3002b\u3000c", "abc"},
        {"a\xF0\x9F", "a"}, {"a\xE4\xB8", "a\xE4\xB8"},
    };
    for (const auto& [text, kept] : cases) EXPECT_EQ(EmojiUtil::EmojiFilter(text), kept) << text;
}
