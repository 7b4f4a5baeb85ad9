#include "dialogs/AboutAlert.h"
#include "dialogs/EnvelopAlert.h"
#include "dialogs/PersonalizedAdsAlert.h"
#include "dialogs/RateAlert.h"
#include "services/ads/AdConsentCallback.h"
#include "services/save/JewelData.h"
#include "services/save/UpdateData.h"
#include "tests/dialogs/SystemDialogs.h"

using namespace engine;
using namespace lumaro2d;

namespace {

TEST_F(SystemDialogs, WhoWaitsForTheRatingHearsItsEndOnce) {
    RateAlert* question = show(RateAlert::create(RateAlert::kAskOpinion, "Auto_Pop"));
    question->didDismissCallback = [this](LMAlertBase*) { note("over"); };
    tapAt(374, -560);                               // "I love it"
    EXPECT_EQ(takeEvents(), Events{});
    ASSERT_EQ(scene->getChildrenCount(), 1);
    tapAt(-374, -560);                              // "Later"
    EXPECT_EQ(takeEvents(), Events{"over"});
    EXPECT_EQ(scene->getChildrenCount(), 0);
}

TEST_F(SystemDialogs, EachUpdateIsRewardedOnceHoweverTheLetterIsClosed) {
    std::string version = "1.3.0";
    JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "getAppVersion", [&version] { return version; });
    user()->setUnlockLevel(UpdateData::kUnlockLevel);
    DataManager::saveDataManager();

    const std::function<void()> kWays[] = {[this] { tapAt(515, -514); }, [this] { tapAt(1300, 0); }, pressBack};
    int jewels = 0;
    for (const auto& close : kWays) {
        version[0]++;
        DataManager::reset();                       // the new version starts
        EXPECT_TRUE(user()->getUpdateData()->checkDisplayRewardAlert());
        show(EnvelopAlert::create(EnvelopAlert::kUpdateReward));
        close();
        EXPECT_EQ(scene->getChildrenCount(), 0);
        DataManager::reset();
        EXPECT_EQ(user()->getJewelData()->getJewelsReal(), jewels += UpdateData::kRewardJewelNum);
        EXPECT_FALSE(user()->getUpdateData()->checkDisplayRewardAlert());
    }
}

TEST_F(SystemDialogs, TheConsentDialogFollowsTheAnswer) {
    bool accepted = false;
    JavaBridge::provide("Ads/AdManager", "staticIsConsentObtainedAndAccepted", [&accepted] { return accepted; });
    show(PersonalizedAdsAlert::create(PersonalizedAdsAlert::kConsentOptions));
    for (const bool answer : {false, true}) {
        accepted = answer;
        AdConsentCallback::adConsentUMPDidObtain(UMPStatus(3));
        play(1);
        EXPECT_EQ(scene->getChildrenCount(), answer ? 0 : 1);
    }
}

TEST_F(SystemDialogs, TheConsentDialogEndsTheOneThatPushedIt) {
    JavaBridge::provide("Ads/AdManager", "staticIsConsentOptionsRequired", [] { return true; });
    AboutAlert* about = show(AboutAlert::create());
    about->didDismissCallback = [this](LMAlertBase*) { note("about has gone"); };
    tapAt(0, 241 - 530);
    play(1);
    ASSERT_NE(dynamic_cast<PersonalizedAdsAlert*>(scene->getChildren().at(0)), nullptr);
    tapAt(1000, 300);                               // beside its buttons
    EXPECT_EQ(scene->getChildrenCount(), 0);
}

}  // namespace
