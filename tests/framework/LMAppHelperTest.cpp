#include "framework/platform/LMAppHelper.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "engine/platform/JavaBridge.h"
#include "engine/scene/Director.h"
#include "framework/BuildSettings.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/platform/LMInAppReview.h"
#include "framework/platform/LMSystemAlert.h"
#include "framework/platform/LMSystemMessage.h"
#include "tests/support/TestFolder.h"

using namespace engine;
using namespace lumaro2d;

extern "C" {
JNIEXPORT void JNICALL Java_Lumaro2D_Utility_LMAppHelper_jniExitGame(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_Lumaro2D_Utility_LMInAppReview_jniInAppReviewCompleted(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_Lumaro2D_Utility_LMSystemAlertHelper_jniAlertCallback(JNIEnv*, jclass, jint, jint);
}

namespace {
// The Java host. What is called there is written down in `called`.
class Host : public testing::Test {
protected:
    ~Host() override { JavaBridge::clear(); }

    template <class... Args>
    void noteCalls(const std::string& javaClass, const std::string& method) {
        JavaBridge::provide("Lumaro2D/Utility/" + javaClass, method, [this, method](Args... args) {
            called += method;
            ((called += "|" + args), ...);
            called += "\n";
        });
    }

    std::string called;
};

using Text = std::string;
}  // namespace

TEST_F(Host, OpensStoresAndOtherApps) {
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "getAppVersion", [] { return Text("1.2.3"); });
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "isInstalledApp", [](Text app) { return app == "puzzle"; });
    noteCalls<>("LMAppHelper", "showStoreRate");
    noteCalls<Text, Text>("LMAppHelper", "showStore");
    noteCalls<Text>("LMAppHelper", "openInAppUrl");
    noteCalls<Text>("LMAppHelper", "openInstalledApp");
    noteCalls<Text>("LMSystemMessageHelper", "showMessage");
    EXPECT_EQ("1.2.3", LMAppHelper::appVersion());
    EXPECT_EQ("", LMAppHelper::appName());              // a host without that method
    EXPECT_TRUE(LMAppHelper::isInstalledApp("puzzle"));
    EXPECT_FALSE(LMAppHelper::isInstalledApp("other"));
    LMAppHelper::showStoreRate();
    LMAppHelper::showStore("app", "market");
    LMAppHelper::openInAppUrl("https://example.com");
    LMAppHelper::openInstalledApp("puzzle");
    LMSystemMessage::create("Grüße")->show();
    EXPECT_EQ("showStoreRate\nshowStore|app|market\nopenInAppUrl|https://example.com\nopenInstalledApp|puzzle\n"
              "showMessage|Grüße\n", called);
}

TEST_F(Host, OpensAnEmailToTheSupport) {
    const TestFolder assets;
    Files::setAssetRoot(assets.getPath());
    LMLocalizedString::clearCache();
    assets.write(kLMLocalizedDefaultPlist, "<plist><dict><key>Support</key><string> Support</string>"
                 "<key>SupportMessage</key><string>Write here:</string>"
                 "<key>SupportMessageKeep</key><string>Keep this.</string></dict></plist>");
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "getAppVersion", [] { return Text("1.2"); });
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "getAppName", [] { return Text("Rooms"); });
    noteCalls<Text, Text, Text>("LMAppHelper", "showContactEmail");
    LMAppHelper::showContactEmail();
    EXPECT_EQ(Text("showContactEmail|") + kContactEmail + "|Rooms Android V1.2 Support|Write here:\n\n\n\nKeep this.\n",
              called);
    Files::setAssetRoot(ASSETS_FOLDER);
    LMLocalizedString::clearCache();
}

TEST_F(Host, IsAskedToEndTheGameOnce) {
    noteCalls<>("LMAppHelper", "exitGame");
    LMAppHelper::exitGame();
    LMAppHelper::exitGame();
    EXPECT_EQ("exitGame\n", called);
    Java_Lumaro2D_Utility_LMAppHelper_jniExitGame(JavaBridge::getEnv(), nullptr);
    EXPECT_TRUE(Director::hasEnded());
}

TEST_F(Host, CompletesAReviewOnce) {
    const auto complete = [] {
        Java_Lumaro2D_Utility_LMInAppReview_jniInAppReviewCompleted(JavaBridge::getEnv(), nullptr);
    };
    JavaBridge::provide("Lumaro2D/Utility/LMInAppReview", "tryToShow", [] { return true; });
    complete();
    LMInAppReview::tryToShow([&] { called += "first"; });
    EXPECT_TRUE(LMInAppReview::tryToShow([&] {
        called += "second";
        LMInAppReview::tryToShow([&] { called += ", next"; });      // kept for the next review
    }));
    for (int i = 0; i < 3; ++i) complete();
    EXPECT_EQ("second, next", called);
}

TEST_F(Host, AnAlertThatNobodyCanShowIsNotKept) {
    const auto alert = RefPtr<LMSystemAlert>::adopt(new LMSystemAlert("Update", "?"));
    alert->show();
    EXPECT_EQ(1, alert->getUseCount());
}

TEST_F(Host, AnswersEachAlertOnce) {
    std::vector<int> ids;
    JavaBridge::provide("Lumaro2D/Utility/LMSystemAlertHelper", "showAlert",
                        [&](int id, Text title, Text message, std::vector<Text> buttons) {
        ids.push_back(id);
        called += title + "|" + message;
        for (const Text& button : buttons) called += "|" + button;
        called += "\n";
    });
    const auto answer = [&](int alert, int button) {
        Java_Lumaro2D_Utility_LMSystemAlertHelper_jniAlertCallback(JavaBridge::getEnv(), nullptr, ids[alert], button);
    };
    for (const char* title : {"One", "Two", "Three"}) {
        RefPtr<LMSystemAlert> alert = RefPtr<LMSystemAlert>::adopt(new LMSystemAlert(title, "?"));
        for (const char* button : {"no", "later", "yes"}) {
            alert->addButton(button, [this](LMSystemAlert* alert, LMSystemAlertButton* button) {
                called += alert->getTitle() + " " + button->getTitle() + "\n";
            });
        }
        alert->addButton(nullptr);
        alert->show();
    }
    EXPECT_EQ("One|?|no|later|yes\nTwo|?|no|later|yes\nThree|?|no|later|yes\n", called);
    EXPECT_EQ((std::vector<int>{ids[0], ids[0] + 1, ids[0] + 2}), ids);

    called.clear();
    answer(1, 2);
    answer(1, 2);
    answer(0, 3);           // there is no such button, but the alert is answered
    answer(0, 0);
    answer(2, -1);
    answer(2, 1);
    EXPECT_EQ("Two yes\n", called);
}
