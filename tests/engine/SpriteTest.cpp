#include "engine/sprites/Sprite.h"

#include <random>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/Window.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
// Pictures are written as text: one row after the other from the top, with a letter for the colour of each pixel.
Color4 toColor(char letter) {
    switch (letter) {
        case 'r': return {255, 0, 0, 255};
        case 'g': return {0, 255, 0, 255};
        case 'b': return {0, 0, 255, 255};
        case 'w': return {255, 255, 255, 255};
        default: return {0, 0, 0, 0};
    }
}

char toLetter(const uint8_t* pixel) {
    const char letters[] = ".rg?b??w";
    return letters[(pixel[0] > 127) + 2 * (pixel[1] > 127) + 4 * (pixel[2] > 127)];
}

using Rows = std::vector<std::string>;

Image* makeImage(const Rows& rows) {
    std::vector<uint8_t> pixels;
    for (const std::string& row : rows) {
        for (const char letter : row) {
            const Color4 color = toColor(letter);
            pixels.insert(pixels.end(), {color.r, color.g, color.b, color.a});
        }
    }
    return Image::create(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()), pixels);
}

// A window of 8 x 6 pixels, one for each point, whose frames are read back as letters.
class Sprites : public testing::Test {
protected:
    Sprites() {
        Window::choose(Window::Mode::Offscreen, {8, 6});
        window = Window::create("test");
        if (window) window->setDesignSize({8, 6});
        scene = Scene::create();
        Director::setScene(scene);
        Log::setSink([this](const std::string& line) { log.push_back(line); });
    }
    ~Sprites() override {
        Log::setSink(nullptr);
        Director::end();
        AutoreleasePool::drain();
    }

    void SetUp() override { ASSERT_TRUE(window); }

    Rows draw() {
        Director::step(0);
        RefPtr<Image> image = window->capture();
        Rows rows;
        for (int y = 0; y < 6; ++y) {
            rows.emplace_back();
            for (int x = 0; x < 8; ++x) rows.back() += toLetter(&image->getPixels()[(y * 8 + x) * 4]);
        }
        return rows;
    }

    Sprite* add(Sprite* sprite, const Vec2& corner, int z = 0) {
        sprite->setAnchor({0, 0});
        sprite->setPosition(corner);
        scene->addChild(sprite, z);
        return sprite;
    }

    // A sheet with the same picture upright and rotated, and with two frames that lie partly outside it. The picture
    // is 4 x 3; its left column and its bottom row are empty and not in the sheet.
    std::string writeSheet() {
        makeImage({"rgb.wr", "wwb.wg", "....bb"})->save(folder.getPath() + "sheet.png");
        const std::string frames = describeFrame("plain", "{{0,0},{3,2}}", false) +
                                   describeFrame("turned", "{{4,0},{3,2}}", true) +
                                   describeFrame("outside", "{{4,0},{3,2}}", false) +
                                   describeFrame("broken", "{{-1,0},{3,2}}", false);
        return folder.write("sheet.plist", "<plist><dict><key>frames</key><dict>" + frames + "</dict></dict></plist>");
    }

    static std::string describeFrame(const std::string& name, const std::string& rect, bool rotated) {
        return "<key>" + name + "</key><dict><key>frame</key><string>" + rect + "</string><key>offset</key>" +
               "<string>{0.5,0.5}</string><key>rotated</key>" + (rotated ? "<true/>" : "<false/>") +
               "<key>sourceSize</key><string>{4,3}</string></dict>";
    }

    const TestFolder folder;
    Window* window;
    RefPtr<Scene> scene;
    std::vector<std::string> log;
};
}  // namespace

TEST_F(Sprites, ChildrenBelowZeroStandBehindThePicture) {
    RefPtr<Texture> red = Texture::create(makeImage({"rrr", "rrr"})), green = Texture::create(makeImage({"ggg", "ggg"}));
    RefPtr<Texture> blue = Texture::create(makeImage({"bbb", "bbb"}));
    Sprite* parent = add(Sprite::create(green), {2, 2});
    Sprite* front = Sprite::create(blue);
    Sprite* back = Sprite::create(red);
    parent->addChild(front, 1);
    parent->addChild(back, -1);
    front->setPosition({3.5f, 2});
    back->setPosition({0.5f, 0});
    EXPECT_EQ(draw(), (Rows{"........", "....bbb.", "..ggbbb.", ".rggg...", ".rrr....", "........"}));
}

TEST_F(Sprites, FramesOfASheetLookAsTheyWereDrawn) {
    SpriteFrameCache::addSheet(writeSheet());
    for (const char* name : {"plain", "turned"}) {
        SCOPED_TRACE(name);
        Sprite* sprite = add(Sprite::createWithSpriteFrameName(name), {1, 1});
        EXPECT_EQ(sprite->getContentSize(), (Size{4, 3}));
        EXPECT_EQ(draw(), (Rows{"........", "........", "..rgb...", "..wwb...", "........", "........"}));
        sprite->setFlippedX(true);
        EXPECT_EQ(draw(), (Rows{"........", "........", ".bgr....", ".bww....", "........", "........"}));
        sprite->setFlippedY(true);
        EXPECT_EQ(draw(), (Rows{"........", "........", "........", ".bww....", ".bgr....", "........"}));
        sprite->removeFromParent();
    }
    EXPECT_EQ(SpriteFrameCache::getFrame("outside"), nullptr);
    EXPECT_EQ(SpriteFrameCache::getFrame("broken"), nullptr);
    EXPECT_TRUE(log.empty());
}

TEST_F(Sprites, DamagedSheetsDoNoHarm) {
    const std::string sheet = Files::readText(writeSheet()), numbers = "0123456789{},-.";
    std::mt19937 random(7);
    for (int i = 0; i < 300; ++i) {
        std::string damaged = sheet;
        for (char& letter : damaged) {
            if (numbers.find(letter) != std::string::npos && random() % 8 == 0) letter = numbers[random() % numbers.size()];
        }
        if (i % 4 == 0) damaged.resize(random() % damaged.size());
        const std::string file = folder.write("sheet.plist", damaged);
        SpriteFrameCache::addSheet(file);
        for (const char* name : {"plain", "turned", "outside", "broken"}) {
            if (SpriteFrame* frame = SpriteFrameCache::getFrame(name)) scene->addChild(Sprite::create(frame));
        }
        SpriteFrameCache::removeSheet(file);
    }
    EXPECT_GT(scene->getChildrenCount(), 300);
    draw();
}

TEST_F(Sprites, FollowEveryChangeAfterTheyStoodStill) {
    RefPtr<Texture> white = Texture::create(makeImage({"w"}));
    Sprite* sprite = add(Sprite::create(white), {1, 0});
    EXPECT_EQ(draw()[5], ".w......");
    EXPECT_EQ(draw()[5], ".w......");
    sprite->setColor({255, 0, 0});
    EXPECT_EQ(draw()[5], ".r......");
    sprite->setOpacity(0);
    EXPECT_EQ(draw()[5], "........");
    sprite->setOpacity(255);
    scene->setX(2);
    EXPECT_EQ(draw()[5], "...r....");
    sprite->setScaleX(3);
    EXPECT_EQ(draw()[5], "...rrr..");
    sprite->setX(100);
    EXPECT_EQ(draw()[5], "........");
}

TEST_F(Sprites, KeepWhatTheyShowWhenItIsUnloaded) {
    const std::string sheet = writeSheet(), picture = folder.getPath() + "sheet.png";
    SpriteFrameCache::addSheet(sheet);
    add(Sprite::createWithSpriteFrameName("plain"), {0, 0});
    add(Sprite::create(picture), {5, 0});
    SpriteFrameCache::removeSheet(sheet);
    TextureCache::remove(picture);
    EXPECT_EQ(SpriteFrameCache::getFrame("plain"), nullptr);
    EXPECT_EQ(draw(), (Rows{"........", "........", "........", ".rgb.rgb", ".wwb.wwb", "........"}));
}

TEST_F(Sprites, MissingPicturesChangeNothingAndAreToldOnce) {
    EXPECT_EQ(Sprite::create("none.png"), nullptr);
    EXPECT_EQ(Sprite::create("none.png"), nullptr);
    EXPECT_EQ(Sprite::createWithSpriteFrameName("none"), nullptr);
    EXPECT_EQ(log, (Rows{"Warning: can't read none.png", "Warning: there is no sprite frame none"}));

    RefPtr<Texture> texture = Texture::create(makeImage({"rr"}));
    Sprite* sprite = Sprite::create(texture);
    sprite->setTexture("none.png");
    sprite->setSpriteFrame("none");
    EXPECT_EQ(sprite->getTexture(), texture);
    EXPECT_EQ(sprite->getContentSize(), (Size{2, 1}));
    EXPECT_EQ(Sprite::create()->getContentSize(), Size());
}
