#pragma once

#include <functional>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"
#include "rooms/config/SlotCfg.h"

namespace engine {
class Menu;
class SpriteMenuItem;
}
class BuildMainLayer;
class RoomData;
class ScaleMenuItem;
class SkinDataLM;

// The chooser: it shows the styles of a slot, beside the slot. A tap on a style shows it in the room, and the button
// takes it. A style that the player doesn't own yet costs jewels. If there are videos, the button opens
// `BuyBuildItemAlert`, which takes jewels or a video.
class ChooseItemsLayer : public engine::Layer {
public:
    static ChooseItemsLayer* create(RoomData* room, int slotID, bool isGuide);      // null for an unknown slot
    ~ChooseItemsLayer() override;
    using engine::Layer::init;
    bool init(RoomData* room, int slotID, bool isGuide);

    virtual RoomData* getRoomData() const { return room; }
    virtual int getSlotID() const { return slotID; }
    bool isFirst() const { return first; }          // the slot had no style yet: one has to be taken
    float getOriginScale() const { return originScale; }
    void setOriginScale(float scale);               // also scales the node
    void setEnabled(bool enabled);

    void refresh(RoomData* room, int slotID);       // with null the room stays the same

    // `slot` is in the parent's coordinates. The chooser stands beside it, and removes itself when it is hidden.
    void show(SlotCfg::FramePos framePos, const engine::Vec2& slot);
    void hide();

    // The positions of a style and of the button in world coordinates. While the chooser comes in, these are where
    // they will be at the end. `place` counts from 1.
    engine::Vec2 getSkinWorldPos(int place) const;
    engine::Vec2 getButtonWorldPos() const;

    // What the buttons do. Without a sender `chooseAction` shows the selected style.
    void chooseAction(engine::Ref* sender);
    void confirmAction(engine::Ref* sender);
    void cancelAction(engine::Ref* sender);
    void watchAction(engine::Ref* sender);
    void buyAction(engine::Ref* sender);

    // Set by the owner.
    std::function<void(int slotID)> closedCallback;
    std::function<void(int slotID, int skinID)> previewCallback;
    std::function<void(int slotID, int skinID)> buyCallback;
    std::function<void(int slotID, int skinID)> watchCallback;

private:
    BuildMainLayer* getScreen() const;              // null when the chooser isn't on that screen
    std::vector<SkinDataLM*> listSkins() const;
    void addSkin(SkinDataLM* skin, int place);
    void addPriceTag(engine::Node* item);
    void addActionButton();
    void chooseSkin(int skinID);
    engine::Vec2 getRestingWorldPos(const engine::Vec2& point) const;

    engine::Vec2 findPlace(SlotCfg::FramePos framePos, const engine::Vec2& slot);
    void addArrow(const engine::Vec2& position, float rotation);

    engine::RefPtr<RoomData> room;
    int slotID = 1;
    int selectedSkin = -1;                          // none
    bool first = true;
    bool offersVideo = false;
    bool guideMode = false;                         // in a tutorial, until the first `chooseAction`
    bool guideWaits = false;                        // a tutorial waits for a tap on a style
    bool shown = false;
    float originScale = 1;
    engine::Menu* itemsMenu = nullptr;              // a child; the button is in it
    ScaleMenuItem* actionButton = nullptr;
};
