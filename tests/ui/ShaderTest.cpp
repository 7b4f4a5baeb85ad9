#include "engine/render/Program.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/SpriteFrame.h"
#include "tests/engine/SmallScreen.h"
#include "tests/ui/OwnAssets.h"
#include "ui/labels/LabelExt.h"
#include "ui/shaders/HSLSprite.h"
#include "ui/shaders/LMShaders.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/widgets/ClippingRectangleNodeExt.h"
#include "ui/widgets/DashLine.h"

using namespace engine;

namespace {
constexpr Color4 kClear{0, 0, 0, 0}, kOpaque{255, 255, 255, 255};

class Shaders : public SmallScreen {
protected:
    // A picture of one colour over the whole window.
    template <class Picture>
    Picture* fill(const Color4& color) {
        auto* picture = new Picture;
        Texture* texture = Texture::create(paint(120, 80, [color](int, int) { return color; }));
        EXPECT_TRUE(picture->initWithSpriteFrame(SpriteFrame::create(texture, {{0, 0}, {120, 80}})));
        picture->setAnchor({0, 0});
        scene->addChild(finishCreate(picture, true));
        return picture;
    }
};
}  // namespace

TEST_F(Shaders, EachLineOfATextGoesFromTheTopColourToTheBottomColour) {
    LabelExt* label = LabelExt::createWithTTF("HHH\nHHH", kDefaultFontName, 40);
    label->enableVerticalGradient({255, 0, 0, 255}, {0, 0, 255, 255});
    label->setPosition({60, 40});
    scene->addChild(label);
    step();
    // From the top down: "r" where the text is rather red, "b" where it is rather blue.
    std::string rows;
    for (int y = 79; y >= 0; --y) {
        int sum = 0;
        for (int x = 0; x < 120; ++x) sum += at(x, y).r - at(x, y).b;
        const char row = sum > 1000 ? 'r' : sum < -1000 ? 'b' : ' ';
        if (row != ' ' && (rows.empty() || rows.back() != row)) rows += row;
    }
    EXPECT_EQ(rows, "rbrb");
}

TEST_F(Shaders, ABandOfLightCrossesAPictureAndRests) {
    auto* picture = fill<ShineSprite>({100, 0, 0, 255});
    picture->startShine(1, 2, kClear, kOpaque, kClear, {0.2f, 0.5f, 0.8f});
    const auto isLit = [this] {
        for (int x = 0; x < 80; ++x) if (at(x, 40).g > 100) return true;
        return false;
    };
    step();
    EXPECT_FALSE(isLit());
    step(0.5f);
    EXPECT_TRUE(isLit());
    step(0.6f);
    EXPECT_FALSE(isLit());
    step(1.5f);
    EXPECT_FALSE(isLit());
    step(1);                                            // half of the next sweep
    EXPECT_TRUE(isLit());
    picture->startShine(1, 2, kClear, kClear, kClear, {});      // does nothing while it shines
    step();
    EXPECT_TRUE(isLit());

    const RefPtr<Node> kept(picture);                   // it goes on when it is removed and added again
    picture->removeFromParent();
    scene->addChild(picture);
    step(0.6f);
    EXPECT_FALSE(isLit());
    picture->stopShine();
    step();
    EXPECT_FALSE(isLit());
    EXPECT_FALSE(picture->getProgram());
}

TEST_F(Shaders, ABrushUncoversAPictureFromAnySideAndAllOfIt) {
    auto* picture = fill<Sprite>({200, 200, 200, 255});
    ProgramState* state = LMShaders::getInstance()->createShader(LMShaders::kBrush);
    picture->setProgramState(state);
    const struct { float degrees; Vec2 first, last; } cases[] = {
        {0, {60, 2}, {60, 77}}, {90, {2, 40}, {117, 40}}, {180, {60, 77}, {60, 2}}, {270, {117, 40}, {2, 40}},
        {45, {2, 2}, {117, 77}}, {135, {2, 77}, {117, 2}}, {225, {117, 77}, {2, 2}}, {315, {117, 2}, {2, 77}},
    };
    for (const auto& [degrees, first, last] : cases) {
        LMShaders::getInstance()->updateBrush(degrees, 0.5f, 1, 80 / 120.0f, state);
        step();
        EXPECT_GT(at(first.x, first.y).r, 190) << degrees;
        EXPECT_LT(at(last.x, last.y).r, 10) << degrees;
        LMShaders::getInstance()->updateBrush(degrees, 1, 1, 80 / 120.0f, state);
        step();
        EXPECT_GT(at(first.x, first.y).r, 190) << degrees;
        EXPECT_GT(at(last.x, last.y).r, 190) << degrees;
    }
}

TEST_F(Shaders, ABlurSoftensAnEdge) {
    auto* picture = fill<Sprite>(kOpaque);
    Texture* texture = Texture::create(paint(120, 80, [](int x, int) { return x < 60 ? Color4{0, 0, 0, 255} : kOpaque; }));
    picture->setSpriteFrame(SpriteFrame::create(texture, {{0, 0}, {120, 80}}));
    ProgramState* state = LMShaders::getInstance()->createShader(LMShaders::kBlur);
    picture->setProgramState(state);
    LMShaders::getInstance()->updateBlur({1 / 120.0f, 1 / 80.0f}, 6, 3, state);
    step();
    EXPECT_LT(at(50, 40).r, 5);
    EXPECT_GT(at(57, 40).r, 20);
    EXPECT_LT(at(62, 40).r, 235);
    EXPECT_GT(at(70, 40).r, 250);
}

TEST_F(Shaders, APulseLightsAPictureUpAndLeavesItAsItWas) {
    const OwnAssets assets;
    auto* picture = fill<HSLSprite>({100, 40, 40, 255});
    const auto getGreenAfter = [this](float seconds) {
        step(seconds);
        return at(60, 40).g;
    };
    picture->runHighLightEffect(1, 2);
    EXPECT_EQ(getGreenAfter(0), 40);
    const int half = getGreenAfter(0.25f), full = getGreenAfter(0.25f);
    EXPECT_GT(half, 80);
    EXPECT_GT(full, half + 30);
    EXPECT_NEAR(getGreenAfter(0.25f), half, 1);
    EXPECT_EQ(getGreenAfter(0.5f), 40);
    EXPECT_NEAR(getGreenAfter(2), half, 1);
    picture->startHSL();                                // a second start keeps the picture's own program
    picture->stopHighLightEffect();
    EXPECT_FALSE(picture->getProgram());
    EXPECT_EQ(getGreenAfter(0), 40);
}

TEST_F(Shaders, ProgramsOutliveALostContext) {
    LMShaders* shaders = LMShaders::getInstance();
    const RefPtr<Program> gradient = shaders->getShader(LMShaders::kVerticalGradient);
    auto* picture = fill<ShineSprite>({100, 0, 0, 255});
    picture->startShine(1, 0, kOpaque, kOpaque, kOpaque, {0, 0.5f, 1});
    step();
    Renderer::renewContext();
    step(0.5f);
    EXPECT_GT(at(40, 40).g, 200);
    EXPECT_EQ(shaders->getShader(LMShaders::kVerticalGradient), gradient);
    EXPECT_FALSE(shaders->createProgram(4));
    EXPECT_FALSE(shaders->createShader(4));
}

TEST_F(Shaders, ARectangleInsideAnotherShowsWhatBothLetThrough) {
    auto* outer = ClippingRectangleNodeExt::create({{0, 0}, {40, 40}});
    outer->setPosition({10, 10});
    outer->addChild(ColorLayer::create({255, 0, 0, 255}, {100, 100}));
    auto* inner = ClippingRectangleNodeExt::create({{0, 0}, {20, 20}});
    inner->setPosition({20, 20});
    inner->setScale(2);
    inner->addChild(ColorLayer::create({0, 255, 0, 255}, {100, 100}));
    outer->addChild(inner);
    scene->addChild(outer);
    step();
    const Color3 red{255, 0, 0}, green{0, 255, 0};
    EXPECT_EQ(at(12, 12), red);
    EXPECT_EQ(at(48, 48), green);
    EXPECT_EQ(at(52, 48), kBlack);
    EXPECT_EQ(at(8, 12), kBlack);
    EXPECT_FALSE(Window::getCurrent()->isScissorEnabled());
}

TEST_F(Shaders, DashesRunRoundACornerAndMoveOn) {
    DashLine* line = DashLine::create({0, 40}, {45, 40}, 4, 10, 10, 50);
    line->addPath({45, 80});
    scene->addChild(line);
    const auto read = [this, line](float dt) {
        line->update(dt);
        step();
        std::string dashes;
        for (int x = 5; x < 45; x += 10) dashes += at(x, 40).r > 0 ? '-' : ' ';
        for (int y = 50; y < 80; y += 10) dashes += at(45, y).r > 0 ? '-' : ' ';
        return dashes;
    };
    EXPECT_EQ(read(0), "- -  - ");                      // the dash at the corner is half on either side
    EXPECT_EQ(read(1), " - -- -");
    EXPECT_EQ(read(1), "- -  - ");
    line->setLength(0);
    line->setStipple(0);
    EXPECT_EQ(read(1), "       ");
}
