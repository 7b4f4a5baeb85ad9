#include "level/scene/dialogs/LevelAlertBase.h"

#include <algorithm>

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelData.h"
#include "level/scene/GoalLayer.h"
#include "level/scene/dialogs/CollectBubbleNode.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static std::vector<std::string> withGoals(std::vector<std::string> sheets) {
    sheets.emplace_back("Target/Target");
    return sheets;
}

LevelAlertBase::LevelAlertBase(LevelData* level, const std::string& background, std::vector<std::string> sheets)
    : AlertBase(background + std::to_string(GoalLayer::getColorScheme(level)) + ".webp", withGoals(std::move(sheets))),
      level(level), colorScheme(GoalLayer::getColorScheme(level)) {}

LevelAlertBase::~LevelAlertBase() = default;

bool LevelAlertBase::isTreasureLevel() const { return level->getLevelScene() == kLevelSceneTreasure; }

std::string LevelAlertBase::withColorScheme(const std::string& frame) const {
    return frame + std::to_string(colorScheme) + ".png";
}

void LevelAlertBase::addLevelCloseButton(const Vec2& position) {
    addCloseButton(position, "AlertBase/btn_close" + (colorScheme < 2 ? "" : std::to_string(colorScheme - 1)) + ".png");
}

Sprite* LevelAlertBase::createGoal(TargetCollectType type, int number, float digitsScale) {
    Sprite* goal = SpriteUtil::createWithSpriteFrameName("Target/target_" + std::to_string(type) + ".png");
    auto* digits = lumaro2d::LMLabelSpriteFrame::create(std::to_string(number), "Target/Num/");
    digits->setAnchor({0.5f, 0});
    digits->setScale(digitsScale);
    digits->setPosition({goal->getContentSize().width / 2 + px(47), px(8)});
    goal->addChild(digits);
    return goal;
}

void LevelAlertBase::addGoals(const std::map<TargetCollectType, int>& goals, const std::string& strip, float y, float scale,
                              float digitsScale) {
    addPicture(withColorScheme(strip), {middle(), y})->setScale(2);
    const auto count = static_cast<float>(goals.size());
    const float step = px(std::min(325.0f, 1300 / std::max(count, 1.0f)));
    float x = middle() - (count - 1) * step / 2;
    for (const auto& [type, number] : goals) {
        Sprite* goal = createGoal(type, number, digitsScale);
        goal->setScale(scale);
        goal->setPosition({x, y});
        containerNode->addChild(goal);
        x += step;
    }
}

void LevelAlertBase::addMessage(const std::string& key, const TextSizes& sizes, float y) {
    const float away = px(370);
    addText(key, sizes, getTextEffect(), {middle(), y})->setPerfectWidth(2 * away - px(40));
    Sprite* left = addPicture(withColorScheme("AlertBase/pattern"), {middle() - away, y});
    left->setAnchor({1, 0.5f});
    Sprite* right = addPicture(withColorScheme("AlertBase/pattern"), {middle() + away, y});
    right->setAnchor({0, 0.5f});
    right->setFlippedX(true);
}

bool LevelAlertBase::showCollectBubble(GameData* game, const Vec2& position, float scale) {
    if (!collectBubble) {
        collectBubble = CollectBubbleNode::create(game);
        if (!collectBubble) return false;
        collectBubble->setPosition(position);
        collectBubble->setScale(scale);
        containerNode->addChild(collectBubble);
        collectBubble->enter();
    }
    return collectBubble->showContent();
}
