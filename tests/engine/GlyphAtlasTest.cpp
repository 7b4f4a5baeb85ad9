#include "engine/text/GlyphAtlas.h"

#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"
#include "tests/engine/SmallScreen.h"

using namespace engine;

using GlyphAtlasTest = SmallScreen;

TEST_F(GlyphAtlasTest, PicturesStayAsTheyWereWhileItGrows) {
    constexpr int kWidth = 40, kHeight = 30, kCount = 500;     // more than one texture holds
    const auto getColor = [](int i) { return Color3{static_cast<uint8_t>(i % 256), static_cast<uint8_t>(i / 256), 200}; };
    GlyphAtlas atlas;
    std::vector<GlyphAtlas::Position> positions;
    for (int i = 0; i < kCount; ++i) {
        const Color3 color = getColor(i);
        const RefPtr<Image> picture = paint(kWidth, kHeight, [&](int, int) { return Color4{color.r, color.g, color.b, 255}; });
        positions.push_back(atlas.add(kWidth, kHeight, picture->getPixels().data()));
    }
    EXPECT_GT(positions.back().page, 0);
    for (int i = 0; i < kCount; i += 7) {
        const GlyphAtlas::Position& position = positions[i];
        const Vec2 corner(position.x, position.y);
        Sprite* sprite = Sprite::create(SpriteFrame::create(atlas.getPage(position.page), Rect{corner, {kWidth, kHeight}}));
        sprite->setAnchor({0, 0});
        scene->addChild(sprite);
        step();
        for (const Vec2& point : {Vec2(1, 1), Vec2(kWidth - 2, kHeight - 2)}) {
            EXPECT_EQ(at(point.x, point.y), getColor(i)) << "picture " << i;
        }
        sprite->removeFromParent();
    }
    EXPECT_EQ(atlas.add(3000, 10, nullptr).page, -1);
}
