#pragma once

#include <functional>

#include "app/mainscreen/MainLayerBase.h"

class GuideLayer;
class RoomData;
class ShowBoxBonusLayer;
enum ScenarioID : int;

// The main screen of the story: the room that the player furnishes.
class BuildMainLayer : public MainLayerBase {
public:
    static BuildMainLayer* create(MainSource source, RoomData* room);       // null without a room

    RoomData* getRoomData() const { return room; }

    // Both end by their callback, which hears the id, never inside the call.
    void showGuide(GuideID id);
    void showScenario(ScenarioID id);
    std::function<void(GuideID)> guideDidEndCallback;
    std::function<void(ScenarioID)> scenarioDidEndCallback;
    GuideLayer* getGuideLayer() const { return guide; }             // null while no tutorial shows

    // The box for so many pieces of furniture.
    void showBonusBoxAni();
    ShowBoxBonusLayer* getShowBoxBonusLayer() const { return bonusLayer; }  // null while it doesn't show
    void claimBuildBonus();

private:
    engine::RefPtr<RoomData> room;
    GuideLayer* guide = nullptr;
    ShowBoxBonusLayer* bonusLayer = nullptr;
};
