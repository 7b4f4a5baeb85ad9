#include "app/startup/LoadingCloud.h"

#include <iterator>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
constexpr float kFadeIn = 0.5f;

// The clips that show a hint. Each has a second clip that hides it again: "BombDis" for "BombShow".
constexpr const char* kHints[] = {"BombShow", "ColShow", "ComboShow", "MissileShow", "SameShow"};

void popUp(Node* node, float delay) {
    node->setScale(0.001f);
    node->setVisible(false);
    node->run(Sequence::create({Delay::create(delay), Show::create(), ScaleTo::create(0.23f, 1.1f),
                                ScaleTo::create(0.17f, 0.95f), ScaleTo::create(0.17f, 1)}));
}
}  // namespace

LoadingCloud* LoadingCloud::create(LoadingCloudType type, Builder builder) {
    auto* cloud = new LoadingCloud;
    return finishCreate(cloud, cloud->initWithCloud(type, std::move(builder)));
}

bool LoadingCloud::initWithCloud(LoadingCloudType newType, Builder newBuilder) {
    type = newType;
    builder = std::move(newBuilder);
    return initWithDuration(1.6f, Scene::create());
}

void LoadingCloud::onEnter() {
    Transition::onEnter();
    getIncoming()->setVisible(false);
    createCover();
    switch (type) {
        case LoadingCloudType::EnterLevel: coverWithHint(); break;
        case LoadingCloudType::LeaveLevel: coverWithPicture("Loading/photo1.webp"); break;
        case LoadingCloudType::Screw: coverWithPicture("Loading/screw.webp"); break;
    }
    setUpdateEnabled(true);
}

void LoadingCloud::createCover() {
    cover = SpriteUtil::create("Loading/LoadingBG.webp");
    cover->setPosition(Director::getWindowSize().getMiddle());
    cover->setOpacity(0);
    addChild(cover, 2);
}

void LoadingCloud::createLabel(float delay) {
    const TextLook look{{255, 255, 255, 255}, {48, 119, 182, 255}, 6};
    const Vec2 place = cover->toLocal({Director::getWindowSize().width / 2, px(170)});
    popUp(ScreenUtil::addText(cover, "Common.Loading", {108}, look, place), delay);
}

void LoadingCloud::coverWithPicture(const std::string& file) {
    const Size size = cover->getContentSize();
    Sprite* picture = SpriteUtil::create(file);
    picture->setPosition({size.width / 2, size.height / 2 + px(90)});
    cover->addChild(picture);
    createLabel(0.05f);
    cover->run(Sequence::create({FadeTo::create(kFadeIn, 255), Delay::create(0.1f), createScreenChange()}));
}

// The next screen is built when the hint has played, or as soon as the cover is opaque if there is no hint.
void LoadingCloud::coverWithHint() {
    hint = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::LoadingHintAni);
    if (hint) {
        hint->setPosition(cover->getContentSize().getMiddle());
        hint->setVisible(false);
        cover->addChild(hint);
        hint->run(Sequence::create({Delay::create(0.3f), Call::create([this] { playHint(); })}));
    }
    createLabel(0.3f);
    const auto goOnWithoutHint = [this] {
        if (hintClip.empty()) run(createScreenChange());
    };
    cover->run(Sequence::create({FadeTo::create(kFadeIn, 255), Call::create(goOnWithoutHint)}));
}

void LoadingCloud::playHint() {
    const std::string clip = kHints[Random::between(0, static_cast<int>(std::size(kHints)) - 1)];
    if (hint->play(clip, false) < 0) return;
    hintClip = clip;
    hint->setCompleteListener([this](const std::string&) { run(createScreenChange()); });
    popUp(hint, 0);
}

TimedAction* LoadingCloud::createScreenChange() {
    const auto build = [this] {
        const Builder once = std::exchange(builder, nullptr);
        if (Node* screen = once ? once() : nullptr) getIncoming()->addChild(screen);
    };
    const auto swap = [this] {
        showIncoming();
        isReadyToLeave = true;
    };
    return Sequence::create({Call::create(build), Delay::create(type == LoadingCloudType::EnterLevel ? 0 : 0.1f),
                             Call::create(swap)});
}

void LoadingCloud::update(float) {
    if (std::exchange(isReadyToLeave, false)) leave();
}

void LoadingCloud::leave() {
    float delay = 0, fadeOut = 0.25f;
    if (type == LoadingCloudType::EnterLevel) {
        delay = 0.55f;
        fadeOut = 0.4f;
    }
    if (!hintClip.empty()) {
        hint->setCompleteListener(nullptr);
        std::string clip = hintClip;
        clip.replace(clip.find("Show"), 4, "Dis");
        hint->run(Sequence::create({Delay::create(0.05f), Call::create([this, clip] { hint->play(clip, false); })}));
    }
    cover->run(Sequence::create({Delay::create(delay), FadeTo::create(fadeOut, 0), Call::create([this] { finish(); })}));
}
