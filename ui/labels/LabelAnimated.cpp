#include "ui/labels/LabelAnimated.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/base/Utf8.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/values/LMRandom.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr const char* kArabicFont = "Font/NotoNaskhArabic-Bold.ttf";

// Removes pairs of "#" from a text. Returns the first and last index of the characters between each pair. A "#"
// without a partner stays in the text.
std::vector<std::pair<int, int>> takeRedRanges(std::u32string& text) {
    std::vector<std::pair<int, int>> ranges;
    size_t begin = text.find(U'#'), end = 0;
    while (begin != text.npos && (end = text.find(U'#', begin + 1)) != text.npos) {
        text.erase(end, 1);
        text.erase(begin, 1);
        ranges.emplace_back(static_cast<int>(begin), static_cast<int>(end) - 2);
        begin = text.find(U'#', end - 1);
    }
    return ranges;
}

TimedAction* createSwell() { return Sequence::create({ScaleTo::create(0.2f, 1.5f), ScaleTo::create(0.2f, 1)}); }

// Moves along a quarter of a circle. `direction` leads from start to end, `bulge` to the side to which it bends.
TimedAction* createQuarter(float seconds, float radius, const Vec2& direction, const Vec2& bulge) {
    const float height = radius * (1 - std::sqrt(0.5f));
    auto* out = Ease::create(MoveBy::create(seconds / 2, bulge * height), Easing::sineOut);
    auto* back = Ease::create(MoveBy::create(seconds / 2, -bulge * height), Easing::sineIn);
    return Together::create({MoveBy::create(seconds, direction * radius), Sequence::create({out, back})});
}

// Turns clockwise round a centre that lies at the same height, starting to the right or to the left of it.
TimedAction* createCircles(float secondsForQuarter, float radius, bool fromRight, int turns) {
    constexpr Vec2 kDirections[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
    constexpr Vec2 kBulges[] = {{1, -1}, {-1, -1}, {-1, 1}, {1, 1}};
    Vector<TimedAction*> quarters;
    for (int i = 0; i < 4 * turns; ++i) {
        const int quarter = (i + (fromRight ? 0 : 2)) % 4;
        quarters.add(createQuarter(secondsForQuarter, radius, kDirections[quarter], kBulges[quarter]));
    }
    return Ease::create(Sequence::create(quarters), Easing::sineOut);
}
}  // namespace

LabelAnimated* LabelAnimated::createWithTTF(const std::string& text, const std::string& fontFile, float fontSize,
                                            const Size& dimensions, Align hAlignment, VerticalAlign vAlignment) {
    auto* label = new LabelAnimated(hAlignment, vAlignment);
    return finishCreate(label, label->initWithFont({fontFile, fontSize}, text, dimensions));
}

LabelAnimated* LabelAnimated::createWithTTF(const FontConfig& ttfConfig, const std::string& text, Align hAlignment,
                                            float maxLineWidth) {
    auto* label = new LabelAnimated(hAlignment);
    label->setMaxLineWidth(maxLineWidth);
    return finishCreate(label, label->initWithFont(ttfConfig, text));
}

LabelAnimated* LabelAnimated::createWithLocalizationTTF(const std::string& text, float fontSize, float maxLineWidth,
                                                        Align hAlignment, VerticalAlign vAlignment) {
    if (LMLanguageManager::currentGameLanguage() == LMLanguageType::Arabic) {
        auto* label = new LabelAnimated(Align::Right);
        const bool initialised = label->init() && label->setSystemFont(kArabicFont, fontSize);
        if (initialised) label->setString(text);
        return finishCreate(label, initialised);
    }
    auto* label = new LabelAnimated(hAlignment, vAlignment);
    return finishCreate(label, label->initWithLocalizationTTF(text, fontSize, maxLineWidth));
}

void LabelAnimated::setString(const std::string& text) {
    std::u32string characters;
    const bool readable = Utf8::decode(text, characters);
    redRanges = takeRedRanges(characters);
    removeAllChildren();
    LabelExt::setString(readable ? Utf8::encode(characters) : text);
    refreshTextColor();
}

void LabelAnimated::setNormalTextColor(const Color3& color) {
    normalColor = color;
    refreshTextColor();
}

void LabelAnimated::setRedTextColor(const Color3& color) {
    redColor = color;
    refreshTextColor();
}

void LabelAnimated::refreshTextColor() {
    for (int i = 0; i < getLength(); ++i) {
        if (Sprite* letter = getLetter(i)) letter->setColor(ifRedText(i) ? redColor : normalColor);
    }
}

bool LabelAnimated::ifRedText(int index) const {
    return std::any_of(redRanges.begin(), redRanges.end(),
                       [index](const auto& range) { return index >= range.first && index <= range.second; });
}

Sprite* LabelAnimated::getChar(int index) const { return dynamic_cast<Sprite*>(getChildren().at(index)); }

template <class Function>
void LabelAnimated::forEachChar(Function function) const {
    for (Node* child : getChildren()) {
        if (auto* letter = dynamic_cast<Sprite*>(child)) function(letter);
    }
}

static uint8_t toOpacity(float opacity) { return static_cast<uint8_t>(std::clamp(opacity, 0.0f, 255.0f)); }

void LabelAnimated::setCharScale(int index, float scale) {
    if (Sprite* letter = getChar(index)) letter->setScale(scale);
}

void LabelAnimated::setCharOpacity(int index, float opacity) {
    if (Sprite* letter = getChar(index)) letter->setOpacity(toOpacity(opacity));
}

void LabelAnimated::setCharRotation(int index, float degrees) {
    if (Sprite* letter = getChar(index)) letter->setRotation(degrees);
}

void LabelAnimated::setAllCharsScale(float scale) {
    forEachChar([scale](Sprite* letter) { letter->setScale(scale); });
}

void LabelAnimated::setAllCharsOpacity(float opacity) {
    forEachChar([opacity](Sprite* letter) { letter->setOpacity(toOpacity(opacity)); });
}

void LabelAnimated::setAllCharsRotation(float degrees) {
    forEachChar([degrees](Sprite* letter) { letter->setRotation(degrees); });
}

void LabelAnimated::offsetAllCharsPositionBy(const Vec2& offset) {
    forEachChar([offset](Sprite* letter) { letter->setPosition(letter->getPosition() + offset); });
}

void LabelAnimated::runActionOnSpriteAtIndex(int index, Action* action) {
    if (Sprite* letter = getChar(index)) letter->run(action);
}

void LabelAnimated::stopActionsOnAllSprites() {
    forEachChar([](Sprite* letter) { letter->stopActions(); });
}

void LabelAnimated::runActionOnAllSprites(TimedAction* action, bool removeAfter, const Callback& callback) {
    runInOrder(Order::FromFirst, action, 0, removeAfter, callback);
}

void LabelAnimated::runActionOnAllSpritesSequentially(TimedAction* action, float totalDelay, bool removeAfter,
                                                      const Callback& callback) {
    runInOrder(Order::FromFirst, action, totalDelay, removeAfter, callback);
}

void LabelAnimated::runActionOnAllSpritesSequentiallyReverse(TimedAction* action, float totalDelay, bool removeAfter,
                                                             const Callback& callback) {
    runInOrder(Order::FromLast, action, totalDelay, removeAfter, callback);
}

void LabelAnimated::runInOrder(Order order, TimedAction* action, float totalDelay, bool removeAfter,
                               const Callback& callback) {
    const int last = getChildrenCount() - 1;
    if (last < 0) {
        run(Call::create(callback));
        return;
    }
    for (int i = 0; i <= last; ++i) {
        const int step = order == Order::FromFirst ? i : last - i;
        const bool isLast = step == last;
        getChildren().at(i)->run(Sequence::create({
            Delay::create(totalDelay * step / std::max(last, 1)), action->clone(),
            isLast ? Call::create(callback) : nullptr, isLast && removeAfter ? RemoveSelf::create() : nullptr}));
    }
}

Vec2 LabelAnimated::getScreenSize() const {
    const Size window = Director::getWindowSize();
    return Vec2(window.width, window.height) / getScale();
}

void LabelAnimated::flyIn(const Vec2& from, Order order, float totalDelay, const EaseFunction& ease) {
    offsetAllCharsPositionBy(from);
    runInOrder(order, Ease::create(MoveBy::create(1, -from), ease), totalDelay, false, {});
}

void LabelAnimated::animateInTypeWriter(float totalDelay, bool removeAfter, const Callback& callback) {
    setAllCharsScale(0);
    runActionOnAllSpritesSequentially(ScaleTo::create(0, 1), totalDelay, removeAfter, callback);
}

void LabelAnimated::animateInFlyInFromLeft(float totalDelay) {
    flyIn({-getScreenSize().x, 0}, Order::FromFirst, totalDelay, Easing::exponentialOut);
}

void LabelAnimated::animateInFlyInFromRight(float totalDelay) {
    flyIn({getScreenSize().x, 0}, Order::FromLast, totalDelay, Easing::exponentialOut);
}

void LabelAnimated::animateInFlyInFromTop(float totalDelay) {
    flyIn({0, getScreenSize().y}, Order::FromFirst, totalDelay, Easing::exponentialOut);
}

void LabelAnimated::animateInFlyInFromBottom(float totalDelay) {
    flyIn({0, -getScreenSize().y}, Order::FromFirst, totalDelay, Easing::exponentialOut);
}

void LabelAnimated::animateInDropFromTop(float totalDelay) {
    flyIn({0, getScreenSize().y}, Order::FromFirst, totalDelay, Easing::bounceOut);
}

void LabelAnimated::animateInSwell(float totalDelay) {
    setAllCharsScale(0);
    animateSwell(totalDelay);
}

void LabelAnimated::animateSwell(float totalDelay) { runActionOnAllSpritesSequentially(createSwell(), totalDelay); }

void LabelAnimated::animateRainbow(float totalDelay) {
    constexpr Color3 kColors[] = {{255, 0, 0}, {255, 153, 51}, {255, 255, 0}, {0, 255, 0},
                                  {0, 0, 255}, {102, 0, 204}, {255, 51, 255}, {255, 255, 255}};
    Vector<TimedAction*> tints;
    for (const Color3& color : kColors) tints.add(TintTo::create(0.2f, color));
    runActionOnAllSpritesSequentially(Sequence::create(tints), totalDelay);
}

// The letters rush in from the left, drift through the middle and rush out to the right.
void LabelAnimated::flyPastAndRemove() {
    const float width = getScreenSize().x;
    const auto createFastMove = [width] {
        return Ease::create(MoveBy::create(0.5f, {width * 0.975f, 0}), Easing::exponentialInOut);
    };
    auto* swell = Sequence::create({ScaleTo::create(0.45f, 1.5f), ScaleTo::create(0.45f, 1)});
    auto* drift = Together::create({MoveBy::create(0.9f, {width * 0.05f, 0}), swell});
    offsetAllCharsPositionBy({-width, 0});
    runActionOnAllSpritesSequentiallyReverse(Sequence::create({createFastMove(), drift, createFastMove()}), 0.7f, true);
}

// The letters slide out from under the first one.
void LabelAnimated::animateInRevealFromLeft(float duration) {
    if (getChildrenCount() < 2) return;
    setAllCharsOpacity(0);
    Node* first = getChildren().at(0);
    first->setOpacity(255);
    first->setZOrder(first->getZOrder() + 10);
    for (Node* child : getChildren()) {
        if (child == first) continue;
        const Vec2 position = child->getPosition();
        child->setX(first->getPosition().x);
        child->run(Ease::create(Together::create({MoveTo::create(duration, position), FadeTo::create(duration, 255)}),
                                Easing::exponentialOut));
    }
}

void LabelAnimated::animateJump(float totalDelay, float height, float duration) {
    const int last = getChildrenCount() - 1;
    for (int i = 0; i <= last; ++i) {
        Node* child = getChildren().at(i);
        child->run(Sequence::create({Delay::create(totalDelay * i / std::max(last, 1)),
                                     JumpTo::create(duration, child->getPosition(), height, 1)}));
    }
}

void LabelAnimated::animateStretchElastic(float outDuration, float backDuration, float factor) {
    const float width = getContentSize().width;
    for (Node* child : getChildren()) {
        const Vec2 position = child->getPosition();
        child->run(Sequence::create({MoveTo::create(outDuration, {(position.x - width / 4) * factor, position.y}),
                                     Ease::create(MoveTo::create(backDuration, position), Easing::elasticOut)}));
    }
}

// The letters stay upright while the label turns.
void LabelAnimated::animateInSpin(float duration, int turns) {
    const float middle = getContentSize().width / 2;
    setAllCharsOpacity(0);
    for (Node* child : getChildren()) {
        const Vec2 position = child->getPosition();
        child->setX(middle);
        child->run(Ease::create(MoveTo::create(duration, position), Easing::exponentialOut));
        child->run(Ease::create(RotateBy::create(duration, -360.0f * turns), Easing::sineOut));
        child->run(FadeTo::create(duration, 255));
    }
    run(Ease::create(RotateBy::create(duration, 360.0f * turns), Easing::sineOut));
}

void LabelAnimated::animateInVortex(float duration, int turns) { animateInVortex(false, true, duration, turns); }

void LabelAnimated::animateInVortex(bool removeAfter, bool withTrails, float duration, int turns) {
    const uint8_t shownOpacity = getOpacity();
    setOpacity(0);
    run(FadeTo::create(duration / 4, shownOpacity));
    if (withTrails) addTrails(duration, turns);

    const float middle = getContentSize().width / 2;
    for (int i = 0; i < getChildrenCount(); ++i) {
        const int ownTurns = i % 2 == 0 ? turns - 1 : i % 3 == 0 ? turns + 1 : turns;
        if (ownTurns <= 0) continue;
        Node* child = getChildren().at(i);
        const float x = child->getPosition().x;
        const float seconds = LMRandom::randomIntBetween(0, 9) / 10.0f + duration;
        child->run(createCircles(seconds / ownTurns / 4, std::abs(middle - x), x > middle, ownTurns));
    }
    if (removeAfter) run(Sequence::create({Delay::create(3 * duration), RemoveSelf::create()}));
}

// Three fainter copies, which remove themselves.
void LabelAnimated::addTrails(float duration, int turns) {
    for (int i = 1; i <= 3 && getParent(); ++i) {
        LabelAnimated* trail = createWithTTF(getFontConfig(), getString(), Align::Centre);
        if (!trail) return;
        trail->textColor = textColor;
        trail->redRanges = redRanges;
        trail->redColor = redColor;
        trail->setNormalTextColor(normalColor);
        trail->setOpacity(static_cast<uint8_t>(100 / i));
        trail->setScale(getScale());
        trail->setPosition(getPosition());
        getParent()->addChild(trail);
        trail->animateInVortex(true, false, duration, turns);
    }
}
