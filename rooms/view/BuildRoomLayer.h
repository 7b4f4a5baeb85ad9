#pragma once

#include <functional>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"

class BuildItemSprite;
class BuildMainLayer;
class RoomBgLayer;
class RoomData;
class RoomMenu;
class ScaleMenuItem;
class SkinItemCfg;
class SlotButton;
class SlotCfg;
class SlotData;

// A room with its furniture, and over it the buttons of its slots. Usually these are what the player can do now: buy a
// slot, or choose a style for one. In the preview every slot has one.
class BuildRoomLayer : public engine::Layer {
public:
    static BuildRoomLayer* create(RoomData* room);          // null without one
    ~BuildRoomLayer() override;
    using engine::Layer::init;
    bool init(RoomData* room);

    // Set by the owner.
    std::function<void(RoomData*, int slotID)> chooseItemCallback;
    std::function<void(int slotID)> coinUseCallback;        // after a purchase; without it nothing is sold
    std::function<void()> coinNotEnoughCallback;
    std::function<engine::Vec2()> leftButtonBottom;         // below the buttons along the edges, in the world
    std::function<engine::Vec2()> rightButtonBottom;

    // Build all furniture or all buttons anew.
    void refreshItems();
    void refreshSlots();

    // Which buttons there are, and whether they show.
    void showPreview();
    void hidePreview();
    virtual bool getIsPreview() const { return preview; }
    virtual void setIsPreview(bool on) { preview = on; }
    void showAllSlots(bool animated);
    void hideAllSlots(bool animated);
    void setRoomMenuEnabled(bool enabled);
    void setRoomTouchEnabled(bool enabled);

    // The bubble with name and price of a slot, which sells it. There is one at a time.
    void showSlotDetail(SlotData* slot);
    void hideSlotDetail();
    ScaleMenuItem* getCurrentSlotMenuItem() const { return slotDetail; }        // null when closed

    // What the buttons do.
    void slotsAction(engine::Ref* sender);
    void tipsAction(engine::Ref* sender);
    void buySlotAciton(engine::Ref* sender);

    void refreshOneItemTemp(int slotID, int skinID);        // while the player looks through the styles
    void reloadOneItem(int slotID);

    RoomMenu* getRoomMenu() const { return roomMenu; }
    RoomBgLayer* getRoomBgLayer() const { return roomBackground; }
    SlotButton* getSlotButton(int slotID) const { return normalButtons.at(slotID); }            // null without one
    BuildItemSprite* getBuildItemSprite(int slotID) const { return items.at(slotID); }          // likewise
    virtual float getscaleForiPad() const { return scaleForPad; }
    virtual void setscaleForiPad(float scale) { scaleForPad = scale; }

private:
    using Buttons = engine::Map<int, SlotButton*>;

    BuildMainLayer* getScreen() const;              // null outside of it
    void addItem(int slotID, int skinID);
    void removeItem(int slotID);
    void showItemsAround(int slotID);

    void addPreviewButton(const SlotCfg* slot);
    void addNormalButton(const SlotData* slot);
    SlotButton* addButton(const SlotCfg* slot, const std::string& frame, const std::function<void(engine::Ref*)>& action,
                          Buttons& buttons);
    static void showButtons(const Buttons& buttons, bool animated);
    static void hideButtons(const Buttons& buttons, bool animated, int except = 0);

    void placeSlotDetail(const engine::Vec2& button, bool above);
    void fillSlotDetail(const SlotData* slot, bool above);
    void openSlotDetail();

    engine::RefPtr<RoomData> room;
    Buttons normalButtons, previewButtons;          // by slot, like the items
    engine::Map<int, BuildItemSprite*> items;
    RoomBgLayer* roomBackground = nullptr;          // a child, like the next ones
    RoomMenu* roomMenu = nullptr;
    ScaleMenuItem* slotDetail = nullptr;
    bool preview = false;
    float scaleForPad = 1;
};
