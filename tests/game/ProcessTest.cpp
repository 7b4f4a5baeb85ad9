#include <chrono>
#include <clocale>
#include <cstdlib>
#include <filesystem>
#include <optional>

#include "desktop/host/HttpServer.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "framework/date/LMDateOnline.h"
#include "framework/platform/LMImageHelper.h"
#include "services/save/DataManager.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "tests/framework/Device.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"
#include "tests/game/Screens.h"

using namespace engine;
using namespace lumaro2d;

namespace {
class ProcessTest : public GameTest {
protected:
    // Makes a locale that writes numbers like 1.234,5.
    void makeCommaLanguage() {
        const std::string source = notes.write("comma.txt", R"(
LC_CTYPE
copy "POSIX"
END LC_CTYPE
LC_NUMERIC
decimal_point ","
thousands_sep "."
grouping 3;3
END LC_NUMERIC
)");
        const std::string command = "localedef --no-archive -c -i " + source + " " + notes.getPath() + "comma 2>&1";
        std::FILE* output = popen(command.c_str(), "r");
        while (std::fgetc(output) != EOF) {}
        pclose(output);
    }

    void useCommaLanguage() {
        setenv("LOCPATH", notes.getPath().c_str(), 1);
        ASSERT_NE(std::setlocale(LC_NUMERIC, "comma"), nullptr);
        unsetenv("LOCPATH");
    }

    void forgetPlayer() {
        for (const auto& entry : std::filesystem::directory_iterator(files.getPath())) {
            std::filesystem::remove_all(entry.path());
        }
    }

    // Opens a room with a dialog, saves its picture, and notes everything that was saved.
    void showAndSave(const std::string& picture) {
        start();
        Director::setScene(TestRoom::createScene());
        wait(0.5);
        TestRoom::getCurrent()->flyJewels(1234567);
        TestDialog::create()->showInNode(TestRoom::getCurrent());
        wait(1);
        EXPECT_TRUE(RefPtr<Image>(Window::getCurrent()->capture())->save(notes.getPath() + picture));
        DataManager::saveDataManager();
        note(IAPManager::sharedInstance()->getProduct(kIAPProductFirstJewels)->getPrice() + Player::describe());
    }

    std::optional<HttpServer> silent;               // a server that never answers; it must outlive the run
};
}  // namespace

TEST_F(ProcessTest, ADecimalCommaOfTheHostChangesNothing) {
    makeCommaLanguage();
    mode = Window::Mode::Offscreen;
    playUntilKilled([&] { showAndSave("point.png"); });
    const std::string expected = readNote();
    forgetPlayer();
    playUntilKilled([&] {
        useCommaLanguage();
        showAndSave("comma.png");
    });
    EXPECT_EQ(readNote(), expected);
    EXPECT_TRUE(Files::readText(notes.getPath() + "comma.png") == Files::readText(notes.getPath() + "point.png"));
}

// The game ends while pictures are being read, and no time server answers.
TEST_F(ProcessTest, EndsAtOnceWhateverIsUnderWay) {
    const auto begin = std::chrono::steady_clock::now();
    play([&] {
        start();
        runFramesUntil(LMDateOnline::isUpdated);
        silent.emplace([](const std::string&) { return HttpServer::Reply{.silent = true}; });
        LMDateOnline::setServers({"http://" + silent->getAddress()});
        LMDateOnline::updateServerTime(20);
        for (const char* picture : {"AlertBG/BeginLevelAlertBG1.webp", "AlertBG/BeginLevelAlertBG2.webp",
                                    "AlertBG/BeginLevelAlertBG3.webp", "AlertBG/ExitAlertBG1.webp"}) {
            LMImageHelper::sharedInstance()->loadImageAsync(picture, nullptr, [](LMImageHelper::LMImage*) {});
            TextureCache::loadAsync(picture, [](Texture*) {});
        }
        wait(0.1);
    });
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(3));
}
