#include "desktop/screens/ScreenList.h"

#include <set>

#include "engine/platform/Files.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/MenuItem.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLanguageManager.h"
#include "tests/game/GameTest.h"
#include "ui/labels/LanguageChange.h"
#include "ui/toolkit/LMAlertBase.h"

using namespace engine;
using namespace lumaro2d;

void PrintTo(const ScreenEntry& screen, std::ostream* out) { *out << screen.name; }

namespace {
// Opens each screen of the game alone, in a child process. Memory that the screen leaks fails the test.
class ScreenListTest : public GameTest, public testing::WithParamInterface<ScreenEntry> {
protected:
    // Frames are long, since there are many screens and many buttons.
    ScreenListTest() : GameTest(1 / 16.0, 1.5) {}

    // `GDPRAlert` is closed only by its own OK button. `ExitAlert` stays open, too, once the player has chosen to quit.
    static bool closesOnlyByItsButton() { return isOneOf({"GDPRAlert"}); }
    static bool mayStay() { return isOneOf({"GDPRAlert", "ExitAlert"}); }

    // The only button of these dialogs does something else. A tap beside the dialog closes them.
    static bool hasNoCloseButton() { return isOneOf({"RoomComingAlert:update", "WinAlert"}); }

    static bool isOneOf(const std::set<std::string>& names) { return names.count(GetParam().name) > 0; }

    // The dialog that was opened for the test, not one that a main screen has opened by itself.
    static LMAlertBase* findDialog() {
        for (Node* child : Director::getScene()->getChildren()) {
            if (auto* dialog = dynamic_cast<LMAlertBase*>(child)) return dialog;
        }
        return nullptr;
    }

    // Opens the screen, waits until it has moved in, and shows it in another language for a moment.
    void open(double seconds = 2) {
        Director::setScene(Scene::create());
        wait(0.1);
        ScreenList::show(GetParam().create(), Director::getScene());
        wait(seconds);
        for (const LMLanguageType language : {LMLanguageType::German, LMLanguageType::English}) {
            LMLanguageManager::sharedInstance()->setCurrentGameLanguage(language);
            LMEventCenter::sharedInstance()->postEvent(kNotificationChangeLanguage);
            wait(0.1);
        }
    }

    // Taps each button of the screen, which is opened anew for each. True when a button has closed the screen.
    bool tapEachButton(double seconds) {
        bool closes = false;
        for (size_t i = 0;; ++i) {
            open(seconds);
            const std::vector<MenuItem*> buttons = findButtons();
            if (i >= buttons.size()) return closes;
            tap(buttons[i]);
            for (int j = 0; j < 3 && !closes && findDialog(); ++j) wait(1);
            closes = closes || !findDialog();
            closeAll();
            EXPECT_TRUE(!findDialog() || mayStay()) << "after button " << i;
        }
    }

    // Closes the dialog and those that open after it.
    static void closeAll() {
        for (int i = 0; i < 6 && findDialog(); ++i) pressBack();
    }
};
}  // namespace

// A button may open or close something, or change the screen. The back key must always lead out of that again.
TEST_P(ScreenListTest, ClosesInEveryWay) {
    play([&] {
        start();
        open();
        bool closes = !findDialog() || hasNoCloseButton();
        if (findDialog()) {
            pressBack();
            closeAll();
            EXPECT_EQ(findDialog() != nullptr, closesOnlyByItsButton()) << "after the back key";

            open();
            tap({3, 3});
            closeAll();
            EXPECT_EQ(findDialog() != nullptr, closesOnlyByItsButton()) << "after a tap beside it";
        }
        // Some dialogs move for a while before their buttons work. Others have no button: a tap anywhere closes them.
        closes = tapEachButton(2) || closes;
        EXPECT_TRUE(closes || tapEachButton(8) || findButtons().empty()) << "no button closes it";
        Director::setScene(Scene::create());
    });
}

// A picture that can't be read only leaves a gap.
TEST_F(GameTest, EachScreenOpensWithoutItsPictures) {
    failsOnWarnings = false;
    play([&] {
        start();
        Files::setSearchFolders({});
        for (const ScreenEntry& screen : ScreenList::getAll()) {
            note(screen.name);
            Director::setScene(Scene::create());
            wait(0.1);
            ScreenList::show(screen.create(), Director::getScene());
            wait(1);
        }
    });
    EXPECT_FALSE(HasFailure()) << readNote();
}

INSTANTIATE_TEST_SUITE_P(Game, ScreenListTest, testing::ValuesIn(ScreenList::getAll()), [](const auto& screen) {
    std::string name = screen.param.name;
    for (char& letter : name) if (letter == ':') letter = '_';
    return name;
});
