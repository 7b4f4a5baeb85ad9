#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "level/model/elements/ElementTypes.h"
#include "ui/dialogs/AlertBase.h"

class CollectBubbleNode;
class GameData;
class LevelData;

// The base of the dialogs about a level: colours that show how hard it is, and its goals in a row.
class LevelAlertBase : public AlertBase {
public:
    ~LevelAlertBase() override;

    // The picture of a goal with the number to collect.
    static engine::Sprite* createGoal(TargetCollectType type, int number, float digitsScale = 1.2f);

protected:
    // `background` is a file name without the colour number and the extension, such as "AlertBG/ExitAlertBG".
    LevelAlertBase(LevelData* level, const std::string& background, std::vector<std::string> sheets);

    LevelData* getLevel() const { return level; }
    bool isTreasureLevel() const;
    int getColorScheme() const { return colorScheme; }              // 1 to 3: the difficulty; 3 for treasure levels
    std::string withColorScheme(const std::string& frame) const;    // "AlertBase/pattern" -> "AlertBase/pattern2.png"
    TextEffect getTitleEffect() const { return TextEffect(colorScheme); }
    TextEffect getTextEffect() const { return TextEffect(colorScheme + 3); }

    void addLevelCloseButton(const engine::Vec2& position);
    void addGoals(const std::map<TargetCollectType, int>& goals, const std::string& strip, float y, float scale,
                  float digitsScale = 1.2f);
    void addMessage(const std::string& key, const TextSizes& sizes, float y);       // between two ornaments

    // Shows the next warning before the player gives up. False when there is nothing left to warn of.
    bool showCollectBubble(GameData* game, const engine::Vec2& position, float scale);

private:
    engine::RefPtr<LevelData> level;
    int colorScheme;
    CollectBubbleNode* collectBubble = nullptr;             // a child; null until first shown
};
