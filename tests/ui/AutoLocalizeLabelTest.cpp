#include "ui/labels/AutoLocalizeLabel.h"

#include "engine/platform/Image.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "tests/ui/OwnAssets.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/labels/LanguageChange.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class LocalizedTexts : public ToolkitStage {
protected:
    LocalizedTexts() {
        assets.writeTexts("En", {{"Play", "Play!"}});
        assets.writeTexts("Ko", {{"Play", "시작!"}});
    }

    static void changeLanguage(LMLanguageType language) {
        useLanguage(language);
        LMEventCenter::sharedInstance()->postEvent(kNotificationChangeLanguage);
    }

    OwnAssets assets;
    RefPtr<LanguageFitNumber> size = LanguageFitNumber::createPx(330, {{LMLanguageType::Korean, 660}});
};
}  // namespace

TEST_F(LocalizedTexts, ALabelOnScreenTakesFontSizeLookAndWordsOfTheNewLanguage) {
    AutoLocalizeLabel* label = AutoLocalizeLabel::createWithLocalizationTTF("Play", size, TextEffect::Title);
    scene->addChild(label);
    EXPECT_EQ(label->getString(), "Play!");
    // The outline grows with the text: it is px(6) * 330 / 110 here.
    EXPECT_EQ(label->getFontConfig(), (FontConfig{kDefaultFontName, px(330), 5}));
    changeLanguage(LMLanguageType::Korean);
    EXPECT_EQ(label->getString(), "시작!");
    EXPECT_EQ(label->getFontConfig(), (FontConfig{kFontNameKo, px(660), 10}));
}

TEST_F(LocalizedTexts, AChangeWhileALabelIsAwayShowsWhenItComesBack) {
    const RefPtr<AutoLocalizeLabel> label = AutoLocalizeLabel::createWithLocalizationTTF("Play", size, TextEffect::None);
    scene->addChild(label);
    label->removeFromParent();
    changeLanguage(LMLanguageType::Korean);
    EXPECT_EQ(label->getString(), "Play!");
    scene->addChild(label);
    EXPECT_EQ(label->getString(), "시작!");
}

TEST_F(LocalizedTexts, ATextOfItsOwnStaysAsItIs) {
    AutoLocalizeLabel* label = AutoLocalizeLabel::createWithStringTTF("Play", size, TextEffect::Title);
    scene->addChild(label);
    changeLanguage(LMLanguageType::Korean);
    EXPECT_EQ(label->getString(), "Play");
    EXPECT_EQ(label->getFontConfig().file, kDefaultFontName);
}

TEST_F(LocalizedTexts, ALabelMayLeaveWhileTheLanguageChanges) {
    AutoLocalizeLabel* second = nullptr;
    const auto removeSecond = [&](AutoLocalizeLabel*) { if (second) second->removeFromParent(); };
    scene->addChild(AutoLocalizeLabel::createWithLocalizationTTF("Play", size, removeSecond));
    second = AutoLocalizeLabel::createWithLocalizationTTF("Play", size, TextEffect::Title);
    scene->addChild(second);
    changeLanguage(LMLanguageType::Korean);
    Director::step(0);
    EXPECT_EQ(scene->getChildrenCount(), 1);
}

TEST_F(LocalizedTexts, OutlinesGrowWithTheTextButNotBelowTheirLeastWidth) {
    const struct { TextEffect effect; float fontSize; int outline; } cases[] = {
        {TextEffect::Title, px(1100), static_cast<int>(px(60))},
        {TextEffect::Title, px(10), static_cast<int>(px(4))},
        {TextEffect::GreenButton, px(1100), static_cast<int>(px(50))},
        {TextEffect::Golden, px(800), static_cast<int>(px(50))},
        {TextEffect::Golden, px(10), 0},
        {TextEffect::Brown, px(1100), 0},
        {TextEffect(13), px(1100), 0},
    };
    for (const auto& [effect, fontSize, outline] : cases) {
        LanguageFitNumber* wanted = LanguageFitNumber::create();
        wanted->setNumber(fontSize, LMLanguageType::English);
        AutoLocalizeLabel* label = AutoLocalizeLabel::createWithStringTTF("Play", wanted, effect);
        EXPECT_EQ(label->getFontConfig().outlineWidth, outline) << int(effect) << ", " << fontSize;
    }
}

TEST_F(LocalizedTexts, APictureWithWordsFollowsTheLanguageWhereThereIsOne) {
    const auto writePicture = [this](const std::string& name, int width) {
        TestFolder folder;
        const RefPtr<Image> image = Image::create(width, 10, std::vector<uint8_t>(width * 10 * 4, 255));
        ASSERT_TRUE(image->save(folder.getPath() + "a.png"));
        assets.write(name, Files::readText(folder.getPath() + "a.png"));
    };
    writePicture("Title-En.png", 30);
    writePicture("Title-Ko.png", 50);

    AutoLocalizeSprite* picture = AutoLocalizeSprite::create("Title.png");
    scene->addChild(picture);
    EXPECT_EQ(picture->getContentSize().width, 30);
    changeLanguage(LMLanguageType::Korean);
    EXPECT_EQ(picture->getContentSize().width, 50);
    EXPECT_EQ(picture->getChildren().at(0)->getPosition(), Vec2(25, 5));
    changeLanguage(LMLanguageType::French);
    EXPECT_EQ(picture->getContentSize().width, 50);
}
