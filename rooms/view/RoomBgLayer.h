#pragma once

#include "engine/scene/Layer.h"

// Holds the furniture of a room and its buttons. A touch beside all buttons closes the bubble with the price of a
// slot, or the chooser of styles.
class RoomBgLayer : public engine::Layer {
public:
    static RoomBgLayer* create();
    bool init() override;

    virtual bool getRoomTouchEnabled() const { return roomTouchEnabled; }
    virtual void setRoomTouchEnabled(bool enabled) { roomTouchEnabled = enabled; }

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;

private:
    bool chooserTouch = false;                      // the touch began while the styles were shown
    bool roomTouchEnabled = true;
};
