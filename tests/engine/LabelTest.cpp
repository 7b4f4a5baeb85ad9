#include "engine/text/Label.h"

#include <gtest/gtest.h>

#include "engine/actions/RemoveSelf.h"
#include "engine/render/Program.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/ProgramState.h"
#include "engine/render/Renderer.h"
#include "engine/sprites/Sprite.h"
#include "tests/engine/SmallScreen.h"
#include "tests/support/LogLines.h"

using namespace engine;

namespace {
constexpr const char* kFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
constexpr const char* kBold = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr Color3 kRed{255, 0, 0}, kGreen{0, 255, 0};

class LabelOnScreen : public SmallScreen {
protected:
    // Shows the letter "|", a bar of 6 x 50 points, in the middle of the screen.
    Label* showBar() {
        Label* label = Label::create("|", kBold, 50);
        label->setPosition({60, 40});
        scene->addChild(label);
        return label;
    }
};

std::vector<Size> measureChanges() {
    const RefPtr<Label> label = Label::create("", kFont, 20);
    std::vector<Size> sizes{label->getContentSize()};
    const std::function<void()> changes[] = {
        [&] { label->setString("Three words here"); },
        [&] { label->setMaxLineWidth(100); },
        [&] { label->setLineSpacing(7); },
        [&] { label->setLetterSpacing(2); },
        [&] { label->setBreaksAnywhere(true); },
        [&] { label->setFontConfig({kFont, 33.3f}); },
        [&] { label->setOutline({0, 0, 0, 255}, 3); },
        [&] { label->setBox({200, 150}); },
        [&] { label->setBox({}); },
        [&] { label->setSystemFont(kBold, 15); },
    };
    for (const auto& change : changes) {
        change();
        sizes.push_back(label->getContentSize());
    }
    return sizes;
}
}  // namespace

TEST(Label, SizesAreTheSameInAllModes) {
    Window::choose(Window::Mode::NoGraphics, {1280, 720});
    Window::create("test");
    const std::vector<Size> sizes = measureChanges();
    EXPECT_EQ(sizes[0], Size());
    for (size_t i = 1; i < sizes.size(); ++i) EXPECT_EQ(sizes[i] == sizes[i - 1], i == 7) << i;     // outlines add no size
    EXPECT_EQ(sizes[8], (Size{200, 150}));

    Window::choose(Window::Mode::Offscreen, {1707, 960});
    Window::create("test");
    EXPECT_EQ(measureChanges(), sizes);
}

TEST(Label, MissingFontsChangeNothing) {
    const LogLines log;
    EXPECT_FALSE(Label::create("text", "missing.ttf", 20));
    const RefPtr<Label> label = Label::create("text", kFont, 20);
    const Size size = label->getContentSize();
    EXPECT_FALSE(label->setFontConfig({"missing.ttf", 40}));
    EXPECT_FALSE(label->setBitmapFont("missing.fnt"));
    EXPECT_FALSE(label->setSystemFont("missing.ttf", 40));
    EXPECT_EQ(label->getContentSize(), size);
    EXPECT_EQ(label->getFontConfig(), (FontConfig{kFont, 20}));
}

TEST(Label, LettersAreChildrenOfTheirOwn) {
    const RefPtr<Label> label = Label::create("a b\nc", kFont, 20);
    Node* other = Node::create();
    label->addChild(other);
    for (const int index : {-1, 1, 3, 5}) EXPECT_FALSE(label->getLetter(index)) << index;

    const RefPtr<Sprite> letter = label->getLetter(2);
    ASSERT_TRUE(letter);
    EXPECT_EQ(label->getLetter(2), letter);
    EXPECT_EQ(letter->getParent(), label);
    const Vec2 place = letter->getPosition();
    EXPECT_TRUE(Rect({0, 0}, label->getContentSize()).contains(place));
    label->setLineSpacing(10);
    label->getContentSize();
    EXPECT_EQ(letter->getPosition(), place + Vec2(0, 10));          // a new layout of the same text moves the letter

    label->setString("a b\nc");                                     // even setting the same text removes the letter
    EXPECT_FALSE(letter->getParent());
    EXPECT_EQ(other->getParent(), label);
    EXPECT_NE(label->getLetter(2), letter);

    label->setSystemFont(kFont, 20);
    EXPECT_FALSE(label->getLetter(0));
}

TEST(Label, UnreadableBytesDoNotHideTheRest) {
    const RefPtr<Label> label = Label::create("Mia", kFont, 20);
    const Size size = label->getContentSize();
    label->setString("Mia\xC3");
    EXPECT_EQ(label->getString(), "Mia\xC3");
    EXPECT_GE(label->getContentSize().width, size.width);
}

TEST_F(LabelOnScreen, DrawsTextOutlineAndShadow) {
    Label* label = showBar();
    label->setTextColor({255, 0, 0, 255});
    step();
    EXPECT_EQ(at(60, 40), kRed);
    EXPECT_EQ(at(65, 40), kBlack);

    label->setOutline({0, 0, 255, 255}, 4);
    label->setShadow({0, 255, 0, 255}, {12, 0});
    step();
    EXPECT_EQ(at(60, 40), kRed);
    EXPECT_EQ(at(65, 40), (Color3{0, 0, 255}));
    EXPECT_EQ(at(73, 40), kGreen);
    EXPECT_EQ(at(55, 40), (Color3{0, 0, 255}));

    label->setOpacity(128);                                         // the outline doesn't show through the text
    step();
    EXPECT_EQ(at(58, 40), (Color3{128, 0, 0}));

    label->setOpacity(255);                                         // half transparent letters hide the outline, too
    label->setTextColor({255, 0, 0, 128});
    step();
    EXPECT_EQ(at(58, 40), (Color3{128, 0, 0}));
    EXPECT_EQ(at(65, 40), (Color3{0, 0, 255}));
    label->setTextColor({255, 0, 0, 255});

    label->clearEffects();
    label->setColor({128, 0, 0});
    step();
    EXPECT_EQ(at(60, 40), (Color3{128, 0, 0}));
    EXPECT_EQ(at(65, 40), kBlack);
    EXPECT_EQ(at(73, 40), kBlack);
}

TEST_F(LabelOnScreen, DrawsAnUnderlineBelowTheDescenders) {
    Label* label = Label::create("  l  ", kFont, 40);
    label->setPosition({60, 40});
    label->setUnderlined(true);
    scene->addChild(label);
    step();
    const float foot = 40 - label->getContentSize().height / 2;
    EXPECT_EQ(at(50, static_cast<int>(foot) - 4), kWhite);
    EXPECT_EQ(at(50, static_cast<int>(foot) + 3), kBlack);
}

TEST_F(LabelOnScreen, TurnsGreyLikeSprites) {
    Label* label = showBar();
    label->setTextColor({255, 0, 0, 255});
    label->setProgram(ProgramCache::get(ProgramCache::kSpriteGrey));
    step();
    const Color3 grey = at(60, 40);
    EXPECT_GT(grey.r, 50);
    EXPECT_EQ(grey, (Color3{grey.r, grey.r, grey.r}));
}

TEST_F(LabelOnScreen, LettersMoveAndFadeOnTheirOwn) {
    Label* label = showBar();
    label->setOutline({0, 0, 255, 255}, 4);
    Sprite* letter = label->getLetter(0);
    step();
    EXPECT_EQ(at(60, 40), kWhite);

    letter->setPosition(letter->getPosition() + Vec2(20, 0));
    letter->setColor(kRed);
    step();
    EXPECT_EQ(at(60, 40), kBlack);
    EXPECT_EQ(at(80, 40), kRed);

    const Vec2 middle = label->toWorld(letter->getPosition());
    const int x = static_cast<int>(middle.x), y = static_cast<int>(middle.y);
    letter->setRotation(90);
    step();
    EXPECT_EQ(at(x + 18, y), kRed);
    EXPECT_EQ(at(x, y + 18), kBlack);

    letter->setScale(0);
    step();
    EXPECT_EQ(at(80, 40), kBlack);

    letter->setScale(1);
    letter->run(RemoveSelf::create());                              // the letter stays away until a text is set
    step();
    step();
    EXPECT_EQ(at(80, 40), kBlack);
    EXPECT_EQ(at(60, 40), kBlack);
    label->setString("|");
    step();
    EXPECT_EQ(at(60, 40), kWhite);
}

TEST_F(LabelOnScreen, LettersInFrontHideOthers) {
    Label* label = Label::create("||", kBold, 50);
    label->setPosition({60, 40});
    scene->addChild(label);
    Sprite* first = label->getLetter(0);
    Sprite* second = label->getLetter(1);
    first->setPosition(second->getPosition());
    first->setColor(kRed);
    second->setColor(kGreen);
    const Vec2 place = label->toWorld(second->getPosition());
    step();
    EXPECT_EQ(at(static_cast<int>(place.x), 40), kGreen);
    first->setZOrder(10);
    step();
    EXPECT_EQ(at(static_cast<int>(place.x), 40), kRed);
}

// Letters are rasterised in the window's resolution, so twice the scale looks exactly like twice the font size.
TEST_F(LabelOnScreen, IsSharpAtEveryScale) {
    Label* label = Label::create("Sharp", kFont, 12);
    label->setPosition({60, 40});
    scene->addChild(label);
    step();
    Window::getCurrent()->setDesignSize({60, 40});
    label->setPosition({30, 20});
    step();
    const std::vector<uint8_t> enlarged = shown->getPixels();

    Window::getCurrent()->setDesignSize({120, 80});
    label->setFontConfig({kFont, 24});
    label->setPosition({60, 40});
    step();
    EXPECT_TRUE(enlarged == shown->getPixels());
}

TEST_F(LabelOnScreen, ComesBackAfterALostContext) {
    showBar()->setOutline({0, 0, 255, 255}, 4);
    step();
    const std::vector<uint8_t> before = shown->getPixels();
    Renderer::renewContext();
    step();
    EXPECT_TRUE(before == shown->getPixels());
    EXPECT_EQ(at(60, 40), kWhite);
}

TEST_F(LabelOnScreen, ProgramsOfTheGameDrawItsEffects) {
    Label* label = showBar();
    label->setOutline({0, 0, 255, 255}, 4);
    label->setTextColor({255, 0, 0, 255});
    RefPtr<Program> program = Program::create(ProgramCache::kLocalVertexSource, R"(
uniform sampler2D u_texture;
uniform int u_effectType;
uniform vec4 u_textColor;
uniform vec4 u_effectColor;
uniform vec4 u_addedColor;
varying vec2 v_texCoord;
void main() {
    vec4 texel = texture2D(u_texture, v_texCoord);
    gl_FragColor = u_effectType == 0 ? vec4(u_textColor.rgb, texel.a) : vec4(u_effectColor.rgb, texel.r);
    gl_FragColor.rgb += u_addedColor.rgb;
})");
    ProgramState* state = ProgramState::create(program);
    state->set("u_addedColor", Vec4(0, 1, 0, 0));
    label->setProgramState(state);
    step();
    EXPECT_EQ(at(60, 40), (Color3{255, 255, 0}));
    EXPECT_EQ(at(65, 40), (Color3{0, 255, 255}));
}
