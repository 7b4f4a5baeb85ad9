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

// A room with its furniture and, over it, the buttons of its slots. Usually only slots that can be bought, or that
// lack a style, have a button. In the preview all slots have one, except bought ones that copy another slot's style.
class BuildRoomLayer : public engine::Layer {
public:
    static BuildRoomLayer* create(RoomData* room);          // null without a room
    ~BuildRoomLayer() override;
    using engine::Layer::init;
    bool init(RoomData* room);

    // Set by the owner.
    std::function<void(RoomData*, int slotID)> chooseItemCallback;
    std::function<void(int slotID)> coinUseCallback;        // when the player buys a slot; without it nothing is sold
    std::function<void()> coinNotEnoughCallback;
    // The lower ends of the columns of buttons at the left and the right edge, in world coordinates.
    std::function<engine::Vec2()> leftButtonBottom;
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

    // The bubble with the name and price of a slot. A tap on it buys the slot. Only one is open at a time.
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
    BuildItemSprite* getBuildItemSprite(int slotID) const { return items.at(slotID); }          // null without one
    virtual float getscaleForiPad() const { return scaleForPad; }
    virtual void setscaleForiPad(float scale) { scaleForPad = scale; }

private:
    using Buttons = engine::Map<int, SlotButton*>;

    BuildMainLayer* getScreen() const;              // null when the room isn't on that screen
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
    Buttons normalButtons, previewButtons;          // by slot id
    engine::Map<int, BuildItemSprite*> items;       // by slot id
    // Children. `slotDetail` is null while it is closed.
    RoomBgLayer* roomBackground = nullptr;
    RoomMenu* roomMenu = nullptr;
    ScaleMenuItem* slotDetail = nullptr;
    bool preview = false;
    float scaleForPad = 1;
};
