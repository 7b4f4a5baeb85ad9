#pragma once

#include "engine/ui/Menu.h"

// The buttons of a room. The room is larger than the window; only what is in the window can be pressed.
class RoomMenu : public engine::Menu {
public:
    static RoomMenu* create();
    engine::MenuItem* getSelectedItem() const { return pressedItem; }      // the button that is held now, or null

protected:
    engine::MenuItem* getItemForTouch(engine::Touch* touch) override;
};
