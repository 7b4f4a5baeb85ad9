#pragma once

#include <map>
#include <string>
#include <vector>

#include "ui/dialogs/AlertBase.h"

namespace engine {
class Scene;
}
class BuildingData;
class BuildingItem;
class RoomBuildingLayer;
class RoomCardBase;
class RoomData;
class RoomPageLayer;

// The dialog in which the player chooses a room. It fills the window: a column of buildings, and beside it the rooms
// of the selected building. A tap on the room in the middle enters it.
class RoomSelectAlert : public AlertBase {
public:
    // When the dialog is shown, it scrolls to `room`, which may be null. With `showTreasureChallenge` it opens at the
    // card of the treasure room.
    static RoomSelectAlert* create(RoomData* room, bool showTreasureChallenge);
    RoomSelectAlert(RoomData* room, bool showTreasureChallenge);
    ~RoomSelectAlert() override;

    void build() override;
    void loadResources() override;
    void unloadResources() override;
    engine::Node* getBGNode() override;             // an empty node as large as the window
    float alertContainerScale() override { return 1; }
    float alertShadowOpacity() override { return 0.5f; }
    int alertTag() override { return 1001; }        // not `kAlertTag`, so other dialogs may open beside this one
    void didShow() override;

    virtual void displayRoom(RoomData* room);
    virtual void displayTreasureChallenge();
    RoomPageLayer* getCurrentRoomPageLayer() const; // the rooms of the selected building; may be null
    RoomCardBase* getCurrentRoomCard() const;

protected:
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;

    virtual void loadAllBuildingItem();
    virtual void showBuildingPage();
    virtual void updateRoomHint(int page);
    virtual void updateTitle();
    virtual void showMessage(const std::string& key);

private:
    BuildingData* getSelectedBuilding() const;
    void selectBuilding(int id);
    void buildingAction(BuildingItem* item);
    void roomAction(RoomCardBase* card);
    void enter(RoomCardBase* card);
    void leaveTo(engine::Scene* scene);
    engine::Vec2 getBackPosition() const;
    engine::Vec2 getTitlePosition() const;
    engine::Vec2 getBuildingLayerPosition() const;

    engine::RefPtr<RoomData> room;                  // the room to scroll to; may be null
    bool startsOnTreasure;
    bool isLeaving = false;

    // Children of `containerNode`.
    engine::Sprite *titleBand = nullptr, *line = nullptr;
    ScaleMenuItem* backButton = nullptr;
    RoomBuildingLayer* buildingLayer = nullptr;
    std::map<int, RoomPageLayer*> pages;            // by building, made when it is first selected
    std::vector<engine::Sprite*> dots;
};
