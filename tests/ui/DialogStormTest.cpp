#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/FadeTransition.h"
#include "framework/events/LMEventCenter.h"
#include "services/ads/AdVideoCallback.h"
#include "tests/ui/DialogStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {

class StormDialog : public TestDialog<AlertBase> {
public:
    static StormDialog* create() { return createRef<StormDialog>(); }

    StormDialog() {
        showJewelItem = Random::between(0, 3) == 0;
        showCoinItem = Random::between(0, 3) == 0;
        showLivesItem = Random::between(0, 3) == 0;
        showScrewBatteryItem = !showLivesItem && Random::between(0, 3) == 0;
        listenVideoAds = Random::between(0, 2) == 0;
    }
    void refreshAfterVideo() override {
        if (Random::between(0, 1) == 0) closeAction(nullptr);
    }
    bool listensToVideos() const { return listenVideoAds; }
};

// Does random things at any moment, thousands of times: touches, keys, dialogs, reports of videos and new scenes.
class DialogStorm : public PlayerStage {
protected:
    DialogStorm() { loadCounters(); }

    static Animation any() { return kAnimations[Random::between(0, 4)]; }

    StormDialog* createDialog() {
        StormDialog* dialog = StormDialog::create();
        dialog->onButton = [this, dialog] { act(dialog); };
        dialog->didDismissCallback = [this, dialog](LMAlertBase*) {
            if (Random::between(0, 2) == 0) dialog->didDismissCallback = nullptr;
            if (Random::between(0, 5) == 0) createDialog()->showInNode(scene, any());
        };
        return dialog;
    }

    // Lets a dialog do something random: open another one, go back or close.
    void act(StormDialog* dialog) {
        switch (Random::between(0, 9)) {
            case 0: case 1: case 2: return dialog->pushAlert(createDialog(), any(), any());
            case 3: return dialog->pushAlert(createDialog());
            case 4: return dialog->popAlert(any(), any());
            case 5: return dialog->popToGrandParentAlert(any(), any());
            case 6: return dialog->popAlert();
            case 7: return dialog->dismiss(any());
            case 8: if (dialog->listensToVideos()) dialog->disableMenuForVideoAd(); return;
            default: return dialog->closeAction(nullptr);
        }
    }

    StormDialog* anyDialog() const {
        std::vector<StormDialog*> dialogs;
        for (Node* child : scene->getChildren()) {
            if (auto* dialog = dynamic_cast<StormDialog*>(child)) dialogs.push_back(dialog);
        }
        return dialogs.empty() ? nullptr : dialogs[Random::between(0, int(dialogs.size()) - 1)];
    }

    void doAnything() {
        const int what = Random::between(0, 99);
        if (what < 50) {
            const Vec2 anywhere(Random::between(0, 853), Random::between(0, 480));
            const Vec2 point = Random::between(0, 1) ? Vec2(426, 240) : anywhere;
            InputQueue::touch(InputQueue::Phase(Random::between(0, 3)), Random::between(0, 1), point);
        } else if (what < 65) {
            InputQueue::key(KeyCode::Back, false);
        } else if (what < 85) {
            if (StormDialog* dialog = anyDialog()) act(dialog);
        } else if (what < 94) {
            if (scene->getChildrenCount() < 5) createDialog()->showInNode(scene, any());
        } else if (what < 98) {
            reportVideo();
        } else if (Random::between(0, 3) == 0) {
            changeScene();
        }
    }

    static void reportVideo() {
        void (*const kReports[])(AdVideoPlatform) = {
            AdVideoCallback::adVideoCompleted, AdVideoCallback::adVideoDidCache, AdVideoCallback::adVideoDidDismiss,
            AdVideoCallback::adVideoDidShowFailed};
        kReports[Random::between(0, 3)](AdVideoPlatform(1));
    }

    void changeScene() {
        Scene* next = Scene::create();
        Director::setScene(Random::between(0, 1) ? FadeTransition::create(0.5f, next) : next);
        scene = next;
    }

    // Closes all dialogs with the back key, the front-most first.
    void closeAll() {
        for (int i = 0; i < 100 && anyDialog(); ++i) {
            InputQueue::key(KeyCode::Back, false);
            play(1.5f);
        }
    }
};

TEST_F(DialogStorm, LeavesNothingStuckAndNothingBehind) {
    for (uint32_t seed = 1; seed <= 20; ++seed) {
        Random::seed(seed);
        for (int i = 0; i < 1000; ++i) {
            doAnything();
            Director::step(static_cast<float>(Random::between(0, 10)) / 100);
        }
        play(2);
        AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(1));
        play(2);
        closeAll();
        EXPECT_FALSE(anyDialog()) << "seed " << seed;
        EXPECT_EQ(StormDialog::alive, 0) << "seed " << seed;

        Layer* behind = Layer::create();
        MenuItem* button = MenuItem::create([this](Ref*) { note("tapped"); });
        button->setContentSize({2000, 2000});
        Menu* menu = Menu::create();
        menu->addChild(button);
        behind->addChild(menu);
        scene->addChild(behind);
        tap({100, 100});
        EXPECT_EQ(takeEvents(), (Events{"tapped"})) << "seed " << seed;
        behind->removeFromParent();
    }
}

}  // namespace
