#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/actions/Easing.h"
#include "ui/labels/LabelExt.h"

namespace engine {
class Action;
class TimedAction;
}

// A text whose letters are sprites that can move one by one. What stands between two "#" is shown in the red colour.
// The index of a letter doesn't count blanks.
class LabelAnimated : public LabelExt {
public:
    using Callback = std::function<void()>;

    // Null when there is no such font, here and below.
    static LabelAnimated* createWithTTF(const std::string& text, const std::string& fontFile, float fontSize,
                                        const engine::Size& dimensions = {}, Align hAlignment = Align::Left,
                                        VerticalAlign vAlignment = VerticalAlign::Top);
    static LabelAnimated* createWithTTF(const engine::FontConfig& ttfConfig, const std::string& text,
                                        Align hAlignment = Align::Left, float maxLineWidth = 0);

    // Arabic text is drawn as one picture, aligned right: its letters are joined, so they can't be sprites.
    static LabelAnimated* createWithLocalizationTTF(const std::string& text, float fontSize, float maxLineWidth = 0,
                                                    Align hAlignment = Align::Left,
                                                    VerticalAlign vAlignment = VerticalAlign::Top);

    using LabelExt::LabelExt;

    // Removes all children, also those that are no letters.
    void setString(const std::string& text) override;

    void setNormalTextColor(const engine::Color3& color);
    void setRedTextColor(const engine::Color3& color);
    void refreshTextColor();
    bool ifRedText(int index) const;                        // here the index counts blanks, too

    void setCharScale(int index, float scale);
    void setCharOpacity(int index, float opacity);
    void setCharRotation(int index, float degrees);
    void setAllCharsScale(float scale);
    void setAllCharsOpacity(float opacity);
    void setAllCharsRotation(float degrees);
    void offsetAllCharsPositionBy(const engine::Vec2& offset);
    void runActionOnSpriteAtIndex(int index, engine::Action* action);
    void stopActionsOnAllSprites();

    // Every letter runs a copy of the action. When the action of the last letter has ended, the callback is called
    // and, with `removeAfter`, that letter is removed. Without letters only the callback is called.
    void runActionOnAllSprites(engine::TimedAction* action, bool removeAfter = false, const Callback& callback = {});

    // The same, but one letter after another: the last one starts after `totalDelay` seconds.
    void runActionOnAllSpritesSequentially(engine::TimedAction* action, float totalDelay, bool removeAfter = false,
                                           const Callback& callback = {});
    void runActionOnAllSpritesSequentiallyReverse(engine::TimedAction* action, float totalDelay,
                                                  bool removeAfter = false, const Callback& callback = {});

    // Entrances and effects, letter by letter.
    void animateInTypeWriter(float totalDelay, bool removeAfter = false, const Callback& callback = {});
    void animateInFlyInFromLeft(float totalDelay);
    void animateInFlyInFromRight(float totalDelay);
    void animateInFlyInFromTop(float totalDelay);
    void animateInFlyInFromBottom(float totalDelay);
    void animateInDropFromTop(float totalDelay);
    void animateInSwell(float totalDelay);
    void animateSwell(float totalDelay);
    void animateRainbow(float totalDelay);
    void flyPastAndRemove();
    void animateInRevealFromLeft(float duration);
    void animateJump(float totalDelay, float height, float duration);
    void animateStretchElastic(float outDuration, float backDuration, float factor);
    void animateInSpin(float duration, int turns);
    void animateInVortex(float duration, int turns);
    void animateInVortex(bool removeAfter, bool withTrails, float duration, int turns);

private:
    enum class Order { FromFirst, FromLast };

    engine::Sprite* getChar(int index) const;               // null when that child is no letter
    template <class Function>
    void forEachChar(Function function) const;

    void runInOrder(Order order, engine::TimedAction* action, float totalDelay, bool removeAfter,
                    const Callback& callback);
    void flyIn(const engine::Vec2& from, Order order, float totalDelay, const engine::EaseFunction& ease);
    void addTrails(float duration, int turns);
    engine::Vec2 getScreenSize() const;                     // in the label's own points

    std::vector<std::pair<int, int>> redRanges;             // first and last character
    engine::Color3 normalColor{0, 0, 0}, redColor{0, 0, 0};
};
