#pragma once

#include "engine/scene/Layer.h"
#include "engine/ui/MenuItem.h"

namespace engine {

// Follows a finger over its items, which are its children. A touch that hits no item passes on, whatever the menu
// swallows. The callback of an item may remove or rebuild item, menu and scene.
class Menu : public Layer {
public:
    static Menu* create();
    bool init() override;                           // switches touch on

    void setEnabled(bool on);                       // off: an item held is released and its touch forgotten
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
