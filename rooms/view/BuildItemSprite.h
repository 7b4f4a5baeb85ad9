#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
class RoomData;
class SkinCfg;
class SkinItemCfg;

// A piece of furniture in one of its styles. A style has one or more pictures, since parts of it can be in front of
// other furniture and other parts behind. This node shows the main picture. Each further picture is a node of its own
// in the same parent, called a shadow item.
class BuildItemSprite : public engine::Node {
public:
    // Null when the room has no such item, or no picture for it.
    static BuildItemSprite* create(RoomData* room, int slotID, int skinID, int itemID);
    ~BuildItemSprite() override;
    using engine::Node::init;
    bool init(RoomData* room, int slotID, int skinID, int itemID);

    virtual RoomData* getRoomData() const { return room; }
    virtual int getSlotID() const { return slotID; }
    virtual int getSkinID() const { return skinID; }
    virtual int getItemID() const { return itemID; }
    const engine::Map<int, BuildItemSprite*>& getShadowItems() const { return shadowItems; }

    // Some items show only until, or only after, another slot is furnished.
    static bool shouldShow(const RoomData* room, const SkinItemCfg* item);

    void showAnotherTemp(int skin);                 // while the player looks through the styles
    void reload();                                  // shows the style that the player has chosen

    // Animations for new furniture. They return the seconds until they end; 0 when nothing starts.
    float playFinishAni();                          // the configured one; none while it jumps, scales or swings
    float playJumpAnimation(float delay);
    float playScaleAnimation(float delay);
    float playSwingAnimation(float delay);
    float playDropAnimation(float delay);
    float playGrowAnimation(float delay);
    virtual bool getFalling() const { return falling; }

    // Blinks while the player only looks at a style.
    void startHighLight(int skin);
    void stopHighLight();
    virtual bool getHighLight() const { return highLight; }

    void removeFromParent() override;               // also removes its shadow items

private:
    SkinCfg* findSkin(int skin) const;              // null when absent
    bool showPicture(int skin, const SkinItemCfg* item);        // false when the old picture stays
    void createShadowItems(const SkinCfg* skin, bool followsOtherSlots);
    void removeShadowItems();
    void addShadowItemsToParent();
    void land();

    engine::Node* content = nullptr;                // a child, which holds the picture
    engine::Sprite* picture = nullptr;
    engine::Map<int, BuildItemSprite*> shadowItems;
    engine::RefPtr<RoomData> room;
    int slotID = 0, skinID = 0, itemID = 0;
    bool highLight = false, falling = false;
};
