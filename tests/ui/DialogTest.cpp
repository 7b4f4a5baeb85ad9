#include "ui/dialogs/AlertBase.h"

#include <algorithm>
#include <vector>

#include "engine/scene/ColorLayer.h"
#include "engine/scene/Event.h"
#include "framework/events/LMEventCenter.h"
#include "services/ads/AdVideoCallback.h"
#include "tests/ui/DialogStage.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"

using namespace engine;
using namespace lumaro2d;

namespace {

using Plain = TestDialog<LMAlertBase>;
using Dialog = TestDialog<AlertBase>;

constexpr Vec2 kBeside(60, 60), kButton(426.7f, 240);

// The screen behind the dialogs. It notes the touches and back keys that reach it.
class Screen : public LMLayerBase {
public:
    explicit Screen(Stage* stage) : stage(stage) {
        init();
        setTouchEnabled(true);
        enableKeyboard();
    }
    bool onTouchBegan(Touch*, Event*) override {
        stage->note("screen touched");
        return true;
    }
    bool onKeyBackAction() override {
        stage->note("screen left");
        return true;
    }

private:
    Stage* stage;
};

class DialogWithCounters : public Dialog {
public:
    static DialogWithCounters* create() { return createRef<DialogWithCounters>(); }
    DialogWithCounters() { showJewelItem = showCoinItem = showLivesItem = true; }
    std::vector<Node*> getItems() const { return {livesItem, jewelItem, coinItem}; }
};

class Dialogs : public PlayerStage {
protected:
    Dialogs() { scene->addChild(screen = finishCreate(new Screen(this), true)); }

    template <class D = Dialog>
    D* show(Animation animation = Animation::None) {
        D* dialog = D::create();
        dialog->showInNode(scene, animation);
        return dialog;
    }

    void noteCallbacks(LMAlertBase* dialog, const std::string& name) {
        dialog->willShowCallback = [this, name](LMAlertBase*) { note(name + " will show"); };
        dialog->didShowCallback = [this, name](LMAlertBase*) { note(name + " did show"); };
        dialog->willDismissCallback = [this, name](LMAlertBase*) { note(name + " will go"); };
        dialog->didDismissCallback = [this, name](LMAlertBase*) { note(name + " did go"); };
    }

    static void pressBack() {
        InputQueue::key(KeyCode::Back, false);
        Director::step(0);
    }

    Screen* screen;
};

template <class D>
void expectAtRest(const D* dialog, const std::string& how) {
    EXPECT_TRUE(dialog->isUsable()) << how;
    EXPECT_NEAR(dialog->containerNode->getPosition().x, 426.67f, 0.01f) << how;
    EXPECT_NEAR(dialog->containerNode->getPosition().y, 240, 0.01f) << how;
    EXPECT_FLOAT_EQ(dialog->containerNode->getScale(), 1) << how;
    EXPECT_EQ(dialog->containerNode->getOpacity(), 255) << how;
    EXPECT_EQ(dialog->shadowLayer->getOpacity(), 178) << how;
}

TEST_F(Dialogs, TakeTheirTimeToComeAndGo) {
    const auto check = [this](auto* dialog, Animation animation, float in, float out) {
        const std::string how = std::to_string(int(animation));
        noteCallbacks(dialog, "it");
        dialog->showInNode(scene, animation);
        if (in > 0) {
            Director::step(0);
            play(in - 0.05f);
            EXPECT_TRUE(dialog->isShowing) << how;
            EXPECT_FALSE(dialog->menu->isEnabled()) << how;
            play(0.1f);
        }
        expectAtRest(dialog, how);
        EXPECT_EQ(takeEvents(), (Events{"it will show", "it did show"})) << how;

        dialog->dismiss(animation);
        if (out > 0) {
            Director::step(0);
            play(out - 0.05f);
            EXPECT_TRUE(dialog->isDismissing) << how;
            EXPECT_FALSE(dialog->menu->isEnabled()) << how;
            play(0.1f);
        }
        EXPECT_FALSE(dialog->getParent()) << how;
        EXPECT_EQ(takeEvents(), (Events{"it will go", "it did go"})) << how;
    };
    const struct { Animation animation; float plainIn, plainOut, gameIn, gameOut; } kTimes[] = {
        {Animation::None, 0, 0, 0, 0},
        {Animation::Pop, 0.5f, 0.3f, 0.43f, 0.23f},
        {Animation::Top, 0.55f, 0.5f, 0.55f, 0.5f},
        {Animation::Left, 0.5f, 0.5f, 0.5f, 0.5f},
        {Animation::Right, 0.5f, 0.5f, 0.5f, 0.5f},
        {Animation(7), 0, 0, 0, 0},
    };
    for (const auto& time : kTimes) {
        const RefPtr<Plain> plain(Plain::create());
        check(plain.get(), time.animation, time.plainIn, time.plainOut);
        const RefPtr<Dialog> game(Dialog::create());
        check(game.get(), time.animation, time.gameIn, time.gameOut);
    }
}

// `LMAlertBase`'s own functions must also work on a dialog of the game, without the overrides of `AlertBase`.
TEST_F(Dialogs, OfTheGameCanComeAndGoByTheFrameworksPop) {
    const RefPtr<Dialog> dialog(Dialog::create());
    dialog->LMAlertBase::showInNode(scene, Animation::Pop);
    Director::step(0);
    play(0.45f);
    EXPECT_TRUE(dialog->isShowing);
    play(0.1f);
    expectAtRest(dialog.get(), "shown");

    dialog->LMAlertBase::dismiss(Animation::Pop);
    Director::step(0);
    play(0.25f);
    EXPECT_TRUE(dialog->isDismissing);
    play(0.1f);
    EXPECT_FALSE(dialog->getParent());
}

TEST_F(Dialogs, TakeEveryTouchButThoseOnTheirButtons) {
    Dialog* dialog = show();
    dialog->onButton = [this] { note("button"); };
    tap({426, 350});                                // the dialog's background
    EXPECT_EQ(takeEvents(), Events{});
    tap(kButton);
    EXPECT_EQ(takeEvents(), (Events{"button"}));

    dialog->dismiss(Animation::None);
    tap(kButton);
    EXPECT_EQ(takeEvents(), (Events{"screen touched"}));
}

TEST_F(Dialogs, DropRequestsWhileTheyMove) {
    Dialog* dialog = show(Animation::Pop);
    const RefPtr<Dialog> other(Dialog::create());
    const auto requestAll = [&] {
        dialog->showInNode(scene, Animation::None);
        dialog->dismiss(Animation::None);
        dialog->pushAlert(other, Animation::None, Animation::None);
        dialog->popAlert(Animation::None, Animation::None);
        dialog->closeAction(nullptr);
    };
    requestAll();
    EXPECT_TRUE(dialog->isShowing);
    play(0.5f);
    expectAtRest(dialog, "shown");

    dialog->showInNode(scene, Animation::Pop);      // it is already shown
    expectAtRest(dialog, "shown twice");

    dialog->dismiss(Animation::Pop);
    requestAll();
    EXPECT_TRUE(dialog->isDismissing);
    play(0.3f);
    EXPECT_EQ(scene->getChildrenCount(), 1);
    EXPECT_FALSE(other->getParent());

    other->showInNode(nullptr, Animation::Pop);
    EXPECT_FALSE(other->isShowing);
}

// The back key never reaches what lies behind a dialog, whatever the dialog is doing.
TEST_F(Dialogs, KeepTheBackKeyToThemselves) {
    Dialog* dialog = show(Animation::Pop);
    pressBack();
    EXPECT_EQ(dialog->backKeys, 0);
    play(0.5f);

    dialog->menu->setEnabled(false);
    pressBack();
    EXPECT_EQ(dialog->backKeys, 1);
    EXPECT_FALSE(dialog->isDismissing);

    dialog->menu->setEnabled(true);
    const RefPtr<Dialog> next(Dialog::create());
    dialog->pushAlert(next, Animation::Pop, Animation::Pop);
    pressBack();                                    // the next dialog isn't shown yet
    play(1);
    EXPECT_EQ(dialog->backKeys, 1);
    pressBack();
    EXPECT_EQ(next->backKeys, 1);
    play(1);
    pressBack();
    play(1);
    EXPECT_EQ(takeEvents(), Events{});

    pressBack();
    EXPECT_EQ(takeEvents(), (Events{"screen left"}));
    screen->setVisible(false);
    pressBack();
    EXPECT_EQ(takeEvents(), Events{});
}

TEST_F(Dialogs, CloseByATapBesideTheirContent) {
    const struct { const char* how; Vec2 from, to; bool closes; } kTouches[] = {
        {"a tap beside it", kBeside, kBeside, true},
        {"a finger that trembles", kBeside, kBeside + Vec2(4.9f, 0), true},
        {"a drag", kBeside, kBeside + Vec2(0, 5), false},
        {"a tap on it", {300, 380}, {300, 380}, false},
        {"a drag out of it", {228, 240}, {224, 240}, false},
        {"a drag into it", {224, 240}, {228, 240}, false},
    };
    for (const auto& each : kTouches) {
        Dialog* dialog = show();
        press(each.from);
        if (each.to != each.from) drag(each.to);
        lift(each.to);
        EXPECT_EQ(dialog->isDismissing, each.closes) << each.how;
        dialog->removeFromParent();
    }
}

// A dialog that returns stands in the middle in its full size, whichever animations were used.
TEST_F(Dialogs, ReturnFromBehindAnotherByAnyAnimation) {
    for (Animation out : kAnimations) for (Animation in : kAnimations) {
        const std::string how = std::to_string(int(out)) + " and " + std::to_string(int(in));
        Dialog* first = show();
        Dialog* second = Dialog::create();
        noteCallbacks(first, "first");
        first->pushAlert(second, out, in);
        play(1.2f);
        EXPECT_FALSE(first->getParent()) << how;
        EXPECT_TRUE(first->getIsPushBack()) << how;
        EXPECT_EQ(second->getParentAlert(), first) << how;
        expectAtRest(second, how);
        EXPECT_EQ(takeEvents(), (Events{"first will go", "first did go"})) << how;

        second->popAlert(out, in);
        play(1.2f);
        EXPECT_FALSE(first->getIsPushBack()) << how;
        expectAtRest(first, how);
        EXPECT_EQ(scene->getChildrenCount(), 2) << how;
        EXPECT_EQ(takeEvents(), (Events{"first will show", "first did show"})) << how;
        EXPECT_EQ(Dialog::alive, 1) << how;

        first->dismiss(in);
        play(0.6f);
        EXPECT_EQ(takeEvents(), (Events{"first will go", "first did go"})) << how;
        EXPECT_EQ(Dialog::alive, 0) << how;
    }
}

TEST_F(Dialogs, TakeTurnsWhenBothPop) {
    Dialog* first = show();
    Dialog* second = Dialog::create();
    first->pushAlert(second, Animation::Pop, Animation::Pop);
    Director::step(0);
    play(0.2f);
    EXPECT_FALSE(second->getParent());
    play(0.1f);
    EXPECT_TRUE(second->getParent());
    EXPECT_FALSE(first->getParent());
}

// A dialog's owner may clear its callback at any moment, also inside the callback. That must not lose the next dialog.
TEST_F(Dialogs, ShowTheNextOneThoughTheOwnerForgetsItsCallback) {
    for (bool inside : {true, false}) {
        Dialog* first = show();
        RefPtr<Dialog> second(Dialog::create());
        const std::string text = "the owner's own text, long enough for the heap";
        first->didDismissCallback = [this, first, owned = text](LMAlertBase*) {
            first->didDismissCallback = nullptr;
            note(owned.substr(0, 9));
        };
        first->pushAlert(second, Animation::Pop, Animation::Pop);
        if (!inside) first->didDismissCallback = nullptr;
        play(1);
        EXPECT_EQ(takeEvents(), inside ? Events{"the owner"} : Events{});
        EXPECT_TRUE(second->isUsable());
        EXPECT_FALSE(first->didDismissCallback);
        second->removeFromParent();
    }
}

// A dialog that was never shown has nothing to animate, so `dismiss` calls the callback at once. There the owner may
// drop the last reference.
TEST_F(Dialogs, CanBeDismissedBeforeTheyWereShown) {
    RefPtr<Dialog> dialog = RefPtr<Dialog>::adopt(new Dialog);
    dialog->init();
    dialog->didDismissCallback = [&](LMAlertBase*) {
        note("did go");
        dialog = nullptr;
    };
    dialog->dismiss(Animation::Left);
    EXPECT_EQ(takeEvents(), (Events{"did go"}));
}

TEST_F(Dialogs, ReturnThoughTheyWereStillOnTheirWayOut) {
    for (Animation out : {Animation::Pop, Animation::Left}) {
        Dialog* first = show();
        Dialog* second = Dialog::create();
        first->pushAlert(second, out, Animation::None);
        pressBack();
        EXPECT_TRUE(second->isDismissing);
        play(1.5f);
        expectAtRest(first, std::to_string(int(out)));
        EXPECT_EQ(Dialog::alive, 1);
        first->removeFromParent();
    }
}

TEST_F(Dialogs, GoBackTwoAtOnce) {
    Dialog* first = show();
    Dialog* second = Dialog::create();
    first->pushAlert(second, Animation::Left, Animation::Right);
    play(1);
    second->popToGrandParentAlert(Animation::Right, Animation::Left);       // it has no grandparent
    EXPECT_TRUE(second->isUsable());
    Dialog* third = Dialog::create();
    second->pushAlert(third, Animation::Pop, Animation::Pop);
    play(1);
    third->popToGrandParentAlert(Animation::Right, Animation::Left);
    play(1);
    expectAtRest(first, "first");
    EXPECT_EQ(Dialog::alive, 1);
}

// Main screens hide their buttons when a dialog comes and show them when one goes. So the last event must match what
// stays on screen.
TEST_F(Dialogs, TellWhatComesAndGoes) {
    const RefPtr<Node> listener(Node::create());
    const auto listen = [&](const char* event, const std::string& what) {
        LMEventCenter::sharedInstance()->addListener(event, listener, [this, what](LMEvent* each) {
            const auto* alert = dynamic_cast<LMAlertBase*>(each->getUserData());
            note(alert->getName() + what);
        });
    };
    listen(AlertBase::kEventAlertWillShow, " comes");
    listen(AlertBase::kEventAlertWillDismiss, " goes");

    Dialog* first = Dialog::create();
    first->setName("first");
    first->showInNode(scene);
    play(1);
    EXPECT_EQ(takeEvents(), (Events{"first comes"}));
    EXPECT_EQ(first->getTag(), 1000);
    EXPECT_EQ(first->getZOrder(), 2000);

    Dialog* second = Dialog::create();
    second->setName("second");
    first->pushAlert(second, Animation::Pop, Animation::Pop);
    EXPECT_EQ(takeEvents(), (Events{"first goes", "second comes"}));
    play(1);
    EXPECT_EQ(takeEvents(), (Events{"second comes"}));

    second->closeAction(nullptr);
    EXPECT_EQ(takeEvents(), (Events{"first comes", "second goes", "first comes"}));
    play(1);
    first->closeAction(nullptr);
    EXPECT_EQ(takeEvents(), (Events{"first goes"}));
    LMEventCenter::sharedInstance()->removeListener(listener);
}

TEST_F(Dialogs, LeaveNothingBehindWhenTheSceneGoesMeanwhile) {
    for (Animation out : kAnimations) for (Animation in : kAnimations) {
        Dialog* first = show();
        RefPtr<Dialog> second(Dialog::create());
        first->pushAlert(second, out, in);
        play(1);
        second->popAlert(Animation::None, Animation::None);
        first->pushAlert(second, out, in);          // pushed again, it still has `first` as its parent
        second = nullptr;
        play(0.1f);
        Director::setScene(scene = Scene::create());
        Director::step(0);
        EXPECT_EQ(Dialog::alive, 0) << int(out) << " and " << int(in);
    }
}

// The settings build their content anew when the player chooses another language.
TEST_F(Dialogs, CanBeBuiltAnewWhileTheyAreOpen) {
    Dialog* dialog = show();
    dialog->containerNode->removeFromParent();
    EXPECT_TRUE(dialog->init());
    expectAtRest(dialog, "anew");
    dialog->dismiss(Animation::Pop);
    play(0.2f);
    EXPECT_LT(dialog->shadowLayer->getOpacity(), 60);
    EXPECT_EQ(dialog->getChildren().indexOf(dialog->shadowLayer), 0);
}

// Rewarded videos

class VideoDialog : public Dialog {
public:
    static VideoDialog* create(Stage* stage) {
        auto* dialog = new VideoDialog;
        dialog->stage = stage;
        return finishCreate(dialog, dialog->init());
    }
    VideoDialog() { listenVideoAds = true; }
    void refreshAfterVideo() override { stage->note(menu->isEnabled() ? "refreshed" : "refreshed, menu off"); }
    void videoAdsDidCompletedCallback(Ref* sender) override {
        stage->note(dynamic_cast<LMEvent*>(sender) ? "paid" : "no event");
        Dialog::videoAdsDidCompletedCallback(sender);
    }

private:
    Stage* stage = nullptr;
};

TEST_F(Dialogs, GiveTheirMenuBackAfterAVideo) {
    const struct { void (*report)(AdVideoPlatform); float after; Events heard; bool menuBack; } kReports[] = {
        {AdVideoCallback::adVideoDidCache, 0.1f, {"refreshed, menu off"}, false},
        {AdVideoCallback::adVideoDidDismiss, 0.1f, {"refreshed"}, true},
        {AdVideoCallback::adVideoDidShowFailed, 0.1f, {"refreshed"}, true},
        {AdVideoCallback::adVideoCompleted, 0.2f, {"paid", "refreshed"}, true},
    };
    VideoDialog* dialog = VideoDialog::create(this);
    dialog->showInNode(scene, Animation::None);
    for (const auto& each : kReports) {
        dialog->disableMenuForVideoAd();
        each.report(AdVideoPlatform(1));
        Director::step(0);
        play(each.after - 0.04f);
        EXPECT_EQ(takeEvents(), Events{});
        play(0.08f);
        EXPECT_EQ(takeEvents(), each.heard);
        EXPECT_EQ(dialog->menu->isEnabled(), each.menuBack);
    }
}

// A player who closed the dialog between the end of the video and its reward would get nothing.
TEST_F(Dialogs, StayLockedUntilAWatchedVideoHasPaid) {
    VideoDialog* dialog = VideoDialog::create(this);
    dialog->showInNode(scene, Animation::None);
    dialog->disableMenuForVideoAd();
    AdVideoCallback::adVideoCompleted(AdVideoPlatform(1));
    AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(1));
    Director::step(0);
    play(0.15f);
    EXPECT_FALSE(dialog->menu->isEnabled());
    play(0.1f);
    EXPECT_TRUE(dialog->menu->isEnabled());
    EXPECT_EQ(takeEvents(), (Events{"refreshed, menu off", "paid", "refreshed"}));
}

// A video's reward may be reported after its end, when the buttons work again. Whatever the player does in between,
// the reward is paid.
TEST_F(Dialogs, PayAVideoThatIsReportedAfterItsEnd) {
    const struct { const char* name; void (*act)(VideoDialog*); bool menuBack; } kActions[] = {
        {"waits", [](VideoDialog*) {}, true},
        {"leaves", [](VideoDialog* dialog) { dialog->dismiss(Animation::Pop); }, true},
        {"has chosen", [](VideoDialog* dialog) { dialog->menu->setEnabled(false); }, false},
    };
    for (const auto& each : kActions) {
        const RefPtr<VideoDialog> dialog(VideoDialog::create(this));
        dialog->showInNode(scene, Animation::None);
        dialog->disableMenuForVideoAd();
        AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(1));
        Director::step(0);
        play(0.15f);
        EXPECT_TRUE(dialog->menu->isEnabled()) << each.name;
        takeEvents();
        each.act(dialog);
        play(0.05f);
        AdVideoCallback::adVideoCompleted(AdVideoPlatform(1));
        Director::step(0);
        play(0.15f);
        EXPECT_FALSE(dialog->menu->isEnabled()) << each.name;
        play(0.1f);
        const Events heard = takeEvents();
        EXPECT_EQ(std::count(heard.begin(), heard.end(), "paid"), 1) << each.name;
        EXPECT_EQ(dialog->menu->isEnabled(), each.menuBack) << each.name;
        dialog->removeFromParent();
    }
}

// If its menu stayed disabled, the dialog could not be closed any more.
TEST_F(Dialogs, HaveTheirMenuWhenTheyReturnThoughAVideoNeverReported) {
    VideoDialog* first = VideoDialog::create(this);
    first->showInNode(scene, Animation::None);
    first->disableMenuForVideoAd();
    Dialog* second = Dialog::create();
    first->pushAlert(second, Animation::Pop, Animation::Pop);
    play(1);
    AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(1));
    second->closeAction(nullptr);
    play(1);
    EXPECT_TRUE(first->isUsable());
}

}  // namespace

TEST_F(Dialogs, ItsCountersStandSideBySide) {
    auto* dialog = show<DialogWithCounters>(Animation::Pop);
    play(1);
    float right = 0;
    for (const Node* item : dialog->getItems()) {
        ASSERT_TRUE(item && item->isRunning());
        EXPECT_GT(item->getPosition().x, right + 50);
        EXPECT_GT(item->getPosition().y, Director::getWindowSize().height * 0.8f);
        EXPECT_LT(item->getPosition().y, Director::getWindowSize().height);
        right = item->getPosition().x;
    }
}
