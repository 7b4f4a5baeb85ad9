#include "app/startup/LoadingCloud.h"

#include "engine/platform/Files.h"
#include "tests/ui/PlayerStage.h"
#include "ui/animation/UISpineLoader.h"

using namespace engine;

namespace {
class Loading : public PlayerStage {
protected:
    // Starts the transition. Returns the seconds until the next scene runs alone, or at least ten if it never does.
    float enter(LoadingCloudType type) {
        Node* built = nullptr;
        Director::setScene(LoadingCloud::create(type, [&] {
            note("built");
            return built = Node::create();
        }));
        float seconds = 0;
        do {
            play(0.05f);
            seconds += 0.05f;
        } while (dynamic_cast<Transition*>(Director::getScene()) && seconds < 10);
        EXPECT_TRUE(built && built->getParent() == Director::getScene());
        return seconds;
    }
};

TEST_F(Loading, BuildsTheNextScreenOnceAndEnds) {
    for (const LoadingCloudType type : {LoadingCloudType::EnterLevel, LoadingCloudType::LeaveLevel,
                                        LoadingCloudType::Screw}) {
        EXPECT_LT(enter(type), 5);
        EXPECT_EQ(takeEvents(), Events{"built"});
        EXPECT_TRUE(Director::getScene()->isVisible());
    }
}

TEST_F(Loading, DoesNotWaitForAHintThatIsMissing) {
    UISpineLoader::sharedInstance()->unload(UISpineFileID::LoadingHintAni);
    Files::setAssetRoot("/nowhere/");
    EXPECT_LT(enter(LoadingCloudType::EnterLevel), 1.7f);
    Files::setAssetRoot(ASSETS_FOLDER);
    EXPECT_EQ(takeEvents(), Events{"built"});
}

TEST_F(Loading, EndsWithoutAScreenToo) {
    Director::setScene(LoadingCloud::create(LoadingCloudType::LeaveLevel, nullptr));
    play(1.2f);
    EXPECT_FALSE(dynamic_cast<Transition*>(Director::getScene()));
}
}  // namespace
