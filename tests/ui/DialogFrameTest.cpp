#include <future>
#include <thread>

#include "engine/platform/PendingImage.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "framework/events/LMEventCenter.h"
#include "services/save/JewelData.h"
#include "tests/ui/DialogStage.h"
#include "tests/ui/OwnAssets.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/dialogs/HelpLayerBase.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/LanguageChange.h"
#include "ui/labels/PrizeCount.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum lumaro2d::LMLanguageType;

namespace {

constexpr const char* kNews = "news";

// A dialog with every kind of content. Some of the pictures, animations and texts are missing.
class FullDialog : public AlertBase {
public:
    explicit FullDialog(Stage* stage)
        : AlertBase("AlertBG/ExitAlertBG1.webp", {"AlertLayer/Game/ExitGameAlert"}), stage(stage) {
        showJewelItem = listenVideoAds = true;
    }

    void build() override {
        ++builds;
        title = addTitle("Title", {100, {{German, 80}}}, {middle(), 300});
        text = addText("Text", {80}, TextEffect::Brown, {middle(), 200}, {300, 60});
        addPicture("missing.png", {0, 0})->setScale(2);
        addAnimation(UISpineFileID::None, "missing", true, {0, 0})->setSkin("missing");
        addButton("missing.png", "Missing", {90}, TextEffect::GreenButton, {0, 0}, nullptr);
        button = addButton("AlertBase/btn_green_small.png", "Text", {90}, TextEffect::GreenButton, {middle(), 20},
                           [this](Ref*) { stage->note("pressed"); });
        addCloseButton({500, 300});
        listen(kNews, [this](LMEvent*) { stage->note("heard"); });
    }

    using AlertBase::containerNode;
    using AlertBase::isShowing;
    using AlertBase::jewelItem;
    using AlertBase::menu;
    using AlertBase::payWithJewels;
    using AlertBase::rebuild;
    using AlertBase::watchVideo;

    Stage* stage;
    int builds = 0;
    AutoLocalizeLabel* title = nullptr;
    AutoLocalizeLabel* text = nullptr;
    ScaleMenuItem* button = nullptr;
};

class DialogFrame : public PlayerStage {
protected:
    DialogFrame() {
        assets.writeTexts("En", {{"Title", "Hello"}, {"Text", "A text that needs more than a line, even in English"}});
        assets.writeTexts("De", {{"Title", "Ein Titel, der bestimmt nicht auf das Band passt"}, {"Text", "Kurz"}});
        LMLanguageManager::sharedInstance()->addSupportLanguage(German);
        Texture::setContentScale(2.25f);
    }
    ~DialogFrame() override { Texture::setContentScale(1); }

    FullDialog* show() {
        auto* dialog = createAlert<FullDialog>(this);
        dialog->showInNode(scene);
        play(0.6f);
        return dialog;
    }

    static void post(const char* event) { LMEventCenter::sharedInstance()->postEvent(event); }

    OwnAssets assets;
};

TEST_F(DialogFrame, GivesEachTextItsRoomInEveryLanguage) {
    FullDialog* dialog = show();
    const float band = dialog->containerNode->getContentSize().width * 0.6f;
    const auto expectFit = [&] {
        EXPECT_LE(dialog->title->getBounds().size.width, band + 0.1f);
        EXPECT_LE(dialog->text->getContentSize().height, 60);
        EXPECT_LE(dialog->button->getNormalPicture()->getChildren().at(0)->getBounds().size.width,
                  dialog->button->getContentSize().width * 0.9f);
    };
    expectFit();
    const float english = dialog->text->getFontConfig().size;
    useLanguage(German);
    post(kNotificationChangeLanguage);
    EXPECT_EQ(dialog->text->getString(), "Kurz");
    expectFit();
    EXPECT_GT(dialog->text->getFontConfig().size, english);      // not the size that the longer text needed
}

TEST_F(DialogFrame, ComesInFromTheStartWhenItsPicturesAreDecoded) {
    Window::choose(Window::Mode::Offscreen, {1280, 720});
    ASSERT_TRUE(Window::create("test"));
    Clock::unfreeze();
    std::promise<void> end;
    const std::shared_future<void> ended = end.get_future().share();
    for (int i = 0; i < 4; ++i) {                                // keeps all decoding threads busy, at most four
        PendingImage::start(Files::fullPath("AlertBG/ExitAlertBG1.webp"),
                            [ended] { ended.wait_for(std::chrono::seconds(3)); });  // no frame hangs for longer
    }
    FullDialog* dialog = show();
    EXPECT_FALSE(dialog->isVisible());
    EXPECT_TRUE(dialog->isShowing);

    end.set_value();
    while (TextureCache::isLoading()) std::this_thread::yield();
    Director::step(0);
    EXPECT_TRUE(dialog->isVisible());
    EXPECT_EQ(dialog->containerNode->getOpacity(), 0);
    play(0.6f);
    EXPECT_EQ(dialog->containerNode->getOpacity(), 255);
    EXPECT_FALSE(dialog->isShowing);
}

TEST_F(DialogFrame, BuildsAnOpenDialogAnew) {
    FullDialog* dialog = show();
    const MainJewelItem* counter = dialog->jewelItem;
    dialog->rebuild();
    EXPECT_EQ(dialog->builds, 2);
    EXPECT_EQ(dialog->jewelItem.get(), counter);
    post(kNews);
    EXPECT_EQ(takeEvents(), Events{"heard"});                    // only the new content hears it
    tap(dialog->menu->toWorld(dialog->button->getPosition()));
    EXPECT_EQ(takeEvents(), Events{"pressed"});

    dialog->disableMenuForVideoAd();
    dialog->rebuild();
    EXPECT_FALSE(dialog->menu->isEnabled());
}

TEST_F(DialogFrame, DropsWhatItHasLoaded) {
    const char* kFrame = "ExitGameAlert/heart.png";
    FullDialog* dialog = show();
    EXPECT_TRUE(SpriteFrameCache::getFrame(kFrame));
    dialog->dismiss();
    play(1);
    EXPECT_FALSE(SpriteFrameCache::getFrame(kFrame));
    post(kNews);
    EXPECT_EQ(takeEvents(), Events{});
}

// Jewels

TEST_F(DialogFrame, TakesJewelsOnlyForWhatItHandsOver) {
    JewelData* jewels = user()->getJewelData();
    jewels->use(jewels->getJewelsReal(), true);
    jewels->reward(99, true);
    FullDialog* dialog = show();
    const auto report = [this](bool, int use, int, int count) {
        note(std::to_string(use) + ": " + std::to_string(count));
    };
    JavaBridge::provide("Analysis/ThinkingAnalytics/TAManager", "diamondChanged", report);
    RefPtr<FullDialog> store(createAlert<FullDialog>(this));
    const auto pay = [&] {
        return dialog->payWithJewels(100, kTAConsumeLives, [&] { note("handed over"); }, [&] { return store.get(); });
    };
    EXPECT_FALSE(pay());
    play(1);
    EXPECT_TRUE(store->isRunning());
    EXPECT_EQ(jewels->getJewelsReal(), 99);
    EXPECT_EQ(takeEvents(), Events{});

    store->closeAction(nullptr);
    play(1);
    jewels->reward(1, true);
    EXPECT_TRUE(pay());
    EXPECT_EQ(jewels->getJewelsReal(), 0);
    EXPECT_EQ(takeEvents(), (Events{"handed over", "1: 100"}));

    store = nullptr;                                             // as if the store could not be made
    EXPECT_FALSE(pay());
    play(1);
    EXPECT_TRUE(dialog->isRunning() && dialog->menu->isEnabled());
}

// Videos

TEST_F(DialogFrame, LocksItsButtonsWhileAVideoPlays) {
    bool shows = false;
    JavaBridge::provide("Ads/AdManager", "staticShowAdVideo", [&](bool, bool) { return shows; });
    FullDialog* dialog = show();
    EXPECT_FALSE(dialog->watchVideo());
    EXPECT_TRUE(dialog->menu->isEnabled());

    shows = true;
    EXPECT_TRUE(dialog->watchVideo());
    EXPECT_FALSE(dialog->menu->isEnabled());
    play(3);
    dialog->enableMenuForVideoAd();
    EXPECT_TRUE(dialog->watchVideo());                           // the first video's time limit must not end this lock
    play(3);
    EXPECT_FALSE(dialog->menu->isEnabled());
    play(2.1f);
    EXPECT_TRUE(dialog->menu->isEnabled());
}

TEST_F(DialogFrame, OffersAVideoWhenThereIsOne) {
    double wait = 0;
    auto* text = ScreenUtil::createLiteralText("Watch", 90, TextEffect::BlueButton);
    RefPtr<VideoButton> button(VideoButton::create(text, Node::create(), true, nullptr));
    button->setWaitingTime([&] { return wait; });
    button->setVideosLeft(3);
    for (int times = 0; times < 2; ++times) {
        videoCached = false;
        scene->addChild(button);
        EXPECT_FALSE(button->isEnabled());
        videoCached = true;
        play(0.6f);
        EXPECT_TRUE(button->isEnabled());
        wait = 3725;
        play(0.6f);
        EXPECT_FALSE(button->isEnabled());
        wait = 0;
        button->removeFromParent();                              // the button is then shown again
    }
}

// Help

class Help : public HelpLayerBase {
public:
    void build() override {
        addTitle("Title", {120}, 40);
        addFigure(UISpineFileID::RouletteHelpAni, "Show", {0, 0});
        caption = addCaption("Text", {60}, {0, -100}, 0.3f);
        addLevelBadge({0, 100});
    }

    AutoLocalizeLabel* caption = nullptr;
};

TEST_F(DialogFrame, HelpClosesByATapOrTheBackKeyOnceItHasCome) {
    FullDialog* dialog = show();
    Help* help = createRef<Help>();
    dialog->addChild(help, 99);
    const auto close = [&](bool byKey) {
        if (!byKey) return tap({10, 10});
        InputQueue::key(KeyCode::Back, false);
        Director::step(0);
    };
    for (bool byKey : {false, true, false}) {
        help->show();
        Director::step(0);
        EXPECT_EQ(help->caption->getDisplayedOpacity(), 0);
        play(0.9f);
        close(byKey);
        play(0.5f);
        EXPECT_TRUE(help->isVisible());
        EXPECT_EQ(help->caption->getDisplayedOpacity(), 255);
        EXPECT_EQ(help->caption->getPosition(), Vec2(0, -100));
        close(byKey);
        play(0.5f);
        EXPECT_FALSE(help->isVisible());
        EXPECT_TRUE(dialog->isRunning() && dialog->menu->isEnabled());
    }
    tap({10, 10});                                               // the dialog gets the tap again, and closes
    play(0.5f);
    EXPECT_EQ(scene->getChildrenCount(), 0);
}

// Listeners, callbacks and prizes

// A listener may remove the node of a later listener while the event is being posted.
TEST_F(DialogFrame, ListenersEndWithTheirNode) {
    RefPtr<Node> second(Node::create());
    ScreenUtil::listen(scene, kNews, [&](LMEvent*) {
        note("first");
        if (second) second->removeFromParent();
        second = nullptr;
    });
    scene->addChild(second);
    ScreenUtil::listen(second, kNews, [this](LMEvent*) { note("second"); });
    post(kNews);
    post(kNews);
    EXPECT_EQ(takeEvents(), (Events{"first", "first"}));
}

// A dialog that opens another one hands its callbacks over, so they are called once, when the last dialog closes.
TEST_F(DialogFrame, HandsItsCallbacksToTheNextDialog) {
    FullDialog* first = show();
    first->didDismissCallback = [this](LMAlertBase*) { note("gone"); };
    first->handCallbacksTo(nullptr);                             // a dialog that could not be made
    auto* second = createAlert<FullDialog>(this);
    first->handCallbacksTo(second);
    first->pushAlert(second, AlertBase::Animation::Left, AlertBase::Animation::Right);
    play(1);
    EXPECT_EQ(takeEvents(), Events{});
    second->dismiss();
    play(1);
    EXPECT_EQ(takeEvents(), Events{"gone"});
}

TEST(PrizeCount, IsTheSameInEveryLanguage) {
    const struct { RewardType type; int count; const char* text; } kPrizes[] = {
        {kRewardJewels, 120, "x120"},
        {kRewardUnlimitedLives, 30, "30m"},
        {kRewardUnlimitedLives, 60, "1h"},
        {kRewardUnlimitedPreBooster3, 90, "90m"},
        {kRewardUnlimitedScrewBattery, 120, "2h"},
        {kRewardUnlimitedLives, 0, "0m"},
    };
    for (const auto& prize : kPrizes) EXPECT_EQ(getPrizeCount(prize.type, prize.count), prize.text);
}

}  // namespace
