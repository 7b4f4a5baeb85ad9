#pragma once

#include <functional>

#include "engine/base/Map.h"
#include "engine/scene/Node.h"
#include "services/save/rewards/Reward.h"

namespace engine {
class Menu;
class Sprite;
}
class AutoLocalizeLabel;
class AutoLocalizeSprite;
class ScaleMenuItem;

// One day of the daily bonus: covered until it is claimed, then its rewards with a check mark.
class DailyBonusCellNode : public engine::Node {
public:
    static DailyBonusCellNode* createWithDay(int day);
    DailyBonusCellNode();
    ~DailyBonusCellNode() override;
    bool initWithDay(int day);

    std::function<void(DailyBonusCellNode*)> tapCallback;   // called when its cover is tapped

    void refresh(bool animated, float delay);               // shows the state of its day
    void showRewardNode(bool animated);
    void removePageNode();                                  // removes the cover
    void setEnabled(bool on);                               // off: taps go through to the dialog
    void showTomorrowSprite(bool animated, float delay);
    AutoLocalizeLabel* getDayTitle() const { return dayTitle; }
    // A hidden copy of the reward's icon. After the claim it flies to its counter.
    engine::Sprite* getRewardIcon(RewardType type) const { return rewardIcons.at(type); }
    int getDay() const { return day; }

private:
    bool isLarge() const;                                   // whether it is the last day
    void showPageNode(bool today);
    void showDayTitle(bool today);
    void addReward(engine::Node* parent, RewardType type, int count, const engine::Vec2& place, float countY, bool animated);

    int day = 1;
    // Children.
    engine::Menu* menu = nullptr;
    ScaleMenuItem* coverItem = nullptr;
    engine::Node* rewardNode = nullptr;
    engine::Sprite* collectedSprite = nullptr;
    AutoLocalizeSprite* tomorrowSprite = nullptr;
    AutoLocalizeLabel* dayTitle = nullptr;
    engine::Map<RewardType, engine::Sprite*> rewardIcons;
};
