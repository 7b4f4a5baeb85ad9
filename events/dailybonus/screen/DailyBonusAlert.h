#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "services/save/rewards/RewardCounts.h"
#include "ui/dialogs/AlertBase.h"

namespace engine {
class ColorLayer;
class Label;
}
class DailyBonusCellNode;
class RewardBubble;
class RoundEndProgress;

// The dialog of the daily bonus: the seven days, and the bar of the month with its boxes. The button claims the day,
// or shows the time until the next claim, or asks for the server's time again.
class DailyBonusAlert : public AlertBase {
public:
    static DailyBonusAlert* create(bool autoPop) { return createAlert<DailyBonusAlert>(autoPop); }
    explicit DailyBonusAlert(bool autoPop);
    ~DailyBonusAlert() override;

    float alertShadowOpacity() override { return 0.8f; }
    float alertContainerScale() override;
    void onEnter() override;
    void onExit() override;
    void didShow() override;
    void closeAction(engine::Ref* sender) override;         // first claims what is due
    bool onKeyBackAction() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

    // Unlimited boosters show the picture of their booster.
    static std::string getRewardIconFrameName(RewardType type, int count);         // `count` has no effect
    static std::string getMonthRewardIconFrameName(RewardType type);
    static std::string getBigMonthRewardIconFrameName(RewardType type);

protected:
    void build() override;

private:
    // Content
    void createCells();
    void refreshArea();                                     // shows the claim button, the clock or the retry button
    engine::Node* showInArea(engine::Node* node);
    ScaleMenuItem* createClaimButton();
    ScaleMenuItem* createRetryButton();
    engine::Node* createLoadingPlate();
    void updateTimeLabel();
    void createMonthBar();
    void refreshMonthlyBonus(bool animated);
    float getMonthBarWidth(int claims) const;
    engine::Vec2 getCurrentProgreePos() const;              // the end of the month bar's filling

    // The server's time
    void timeUpdated();
    void timeUpdateFailed();
    void connectAction();

    // Previews
    void showDayBonusTip(DailyBonusCellNode* cell);
    void showMonthlyBonusTips(int claim, const ScaleMenuItem* box);
    void hideTips();
    void popUpTip(RewardBubble* bubble, const engine::Vec2& anchor, const engine::Vec2& place, int tag);
    void showTomorrowTip();

    // Claiming
    void claimRewardAction();
    void playOpening(DailyBonusCellNode* cell);
    void flyToMonthBar(const engine::Vec2& from);
    void collectDay(int day, const RewardCounts& rewards);
    bool playMonthlyBoxAni();
    void addMonthReward(RewardType type, int count, const engine::Vec2& place);
    void collectMonthBox();
    void fly(engine::Node* icon, RewardType type, int count);

    bool autoPop;
    engine::Map<int, DailyBonusCellNode*> cells;            // by day
    ScaleMenuItem* claimItem = nullptr;                     // null unless it shows
    engine::RefPtr<engine::Node> areaNode;                  // the button or plate that `showInArea` added last
    AutoLocalizeLabel* timeLabel = nullptr;                 // null unless the time shows
    RoundEndProgress* monthBar = nullptr;
    float monthBarWidth = 0;
    struct MonthBox {
        int claim;
        ScaleMenuItem* box;
        engine::Sprite* check;
    };
    std::vector<MonthBox> monthBoxes;
    engine::RefPtr<RewardBubble> tip;                       // the one preview that shows
    int tipTag = 0;

    bool isClaiming = false;
    bool tapToCollect = false;                              // a tap collects the opened box of the month
    RewardCounts monthRewards;                              // the rewards of the box that this claim reaches
    engine::Map<RewardType, engine::Node*> monthIcons;
};
