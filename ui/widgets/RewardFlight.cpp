#include "ui/widgets/RewardFlight.h"

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
enum { kTrailZ = 9998, kIconZ = 9999 };
constexpr int kBumpTag = 4711;
}  // namespace

void RewardFlight::fly(Node* layer, const Spray& spray, const std::function<void()>& firstArrived) {
    constexpr int kIcons = 5;
    for (int i = 0; i < kIcons; ++i) {
        const float delay = spray.interval * static_cast<float>(i);
        Sprite* icon = SpriteUtil::createWithSpriteFrameName(spray.frame);
        icon->setPosition(spray.from);
        icon->setOpacity(spray.fadeIn > 0 ? 0 : 255);
        layer->addChild(icon, kIconZ);
        if (spray.sparkles) addTrail(layer, spray.from, spray.to, spray.seconds, delay);

        const auto arrive = [layer, i, spray, firstArrived] {
            SoundManager::playEffect(kSoundCoin, i < spray.forcedSounds);
            if (spray.sparkles && i % 2 == 0) addBurst(layer, spray.to);
            if (i == 0 && firstArrived) firstArrived();
        };
        auto* move = Together::create({createCurvedMove(spray.seconds, spray.from, spray.to),
                                       ScaleTo::create(spray.seconds, spray.scale)});
        icon->run(Sequence::create({Delay::create(spray.sparkles ? 0 : delay), FadeTo::create(spray.fadeIn, 255)}));
        icon->run(Sequence::create({Delay::create(delay), move, Call::create(arrive),
                                    FadeTo::create(spray.fadeOut, 0), RemoveSelf::create()}));
    }
}

void RewardFlight::fly(Node* layer, Node* icon, const Single& single, const std::function<void()>& arrived) {
    const RefPtr<Node> kept(icon);
    const Vec2 from = layer->toLocal(NodeUtil::getWorldMiddle(icon));
    const float scale = NodeUtil::getRealScale(icon) / NodeUtil::getRealScale(layer);
    icon->removeFromParent();
    icon->setAnchor({0.5f, 0.5f});
    icon->setPositionedByAnchor(true);
    icon->setPosition(from);
    icon->setScale(scale);
    icon->setVisible(true);
    layer->addChild(icon, kIconZ);
    if (single.trail) addTrail(layer, from, single.to, single.seconds);

    const auto arrive = [layer, single, arrived] {
        SoundManager::playEffect(kSoundProp);
        if (single.stars) addBurst(layer, single.to);
        if (arrived) arrived();
    };
    auto* move = Together::create({createCurvedMove(single.seconds, from, single.to),
                                   ScaleTo::create(single.seconds, scale * single.scale)});
    auto* vanish = Together::create({FadeTo::create(0.2f, 0), ScaleTo::create(0.2f, scale * single.scale * 0.33f)});
    icon->run(Sequence::create({move, Call::create(arrive), vanish, RemoveSelf::create()}));
}

TimedAction* RewardFlight::createCurvedMove(float seconds, const Vec2& from, const Vec2& to) {
    return Ease::create(BezierTo::create(seconds, {to.x, from.y}, {to.x, (from.y + to.y) / 2}, to), Easing::sineIn);
}

void RewardFlight::addTrail(Node* layer, const Vec2& from, const Vec2& to, float seconds, float delay) {
    auto* trail = MotionStreakEx::create(0.36f, px(16), px(150), kWhite, "Build/coin_tail.webp");
    if (!trail) return;
    trail->setBlend(Blend::Additive);
    trail->setPosition(from);
    layer->addChild(trail, kTrailZ);
    trail->run(Sequence::create({Delay::create(delay), createCurvedMove(seconds, from, to), RemoveSelf::create()}));
}

void RewardFlight::addBurst(Node* layer, const Vec2& position) {
    UISpineAnimation* stars = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::RewardStarsExplode);
    if (!stars) return;
    stars->setPosition(position);
    stars->setRotation(static_cast<float>(Random::between(0, 360)));
    layer->addChild(stars, kIconZ);
    stars->playAndRemove("RewardStarsExplode");
}

// The counter swells only once for rewards that arrive together.
void RewardFlight::bump(Node* counter, float delay) {
    if (!counter || counter->findAction(kBumpTag)) return;
    const float scale = counter->getScale();
    counter->run(Sequence::create({Delay::create(delay), ScaleTo::create(0.2f, scale * 1.2f),
                                   ScaleTo::create(0.2f, scale)}))->setTag(kBumpTag);
}
