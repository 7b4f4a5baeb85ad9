#include "ui/toolkit/LMLabelSpriteFrame.h"

#include "engine/render/Texture.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "tests/ui/OwnAssets.h"
#include "tests/ui/ToolkitStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {

// Digits 20 wide and 30 high; a 1 is half as wide.
class SpriteFrameLabel : public ToolkitStage {
protected:
    SpriteFrameLabel() {
        std::string frames;
        for (char digit = '0'; digit <= '9'; ++digit) {
            frames += "<key>N/" + std::string(1, digit) + ".png</key><dict><key>frame</key><string>{{0,0},{"
                    + (digit == '1' ? "10" : "20") + ",30}}</string></dict>";
        }
        assets.write("digits.plist", "<plist version=\"1.0\"><dict><key>metadata</key><dict><key>textureFileName</key>"
                                     "<string>../game/1080P/Build/ReddotAni/ReddotAni.webp</string></dict>"
                                     "<key>frames</key><dict>" + frames + "</dict></dict></plist>");
        SpriteFrameCache::addSheet("digits.plist");
    }
    ~SpriteFrameLabel() override { SpriteFrameCache::removeSheet("digits.plist"); }

    // The positions of the visible letters in the label: "0,0 22,0".
    static std::string getPlaces(const LMLabelSpriteFrame* label) {
        std::string places;
        const Node* letters = label->getChildren().at(0);
        for (const Node* letter : letters->getChildren()) {
            if (!letter->isVisible()) continue;
            const Vec2 place = letters->getPosition() + letter->getPosition();
            places += (places.empty() ? "" : " ") + std::to_string(int(place.x)) + "," + std::to_string(int(place.y));
        }
        return places;
    }

    OwnAssets assets;
};

TEST_F(SpriteFrameLabel, PlacesEachLetter) {
    const struct {
        const char* text;
        Vec2 offset;
        float space;
        bool ignores;
        Size size;
        const char* places;
    } kTexts[] = {
        {"23", {2, 0}, 0, false, {42, 30}, "0,0 22,0"},
        {"", {2, 0}, 0, false, {0, 0}, ""},
        {"1 2", {0, 0}, 0, false, {40, 30}, "0,0 20,0"},        // the blank is as wide as the 1
        {"1x2", {0, 0}, 14, false, {44, 30}, "0,0 24,0"},       // a letter without a frame leaves a gap, too
        {"1 2", {0, 0}, 14, true, {30, 30}, "0,0 10,0"},
        {"23\n4", {0, 5}, 0, false, {40, 65}, "0,35 20,35 0,0"},
    };
    for (const auto& each : kTexts) {
        auto* label = LMLabelSpriteFrame::create(each.text, "N", "/");
        label->setCharacterOffset(each.offset);
        label->setSpaceCharacterWidth(each.space);
        label->setIgnoreSpaceCharacter(each.ignores);
        EXPECT_EQ(label->getContentSize(), each.size) << each.text;
        EXPECT_EQ(getPlaces(label), each.places) << each.text;
    }
}

TEST_F(SpriteFrameLabel, TakesItsLettersAlongToTheNextText) {
    auto* label = LMLabelSpriteFrame::create("234", "N/");
    const Node* letters = label->getChildren().at(0);
    auto* first = dynamic_cast<Sprite*>(letters->getChildren().at(0));
    label->setString("1");
    EXPECT_EQ(getPlaces(label), "0,0");
    EXPECT_EQ(first->getContentSize().width, 10);
    label->setString("2222");
    EXPECT_EQ(letters->getChildrenCount(), 4);
    EXPECT_EQ(label->getContentSize().width, 80);
    label->setString("\xff");
    EXPECT_EQ(label->getContentSize().width, 80);
}

// Letters that are added during a fade or to a tinted label must look like its other letters, also afterwards.
TEST_F(SpriteFrameLabel, TintsAndFadesItsLettersOnce) {
    auto* label = LMLabelSpriteFrame::create("2", "N/");
    label->setOpacity(100);
    label->setColor({100, 200, 255});
    label->setString("23");
    const Node* letters = label->getChildren().at(0);
    for (const Node* letter : letters->getChildren()) {
        EXPECT_EQ(letter->getDisplayedOpacity(), 100);
        EXPECT_EQ(letter->getDisplayedColor(), (Color3{100, 200, 255}));
    }
    label->setOpacity(255);
    EXPECT_EQ(letters->getChildren().at(1)->getDisplayedOpacity(), 255);
}

}  // namespace
