#include <cmath>

#include "engine/base/Log.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/DrawNode.h"
#include "engine/sprites/MotionStreak.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/ProgressTimer.h"
#include "engine/sprites/RenderTexture.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "tests/engine/SmallScreen.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {

// A picture of 3 x 3 blocks of 10 x 10 pixels, each in its own colour. 4 columns on the left and 6 rows at the bottom
// are transparent. Each test runs with the picture as a file, and as a frame that is stored rotated and without the
// transparent border in a sheet.
class Blocks : public SmallScreen, public testing::WithParamInterface<const char*> {
protected:
    static constexpr const char* kFrame = "SpritesTest/blocks.png";

    Blocks() {
        RefPtr<Image> picture = paint(30, 30, [](int x, int y) { return getPixel(x, y); });
        picture->save(folder.getPath() + "blocks.png");
        RefPtr<Image> sheet = paint(64, 64, [](int x, int y) {
            const int fromLeft = y - 5, fromBottom = x - 7;
            const bool inside = fromLeft >= 0 && fromLeft < 26 && fromBottom >= 0 && fromBottom < 24;
            return inside ? getPixel(fromLeft + 4, 23 - fromBottom) : Color4{};
        });
        sheet->save(folder.getPath() + "sheet.png");
        SpriteFrameCache::addSheet(folder.write("sheet.plist", R"(<plist version="1.0"><dict>
            <key>frames</key><dict><key>SpritesTest/blocks.png</key><dict>
                <key>frame</key><string>{{7,5},{26,24}}</string><key>offset</key><string>{2,3}</string>
                <key>rotated</key><true/><key>sourceSize</key><string>{30,30}</string>
            </dict></dict></dict></plist>)"));
    }
    ~Blocks() override {
        SpriteFrameCache::removeSheet(folder.getPath() + "sheet.plist");
        for (const char* file : {"sheet.png", "blocks.png"}) TextureCache::remove(folder.getPath() + file);
    }

    // The colour of a block. Columns and rows count from the top left.
    static Color3 getColor(int column, int row) {
        return {static_cast<uint8_t>(55 + 100 * column), static_cast<uint8_t>(55 + 100 * row), 99};
    }
    static Color4 getPixel(int x, int y) {
        const Color3 color = getColor(x / 10, y / 10);
        return {color.r, color.g, color.b, static_cast<uint8_t>(x < 4 || y >= 24 ? 0 : 255)};
    }

    bool isFile() const { return std::string(GetParam()) == "file"; }
    std::string getFile() const { return folder.getPath() + "blocks.png"; }

    // Shows the picture at the window's origin.
    NineSliceSprite* show(const Rect& insets, const Size& size) {
        NineSliceSprite* sprite = isFile() ? NineSliceSprite::create(getFile(), insets)
                                           : NineSliceSprite::createWithSpriteFrameName(kFrame, insets);
        EXPECT_EQ(sprite->getContentSize(), (Size{30, 30}));
        sprite->setAnchor({0, 0});
        sprite->setContentSize(size);
        scene->addChild(sprite);
        step();
        return sprite;
    }

    ProgressTimer* showProgress(ProgressTimer::Kind kind, float percentage) {
        Sprite* picture = isFile() ? Sprite::create(getFile()) : Sprite::createWithSpriteFrameName(kFrame);
        ProgressTimer* timer = ProgressTimer::create(picture, kind);
        timer->setPosition({15, 15});
        timer->setPercentage(percentage);
        scene->removeAllChildren();
        scene->addChild(timer);
        step();
        return timer;
    }

    TestFolder folder;
};

INSTANTIATE_TEST_SUITE_P(, Blocks, testing::Values("file", "sheet"), [](const auto& test) { return test.param; });

TEST_P(Blocks, NineSlicesKeepTheirCapsAndStretchTheMiddle) {
    NineSliceSprite* sprite = show({}, {90, 50});
    EXPECT_EQ(at(7, 45), getColor(0, 0));
    EXPECT_EQ(at(13, 45), getColor(1, 0));
    EXPECT_EQ(at(70, 25), getColor(1, 1));
    EXPECT_EQ(at(83, 25), getColor(2, 1));
    EXPECT_EQ(at(7, 8), getColor(0, 2));
    EXPECT_EQ(at(83, 13), getColor(2, 1));
    EXPECT_EQ(at(2, 25), kBlack);
    EXPECT_EQ(at(45, 3), kBlack);

    sprite->setFlippedY(true);
    step();
    EXPECT_EQ(at(45, 5), getColor(1, 0));
    EXPECT_EQ(at(45, 41), getColor(1, 2));
    EXPECT_EQ(at(45, 47), kBlack);
}

TEST_P(Blocks, CapsThatDoNotFitShrinkTogether) {
    show({{20, 10}, {0, 10}}, {15, 30});                    // 20 and 10 become 10 and 5
    EXPECT_EQ(at(7, 25), getColor(1, 0));
    EXPECT_EQ(at(12, 25), getColor(2, 0));
}

TEST_P(Blocks, AMiddleWithoutWidthStretchesTheSeam) {
    show({{15, 15}, {0, 0}}, {60, 30});
    EXPECT_EQ(at(7, 25), getColor(0, 0));
    EXPECT_EQ(at(30, 25), getColor(1, 0));
    EXPECT_EQ(at(30, 15), getColor(1, 1));
    EXPECT_EQ(at(55, 25), getColor(2, 0));
}

TEST_P(Blocks, BarsFillFromTheLeftAndGaugesClockwiseFromTheTop) {
    using Kind = ProgressTimer::Kind;
    showProgress(Kind::Bar, 50);
    EXPECT_EQ(at(13, 15), getColor(1, 1));
    EXPECT_EQ(at(16, 15), kBlack);
    EXPECT_EQ(at(2, 15), kBlack);

    showProgress(Kind::Radial, 25);
    EXPECT_EQ(at(25, 25), getColor(2, 0));
    EXPECT_EQ(at(25, 12), kBlack);
    EXPECT_EQ(at(7, 25), kBlack);

    showProgress(Kind::Radial, 62.5f);
    EXPECT_EQ(at(25, 12), getColor(2, 1));
    EXPECT_EQ(at(13, 8), getColor(1, 2));
    EXPECT_EQ(at(7, 12), kBlack);

    showProgress(Kind::Radial, 120);
    EXPECT_EQ(at(7, 25), getColor(0, 0));
    EXPECT_EQ(at(13, 25), getColor(1, 0));
}

TEST(Progress, StaysBetween0And100EvenForAShareOfNothing) {
    ProgressTimer* timer = ProgressTimer::create(Sprite::create(), ProgressTimer::Kind::Bar);
    const std::pair<float, float> cases[] = {{-5, 0}, {30, 30}, {130, 100}, {NAN, 0}};
    for (const auto& [given, kept] : cases) {
        timer->setPercentage(given);
        EXPECT_EQ(timer->getPercentage(), kept);
    }
    EXPECT_EQ(ProgressTimer::create(nullptr, ProgressTimer::Kind::Bar), nullptr);
}

TEST(NineSlices, AMissingPictureGivesNull) {
    Log::setSink([](const std::string&) {});
    EXPECT_EQ(NineSliceSprite::create("no such picture.png"), nullptr);
    EXPECT_EQ(NineSliceSprite::createWithSpriteFrameName("no such frame"), nullptr);
    Log::setSink(nullptr);
}

class Streak : public MotionStreak {
public:
    Streak(float fade, float width, Texture* texture, float rate) {
        initWithRate(fade, -1, width, {255, 255, 0}, texture, rate);
    }
};

class Drawings : public SmallScreen {
protected:
    static RefPtr<Streak> createStreak(float fade) {
        Texture* white = Texture::create(paint(1, 1, [](int, int) { return Color4{}; }));
        return RefPtr<Streak>::adopt(new Streak(fade, 10, white, 60));
    }
};

TEST_F(Drawings, AStreakLeavesARibbonInItsParentThatFadesWithItsAge) {
    Node* parent = Node::create();
    parent->setPosition({10, 20});
    scene->addChild(parent);
    const RefPtr<Streak> streak = createStreak(1);
    EXPECT_EQ(streak->getMaxPoints(), 62);
    streak->setPosition({0, 20});
    parent->addChild(streak);
    for (int i = 0; i <= 5; ++i) {
        streak->setX(static_cast<float>(i * 10));
        step(0.1f);
    }
    const Color3 old = at(15, 40), fresh = at(55, 40);
    EXPECT_NEAR(old.r, 0.55f * 255, 3);
    EXPECT_NEAR(fresh.r, 0.95f * 255, 3);
    EXPECT_EQ(fresh.b, 0);
    EXPECT_EQ(at(35, 46), kBlack);
    EXPECT_NE(at(35, 43), kBlack);
    EXPECT_EQ(at(62, 40), kBlack);

    step(0.95f);
    EXPECT_EQ(at(25, 40), kBlack);
}

TEST_F(Drawings, AStreakThatTurnsBackKeepsItsWidth) {
    const RefPtr<Streak> streak = createStreak(100);
    scene->addChild(streak);
    for (const Vec2& place : {Vec2(20, 40), {50, 40}, {80, 40}, {50, 42}, {20, 44}}) {
        streak->setPosition(place);
        step(0.1f);
    }
    for (int x = 25; x <= 75; x += 10) EXPECT_NE(at(x, 37), kBlack) << x;
    for (int x = 0; x < 120; ++x) {
        EXPECT_EQ(at(x, 33), kBlack) << x;
        EXPECT_EQ(at(x, 51), kBlack) << x;
    }
    EXPECT_EQ(at(83, 40), kBlack);
}

TEST_F(Drawings, LinesTakeTheColourOfTheirNode) {
    DrawNode* lines = new DrawNode(4);
    scene->addChild(lines);
    lines->release();
    lines->setPosition({10, 10});
    lines->setColor({0, 255, 0});
    lines->drawLine({0, 0}, {0, 30}, {});
    step();
    EXPECT_EQ(at(11, 20), (Color3{0, 255, 0}));
    EXPECT_EQ(at(13, 20), kBlack);
    EXPECT_EQ(at(10, 42), kBlack);
    lines->clear();
    step();
    EXPECT_EQ(at(11, 20), kBlack);
}

TEST_F(Drawings, APictureThatIsDrawnToStandsUprightAndLeavesTheNodeAsItWas) {
    const Color3 red{255, 0, 0}, green{0, 255, 0};
    Sprite* sprite = Sprite::create(Texture::create(paint(10, 20, [](int, int y) {
        return y < 10 ? Color4{255, 0, 0, 255} : Color4{0, 255, 0, 255};
    })));
    sprite->setPosition({15, 20});
    Node* parent = Node::create();
    parent->setPosition({50, 0});
    parent->addChild(sprite);
    scene->addChild(parent);
    step();

    RenderTexture* picture = RenderTexture::create({40, 40});
    picture->drawNode(sprite);
    scene->addChild(picture);
    for (int i = 0; i < 2; ++i) {
        step();
        for (const int x : {15, 65}) {
            EXPECT_EQ(at(x, 25), red) << x;
            EXPECT_EQ(at(x, 15), green) << x;
            EXPECT_EQ(at(x, 35), kBlack) << x;
        }
    }
}

}  // namespace
