#include "engine/text/BitmapFont.h"

#include <random>

#include <gtest/gtest.h>

#include "engine/text/Label.h"
#include "tests/engine/SmallScreen.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
// A red "1" of 10 x 20 pixels and a green "$" of 10 x 10, both 5 below the top of their line.
constexpr const char* kFont = R"(info face="Price Font" size=-20 bold=0 padding=0,0,0,0
common lineHeight=30 base=25 scaleW=20 scaleH=20 pages=1
page id=0 file="price.png"
chars count=2
char id=49   x=0     y=0     width=10    height=20    xoffset=1     yoffset=5    xadvance=12    page=0  chnl=15
char id=36   x=10    y=0     width=10    height=10    xoffset=0     yoffset=5    xadvance=10    page=0  chnl=15
kernings count=1
kerning first=36 second=49 amount=-2
)";

class BitmapFonts : public SmallScreen {
protected:
    BitmapFonts() {
        RefPtr<Image> picture = paint(20, 20, [](int x, int) { return x < 10 ? Color4{255, 0, 0, 255} : Color4{0, 255, 0, 255}; });
        picture->save(folder.getPath() + "price.png");
    }

    TestFolder folder;
};
}  // namespace

TEST_F(BitmapFonts, LettersStandWhereTheFileWantsThem) {
    auto* label = new Label;
    label->autorelease();
    ASSERT_TRUE(label->setBitmapFont(folder.write("price.fnt", kFont)));
    label->setString("$1 1");                                       // the font lacks the space, so it takes no width
    EXPECT_EQ(label->getContentSize(), (Size{32, 30}));
    label->setAnchor({0, 0});
    label->setPosition({10, 10});
    scene->addChild(label);
    step();
    EXPECT_EQ(at(11, 34), (Color3{0, 255, 0}));
    EXPECT_EQ(at(11, 24), kBlack);
    EXPECT_EQ(at(19, 16), (Color3{255, 0, 0}));                     // "1" begins at x 10 + 8 + 1, on the baseline
    EXPECT_EQ(at(19, 14), kBlack);

    label->setBitmapFontSize(40);
    EXPECT_EQ(label->getContentSize(), (Size{64, 60}));
}

TEST_F(BitmapFonts, AFileIsReadOnceAndLeavesWithItsLastLabel) {
    const LogLines log;
    const std::string file = folder.write("price.fnt", kFont);
    const auto show = [&] {
        auto* label = new Label;
        label->autorelease();
        if (!label->setBitmapFont(file)) return kBlack;
        label->setString("1");
        label->setAnchor({0, 0});
        scene->addChild(label);
        step();
        return at(5, 15);
    };
    EXPECT_EQ(show(), (Color3{255, 0, 0}));
    folder.write("price.fnt", "");
    paint(20, 20, [](int, int) { return Color4{0, 0, 255, 255}; })->save(folder.getPath() + "price.png");
    EXPECT_EQ(show(), (Color3{255, 0, 0}));

    scene->removeAllChildren();
    step();
    EXPECT_EQ(show(), kBlack);
    folder.write("price.fnt", kFont);
    EXPECT_EQ(show(), (Color3{0, 0, 255}));
}

TEST_F(BitmapFonts, DamagedFilesDoNoHarm) {
    const LogLines log;
    std::mt19937 random(5);
    int opened = 0;
    for (int round = 0; round < 500; ++round) {
        const AutoreleasePool pool;
        std::string bad = kFont;
        for (int i = random() % 8; i >= 0; --i) bad[random() % bad.size()] = "0123456789-=\" \nxe."[random() % 18];
        if (round % 4 == 0) bad.resize(random() % bad.size());
        const RefPtr<Label> label = RefPtr<Label>::adopt(new Label);
        if (!label->setBitmapFont(folder.write("bad.fnt", bad))) continue;
        ++opened;
        label->setString("$11$ 1\n$");
        label->getLetter(1);
        scene->addChild(label);
        Director::step(0);
        label->removeFromParent();
    }
    EXPECT_GT(opened, 100);
}
