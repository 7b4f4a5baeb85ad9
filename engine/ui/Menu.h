#pragma once

#include "engine/scene/Layer.h"
#include "engine/ui/MenuItem.h"

namespace engine {

// A group of buttons: its children are the items. It follows a finger over them and activates the item on which the
// finger is lifted. A touch that begins beside all items goes to the layers behind, even if the menu swallows touches.
// The callback of an item may remove or rebuild the item, the menu and the scene.
class Menu : public Layer {
public:
    static Menu* create();
    bool init() override;                           // switches touch on

    void setEnabled(bool on);                       // false also releases the pressed item and forgets its touch
    bool isEnabled() const { return enabled; }

    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;
    void onTouchesForgotten() override;

protected:
    // The front-most visible, enabled item under the touch; null when there is none.
    virtual MenuItem* getItemForTouch(Touch* touch);

    RefPtr<MenuItem> pressedItem;                   // null when none is held
    bool tracking = false;                          // a touch is being followed

private:
    void press(MenuItem* item);

    bool enabled = true;
};

}  // namespace engine
