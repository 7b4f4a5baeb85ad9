#include <random>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Image.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/skeleton/Armature.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/skeleton/SkeletonData.h"
#include "tests/engine/SmallScreen.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
// A sheet of 20 x 10 pixels: a red square, a green square, and a flag, white above blue, that is stored rotated.
constexpr const char* kAtlas = R"(
parts.png
size: 20, 10
format: RGBA8888
filter: Linear,Linear
repeat: none
red
  rotate: false
  xy: 0, 0
  size: 5, 5
  orig: 5, 5
  offset: 0, 0
  index: -1
green
  rotate: false
  xy: 0, 5
  size: 5, 5
  orig: 10, 10
  offset: 5, 0
  index: -1
flag
  rotate: true
  xy: 10, 0
  size: 5, 10
  orig: 5, 10
  offset: 0, 0
  index: -1
)";

constexpr const char* kBones = R"("bones": [
    {"name": "root", "x": 10, "rotation": 90, "scaleX": 2, "scaleY": 2},
    {"name": "arm", "parent": "root", "x": 10, "rotation": -90},
    {"name": "free", "parent": "arm", "y": 5, "transform": "onlyTranslation"}],
"slots": [
    {"name": "body", "bone": "arm", "attachment": "body", "color": "ffffff80"},
    {"name": "light", "bone": "free", "blend": "additive"}],)";

constexpr const char* kClips = R"("animations": {
    "Move": {
        "bones": {"arm": {
            "translate": [{"time": 0}, {"time": 1, "x": 8, "curve": "stepped"}, {"time": 2, "x": 0}],
            "rotate": [{"time": 0, "angle": 170}, {"time": 1, "angle": -170}],
            "scale": [{"time": 0, "x": 1, "y": 1, "curve": [0.5, 0, 0.5, 1]}, {"time": 1, "x": 3, "y": 1}]}},
        "slots": {"body": {
            "color": [{"time": 0, "color": "ffffff00"}, {"time": 1, "color": "ffffffff"}],
            "attachment": [{"time": 1, "name": null}]}}},
    "Short": {"bones": {"root": {"rotate": [{"time": 0.5, "angle": 0}]}}},
    "Other": {"events": [{"time": 0.25, "name": "bang"}]},
    "Still": {}}})";

const std::string kNewer = std::string("{") + kBones + R"("skins": [
    {"name": "default", "attachments": {"body": {"body": {"path": "red", "width": 10, "height": 10}},
                                        "light": {"ball": {"type": "mesh", "vertices": [1, 2, 3]}}}},
    {"name": "Green", "attachments": {"body": {"body": {"path": "green", "x": 2, "width": 20, "height": 20}}}}],)" + kClips;

const std::string kOlder = std::string("{") + kBones + R"("skins": {
    "default": {"body": {"body": {"name": "red", "width": 10, "height": 10}}},
    "Green": {"body": {"body": {"name": "green", "x": 2, "width": 20, "height": 20}}}},)" + kClips;

// A leaf that flies to the right and fades.
constexpr const char* kArmature = R"({"config_file_path": ["sheet.plist"],
    "armature_data": [{"name": "Wind", "bone_data": [{"name": "leaf", "x": 10, "cX": 4, "cY": 4,
        "display_data": [{"name": "green.png", "skin_data": [{"x": 0, "y": 0}]}]}]}],
    "animation_data": [{"name": "Wind", "mov_data": [{"name": "Blow", "dr": 30, "mov_bone_data": [{"name": "leaf",
        "frame_data": [{"fi": 0}, {"fi": 30, "x": 40, "color": {"a": 0}}]}]}]}]})";

class Skeleton : public SmallScreen {
protected:
    Skeleton() {
        RefPtr<Image> sheet = paint(20, 10, [](int x, int y) {
            if (x < 10) return y < 5 ? Color4{255, 0, 0, 255} : Color4{0, 255, 0, 255};
            return x < 15 ? Color4{} : Color4{0, 0, 255, 255};
        });
        sheet->save(folder.getPath() + "parts.png");
        folder.write("parts.atlas", kAtlas);
        folder.write("newer.json", kNewer);
        folder.write("older.json", kOlder);
    }

    SkeletonData* load(const std::string& json, float scale = 1) {
        return SkeletonData::create(folder.getPath() + "parts.atlas", folder.getPath() + json, scale);
    }

    SkeletonAnimation* show(const std::string& json = "newer.json") {
        SkeletonAnimation* animation = SkeletonAnimation::create(load(json));
        animation->setCompleteListener([this](const std::string& name) { ended.push_back(name); });
        scene->addChild(animation);
        return animation;
    }

    // Changes some characters of a text, and sometimes cuts its end off.
    std::string damage(std::string text) {
        const std::string signs = "0123456789-.eE,:[]{}\"\n ax";
        for (int i = 1 + random() % 6; i > 0; --i) text[random() % text.size()] = signs[random() % signs.size()];
        return random() % 8 ? text : text.substr(0, random() % text.size());
    }

    std::vector<std::string> takeEnded() { return std::exchange(ended, {}); }

    using Names = std::vector<std::string>;
    Names ended;
    TestFolder folder;
    std::mt19937 random{3};
};
}  // namespace

TEST_F(Skeleton, BonesTakeOverWhatTheyInherit) {
    for (const char* file : {"newer.json", "older.json"}) {
        SkeletonAnimation* animation = SkeletonAnimation::create(load(file, 2));
        const Bone arm = *animation->getBone("arm"), free = *animation->getBone("free");
        EXPECT_NEAR(glm::distance(arm.position, Vec2(20, 40)), 0, 0.001f);      // x 10, doubled by "root" and by `load`
        EXPECT_NEAR(arm.rotation, 0, 0.001f);
        EXPECT_NEAR(arm.scale.x, 2, 0.001f);
        EXPECT_NEAR(glm::distance(free.position, Vec2(20, 60)), 0, 0.001f);
        EXPECT_NEAR(free.scale.x, 1, 0.001f);
        EXPECT_FALSE(animation->getBone("leg"));
        EXPECT_NEAR(*animation->getSlotAlpha("body"), 0.5f, 0.01f);
    }
}

TEST_F(Skeleton, KeysMoveBonesAndSlots) {
    SkeletonAnimation* animation = SkeletonAnimation::create(load("newer.json"));
    EXPECT_EQ(animation->play("Move", false), 2);
    const auto getArm = [&](float dt) {
        animation->advance(dt);
        return *animation->getBone("arm");
    };
    EXPECT_NEAR(getArm(0).position.y, 20, 0.001f);
    EXPECT_NEAR(getArm(0.25f).scale.x, 2 * (1 + 2 * 0.104f), 0.01f);            // slow at first, by its curve
    EXPECT_NEAR(getArm(0.25f).position.y, 28, 0.001f);
    EXPECT_NEAR(std::abs(getArm(0).rotation), 180, 0.001f);                     // the short way from 170 to -170
    EXPECT_NEAR(*animation->getSlotAlpha("body"), 0.5f, 0.01f);
    EXPECT_NEAR(getArm(1.4f).position.y, 36, 0.001f);                           // held until the next key
    EXPECT_NEAR(getArm(5).position.y, 20, 0.001f);
}

TEST_F(Skeleton, ClipsEndOnceAndLoopsInEveryRound) {
    SkeletonAnimation* animation = show();
    animation->play("Short", false);
    Director::step(0.4f);
    EXPECT_EQ(takeEnded(), Names());
    Director::step(0.1f);
    Director::step(1);
    EXPECT_EQ(takeEnded(), Names{"Short"});
    EXPECT_EQ(animation->getPlaying(), "Short");

    animation->play("Other", true);
    Director::step(0.6f);
    EXPECT_EQ(takeEnded(), (Names{"Other", "Other"}));

    const LogLines log;
    EXPECT_EQ(animation->play("Missing", false), -1);                           // the looping clip goes on
    Director::step(0.2f);
    EXPECT_EQ(takeEnded(), Names{"Other"});

    animation->play("Short", false);
    Director::step(0.4f);
    animation->play("Move", false);                                             // a replaced clip doesn't complete
    Director::step(1.5f);
    EXPECT_EQ(takeEnded(), Names());

    animation->removeFromParent();                                              // shown again, the clip goes on
    scene->addChild(animation);
    Director::step(0.6f);
    EXPECT_EQ(takeEnded(), Names{"Move"});
}

TEST_F(Skeleton, QueuedClipsFollow) {
    SkeletonAnimation* animation = show();
    animation->queue("Short", false, 0.2f);                                     // nothing plays, so the delay counts from now
    animation->queue("Other", true);
    animation->queue("Move", false);                                            // after a round of the loop
    animation->queue("Short", false, 0.3f);                                     // cuts "Move" short
    const std::pair<float, const char*> steps[] = {{0.1f, ""}, {0.15f, "Short"}, {0.4f, "Short"}, {0.1f, "Other"},
                                                   {0.25f, "Move"}, {0.2f, "Move"}, {0.1f, "Short"}};
    for (const auto& [dt, name] : steps) {
        Director::step(dt);
        EXPECT_EQ(animation->getPlaying(), name) << dt;
    }
    EXPECT_EQ(takeEnded(), (Names{"Short", "Other"}));
}

TEST_F(Skeleton, AListenerMayDoAnything) {
    SkeletonAnimation* animation = show();
    animation->play("Other", true);
    animation->setCompleteListener([&](const std::string&) {
        ended.push_back("first");
        animation->setCompleteListener([&](const std::string& name) {
            ended.push_back(name);
            animation->removeFromParent();
            animation->play("Move", false);
        });
    });
    Director::step(1.1f);                                                       // round 2 of 4 removes the node
    EXPECT_EQ(takeEnded(), (Names{"first", "Other"}));
}

TEST_F(Skeleton, ClipsMix) {
    SkeletonAnimation* animation = SkeletonAnimation::create(load("newer.json"));
    animation->setMix("Move", "Still", 0.4f);
    animation->play("Move", false);
    animation->advance(1);
    animation->play("Still", true);
    const float heights[] = {36, 32, 28, 24, 20, 20};
    for (const float height : heights) {
        animation->advance(height == 36 ? 0 : 0.1f);
        EXPECT_NEAR(animation->getBone("arm")->position.y, height, 0.01f);
    }

    animation->setMix("Still", "Move", 0.4f);               // a mix is replaced half-way, before its pose is read
    animation->play("Move", false);
    animation->advance(1);
    animation->play("Still", true);
    animation->advance(0.2f);
    animation->play("Move", false);
    animation->advance(0);
    EXPECT_NEAR(animation->getBone("arm")->position.y, 28, 0.01f);
}

TEST_F(Skeleton, ShowsItsSkin) {
    SkeletonAnimation* animation = show();
    animation->setPosition({30, 10});
    step();
    EXPECT_EQ(at(40, 30), (Color3{128, 0, 0}));                                 // 20 x 20 round (40, 30), half transparent
    EXPECT_EQ(at(33, 23), (Color3{128, 0, 0}));
    EXPECT_EQ(at(28, 30), (Color3{0, 0, 0}));

    animation->setSkin("Green");                                                // only the lower right quarter is drawn
    animation->setSkin("Missing");
    step();
    EXPECT_EQ(at(46, 26), (Color3{0, 128, 0}));
    EXPECT_EQ(at(62, 12), (Color3{0, 128, 0}));
    EXPECT_EQ(at(42, 26), (Color3{0, 0, 0}));
    EXPECT_EQ(at(46, 34), (Color3{0, 0, 0}));

    animation->play("Move", false);
    step(1);                                                                    // the clip removes the picture
    EXPECT_EQ(at(46, 26), (Color3{0, 0, 0}));
}

TEST_F(Skeleton, AStartedClipIsSeenAtOnceAndCompletesLater) {
    folder.write("own.json", R"({"bones": [{"name": "root", "x": 20, "y": 20}],
        "slots": [{"name": "body", "bone": "root", "attachment": "body"}],
        "skins": {"default": {"body": {"body": {"path": "red", "width": 10, "height": 10}}}},
        "animations": {"Away": {"bones": {"root": {"translate": [{"time": 0, "x": 40}]}}}}})");
    for (const bool queued : {false, true}) {
        SkeletonAnimation* animation = show("own.json");
        scene->schedule("start", 0, [&](float) {                                // after this frame's update of the figure
            scene->unschedule("start");
            if (queued) animation->queue("Away", false);
            else animation->play("Away", false);
        });
        step(0.1f);
        EXPECT_EQ(at(60, 20), (Color3{255, 0, 0}));
        EXPECT_EQ(at(20, 20), kBlack);
        EXPECT_EQ(takeEnded(), Names());
        step(0.1f);
        EXPECT_EQ(takeEnded(), Names{"Away"});
        animation->removeFromParent();
    }

    SkeletonAnimation* animation = show();
    animation->play("Move", false);
    EXPECT_EQ(*animation->getSlotAlpha("body"), 0);
    EXPECT_NEAR(std::abs(animation->getBone("arm")->rotation), 170, 0.001f);
}

TEST_F(Skeleton, TurnedPicturesStandUpright) {
    folder.write("flag.json", R"({"bones": [{"name": "root"}],
        "slots": [{"name": "flag", "bone": "root", "attachment": "flag"}],
        "skins": {"default": {"flag": {"flag": {"width": 20, "height": 40}}}}})");
    show("flag.json")->setPosition({40, 40});
    step();
    EXPECT_EQ(at(40, 50), (Color3{255, 255, 255}));
    EXPECT_EQ(at(40, 30), (Color3{0, 0, 255}));
    EXPECT_EQ(at(55, 40), (Color3{0, 0, 0}));
}

TEST_F(Skeleton, FilesInUseAreSharedAndLeaveWithTheirLastUser) {
    const std::string page = folder.getPath() + "parts.png";
    const RefPtr<Texture> picture = TextureCache::load(page);
    RefPtr<SkeletonAnimation> node = SkeletonAnimation::create(load("newer.json"));
    AutoreleasePool::drain();                                                   // only the node holds its files
    folder.write("newer.json", "");
    RefPtr<SkeletonData> data = load("newer.json");
    EXPECT_TRUE(data);
    EXPECT_EQ(load("newer.json"), data);
    node = nullptr;
    AutoreleasePool::drain();
    EXPECT_EQ(TextureCache::load(page), picture);
    data = nullptr;
    AutoreleasePool::drain();
    EXPECT_NE(TextureCache::load(page), picture);

    const LogLines log;
    EXPECT_FALSE(load("newer.json"));
}

TEST_F(Skeleton, MissingFilesGiveNothing) {
    LogLines log;
    EXPECT_FALSE(load("missing.json"));
    EXPECT_FALSE(SkeletonData::create("missing.atlas", folder.getPath() + "newer.json", 1));
    EXPECT_FALSE(SkeletonAnimation::create(nullptr));
    EXPECT_EQ(log.take().size(), 2u);
}

TEST_F(Skeleton, DamagedFilesDoNoHarm) {
    const LogLines log;
    int loaded = 0;
    for (int round = 0; round < 600; ++round) {
        const AutoreleasePool pool;
        folder.write("bad.atlas", round % 3 ? kAtlas : damage(kAtlas));
        folder.write("bad.json", round % 3 ? damage(round % 2 ? kNewer : kOlder) : kNewer);
        SkeletonData* data = SkeletonData::create(folder.getPath() + "bad.atlas", folder.getPath() + "bad.json", 1);
        SkeletonAnimation* animation = SkeletonAnimation::create(data);
        if (!animation) continue;
        ++loaded;
        animation->setSkin("Green");
        animation->play("Move", true);
        scene->addChild(animation);
        for (const float dt : {0.0f, 0.7f, 2.0f}) animation->advance(dt);
        if (round % 20 == 0) Director::step(0);
        animation->removeFromParent();
    }
    EXPECT_GT(loaded, 100);
}

TEST_F(Skeleton, ArmaturesPlayTheirMovements) {
    folder.write("sheet.plist", R"(<plist><dict><key>frames</key><dict>
        <key>green.png</key><dict><key>frame</key><string>{{0,5},{5,5}}</string><key>offset</key><string>{0,0}</string>
        <key>rotated</key><false/><key>sourceSize</key><string>{5,5}</string></dict></dict>
        <key>metadata</key><dict><key>textureFileName</key><string>parts.png</string></dict></dict></plist>)");
    const std::string file = folder.write("wind.ExportJson", kArmature);
    EXPECT_FALSE(Armature::create("Wind"));
    Armature::addFile(file);
    const RefPtr<Armature> armature = Armature::create("Wind");
    ASSERT_TRUE(armature);
    Armature::removeFile(file);
    EXPECT_FALSE(Armature::create("Wind"));

    armature->setPosition({20, 40});
    scene->addChild(armature);
    step();
    EXPECT_EQ(at(30, 40), (Color3{0, 255, 0}));

    armature->setMovementCallback([&](Armature* sender, Armature::Movement movement, const std::string& name) {
        ended.push_back(name + std::to_string(static_cast<int>(movement)));
        if (movement == Armature::Movement::Complete) sender->removeFromParent();
    });
    armature->play("Blow", false);
    step(0.25f);
    EXPECT_EQ(at(50, 40), (Color3{0, 128, 0}));
    EXPECT_EQ(at(30, 40), kBlack);
    step(0.3f);
    EXPECT_EQ(takeEnded(), (Names{"Blow0", "Blow1"}));
    EXPECT_FALSE(armature->getParent());
}

TEST_F(Skeleton, DamagedArmaturesDoNoHarm) {
    const LogLines log;
    int loaded = 0;
    for (int round = 0; round < 300; ++round) {
        const AutoreleasePool pool;
        const std::string file = folder.write("bad.ExportJson", damage(kArmature));
        Armature::addFile(file);
        Armature* armature = Armature::create("Wind");
        Armature::removeFile(file);
        if (!armature) continue;
        ++loaded;
        armature->play("Blow", true);
        scene->addChild(armature);
        Director::step(0.3f);
        armature->removeFromParent();
    }
    EXPECT_GT(loaded, 10);
}
