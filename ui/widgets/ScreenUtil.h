#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/MenuItem.h"
#include "services/analytics/TATypes.h"
#include "ui/animation/UISpineRes.h"
#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMEvent;
}
class AutoLocalizeLabel;
class ScaleMenuItem;
class UISpineAnimation;

// Makes the things that every screen consists of, each in one call. Nothing here gives null: a thing whose file is
// missing is empty. Texts are centred.
class ScreenUtil {
public:
    static engine::Sprite* addPicture(engine::Node* parent, const std::string& frame, const engine::Vec2& position,
                                      int z = 0);

    // Without a clip the figure stands still. Whoever asks for a figure unloads its files at the end;
    // `AlertBase::addAnimation` does both.
    static UISpineAnimation* createAnimation(UISpineFileID file, const std::string& clip, bool loop);

    // A text of the game, by its key.
    static AutoLocalizeLabel* createText(const std::string& key, const TextSizes& sizes, const TextStyle& style,
                                         const TextBounds& bounds = {});
    static AutoLocalizeLabel* addText(engine::Node* parent, const std::string& key, const TextSizes& sizes,
                                      const TextStyle& style, const engine::Vec2& position,
                                      const TextBounds& bounds = {});

    // Words that have been looked up and filled in already; they stay when the language changes.
    static AutoLocalizeLabel* createLiteralText(const std::string& words, const TextSizes& sizes,
                                                const TextStyle& style, const TextBounds& bounds = {});
    static AutoLocalizeLabel* addLiteralText(engine::Node* parent, const std::string& words, const TextSizes& sizes,
                                             const TextStyle& style, const engine::Vec2& position,
                                             const TextBounds& bounds = {});

    // Digits and Latin letters, which look the same in every language.
    static AutoLocalizeLabel* createNumber(const std::string& text, float size, const TextStyle& style);

    // The text of a key in the current language. Each "{0}" in it is replaced by the next value.
    static std::string getText(const std::string& key, const std::vector<std::string>& values = {});

    // A picture with something on it: a text, a row of icon and text (`AutoCenterNode`), or null. The content is made
    // smaller when it is too wide, and stands a little above the middle, since the lower edge of buttons is thicker.
    static engine::Sprite* createPictureWith(const std::string& frame, engine::Node* content);

    // Such a picture as a button. For `idle` see `ScaleMenuItem`.
    static ScaleMenuItem* createButton(const std::string& frame, engine::Node* content,
                                       const engine::MenuItem::Callback& callback, bool idle = false);

    // Spends the jewels, hands over the goods, saves both together and tells analytics, unless `scene` is
    // `kTAConsumeNone`. With too few jewels nothing happens, and the answer is false.
    static bool payWithJewels(int price, TADiamondConsume scene, const std::function<void()>& handOver);

    // Calls the function at each event of this name while the node is in the scene. It ends with the node.
    static void listen(engine::Node* node, const std::string& event,
                       const std::function<void(lumaro2d::LMEvent*)>& function);
};
